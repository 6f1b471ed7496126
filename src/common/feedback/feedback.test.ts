import { expect, test, vi } from 'vitest'
import { closeTopmost } from '@/common/navigation/backToClose'
import { alertBox, confirmBox, toast } from './feedback'

// The real one needs a browser.
vi.mock('@/common/html/xssFilter', () => ({ xssFilter: () => '<u>clean</u>' }))

const box = (message: string) => vi.waitFor(() => {
  const dialog = document.querySelector<HTMLElement>('.van-dialog')
  expect(dialog?.textContent ?? '').toContain(message)
  return dialog!
}, 10_000)

test('questions wait for one another, and Back answers with no', { timeout: 20_000 }, async () => {
  const first = confirmBox({ message: 'Delete it?' })
  const second = confirmBox({ message: 'Leave the exam?' })
  const third = alertBox({ message: '<img src=x onerror=alert(1)>', isMarkup: true })
  await box('Delete it?')
  expect(closeTopmost()).toBe(true)
  expect(await first).toBe(false)
  ;(await box('Leave the exam?')).querySelector<HTMLElement>('.van-dialog__confirm')!.click()
  expect(await second).toBe(true)
  const last = await box('clean')
  expect(last.querySelector('.van-dialog__message')!.innerHTML).toBe('<u>clean</u>')
  last.querySelector<HTMLElement>('.van-dialog__confirm')!.click()
  await third
  expect(closeTopmost()).toBe(false)
})

test('a newer notice takes the older one’s place and its full time', () => {
  vi.useFakeTimers()
  const shown = () => [...document.querySelectorAll('.ui-toast')].map(({ textContent }) => textContent)
  toast('one')
  vi.advanceTimersByTime(1500)
  toast('two')
  toast('')
  vi.advanceTimersByTime(1500)
  expect(shown()).toEqual(['two'])
  vi.advanceTimersByTime(500)
  expect(shown()).toEqual([])
  vi.useRealTimers()
})
