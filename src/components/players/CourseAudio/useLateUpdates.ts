import { useEventListener } from '@vueuse/core'

/** A jump, not play: more of the sound went by than time. */
const SLACK = 1000

/**
 * A locked phone lets few time updates through, or none for minutes. The sound itself then says how long it was heard,
 * and which seconds nobody was told of.
 */
export function useLateUpdates(rate: () => number) {
  let isAway = document.hidden
  /** The container may put the app into the background without hiding the page. */
  let isBehind = false
  let last = { second: 0, at: 0 }
  useEventListener(document, 'visibilitychange', () => {
    isAway = true
  })
  useEventListener(document, 'pause', () => {
    isBehind = true
  })
  useEventListener(document, 'resume', () => {
    isBehind = false
    isAway = true
  })

  return {
    /** With each update: the milliseconds that were heard since the last one, and the whole seconds between the two. */
    follow(second: number, now = Date.now()): { heard: number; missed: number[] } {
      const before = last
      last = { second, at: now }
      const isLate = before.at > 0 && (isAway || isBehind)
      isAway = document.hidden
      if (!isLate) return { heard: 0, missed: [] }
      const heard = (Math.max(0, second - before.second) * 1000) / rate()
      const count =
        heard > now - before.at + SLACK ? 0 : Math.max(0, Math.floor(second) - Math.floor(before.second) - 1)
      return { heard, missed: Array.from({ length: count }, (_, n) => Math.floor(before.second) + n + 1) }
    },
    /** It stands still, or another sound begins. */
    rest: () => void (last = { second: 0, at: 0 }),
  }
}
