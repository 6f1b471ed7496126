import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { effectScope } from 'vue'
import { useStudyTimer } from './useStudyTimer'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

function begin(longestGap?: number) {
  const saved: number[] = []
  const scope = effectScope()
  const timer = scope.run(() => useStudyTimer({ save: async (seconds) => void saved.push(seconds), longestGap }))!
  timer.start()
  return { saved, timer, scope }
}

test('every second is handed over once, those left at the end too', async () => {
  const { saved, timer, scope } = begin()
  await vi.advanceTimersByTimeAsync(12_400)
  await timer.stop()
  await vi.advanceTimersByTimeAsync(60_000)
  timer.start()
  await vi.advanceTimersByTimeAsync(3700)
  scope.stop()
  await timer.record()
  expect(saved).toEqual([10, 2, 4])
})

test('a document is read while the page sleeps under its reader; media that sleep are not heard', async () => {
  const [reader, media] = [begin(), begin(5000)]
  vi.setSystemTime(Date.now() + 3_600_000)
  await Promise.all([reader.timer.stop(), media.timer.stop()])
  expect([reader.saved, media.saved]).toEqual([[3600], [5]])
})

test('seconds that could not be kept go with the next ones', async () => {
  vi.spyOn(console, 'warn').mockImplementation(() => undefined)
  const save = vi.fn().mockRejectedValueOnce(new Error('full')).mockResolvedValue(undefined)
  const timer = effectScope().run(() => useStudyTimer({ save }))!
  timer.start()
  await vi.advanceTimersByTimeAsync(4000)
  await timer.record()
  await vi.advanceTimersByTimeAsync(2000)
  await timer.stop()
  expect(save.mock.calls).toEqual([[4], [6]])
})
