import { nextTick, ref, type Ref } from 'vue'
import { useEventListener, useResizeObserver } from '@vueuse/core'

/** Pixels: so near the end counts as being there. */
const NEAR = 60

/** Keeps the end of a growing conversation in sight, for as long as the reader is there. */
export function useFollowEnd(scroller: Ref<HTMLElement | null>, content: Ref<HTMLElement | null>) {
  const isAtEnd = ref(false)
  let last = 0
  function toEnd(): void {
    const list = scroller.value
    if (!list) return
    list.scrollTop = list.scrollHeight
    last = list.scrollTop
  }
  /** Growing text moves nothing by itself: only a reader scrolls up. */
  function onScroll(): void {
    const { scrollTop, scrollHeight, clientHeight } = scroller.value!
    // A hidden list has no height, and says nothing about what was read.
    if (!clientHeight) return
    const isNear = scrollHeight - scrollTop - clientHeight < NEAR
    if (isNear || scrollTop < last) isAtEnd.value = isNear
    last = scrollTop
  }
  useEventListener(scroller, 'scroll', onScroll, { passive: true })
  // The keyboard takes room as well.
  useResizeObserver([scroller, content], () => isAtEnd.value && toEnd())

  async function scrollToEnd(): Promise<void> {
    isAtEnd.value = true
    await nextTick()
    toEnd()
  }
  function scrollToStart(): void {
    isAtEnd.value = false
    if (scroller.value) scroller.value.scrollTop = 0
  }
  return { isAtEnd, scrollToEnd, scrollToStart }
}
