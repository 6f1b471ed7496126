/*
 * Checks what a class shows in its list, with the clock held at 20:00 on 10 May: the next date by
 * status, and the open tasks.
 */
import { beforeAll, expect, test, vi } from 'vitest'
import { textsFor } from '@/common/i18n/i18n'
import { getClassBacklogEntery, getClassTimeTips } from './managedClass'

beforeAll(() => textsFor(''))
const at = (day: number, hour = 9) => new Date(2026, 4, day, hour).getTime()

test('a class says what comes next, as tasks tell what is left, and what waits for its teacher', () => {
  vi.useFakeTimers({ now: at(10, 20) })
  const times = { id: '1', registerEndTime: at(11), startTime: at(10, 20) + 1, endTime: at(20) }
  // Only status 3 looks at the end of enrolment. One millisecond ahead reads as 1 hour, and 13
  // hours read as 14.
  expect([3, 5, 6, 7].map((status) => getClassTimeTips({ ...times, status }))).toEqual([
    '14 小时内截止报名',
    '1 小时内开班',
    '1 小时内开班',
    '',
  ])
  expect(getClassTimeTips({ ...times, status: 6, startTime: at(1) })).toBe('10 天内结班')
  expect(getClassTimeTips({ id: '1', status: 2 })).toBe('')
  expect(getClassBacklogEntery({ id: '1', status: 3, enlistNum: 3, unAuditNum: 0 })).toEqual([
    { text: '3 个报名待审核', tabName: 'enlists' },
  ])
  vi.useRealTimers()
})
