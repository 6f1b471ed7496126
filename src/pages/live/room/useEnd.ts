import { onBeforeUnmount, onMounted, type Ref } from 'vue'

const NEAR = 60

/** Keeps a talk at its newest line while the member reads there; who reads further up is left alone. */
export function useEnd(scroller: Ref<HTMLElement | null>, content: Ref<HTMLElement | null>): { toEnd: () => void; note: () => void } {
  let isAtEnd = true
  const follow = () => {
    if (isAtEnd && scroller.value) scroller.value.scrollTop = scroller.value.scrollHeight
  }
  const observer = new ResizeObserver(follow)
  onMounted(() => {
    for (const box of [scroller.value, content.value]) if (box) observer.observe(box)
  })
  onBeforeUnmount(() => observer.disconnect())
  return {
    toEnd() {
      isAtEnd = true
      follow()
    },
    note() {
      const { scrollTop = 0, scrollHeight = 0, clientHeight = 0 } = scroller.value ?? {}
      // A hidden tab has no height and says nothing about what was read.
      if (clientHeight) isAtEnd = scrollHeight - scrollTop - clientHeight < NEAR
    },
  }
}
