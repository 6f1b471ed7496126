/*
 * Checks how raw figures are converted: 90 minutes read 1.5 hours, 250 hundredths read 2.5. An
 * empty summary means 0, a missing one is unknown and reads as a dash.
 */
import { expect, test } from 'vitest'
import { fixNumber, lecturerFigure } from './lecturerFigures'

test.each([
  [1, 0, { teachingTimeTotal: 90 }, '1.5'],
  [3, 1, { teachingCostTotal: 1, teachingCostYearTotal: 250 }, '2.5'],
  [2, 0, { teachingNumTotal: 12 }, '12'],
  [2, 0, {}, '0'],
  [2, 0, undefined, '-'],
] as const)('figure %i over period %i of %j reads %s', (type, range, summary, text) =>
  expect(lecturerFigure(type, range, summary)).toBe(text),
)

test('beyond a million less one it is no longer counted', () =>
  expect([999_999, 1_000_000].map(fixNumber)).toEqual([999_999, '999999+']))
