/*
 * Mounts StartAD on fake timers with a mocked openPage, and checks that it opens the home once: by
 * itself after 4000 ms, or at once through the button.
 */
import { mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { openPage } from '@/common/navigation/navigation'
import StartAD from './StartAD.vue'

vi.mock('@/common/navigation/navigation', () => ({ openPage: vi.fn(() => Promise.resolve()) }))
vi.mock('@/common/dispatch', () => ({ dispatch: () => Promise.resolve() }))
// Has to come before mount, or the picture's timer would run in real time.
beforeEach(() => void vi.useFakeTimers())
afterEach(() => {
  vi.useRealTimers()
  vi.clearAllMocks()
})

test('the start picture leaves after four seconds', () => {
  mount(StartAD)
  vi.advanceTimersByTime(3999)
  expect(openPage).not.toHaveBeenCalled()
  vi.advanceTimersByTime(1)
  expect(openPage).toHaveBeenCalledExactlyOnceWith('/', { replace: true })
})

test('skipped, it is over at once', async () => {
  const page = mount(StartAD)
  await page.find('button').trigger('click')
  expect(openPage).toHaveBeenCalledOnce()
  page.unmount()
  // Goes well past the four seconds, so a timer still at work would show as a second call.
  vi.advanceTimersByTime(9000)
  expect(openPage).toHaveBeenCalledOnce()
})
