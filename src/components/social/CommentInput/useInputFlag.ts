import { onBeforeUnmount } from 'vue'
import { useCommentStore } from './comment.store'

/** Tells the page around an input while it has the focus. */
export function useInputFlag(): { raise: () => void; lowerSoon: () => void } {
  const store = useCommentStore()
  let timer: ReturnType<typeof setTimeout> | undefined
  let isRaised = false
  function raise(): void {
    clearTimeout(timer)
    isRaised = true
    store.INPUT_FLAG(true)
  }
  function lower(): void {
    clearTimeout(timer)
    if (isRaised) store.INPUT_FLAG(false)
    isRaised = false
  }
  onBeforeUnmount(lower)
  // A tap on what the page shows again must not land there by chance.
  return { raise, lowerSoon: () => void (timer = setTimeout(lower, 100)) }
}
