/*
 * Opens the layer in the real document and closes it through the same stack that Back uses. Fake
 * timers let the test stand just before and just after the moment the layer is removed.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { nextTick } from 'vue'
import { closeTopmost } from '@/common/navigation/backToClose'
import { openIframe } from './openIframe'

afterEach(() => void vi.useRealTimers())

const frame = () => document.querySelector<HTMLIFrameElement>('#CIframe iframe')

test('on Back the framed page hears first, then the opener, and the layer goes half a second later', async () => {
  vi.useFakeTimers()
  const order: string[] = []
  const closed = openIframe({ url: 'about:blank' }).then((action) => order.push(action))
  await nextTick()
  expect(document.querySelector('#CIframe')?.textContent).toContain('mrl.105052')
  const postMessage = (message: { data: { type: string } }) => order.push(message.data.type)
  // Stands in for the framed page, so that its message lands in the same list as the answer to the
  // opener.
  Object.defineProperty(frame(), 'contentWindow', { value: { postMessage } })

  expect(closeTopmost()).toBe(true)
  await closed
  expect(order).toEqual(['outResource', 'cancel'])
  await vi.advanceTimersByTimeAsync(490)
  expect(frame()).not.toBeNull()
  // 490 and 20 make 510 ms, just past the half second.
  await vi.advanceTimersByTimeAsync(20)
  expect(frame()).toBeNull()
  expect(closeTopmost()).toBe(false)
})

test('an address that is script is not run', async () => {
  // Browsers drop the leading blank and the line break when they read an address, so this still
  // names the script scheme.
  void openIframe({ url: ' java\nscript:alert(1)' })
  await nextTick()
  expect(frame()?.getAttribute('src')).toBe('about:blank')
})
