/*
 * Drives the lazy block without a layout: a stubbed observer keeps its callback in `notice`, a
 * mocked rectangle says where the block starts, and fake timers move the clock. Each test mounts
 * through `place` and looks for the `b` of the content in place of the skeleton. `notice` and
 * `options` belong to the block mounted last, so a test must mount before it tells anything.
 */
import { mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import LazyComponent from './LazyComponent.vue'

let notice: (entries: { isIntersecting: boolean; intersectionRatio: number }[]) => void
let options: IntersectionObserverInit | undefined
const disconnect = vi.fn()

beforeEach(() => {
  vi.useFakeTimers()
  vi.stubGlobal(
    'IntersectionObserver',
    class {
      constructor(callback: typeof notice, given?: IntersectionObserverInit) {
        notice = callback
        options = given
      }
      observe() {}
      disconnect = disconnect
    },
  )
  vi.stubGlobal('requestAnimationFrame', () => 0) // a page in the background gets none
})
afterEach(() => {
  vi.useRealTimers()
  vi.unstubAllGlobals()
})

const slots = { default: '<b>content</b>', skeleton: '<i>skeleton</i>' }
function place(top: number, props: Record<string, unknown> = {}) {
  // Each element gets this rectangle, and only `top` is filled in.
  vi.spyOn(Element.prototype, 'getBoundingClientRect').mockReturnValue({ top } as DOMRect)
  return mount(LazyComponent, { props, slots })
}

test('draws when the observer reports it near, also without an animation frame', async () => {
  const block = place(5000, { threshold: '200px' })
  await vi.advanceTimersByTimeAsync(1000)
  expect(block.text()).toBe('skeleton')
  expect(options?.rootMargin).toBe('200px 0px')
  // A ratio of 0 with `isIntersecting` set is what a block reports that only touches the margin;
  // it has to be enough.
  notice([{ isIntersecting: true, intersectionRatio: 0 }])
  await vi.advanceTimersByTimeAsync(50)
  expect(block.find('b').exists()).toBe(true)
  expect([block.emitted('before-init'), block.emitted('init')].map((calls) => calls?.length)).toEqual([1, 1])
  expect(disconnect).toHaveBeenCalled()
})

test('what starts on the first screen is drawn without a notice', async () => {
  const block = place(100)
  await vi.advanceTimersByTimeAsync(80)
  expect(block.find('b').exists()).toBe(true)
})

test('with a delay the place on the page doesn’t matter', async () => {
  const block = place(100, { timeout: 500 })
  await vi.advanceTimersByTimeAsync(490)
  // At 490 ms the block still waits although its top of 100 is on the first screen; at 550 the
  // delay of 500 is over.
  expect(block.find('b').exists()).toBe(false)
  await vi.advanceTimersByTimeAsync(60)
  expect(block.find('b').exists()).toBe(true)
})

test('what a flinging thumb passes is drawn only where the thumb stops', async () => {
  // It has to hang in the document: `calm.ts` listens there in the capture phase and would not
  // hear a loose element.
  const scroller = document.body.appendChild(document.createElement('div'))
  const fling = async () => {
    // 400 pixels in 16 ms are 25 a millisecond, far above the limit of 1. The steps also follow
    // each other faster than the 80 ms after which scrolling counts as settled.
    for (const top of [0, 400, 800]) {
      Object.defineProperty(scroller, 'scrollTop', { value: top, configurable: true })
      scroller.dispatchEvent(new Event('scroll'))
      await vi.advanceTimersByTimeAsync(16)
    }
  }
  const tell = (isIntersecting: boolean) => notice([{ isIntersecting, intersectionRatio: 0 }])
  const block = place(5000)
  await fling()
  tell(true)
  // Gone again before the scrolling settles, so the 300 ms that follow must not bring it up.
  tell(false)
  await vi.advanceTimersByTimeAsync(300)
  expect(block.find('b').exists()).toBe(false)
  await fling()
  tell(true)
  await vi.advanceTimersByTimeAsync(300)
  expect(block.find('b').exists()).toBe(true)
})
