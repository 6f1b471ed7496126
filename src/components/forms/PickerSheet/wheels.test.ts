/*
 * Checks how the time wheels are bounded and clamped, how times are read and written, and how the
 * columns of a tree follow a choice. The wheel cases build on one another from left to right: a
 * bound narrows a wheel while the wheels before it stand exactly on that bound. The tree cases run
 * columnsOf and then settle with the same choice, as the columns depend on it.
 */
import { expect, test } from 'vitest'
import { columnsOf, pickedTexts, settle, timeParts, timeText, timeWheels, writePicked } from './wheels'

const ends = (wheel?: number[]) => [wheel?.[0], wheel?.[wheel.length - 1]]

// The last pair holds the ends of the last wheel. With an earliest of 18:30 and a latest of 17:00
// the hour wheel shrinks to 18 alone, which is off the latest hour, so minutes run from 30 to 59.
test.each([
  ['a leap day', 'date', [2024, 2, 31], undefined, undefined, [2024, 2, 29], [1, 29]],
  ['no leap year', 'date', [2023, 2, 29], undefined, undefined, [2023, 2, 28], [1, 28]],
  ['before the earliest', 'date', [2024, 1, 1], '2024-05-10', '2024-05-20', [2024, 5, 10], [10, 20]],
  ['after the latest, in its month', 'date', [2024, 6, 25], '2024-05-10', '2024-06-20', [2024, 6, 20], [1, 20]],
  ['in the last hour', 'dateTime', [2024, 6, 20, 9, 59], undefined, '2024-06-20 09:30', [2024, 6, 20, 9, 30], [0, 30]],
  ['a time of day within opening hours', 'time', [7, 10], '08:30', '17:00', [8, 30], [30, 59]],
  ['an earliest after the latest', 'time', [7, 10], '18:30', '17:00', [18, 30], [30, 59]],
] as const)('wheels hold only what can be picked: %s', (_, kind, asked, min, max, expected, last) => {
  const { wheels, picked } = timeWheels(kind, asked, min, max)
  expect([picked, ends(wheels[wheels.length - 1])]).toEqual([expected, last])
})

test('an old date stays as it is', () => {
  // The year wheel starts at the asked year when that lies further back than its usual span, so
  // 1968 isn't clamped.
  expect(timeWheels('date', [1968, 3, 9]).picked).toEqual([1968, 3, 9])
})

test('times come in and go out as the back-end speaks them', () => {
  const moment = new Date(2024, 4, 1, 8, 5).getTime()
  for (const value of [moment, String(moment), '2024-05-01 08:05'])
    expect(timeParts('dateTime', value)).toEqual([2024, 5, 1, 8, 5])
  expect(writePicked('dateTime', [2024, 5, 1, 8, 5])).toBe(moment)
  expect(writePicked('dateTime', [2024, 5, 1, 8, 5], 'YYYY-MM-DD hh:mm')).toBe('2024-05-01 08:05')
  expect(writePicked('date', [2024, 5, 1], 'YYYY-MM-DD')).toBe('2024-05-01')
  expect([timeParts('time', '08:30'), writePicked('time', [8, 5]), timeText('time', '8:30:00')]).toEqual([
    [8, 30],
    '08:05',
    '08:30',
  ])
})

test('the next column follows what is chosen in the tree; what cannot be chosen is passed over', () => {
  const leaf = (value: string, disabled = false) => ({ value, text: value.toUpperCase(), disabled })
  const tree = [
    { ...leaf('a'), children: [leaf('a1', true), leaf('a2')] },
    { ...leaf('b'), children: [leaf('b1')] },
    leaf('c'),
  ]
  const settled = (picked: string[]) => settle(columnsOf(tree, picked), picked)
  // "a1" is disabled, so "a2" is taken; "a2" isn't under "b", so "b1" is; "c" has no children, so
  // the second choice falls away with its column.
  expect([settled([]), settled(['b', 'a2']), settled(['c', 'b1'])]).toEqual([['a', 'a2'], ['b', 'b1'], ['c']])
  expect(pickedTexts(columnsOf(tree, ['b', 'b1']), ['b', 'b1'])).toBe('B B1')
  // The columns still open along the first choices here, but texts come from what was picked.
  expect(pickedTexts(columnsOf(tree, []), [])).toBe('')
})
