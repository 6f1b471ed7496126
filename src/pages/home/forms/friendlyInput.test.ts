import { expect, test } from 'vitest'
import { friendlyInput } from './friendlyInput'

test.each([
  ['林 夏', false, '林夏'],
  ['a<b', false, undefined],
  ['', false, ''],
  ['lin-xia_1@star-river.test', true, 'lin-xia_1@star-river.test'],
  ['lin-xia', false, undefined],
  ['a@b;c', true, undefined],
])('%j (an address: %j) becomes %j', (typed, isAddress, kept) => expect(friendlyInput(typed, isAddress)).toBe(kept))
