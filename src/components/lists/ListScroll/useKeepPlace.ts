import { onActivated, onBeforeUnmount, onMounted } from 'vue'

/** A page that was kept comes back with its scrollers at the start: this puts one back to where it was. */
export function useKeepPlace(scroller: () => HTMLElement | null | undefined): void {
  let element: HTMLElement | null | undefined
  let [x, y] = [0, 0]
  const note = () => {
    if (element?.isConnected) [x, y] = [element.scrollLeft, element.scrollTop]
  }
  onMounted(() => {
    element = scroller()
    element?.addEventListener('scroll', note, { passive: true })
  })
  onActivated(() => {
    if (!element || (!x && !y)) return
    const [left, top] = [x, y]
    element.scrollLeft = left
    element.scrollTop = top
  })
  onBeforeUnmount(() => element?.removeEventListener('scroll', note))
}
