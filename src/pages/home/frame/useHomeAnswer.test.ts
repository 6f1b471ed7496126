import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { effectScope } from 'vue'
import { showFailure } from '@/common/feedback/feedback'
import { root } from '@/common/root'
import { useHomeAnswer } from './useHomeAnswer'

vi.mock('@/common/feedback/feedback', () => ({ showFailure: vi.fn() }))

beforeEach(() => {
  vi.useFakeTimers()
  vi.clearAllMocks()
  vi.spyOn(console, 'warn').mockReturnValue()
})
afterEach(() => {
  vi.useRealTimers()
  vi.restoreAllMocks()
})

const after = <T>(ms: number, value: T) => new Promise<T>((resolve) => setTimeout(() => resolve(value), ms))
const start = (ask: (home: { noteSign: () => void }) => Promise<object>) => {
  const home = effectScope().run((): ReturnType<typeof useHomeAnswer<object>> => useHomeAnswer(() => ask(home)))!
  home.begin()
  return home
}

test('a home whose answers take 8 seconds each is slow, never lost; one that stays silent is', async () => {
  const slow = start(async ({ noteSign }) => {
    for (let answer = 0; answer < 3; answer++) {
      await after(8000, undefined)
      noteSign()
    }
    return { id: 'slow' }
  })
  const silent = start(() => new Promise(() => {}))
  const seen = new Set<unknown>()
  for (let second = 0; second < 23; second++) {
    await vi.advanceTimersByTimeAsync(1000)
    seen.add(slow.face.value)
  }
  expect([...seen]).toEqual(['loading', 'stillLoading'])
  expect(silent.face.value).toBe('loadError')
  await vi.advanceTimersByTimeAsync(2000)
  expect(slow.face.value).toBe('content')
})

test('whoever keeps tapping “try again” sees that it is heard, and asks once more at most until the answers count as lost', async () => {
  const ask = vi.fn(() => after(9000, { id: 'slow' }))
  const home = start(ask)
  await vi.advanceTimersByTimeAsync(2000)
  for (let tap = 0; tap < 3; tap++) {
    expect(home.face.value).toBe('stillLoading')
    void home.retry()
    expect(home.face.value).toBe('loading')
    await vi.advanceTimersByTimeAsync(2100)
  }
  expect(ask).toHaveBeenCalledTimes(2)
  await vi.advanceTimersByTimeAsync(1000)
  expect(home.data.value).toEqual({ id: 'slow' })
})

test('what stands stays when it can’t be loaded anew, and only who has asked is told; another home’s late answer is dropped', async () => {
  let ask = (): Promise<object> => Promise.resolve({ id: 'first' })
  const home = start(() => ask())
  await vi.advanceTimersByTimeAsync(0)
  ask = () => Promise.reject({ status: 500 })
  await home.refresh(false)
  expect(showFailure).not.toHaveBeenCalled()
  await home.refresh()
  expect(showFailure).toHaveBeenCalledOnce()
  expect(home.data.value).toEqual({ id: 'first' })
  ask = () => after(3000, { id: 'first again' })
  const late = home.refresh()
  ask = () => Promise.resolve({ id: 'second' })
  home.begin()
  await vi.advanceTimersByTimeAsync(3000)
  await late
  expect(home.data.value).toEqual({ id: 'second' })
})

test('a home that stood without a network is brought up to date once that is back', async () => {
  let ask = (): Promise<object> => Promise.resolve({ id: 'kept' })
  const home = start(() => ask())
  await vi.advanceTimersByTimeAsync(0)
  root.isConnectNetwork = false
  ask = () => Promise.reject({ status: 0 })
  await home.refresh(false)
  ask = () => Promise.resolve({ id: 'new' })
  root.isConnectNetwork = true
  await vi.advanceTimersByTimeAsync(0)
  expect(home.data.value).toEqual({ id: 'new' })
})
