/*
 * Checks the table of orders: numbers and strings match alike, and a pair outside it, such as 2
 * with 1, gives undefined.
 */
import { expect, test } from 'vitest'
import { sortKind } from './sortKind'

test.each([
  [1, 0, 1],
  [1, 1, 2],
  [3, 1, 3],
  ['3', '2', 4],
  [2, 1, undefined],
])('company type %j with rule %j sorts by %j', (companyType, sortingRules, kind) =>
  expect(sortKind({ companyType, regionCode: JSON.stringify({ sortingRules }) })).toBe(kind),
)
// Unreadable text falls back to an empty object, so the key becomes "1-undefined", which the table
// lacks.
test('damaged settings name no order', () => expect(sortKind({ companyType: 1, regionCode: '{' })).toBeUndefined())
