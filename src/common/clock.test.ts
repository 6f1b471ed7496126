/*
 * Checks that the server's time is learnt from dated answers and learnt anew once the phone's
 * clock is set.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { learnTime, now } from './clock'

afterEach(() => vi.useRealTimers())

test('the time is the server’s, whatever the phone’s clock says and however long an answer took', () => {
  vi.useFakeTimers({ now: Date.parse('2026-12-24T08:40:00Z') })
  learnTime('Thu, 24 Dec 2026 08:00:00 GMT')
  expect(new Date(now()).toISOString()).toBe('2026-12-24T08:00:00.000Z')
  vi.advanceTimersByTime(10_000)
  // Slow, or out of a cache: it knows less.
  learnTime('Thu, 24 Dec 2026 08:00:03 GMT')
  learnTime(undefined)
  // The phone shows 08:40:10, less the 40 minutes learnt first; 08:00:03 would have put it 40:07
  // behind, so it changed nothing.
  expect(new Date(now()).toISOString()).toBe('2026-12-24T08:00:10.000Z')
  // The member sets the clock right.
  vi.setSystemTime(Date.parse('2026-12-24T08:00:11Z'))
  learnTime('Thu, 24 Dec 2026 08:00:11 GMT')
  expect(new Date(now()).toISOString()).toBe('2026-12-24T08:00:11.000Z')
})
