import { nextTick, onBeforeUnmount, onMounted, ref, type Ref } from 'vue'

/** Pixels: so near the end counts as being there. */
const NEAR = 60

/** Keeps the end of a growing conversation in sight, for as long as the reader is there. */
export function useFollowEnd(scroller: Ref<HTMLElement | null>, content: Ref<HTMLElement | null>) {
  const isAtEnd = ref(false)
  let last = 0
  const toEnd = () => {
    const list = scroller.value
    if (list) list.scrollTop = list.scrollHeight
  }
  /** Growing text moves nothing by itself: only a reader scrolls up. */
  function onScroll(): void {
    const { scrollTop, scrollHeight, clientHeight } = scroller.value!
    const isNear = scrollHeight - scrollTop - clientHeight < NEAR
    if (isNear || scrollTop < last) isAtEnd.value = isNear
    last = scrollTop
  }
  let sizes: ResizeObserver | undefined
  onMounted(() => {
    scroller.value?.addEventListener('scroll', onScroll, { passive: true })
    if (typeof ResizeObserver === 'undefined' || !content.value || !scroller.value) return
    sizes = new ResizeObserver(() => isAtEnd.value && toEnd())
    sizes.observe(content.value)
    // The keyboard takes room as well.
    sizes.observe(scroller.value)
  })
  onBeforeUnmount(() => sizes?.disconnect())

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
