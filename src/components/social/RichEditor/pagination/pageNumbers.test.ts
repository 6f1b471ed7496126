/*
 * Checks the page list near both ends and in between, and that zero pages give an empty text.
 */
import { expect, test } from 'vitest'
import { pageNumbers } from './pageNumbers'

test.each([
  [1, 10, '1 2 3 ...'],
  [4, 10, '1 2 3 4 5 6 ...'],
  [6, 10, '1 ... 4 5 6 7 8 ...'],
  [10, 10, '1 ... 6 7 8 9 10'],
  [5, 7, '1 ... 3 4 5 6 7'],
  [2, 3, '1 2 3'],
  [1, 0, ''],
])('page %i of %i: %s', (current, all, shown) => {
  expect(pageNumbers(current, all).join(' ')).toBe(shown)
})
