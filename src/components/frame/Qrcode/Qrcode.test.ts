/*
 * Mounts the code with a mocked address service and a mocked drawing, and reads from the image's
 * `src` which text was drawn last. The tests differ in how the service answers: at once, with a
 * failure, too late or not at all.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { beforeEach, expect, test, vi } from 'vitest'
import { dispatch } from '@/common/dispatch'
import { drawCode, drawLogo } from './drawCode'
import Qrcode from './Qrcode.vue'

vi.mock('@/common/dispatch', () => ({ dispatch: vi.fn() }))
// The picture tells what was drawn on it: there is no canvas here.
vi.mock('./drawCode', () => ({
  drawCode: vi.fn(async (canvas: HTMLCanvasElement, text: string) => {
    canvas.toDataURL = () => `data:${text}`
    return {}
  }),
  drawLogo: vi.fn(async () => undefined),
}))
beforeEach(() => {
  vi.mocked(dispatch).mockReset()
  vi.mocked(drawCode).mockClear()
})

async function shown(props: Record<string, unknown>) {
  const code = mount(Qrcode, { props })
  await flushPromises()
  return code.attributes('src')
}

test('addresses are shortened, texts are not', async () => {
  vi.mocked(dispatch).mockResolvedValue({ shortUrl: 'https://s/1' })
  // The scheme in capitals must be recognised as well.
  expect(await shown({ value: 'HTTPS://learn/long' })).toBe('data:https://s/1')
  expect(await shown({ value: '12345' })).toBe('data:12345')
  // One call after two codes: the plain number was never sent to the service.
  expect(dispatch).toHaveBeenCalledTimes(1)
  vi.mocked(dispatch).mockRejectedValue(new Error('offline'))
  // When shortening fails, the long address is drawn instead.
  expect(await shown({ value: 'http://learn/long' })).toBe('data:http://learn/long')
  expect(await shown({ value: '' })).toBeUndefined()
})

test('the newest value wins, also without its logo', async () => {
  let answer = (_: { shortUrl: string }) => {}
  // The answer is held back, so that it can arrive after the newer value has been drawn.
  vi.mocked(dispatch).mockReturnValueOnce(new Promise((resolve) => (answer = resolve)))
  vi.mocked(drawLogo).mockRejectedValue(new Error('lost'))
  const code = mount(Qrcode, { props: { value: 'https://learn/old', logo: '/lost.png' } })
  await code.setProps({ value: 'new' })
  await flushPromises()
  expect(code.attributes('src')).toBe('data:new')
  // The late answer belongs to the old value and must not replace the new code.
  answer({ shortUrl: 'old' })
  await flushPromises()
  expect(code.attributes('src')).toBe('data:new')
})

test('a service that says nothing holds the code up for three seconds at most', async () => {
  // The fake clock has to be in place before mounting, or the component's timer would run on the
  // real one.
  vi.useFakeTimers()
  vi.mocked(dispatch).mockReturnValue(new Promise(() => {}))
  const code = mount(Qrcode, { props: { value: 'https://learn/long' } })
  await vi.advanceTimersByTimeAsync(3000)
  expect(code.attributes('src')).toBe('data:https://learn/long')
  vi.useRealTimers()
})
