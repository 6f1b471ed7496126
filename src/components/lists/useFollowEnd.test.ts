/*
 * Drives useFollowEnd with a fake box and a resize callback fired by hand, since the order of
 * growing, scroll event and resize is what matters.
 */
import { mount } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'
import { defineComponent, h, ref } from 'vue'
import { useFollowEnd } from './useFollowEnd'

test('a talk stays at its end, also when lines come between two steps; who has moved up is left alone', async () => {
  let resize = () => {}
  vi.stubGlobal(
    'ResizeObserver',
    class {
      constructor(told: () => void) {
        resize = told
      }
      observe = () => undefined
      disconnect = () => undefined
    },
  )
  // As browsers have it: never further than the last line.
  const box = Object.assign(document.createElement('div'), { at: 0, height: 1000 })
  // With a height of 1000, writing 1000 to scrollTop lands at 600.
  Object.defineProperties(box, {
    clientHeight: { value: 400 },
    scrollHeight: { get: () => box.height },
    scrollTop: { get: () => box.at, set: (to: number) => (box.at = Math.min(to, box.height - 400)) },
  })
  let end!: ReturnType<typeof useFollowEnd>
  mount(
    defineComponent(() => {
      end = useFollowEnd(ref(box), ref(null))
      return () => h('i')
    }),
  )
  const grow = (height: number) => (box.height += height)
  const scrolled = () => box.dispatchEvent(new Event('scroll'))
  await end.scrollToEnd()

  // The browser tells of the step only after the next lines have come.
  grow(2000)
  // 600 is 2000 px from the end, yet not above the last position, so the list still counts as
  // followed.
  scrolled()
  resize()
  expect(box.scrollTop).toBe(2600)

  box.scrollTop = 1500
  scrolled()
  grow(100)
  resize()
  expect(box.scrollTop).toBe(1500)
  // Moving down without coming near the end, 700 px short of it, doesn't start the following
  // again.
  box.scrollTop = 2000
  scrolled()
  resize()
  expect(box.scrollTop).toBe(2000)

  // Lands at 2700, the very end, so following starts again.
  box.scrollTop = 5000
  scrolled()
  grow(100)
  resize()
  expect(box.scrollTop).toBe(2800)
})
