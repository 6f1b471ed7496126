const FAR = 40
const QUICK = 500

/** Tabs inside others: one swipe turns one of them. */
const taken = new WeakSet<Event>()

/** Wide tables and rows of buttons move under the finger themselves. */
function movesSideways({ target, currentTarget }: Event): boolean {
  let element = target as Element | null
  for (; element && element !== currentTarget; element = element.parentElement)
    if (element.scrollWidth > element.clientWidth && /auto|scroll/.test(getComputedStyle(element).overflowX))
      return true
  return false
}

/** Listens for a quick swipe. Beside sideways ones the bar of tabs also takes flicks up and down: there nothing scrolls. */
export function useSwipe(swipe: (by: 1 | -1) => void, { isUpright = false } = {}) {
  let start = { at: 0, x: 0, y: 0 }
  /** Something inside follows the finger, such as a card with buttons beside it. */
  let isOthers = false
  return {
    touchstart(event: TouchEvent) {
      const { screenX: x, screenY: y } = event.touches[0]!
      start = { at: event.timeStamp, x, y }
      isOthers = movesSideways(event)
    },
    touchmovePassive(event: TouchEvent) {
      isOthers ||= event.defaultPrevented
    },
    touchend(event: TouchEvent) {
      const { screenX, screenY } = event.changedTouches[0]!
      const [dx, dy] = [start.x - screenX, start.y - screenY]
      if (isOthers || taken.has(event) || event.timeStamp - start.at >= QUICK) return
      const isSideways = Math.abs(dx) > Math.abs(dy)
      const way = isSideways ? dx : isUpright ? dy : 0
      if (Math.abs(way) <= FAR) return
      taken.add(event)
      swipe(way > 0 ? 1 : -1)
    },
  }
}
