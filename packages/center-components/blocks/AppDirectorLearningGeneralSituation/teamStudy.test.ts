/*
 * Pins the texts of the team study block: shares, capped counts and the order it starts with.
 */
import { expect, test } from 'vitest'
import { firstSort, percentOf, upTo10 } from './teamStudy'

// Whole percents lose their decimals, so 50.00 reads 50, and a total of 0 gives 0 without a
// division.
test.each([
  [2, 3, '66.67'],
  [1, 2, '50'],
  [1, 8, '12.50'],
  [0, 0, '0'],
])('%i of %i tasks are %s percent', (complete, total, text) => expect(percentOf({ complete, total })).toBe(text))

test('counts over ten are cut, and without a marked order the first one applies', () => {
  expect([10, 11].map(upTo10)).toEqual(['10', '10+'])
  expect(firstSort([{ value: 3 }, { value: 2, selected: 1 }])?.value).toBe(2)
  expect(firstSort([{ value: 3 }, { value: 2 }])?.value).toBe(3)
})
