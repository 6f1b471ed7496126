/*
 * Checks a home's answer over time: when it is slow, when loading anew fails, and when the network
 * returns. The clock is a fake one, so that many seconds pass at once. No component is mounted, so
 * start gives the composable an effect scope and sets off the first load without waiting for it.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { effectScope } from 'vue'
import { root } from '@/common/root'
import { useHomeAnswer } from './useHomeAnswer'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

const after = <T>(ms: number, value: T) => new Promise<T>((resolve) => setTimeout(() => resolve(value), ms))
function start(ask: () => Promise<object>) {
  const home = effectScope().run(() => useHomeAnswer(ask))!
  void home.load()
  return home
}

test('a home whose answers take their time is slow, never lost', async () => {
  const slow = start(() => after(24_000, { id: 'slow' }))
  const seen = new Set<unknown>()
  // These 23 seconds end before the answer comes at 24. The set keeps each face once in order of
  // appearance, so a passing loadError would show.
  for (let second = 0; second < 23; second++) {
    await vi.advanceTimersByTimeAsync(1000)
    seen.add(slow.face.value)
  }
  expect([...seen]).toEqual(['loading', 'stillLoading'])
  await vi.advanceTimersByTimeAsync(2000)
  expect(slow.face.value).toBe('content')
})

test('what stands stays without a word when it can’t be loaded anew; only who pulls it down hears that it failed', async () => {
  let ask = (): Promise<object> => Promise.resolve({ id: 'first' })
  // The wrapper reads ask at each call, so assigning another function changes what the next load
  // gets.
  const home = start(() => ask())
  await vi.advanceTimersByTimeAsync(0)
  ask = () => after(12_000, { id: 'late' })
  void home.load()
  await vi.advanceTimersByTimeAsync(11_000)
  expect(document.querySelector('.ui-toast')).toBeNull()
  await vi.advanceTimersByTimeAsync(1000)
  ask = () => Promise.reject({ status: 500 })
  await home.load()
  expect(document.querySelector('.ui-toast')).toBeNull()
  // The same failure as before, but pull lifts the quiet, so this time a toast appears.
  await home.pull()
  expect(document.querySelector('.ui-toast')).not.toBeNull()
  expect(home.data.value).toEqual({ id: 'late' })
})

test('a home that stood without a network is brought up to date once that is back', async () => {
  let ask = (): Promise<object> => Promise.resolve({ id: 'kept' })
  const home = start(() => ask())
  await vi.advanceTimersByTimeAsync(0)
  root.isConnectNetwork = false
  // Lets the watcher notice the loss first; going false and back to true in one go would look to
  // it like no change.
  await vi.advanceTimersByTimeAsync(0)
  ask = () => Promise.resolve({ id: 'new' })
  root.isConnectNetwork = true
  await vi.advanceTimersByTimeAsync(0)
  expect(home.data.value).toEqual({ id: 'new' })
})
