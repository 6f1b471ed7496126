/*
 * Checks which kinds of task are asked for, and how urgent open tasks are merged into the listed
 * ones.
 */
import { expect, test } from 'vitest'
import { dueFirst, kindsOf, typeQuery } from './studentTasks'

// For 6 and 8, the newer kinds 19 and 20 are added first, then the second codes 12 and 13. A list
// that already has 19 gains none, nor does a new duty group.
test.each([
  [['1', '6'], false, '1,6,19,20,12'],
  [['6', '8'], false, '6,8,19,20,12,13'],
  [['16', '19'], false, '16,19'],
  [['8'], true, '8,13'],
])(
  'the kinds %j (new duty group: %s) are asked for as %s, and the settings stay as stored',
  (type, isNewDutyGroup, query) => {
    // Compared with the original afterwards, so a change made in place would show.
    const stored = [...type]
    expect(typeQuery(kindsOf({ type, isNewDutyGroup }))).toBe(query)
    expect(type).toEqual(stored)
  },
)

test('what runs out next or within a week comes first, wherever the service lists it; the rest keeps its place', () => {
  const HOUR = 3_600_000
  const task = (businessId: string, hours?: number) => ({
    businessId,
    businessType: 1,
    name: businessId,
    endTime: hours && Date.now() + hours * HOUR,
  })
  const listed = [task('a'), task('b'), task('c')]
  // Writes each task as its name, with "!" where an end time was found among the open ones.
  const first = (open: ReturnType<typeof task>[]) =>
    dueFirst(listed, open, 3)
      .map(({ name, endTime }) => name + (endTime ? '!' : ''))
      .join('')
  expect(first([task('a'), task('b', 9), task('c', 5), task('d', -1)])).toBe('c!b!a')
  // Both end beyond the 168 hours of a week, so only the nearest, d, moves up, although it isn't
  // listed; b keeps its place and c falls to the size of 3.
  expect(first([task('b', 900), task('d', 800)])).toBe('d!ab!')
  expect(first([task('a', -1)])).toBe('a!bc')
  expect(first([])).toBe('abc')
})
