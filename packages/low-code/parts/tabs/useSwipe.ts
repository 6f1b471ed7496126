const FAR = 40
const QUICK = 500

/** Listens for a quick swipe. Beside sideways ones the bar of tabs also takes flicks up and down: there nothing scrolls. */
export function useSwipe(swipe: (by: 1 | -1) => void, { isUpright = false } = {}) {
  let start = { at: 0, x: 0, y: 0 }
  return {
    touchstart(event: TouchEvent) {
      const { screenX: x, screenY: y } = event.touches[0]!
      start = { at: event.timeStamp, x, y }
    },
    touchend(event: TouchEvent) {
      const { screenX, screenY } = event.changedTouches[0]!
      const [dx, dy] = [start.x - screenX, start.y - screenY]
      if (event.timeStamp - start.at >= QUICK) return
      const isSideways = Math.abs(dx) > Math.abs(dy)
      const way = isSideways ? dx : isUpright ? dy : 0
      if (Math.abs(way) > FAR) swipe(way > 0 ? 1 : -1)
    },
  }
}
