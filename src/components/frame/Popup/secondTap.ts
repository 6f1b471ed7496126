/** Milliseconds and pixels: two taps so near each other are one that was made twice. */
export const SOON = 500
const NEAR = 20

let last: { layer: Element | null; at: number; x: number; y: number } | undefined
export const lastTap = (): { at: number; x: number; y: number } | undefined => last

/** Already closed, be it on its way out. */
const isGone = (layer: Element) => !layer.isConnected || layer.matches('.popup-leave-active')

/** The second of two quick taps isn't meant for what stood under the layer that the first one has closed. */
function stopSecondTap(event: MouseEvent): void {
  const { clientX: x, clientY: y, timeStamp: at, detail, target } = event
  // Keys and scripts tap nowhere.
  if (!detail) return
  const before = last
  last = { layer: (target as Element).closest('.popup'), at, x, y }
  if (!before?.layer || !isGone(before.layer)) return
  if (at - before.at > SOON || Math.hypot(x - before.x, y - before.y) > NEAR) return
  event.stopImmediatePropagation()
  event.preventDefault()
}
addEventListener('click', stopSecondTap, true)
