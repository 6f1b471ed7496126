/*
 * Checks the shared throttle and the conversion of stored figures.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { restoreNumberWarnJudgeZero, throttle } from './lecturerBlocks'

afterEach(() => void vi.useRealTimers())

test('what was called last holds up all others for its time', () => {
  vi.useFakeTimers()
  const heard = vi.fn()
  // Both functions share one lock: "b" at 999 ms is dropped despite its own 10 ms interval, and
  // "c" at 1000 ms runs.
  const [one, other] = [throttle(heard, 1000), throttle(heard, 10)]
  one('a')
  vi.advanceTimersByTime(999)
  other('b')
  vi.advanceTimersByTime(1)
  other('c')
  expect(heard.mock.calls).toEqual([['a'], ['c']])
})

test.each([
  [0, undefined, 0],
  [150, undefined, 1.5],
  [6, 2, 3],
  ['', 2, '-'],
])('%j in parts of %s reads %j', (value, divisor, figure) =>
  expect(restoreNumberWarnJudgeZero(value, divisor, '-')).toBe(figure),
)
