/*
 * Checks the schedule's rules with fixed times: the days of the week shown, the button each live
 * gets and when the countdown is on.
 */
import { expect, test } from 'vitest'
import { actionText, isShowDeadLine, weekFrom } from './schedule'

test('the week begins with the first moment of today and goes over the end of a month', () => {
  // Months count from 0, so this is 26 February of a leap year; eight days are due, seven and the
  // one after.
  const days = weekFrom(new Date(2024, 1, 26, 23, 59))
  expect(days.map((day) => [day.getMonth() + 1, day.getDate(), day.getHours()].join())).toEqual([
    '2,26,0',
    '2,27,0',
    '2,28,0',
    '2,29,0',
    '3,1,0',
    '3,2,0',
    '3,3,0',
    '3,4,0',
  ])
})

test.each([
  ['to come', { status: 1, subStatus: 0 }, 'reserve'],
  ['reserved', { status: 1, subStatus: 1 }, 'reserved'],
  ['held by the member', { status: 1, lecturer: true }, 'enter'],
  ['not to be reserved', { status: 1, liveType: 2 }, 'enter'],
  ['running', { status: 2, subStatus: 1 }, 'enter'],
  ['ended', { status: 3, lecturer: true }, 'watch'],
])('the button of a live that is %s', (_, live, text) => expect(actionText(live)).toBe(`mrl.live.home.${text}`))

test('only the last hour before a start is counted down', () => {
  // With now at 1000, a start at that very moment and one a full hour ahead both fall outside.
  expect(
    [0, 1, 3_599_999, 3_600_000].map((ahead) => isShowDeadLine({ status: 1, startTime: 1000 + ahead }, 1000)),
  ).toEqual([false, true, true, false])
  expect(isShowDeadLine({ status: 2, startTime: 2000 }, 1000)).toBe(false)
})
