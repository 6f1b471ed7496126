import { onBeforeUnmount, onMounted, type Ref } from 'vue'

const NEAR = 60

/** Keeps a talk at its newest line while the member reads there; who reads further up is left alone. */
export function useEnd(
  scroller: Ref<HTMLElement | null>,
  content: Ref<HTMLElement | null>,
): { toEnd: () => void; note: () => void } {
  let isAtEnd = true
  let top = 0
  const follow = () => {
    if (!isAtEnd || !scroller.value) return
    scroller.value.scrollTop = scroller.value.scrollHeight
    top = scroller.value.scrollTop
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
      if (!clientHeight) return
      if (scrollHeight - scrollTop - clientHeight < NEAR) isAtEnd = true
      // Lines that came since the last step put the end far away too: only who has moved up has left it.
      else if (scrollTop < top) isAtEnd = false
      top = scrollTop
    },
  }
}
