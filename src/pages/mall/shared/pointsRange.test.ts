/*
 * Checks that readRange fills empty bounds with 0 and 990000, and reports a bound above the limit
 * before reversed bounds.
 */
import { expect, test } from 'vitest'
import { readRange } from './pointsRange'

test.each([
  [null, null, { integralStart: 0, integralEnd: 990_000 }],
  [500, null, { integralStart: 500, integralEnd: 990_000 }],
  [500, 100, { wrong: 'mrl.105001' }],
  [999_999, 990_001, { wrong: 'mrl.105000', most: '0~990000' }],
])('points from %s to %s', (from, to, asked) => {
  expect(readRange(from, to)).toEqual(asked)
})
