import { expect, test, vi } from 'vitest'
import { getClassBacklogEntery, getClassTimeTips } from './managedClass'

const at = (day: number, hour = 9) => new Date(2026, 4, day, hour).getTime()

test('a class says what comes next, by days of the calendar, and what waits for its teacher', () => {
  vi.useFakeTimers({ now: at(10, 20) })
  const times = { id: '1', registerEndTime: at(11), startTime: at(10, 21), endTime: at(20) }
  expect([3, 5, 6, 7].map((status) => getClassTimeTips({ ...times, status }))).toEqual([
    '1 天后截止报名',
    '今天开班',
    '今天开班',
    '',
  ])
  expect(getClassTimeTips({ ...times, status: 6, startTime: at(1) })).toBe('10 天后结班')
  expect(getClassTimeTips({ id: '1', status: 2 })).toBe('')
  expect(getClassBacklogEntery({ id: '1', status: 3, enlistNum: 3, unAuditNum: 0 })).toEqual([
    { text: '3 个报名待审核', tabName: 'enlists' },
  ])
  vi.useRealTimers()
})
