/*
 * Checks that measures are counted, not amounts: with 4, 5 and 3 done of 4, two are reached, and
 * floor(200 / 3) is 66.
 */
import { expect, test } from 'vitest'
import { progressOf } from './targets'

const measure = (max: number, done: number) => ({ type: 1, max, done })
test.each([
  [[measure(4, 4), measure(4, 5), measure(4, 3)], 66],
  [[measure(0, 0)], 0],
  [[], 0],
  [undefined, 0],
])('%j are reached by %i percent', (processes, percent) => expect(progressOf({ processes })).toBe(percent))
