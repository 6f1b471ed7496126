/*
 * Runs the countdown on a fake clock and watches its text and its `onEnd` callback. `count` builds
 * it in its own effect scope, with a pause switch where a test needs one.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { effectScope } from 'vue'
import { useCountdown } from './countdown'

const MINUTE = 60_000
beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

const count = (isPaused?: () => boolean) => {
  const onEnd = vi.fn()
  return { onEnd, ...effectScope().run(() => useCountdown(onEnd, isPaused))! }
}

test('the end comes by the server’s clock, and moves when the company gives more time', () => {
  const { text, onEnd, start, extend } = count()
  const server = Date.now() - 10 * MINUTE
  // The phone is ten minutes ahead here; by its own clock only 00:52:05 would be left.
  start(server + 62 * MINUTE + 5000, server)
  expect(text.value).toBe('01:02:05')
  start(server + MINUTE, server)
  vi.advanceTimersByTime(MINUTE / 2)
  // Without a server time the known offset stays: 30 seconds left become 90, so the end falls
  // within the last minute below.
  extend(MINUTE)
  vi.advanceTimersByTime(MINUTE)
  expect(onEnd).not.toHaveBeenCalled()
  vi.advanceTimersByTime(MINUTE)
  expect(onEnd).toHaveBeenCalledOnce()
})

test('an exam without an end never ends', () => {
  const { onEnd, start, extend } = count()
  start(0)
  // A missing end stays 0 instead of becoming one minute after 1970.
  extend(MINUTE)
  vi.advanceTimersByTime(5 * MINUTE)
  expect(onEnd).not.toHaveBeenCalled()
})

test('nothing ends during a face check, whose time is given back', () => {
  let isPaused = false
  const { text, onEnd, start, extend } = count(() => isPaused)
  start(Date.now() + MINUTE)
  isPaused = true
  vi.advanceTimersByTime(10 * MINUTE)
  expect([text.value, onEnd.mock.calls.length]).toEqual(['00:01:00', 0])
  extend(10 * MINUTE)
  isPaused = false
  vi.advanceTimersByTime(MINUTE / 2)
  expect(onEnd).not.toHaveBeenCalled()
  vi.advanceTimersByTime(MINUTE)
  expect(onEnd).toHaveBeenCalledOnce()
})
