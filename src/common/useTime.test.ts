/*
 * Takes one `useTime` through its life with a faked clock: a near moment, one moved far away, a
 * sleep and the end of its scope.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { effectScope, nextTick, ref } from 'vue'
import { useTime } from './useTime'

afterEach(() => void vi.useRealTimers())

test('turns with each moment, however far it is, with moments that move, and after the phone has slept', async () => {
  vi.useFakeTimers({ now: 1000 })
  const end = ref<number | undefined>(5000)
  const scope = effectScope()
  const time = scope.run(() => useTime(() => [undefined, 0, 3000, end.value]))!
  // This stops at 2999, one short of the moment at 3000.
  vi.advanceTimersByTime(1999)
  expect(time.value).toBe(1000)
  vi.advanceTimersByTime(10)
  expect(time.value).toBeGreaterThanOrEqual(3000)
  // Extended while the page stands, by more than a timer can wait.
  end.value = 3_000_000_000
  await nextTick()
  // Longer than one timer can wait (2,147,483,647 ms), so a second must follow.
  vi.advanceTimersByTime(2_990_000_000)
  expect(time.value).toBeLessThan(end.value)
  vi.advanceTimersByTime(10_000_000)
  expect(time.value).toBeGreaterThanOrEqual(end.value)
  end.value = 4_000_000_000
  await nextTick()
  // Moves the clock without running timers; only the event can turn the time.
  vi.setSystemTime(4_000_000_001)
  document.dispatchEvent(new Event('visibilitychange'))
  expect(time.value).toBeGreaterThan(end.value)
  scope.stop()
  expect(vi.getTimerCount()).toBe(0)
})
