/*
 * Drives the timer on a fake clock and adds up what its `save` receives. `begin` makes the timer
 * inside an effect scope, so that a test can end it the way a page does when it is left.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { effectScope } from 'vue'
import { useStudyTimer } from './useStudyTimer'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

/** `refusals`: so many times there is no place for them. */
function begin(refusals = 0) {
  const scope = effectScope()
  let kept = 0
  const timer = scope.run(() =>
    useStudyTimer({
      async save(seconds) {
        if (refusals-- > 0) throw new Error('full')
        kept += seconds
      },
    }),
  )!
  return { timer, scope, saved: () => kept }
}

test('every second of a document is handed over once, also those under a reader', async () => {
  const { timer, scope, saved } = begin()
  timer.start()
  await vi.advanceTimersByTimeAsync(12_400)
  // The phone may end the app at any moment.
  expect(saved()).toBeGreaterThan(10)
  await timer.stop()
  await vi.advanceTimersByTimeAsync(60_000)
  timer.start()
  await vi.advanceTimersByTimeAsync(3700)
  vi.setSystemTime(Date.now() + 3_600_000)
  // Ending the scope counts the hour that no tick has seen: 12.4 + 3.7 + 3600 seconds are 3616.1,
  // of which the whole 3616 are handed over.
  scope.stop()
  await timer.stop()
  expect(saved()).toBe(3616)
})

test('of media only what was played counts', async () => {
  const { timer, saved } = begin()
  const play = async (seconds: number) => {
    for (let n = 0; n < seconds * 4; n++) {
      await vi.advanceTimersByTimeAsync(250)
      timer.tick()
    }
  }
  await play(6)
  await vi.advanceTimersByTimeAsync(600_000)
  for (let n = 0; n < 15; n++) {
    await play(1)
    // After a stop the next tick counts 250 ms, not the 1250 that have passed; otherwise each
    // later round would gain a second.
    await timer.stop()
    await vi.advanceTimersByTimeAsync(1000)
  }
  expect(Math.abs(saved() - 21)).toBeLessThan(2)
})

test('seconds that could not be kept go with the next ones', async () => {
  vi.spyOn(console, 'warn').mockImplementation(() => undefined)
  const { timer, saved } = begin(1)
  timer.start()
  // The 2 seconds refused at the first save are counted again and go out as 3 one second later.
  await vi.advanceTimersByTimeAsync(4000)
  await timer.stop()
  timer.start()
  await vi.advanceTimersByTimeAsync(2000)
  await timer.stop()
  expect(saved()).toBe(6)
})
