import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { effectScope } from 'vue'
import { useStudyTimer } from './useStudyTimer'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

function begin(save = vi.fn().mockResolvedValue(undefined)) {
  const scope = effectScope()
  return { timer: scope.run(() => useStudyTimer({ save }))!, scope, saved: () => save.mock.calls.flat() as number[] }
}

test('every second of a document is handed over once, also those under a reader', async () => {
  const { timer, scope, saved } = begin()
  timer.start()
  await vi.advanceTimersByTimeAsync(12_400)
  await timer.stop()
  await vi.advanceTimersByTimeAsync(60_000)
  timer.start()
  await vi.advanceTimersByTimeAsync(3700)
  vi.setSystemTime(Date.now() + 3_600_000)
  scope.stop()
  await timer.stop()
  expect(saved()).toEqual([10, 2, 3604])
})

test('of media only what was played counts', async () => {
  const { timer, saved } = begin()
  const play = async (seconds: number) => {
    for (let n = 0; n <= seconds * 4; n++) {
      timer.tick()
      await vi.advanceTimersByTimeAsync(250)
    }
  }
  await play(6)
  await vi.advanceTimersByTimeAsync(600_000)
  await play(3)
  await timer.stop()
  expect(saved()).toEqual([9])
})

test('seconds that could not be kept go with the next ones', async () => {
  vi.spyOn(console, 'warn').mockImplementation(() => undefined)
  const { timer, saved } = begin(vi.fn().mockRejectedValueOnce(new Error('full')).mockResolvedValue(undefined))
  timer.start()
  await vi.advanceTimersByTimeAsync(4000)
  await timer.stop()
  timer.start()
  await vi.advanceTimersByTimeAsync(2000)
  await timer.stop()
  expect(saved()).toEqual([4, 6])
})
