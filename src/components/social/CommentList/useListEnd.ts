import { nextTick, onBeforeUnmount, watch, type Ref } from 'vue'

/** Calls when the member comes near the end of a list, and once more while new rows leave the end in sight. */
export function useListEnd(end: Ref<HTMLElement | null>, length: () => number, loadMore: () => unknown): void {
  const observer = new IntersectionObserver((entries) => {
    if (entries.some(({ isIntersecting }) => isIntersecting)) loadMore()
  })
  async function look(): Promise<void> {
    await nextTick()
    observer.disconnect()
    if (end.value) observer.observe(end.value)
  }
  // The end may come into the page after its rows are in.
  watch([end, length], look)
  onBeforeUnmount(() => observer.disconnect())
}
