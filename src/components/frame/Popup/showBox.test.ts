/*
 * Opens question and message boxes through the feedback functions and checks their order, their
 * answers and what they show. Dialogs are looked up in the whole document, so a box left open by
 * one test would disturb the next.
 */
import { beforeAll, expect, test, vi } from 'vitest'
import { h, ref } from 'vue'
import { serveActions } from '@/common/dispatch'
import { alertBox, confirmBox } from '@/common/feedback/feedback'
import { textsFor } from '@/common/i18n/i18n'
import { closeTopmost } from '@/common/navigation/backToClose'
import actions from './actions'

// The real one needs a browser.
vi.mock('@/common/html/xssFilter', () => ({ xssFilter: () => '<u>clean</u>' }))
serveActions(actions)
beforeAll(() => textsFor(''))

/**
 * Retries until a single dialog stands and holds the message: an answered box stays in the
 * document while it fades.
 */
const box = (message: string) =>
  vi.waitFor(() => {
    const dialogs = document.querySelectorAll<HTMLElement>('[role=dialog]')
    expect([...dialogs].map(({ textContent }) => textContent).join()).toContain(message)
    expect(dialogs).toHaveLength(1)
    return dialogs[0]!
  }, 10_000)
const buttons = (dialog: HTMLElement) => [...dialog.querySelectorAll<HTMLButtonElement>('footer button')]

// All four are asked for at once, before any is answered, so the later ones have to queue.
test('questions wait for one another; Back and Escape answer with no', { timeout: 20_000 }, async () => {
  const first = confirmBox({ message: 'Delete it?', danger: true, confirmButtonText: 'Delete' })
  const second = confirmBox({ message: 'Leave the exam?' })
  const third = confirmBox({ message: 'Still there?' })
  const fourth = alertBox({ message: '<img src=x onerror=alert(1)>', isMarkup: true })
  expect(buttons(await box('Delete it?')).map(({ textContent, className }) => [textContent, className])).toEqual([
    ['取消', 'ui-button soft'],
    ['Delete', 'ui-button danger'],
  ])
  expect(closeTopmost()).toBe(true)
  expect(await first).toBe(false)
  // Cancel comes first and confirm second, as in the list above.
  buttons(await box('Leave the exam?'))[1]!.click()
  expect(await second).toBe(true)
  ;(await box('Still there?')).dispatchEvent(new KeyboardEvent('keydown', { key: 'Escape', bubbles: true }))
  expect(await third).toBe(false)
  const last = await box('clean')
  expect(last.querySelector('.message')!.innerHTML).toBe('<u>clean</u>')
  expect(buttons(last)).toHaveLength(1)
  buttons(last)[0]!.click()
  await fourth
  // With the last box answered, Back finds nothing to close.
  expect(closeTopmost()).toBe(false)
})

test('a message that counts down, and a dialog that closes by itself', async () => {
  const seconds = ref(5)
  // The promise runs its callback at once, so `end` is set before it is called below.
  let end!: () => void
  const read = alertBox({
    message: () => h('b', `${seconds.value}s`),
    until: new Promise<void>((resolve) => (end = resolve)),
  })
  const dialog = await box('5s')
  // The message is a function that reads the ref, so the same dialog goes from 5s to 4s without
  // being opened again.
  seconds.value = 4
  await vi.waitFor(() => expect(dialog.textContent).toContain('4s'))
  end()
  // Nobody taps here: if `until` didn't close the box, this would wait until the test times out.
  await read
})
