/*
 * Checks the calendar by its dates: whole weeks, no day missing or doubled, and the right day
 * opened first.
 */
import { expect, test } from 'vitest'
import { defaultDay, spanOf, weeksAround } from './weeks'

test.each([
  [
    'from a Wednesday to the Tuesday after',
    new Date(2026, 4, 20, 9),
    new Date(2026, 4, 26, 18),
    2,
    '2026-05-17',
    '2026-05-30',
  ],
  ['over New Year', new Date(2026, 11, 30), new Date(2027, 0, 2), 1, '2026-12-27', '2027-01-02'],
  [
    'a change of clocks in spring and in autumn',
    new Date(2026, 2, 1),
    new Date(2026, 10, 7, 23, 59),
    36,
    '2026-03-01',
    '2026-11-07',
  ],
])('weeks: %s', (_name, start, end, count, first, last) => {
  // The first expected day is passed as the only busy one, so it must come back with `on` set.
  const weeks = weeksAround(start.getTime(), end.getTime(), [first])
  const days = weeks.flat()
  expect([weeks.length, days[0], days[days.length - 1]!.name]).toEqual([count, { name: first, on: true }, last])
  expect(new Set(days.map(({ name }) => name)).size).toBe(count * 7)
})

test('the weeks around days with a programme', () => {
  // The days needn't be sorted: 28 and 20 May widen to 17 to 30 May, while a lone Sunday begins
  // its own week.
  const [weeks, ofSunday] = [['2026-05-28', '2026-05-20'], ['2026-05-24']].map((days) =>
    weeksAround(...spanOf(days), days).flat(),
  )
  expect([weeks!.length, weeks![0]!.name, weeks![13]!.name, ofSunday![0]]).toEqual([
    14,
    '2026-05-17',
    '2026-05-30',
    { name: '2026-05-24', on: true },
  ])
})

test('the day that opens first', () => {
  const weeks = weeksAround(new Date(2026, 4, 20).getTime(), new Date(2026, 4, 26).getTime(), [
    '2026-05-21',
    '2026-05-25',
  ])
  // In turn: a day within the weeks is taken as it is, one before them gives the next busy day,
  // one after them the first busy day.
  expect([defaultDay(weeks, '2026-05-22'), defaultDay(weeks, '2026-01-01'), defaultDay(weeks, '2027-01-01')]).toEqual([
    '2026-05-22',
    '2026-05-21',
    '2026-05-21',
  ])
})
