/** Milliseconds and pixels: two taps so near each other are one that was made twice. */
const SOON = 500
const NEAR = 20

let last: { layer: Element | null; at: number; x: number; y: number } | undefined

/** The second of two quick taps isn't meant for a layer that the first one has opened, nor for what stood under one that it has closed. */
function stopSecondTap(event: MouseEvent): void {
  const { clientX: x, clientY: y, timeStamp: at, detail, target } = event
  // Keys and scripts tap nowhere.
  if (!detail) return
  const before = last
  last = { layer: (target as Element).closest('.popup'), at, x, y }
  if (!before || before.layer === last.layer) return
  if (at - before.at > SOON || Math.hypot(x - before.x, y - before.y) > NEAR) return
  event.stopImmediatePropagation()
  event.preventDefault()
}
addEventListener('click', stopSecondTap, true)
