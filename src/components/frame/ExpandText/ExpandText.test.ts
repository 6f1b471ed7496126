/*
 * Plays the growth of a text by hand: the stubbed observer hands its callback to `notice`, and
 * `grow` sets a height and calls it. The heights then show when the button appears and how high
 * the window stands.
 */
import { mount } from '@vue/test-utils'
import { afterEach, expect, test, vi } from 'vitest'
import { nextTick } from 'vue'
import ExpandText from './ExpandText.vue'

// The real one needs a browser.
vi.mock('@/common/html/xssFilter', () => ({ xssFilter: (text: string, mode: string) => `${mode}: ${text}` }))
afterEach(() => void vi.unstubAllGlobals())

test('a longer text is measured again, also after the member opened it', async () => {
  let notice = () => {}
  vi.stubGlobal(
    'ResizeObserver',
    class {
      constructor(callback: () => void) {
        notice = callback
      }
      observe() {}
      disconnect() {}
    },
  )
  const text = mount(ExpandText, { props: { text: 'rich' } })
  expect(text.get('.content').text()).toBe('members: rich')
  // The test page lays nothing out, so the height has to be laid over the element.
  const grow = async (height: number) => {
    Object.defineProperty(text.get('.content').element, 'offsetHeight', { value: height, configurable: true })
    notice()
    await nextTick()
  }
  const height = () => text.get<HTMLElement>('.window').element.style.height

  // The limit lies between these two: 99 needs no button, 100 gets one.
  await grow(99)
  expect(text.find('button').exists()).toBe(false)
  await grow(100)
  expect(height()).toBe('100px')
  await text.get('button').trigger('click')
  await grow(340)
  expect(height()).toBe('340px')
  await text.get('button').trigger('click')
  // Folded again, the window stays at 100 though the text has grown to 500.
  await grow(500)
  expect(height()).toBe('100px')
})
