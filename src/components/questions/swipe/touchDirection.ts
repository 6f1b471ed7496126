/** Shorter moves are taps. */
const SHORTEST = 10

export type Direction = 'none' | 'up' | 'down' | 'left' | 'right'

/**
 * Degrees from -180 to 180. Screen y grows downwards, so 90 points down and -90 up.
 */
export const getAngle = (dx: number, dy: number): number => (Math.atan2(dy, dx) * 180) / Math.PI

export function getDirection(startX: number, startY: number, endX: number, endY: number): Direction {
  const [dx, dy] = [endX - startX, endY - startY]
  // Both axes must stay short: 9 by 9 is a tap, 10 by 0 a swipe.
  if (Math.abs(dx) < SHORTEST && Math.abs(dy) < SHORTEST) return 'none'
  const angle = getAngle(dx, dy)
  // Both diagonals belong to up here, while the lower ones fall through to right (45) and left
  // (135), so each angle has one direction.
  if (angle >= -135 && angle <= -45) return 'up'
  if (angle > 45 && angle < 135) return 'down'
  return Math.abs(angle) >= 135 ? 'left' : 'right'
}

type Handler = (event: TouchEvent) => void
/** What a finger moves by itself: players, fields, and pictures that are put in order. */
const OWN_MOVES =
  'video, audio, input, textarea, select, [contenteditable], [role=slider], .prism-controlbar, .sortable-chosen, .sortable-ghost, .swipes-itself'

/** Watches an element for swipes; gives what ends it. */
export function touchDirection(
  element: HTMLElement,
  handlers: Partial<Record<Exclude<Direction, 'none'>, Handler>>,
): () => void {
  let start: { x: number; y: number } | undefined
  const begin = (event: TouchEvent) => {
    const [touch] = event.touches
    const target = event.target as HTMLElement
    const table = target.closest?.('table')
    // A wide table is moved to be read.
    const isWide = table && table.scrollWidth > table.clientWidth
    // A second finger fires touchstart again and so drops a swipe that has begun: a pinch never
    // counts.
    const isOwn = event.touches.length > 1 || isWide || target.closest?.(OWN_MOVES)
    start = touch && !isOwn ? { x: touch.pageX, y: touch.pageY } : undefined
  }
  const end = (event: TouchEvent) => {
    const [touch] = event.changedTouches
    if (!start || !touch) return
    const direction = getDirection(start.x, start.y, touch.pageX, touch.pageY)
    // Cleared before the handler runs, so one touch gives at most one swipe.
    start = undefined
    if (direction !== 'none') handlers[direction]?.(event)
  }
  element.addEventListener('touchstart', begin, { passive: true })
  // Capturing hears the end even where a child element stops the event from bubbling.
  element.addEventListener('touchend', end, { capture: true })
  return () => {
    element.removeEventListener('touchstart', begin)
    // The capture flag has to match the one given on adding, or the listener would stay.
    element.removeEventListener('touchend', end, { capture: true })
  }
}
