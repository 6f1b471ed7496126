/*
 * Checks on a fake clock that typing is searched only after a pause, and that emptying or leaving
 * the box cancels a search that still waits.
 */
import { mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import SearchBox2020 from './SearchBox2020.vue'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

test('it searches once, a second after the last letter, and never after it was emptied or left', async () => {
  const box = mount(SearchBox2020)
  const input = box.get('input')
  for (const text of ['a', 'ab', 'abc']) {
    // Each letter starts the second anew: 2700 ms pass in all, but only 900 since 'abc'.
    await input.setValue(text)
    vi.advanceTimersByTime(900)
  }
  expect(box.emitted('onSearch')).toBeUndefined()
  vi.advanceTimersByTime(100)
  const heard = box.emitted('onSearch')
  expect(heard).toEqual([['abc']])
  box.vm.delSearch()
  await input.setValue('x')
  box.vm.delSearch()
  vi.advanceTimersByTime(2000)
  await input.setValue('y')
  box.unmount()
  vi.advanceTimersByTime(2000)
  expect(heard).toHaveLength(1)
})
