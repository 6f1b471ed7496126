const LEAST_WAY = 60
const LEAST_TIME = 10

/** Listeners for an element whose pages turn by a horizontal swipe; two fingers zoom instead. */
export function useSwipe(turn: (by: 1 | -1) => void) {
  let start: { x: number; y: number; at: number } | undefined
  let way = { x: 0, y: 0 }
  return {
    onTouchstartPassive({ touches, timeStamp }: TouchEvent) {
      const [finger] = touches
      start = touches.length === 1 && finger ? { x: finger.pageX, y: finger.pageY, at: timeStamp } : undefined
      way = { x: 0, y: 0 }
    },
    onTouchmovePassive({ touches }: TouchEvent) {
      const [finger] = touches
      // A zoomed document is moved, not turned.
      if (touches.length !== 1 || (window.visualViewport?.scale ?? 1) > 1.05) start = undefined
      if (start && finger) way = { x: finger.pageX - start.x, y: finger.pageY - start.y }
    },
    onTouchend({ timeStamp }: TouchEvent) {
      if (
        start &&
        Math.abs(way.x) >= Math.abs(way.y) &&
        timeStamp - start.at > LEAST_TIME &&
        Math.abs(way.x) > LEAST_WAY
      )
        turn(way.x > 0 ? -1 : 1)
      start = undefined
    },
  }
}
