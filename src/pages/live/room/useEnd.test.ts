/*
 * Mounts useEnd on a plain object in place of a scrolling element and plays the browser by hand:
 * resize() is the observer's callback, note() tells of a scroll.
 */
import { mount } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'
import { defineComponent, h, ref } from 'vue'
import { useEnd } from './useEnd'

test('a talk stays at its end, also when lines come between two steps; who has moved up is left alone', () => {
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
  const box = {
    clientHeight: 400,
    scrollHeight: 1000,
    at: 0,
    get scrollTop() {
      return this.at
    },
    set scrollTop(to) {
      this.at = Math.min(to, this.scrollHeight - this.clientHeight)
    },
  }
  let end!: ReturnType<typeof useEnd>
  mount(
    defineComponent(() => {
      end = useEnd(ref(box as unknown as HTMLElement), ref(null))
      return () => h('i')
    }),
  )
  const grow = (height: number) => (box.scrollHeight += height)

  resize()
  // The browser tells of the step only after the next lines have come.
  grow(2000)
  // The position is still that of the first step, while the end is now at 3000 - 400 = 2600; this
  // must not count as having moved up.
  end.note()
  resize()
  expect(box.scrollTop).toBe(2600)

  // Short of the end at 2600, so 100 more pixels must leave it where it is.
  box.scrollTop = 1500
  end.note()
  grow(100)
  resize()
  expect(box.scrollTop).toBe(1500)
  box.scrollTop = 2000
  end.note()
  resize()
  expect(box.scrollTop).toBe(2000)

  // Clamped to the end, 3100 - 400 = 2700; it follows again, and 100 more pixels make it 2800.
  box.scrollTop = 5000
  end.note()
  grow(100)
  resize()
  expect(box.scrollTop).toBe(2800)
})
