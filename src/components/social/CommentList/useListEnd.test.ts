/*
 * Checks that `useListEnd` starts observing when the end element appears later than the rows. A
 * stub takes the place of the browser's observer, and its `observe` is one mock shared by all
 * instances.
 */
import { mount } from '@vue/test-utils'
import { afterEach, expect, test, vi } from 'vitest'
import { nextTick, ref } from 'vue'
import { useListEnd } from './useListEnd'

const observe = vi.fn()
vi.stubGlobal(
  'IntersectionObserver',
  class {
    observe = observe
    disconnect() {}
  },
)
afterEach(() => vi.unstubAllGlobals())

test('the end of a list is watched also when it comes into the page after the rows', async () => {
  const isShown = ref(false)
  const length = ref(0)
  const list = mount({
    setup() {
      const end = ref<HTMLElement | null>(null)
      useListEnd(
        end,
        () => length.value,
        () => {},
      )
      return { end, isShown }
    },
    template: '<div><i v-if="isShown" ref="end" /></div>',
  })
  // The rows come first, while there is no end element to observe yet.
  length.value = 10
  await nextTick()
  isShown.value = true
  await vi.waitFor(() => expect(observe).toHaveBeenCalledWith(list.find('i').element))
})
