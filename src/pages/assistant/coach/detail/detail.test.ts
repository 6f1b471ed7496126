/*
 * Checks the wording of the time left and the repeated asking for a report, with fake timers
 * instead of real waiting.
 */
import { effectScope } from 'vue'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { getIntelligentReport } from '../coach.api'
import { remainingTime } from './remaining'
import { useReport } from './useReport'

// Vitest lifts this above the imports, so `useReport` gets the fake as well.
vi.mock('../coach.api', () => ({ getIntelligentReport: vi.fn() }))
const ask = vi.mocked(getIntelligentReport)
beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

const HOUR = 3_600_000
// 36 hours floor to 1 day and 1.5 hours to 1 hour; half a minute and a past deadline are both
// raised to 1 minute.
test.each([
  [36 * HOUR, '1 mrl.105134'],
  [1.5 * HOUR, '1 mrl.105241'],
  [30_000, '1 mrl.105080'],
  [-HOUR, '1 mrl.105080'],
])('%i ms are left: %s', (left, text) => expect(remainingTime(Date.now() + left)).toBe(text))

test('a report is asked for until it is written, though an answer fails meanwhile, and not once the page was left', async () => {
  ask
    .mockResolvedValueOnce({ status: 1 })
    .mockRejectedValueOnce({ status: 500 })
    .mockResolvedValue({ status: 2, report: '好' })
  const scope = effectScope()
  const { report, face, load } = scope.run(() => useReport('7'))!
  await vi.advanceTimersByTimeAsync(59_999)
  // One millisecond before the third request: those at 0 and 30 seconds have run, and the second
  // failed.
  expect([ask.mock.calls.length, face.value]).toEqual([2, 'loadError'])
  await vi.advanceTimersByTimeAsync(120_000)
  expect(report.value?.report).toBe('好')
  expect(ask.mock.calls).toEqual([[{ projectId: '7' }], [{ projectId: '7' }], [{ projectId: '7' }]])

  ask.mockResolvedValue({ status: 1 })
  await load()
  scope.stop()
  await vi.advanceTimersByTimeAsync(120_000)
  // Three requests before and the `load` by hand make four; an interval that outlived its scope
  // would add more.
  expect(ask).toHaveBeenCalledTimes(4)
})
