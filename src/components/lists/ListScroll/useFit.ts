import { onActivated, onBeforeUnmount, onMounted, type Ref } from 'vue'

/** The box that cuts off what doesn't fit: as a rule the page's body. */
function frameOf(element: HTMLElement): HTMLElement {
  for (let parent = element.parentElement; parent; parent = parent.parentElement) {
    if (getComputedStyle(parent).overflowY !== 'visible') return parent
  }
  return document.documentElement
}

/**
 * A list takes the height that its page leaves, whatever stands above and below it, so that pages need no style for it.
 * A page that gives it a height of its own (by height, flex or position) keeps that.
 */
export function useFit(
  element: Ref<HTMLElement | null>,
  isWanted: () => boolean,
  keepPlace: (change: () => void) => void,
): () => void {
  let sizes: ResizeObserver | undefined
  let children: MutationObserver | undefined

  function fit(): void {
    const own = element.value
    if (!own?.isConnected || !isWanted()) return
    keepPlace(() => {
      own.style.height = ''
      if (own.offsetHeight) return
      const frame = frameOf(own)
      const room = frame.clientHeight
      own.style.height = `${room}px`
      // A frame that grows with its content, such as a dialog, leaves no room to measure.
      if (frame.clientHeight !== room) own.style.height = '50vh'
      else own.style.height = `${Math.max(2 * room - frame.scrollHeight, room * 0.4)}px`
    })
  }

  function watchNeighbours(): void {
    if (!sizes || !element.value) return
    sizes.disconnect()
    const frame = frameOf(element.value)
    sizes.observe(frame)
    for (let node = element.value; node !== frame && node.parentElement; node = node.parentElement) {
      for (const other of node.parentElement.children) if (other !== node) sizes.observe(other)
    }
  }

  onMounted(() => {
    fit()
    if (!isWanted() || typeof ResizeObserver === 'undefined' || !element.value?.parentElement) return
    sizes = new ResizeObserver(fit)
    watchNeighbours()
    children = new MutationObserver(watchNeighbours)
    children.observe(element.value.parentElement, { childList: true })
  })
  onActivated(fit)
  onBeforeUnmount(() => {
    sizes?.disconnect()
    children?.disconnect()
  })
  return fit
}
