/*
 * Checks the browser's own dialogs as a stand-by for the box, and how notices share one element
 * and one timer.
 */
import { expect, test, vi } from 'vitest'
import { serveActions } from '@/common/dispatch'
import { alertBox, confirmBox, toast } from './feedback'

test('a question whose dialog can’t be loaded is asked by the browser, without markup', async () => {
  vi.spyOn(console, 'warn').mockReturnValue()
  // The rejection sends askInBox into its catch branch, where canCancel chooses between confirm
  // and alert.
  serveActions({ showBox: () => Promise.reject(new TypeError('Failed to fetch')) })
  const asked = vi.fn((_text?: string) => true)
  vi.stubGlobal('confirm', asked)
  vi.stubGlobal('alert', asked)
  expect(await confirmBox({ title: 'Sure?', message: '<b>Delete</b> it?', isMarkup: true })).toBe(true)
  await alertBox({ message: 'a < b' })
  expect(asked.mock.calls).toEqual([['Sure?\n\nDelete it?'], ['a < b']])
  vi.unstubAllGlobals()
})

test('a newer notice takes the older one’s place and its full time', () => {
  vi.useFakeTimers()
  const shown = () => [...document.querySelectorAll('.ui-toast')].map(({ textContent }) => textContent)
  const region = document.querySelector('[role=status]')
  toast('one')
  vi.advanceTimersByTime(1500)
  toast('two')
  // An empty text returns before the timer is touched: "two", shown at 1500 ms, still stands at
  // 3000 and goes at 3500.
  toast('')
  vi.advanceTimersByTime(1500)
  expect(shown()).toEqual(['two'])
  // The live region from page start is reused, not replaced.
  expect(document.querySelector('.ui-toast')).toBe(region)
  vi.advanceTimersByTime(500)
  expect(shown()).toEqual([])
  vi.useRealTimers()
})
