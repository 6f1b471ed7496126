/*
 * Opens dialogs through showGameDialog, taps their buttons in the document and checks the answer
 * its promise gives, along with the buttons offered and the removal of the dialog afterwards.
 */
import { flushPromises } from '@vue/test-utils'
import { beforeAll, expect, test, vi } from 'vitest'
import { textsFor } from '@/common/i18n/i18n'
import { showGameDialog, type GameDialogOptions } from './showGameDialog'

beforeAll(() => textsFor(''))
const buttons = () =>
  [...document.querySelectorAll<HTMLButtonElement>('.buttons button')].map((button) => button.textContent)
/**
 * A button without text is found by its aria-label. A text that no button has throws here, so a
 * wrong label fails at the tap.
 */
const tap = (text: string) =>
  [...document.querySelectorAll<HTMLButtonElement>('[role=dialog] button')]
    .find((button) => (button.textContent || button.getAttribute('aria-label')) === text)!
    .click()

test.each([
  [{}, ['取消', '确定'], '确定', 'confirm'],
  [{}, ['取消', '确定'], '取消', 'cancel'],
  [{ cancel: false }, ['确定'], '关闭', 'cancel'],
  [{ type: 'pk', cancel: true, confirm: true }, ['去对战'], '去对战', 'confirm'],
] satisfies [Partial<GameDialogOptions>, string[], string, string][])(
  'with %j it offers %j, and %s answers %s',
  async (options, offered, tapped, answer) => {
    // showGameDialog unmounts 300 ms after the answer; with faked timers runAllTimers passes that
    // delay at once.
    vi.useFakeTimers()
    const answered = showGameDialog({ message: 'Go on?', ...options })
    await flushPromises()
    expect(buttons()).toEqual(offered)
    tap(tapped)
    expect(await answered).toBe(answer)
    vi.runAllTimers()
    expect(document.querySelector('[role=dialog]')).toBeNull()
    vi.useRealTimers()
  },
)

test('markup is drawn', async () => {
  void showGameDialog({ message: 'one<br><b>two</b>' })
  await vi.waitFor(() => expect(document.querySelector('.message b')?.textContent).toBe('two'), 5000)
})
