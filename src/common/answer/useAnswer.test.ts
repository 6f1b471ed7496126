import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { effectScope } from 'vue'
import { useAnswer } from './useAnswer'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

const later = <T>(value: T, ms: number) => new Promise<T>((resolve) => setTimeout(() => resolve(value), ms))

test('an answer that a newer request has overtaken is dropped', async () => {
  const waits = [300, 100]
  let asked = 0
  const { data, load } = effectScope().run(() => useAnswer(() => later([++asked], waits[asked - 1])))!
  void load()
  await vi.advanceTimersByTimeAsync(400)
  expect(data.value).toEqual([2])
})

test('a silent server shows the failure with a retry, and its late answer still counts', async () => {
  const { face } = effectScope().run(() => useAnswer(() => later(['row'], 5000)))!
  expect(face.value).toBe('loading')
  await vi.advanceTimersByTimeAsync(2600)
  expect(face.value).toBe('loadError')
  await vi.advanceTimersByTimeAsync(2600)
  expect(face.value).toBe('content')
})

test.each([
  [() => Promise.resolve({ items: [] }), 'notDatas'],
  [() => Promise.reject({ status: 500 }), 'loadError'],
  [() => Promise.reject({ status: 403 }), 'noPower'],
  [() => Promise.resolve({ items: [1] }), 'content'],
])('%s shows its face', async (ask, shown) => {
  const { face } = effectScope().run(() => useAnswer<unknown>(ask))!
  await vi.advanceTimersByTimeAsync(0)
  expect(face.value).toBe(shown)
})
