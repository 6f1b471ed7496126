/** The element that scrolls what stands in `element`. */
export function scrollParent(element: Element | null): HTMLElement {
  for (let parent = element?.parentElement; parent; parent = parent.parentElement) {
    if (/auto|scroll|overlay/.test(getComputedStyle(parent).overflowY)) return parent
  }
  return document.documentElement
}
