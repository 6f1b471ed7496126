/*
 * Blanks go, a refused sign gives undefined, and empty stays empty.
 */
import { expect, test } from 'vitest'
import { friendlyInput } from './friendlyInput'

test.each([
  ['林 夏', '林夏'],
  ['a<b', undefined],
  ['lin-xia', undefined],
  ['', ''],
])('%j becomes %j', (typed, kept) => expect(friendlyInput(typed)).toBe(kept))
