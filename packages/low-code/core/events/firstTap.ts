import { promiseTimeout } from '@vueuse/core'
import { SILENCE } from '@/common/request/silent'

const AGAIN = 300

/** Tells whether a tap is the first of several quick ones: only that one counts. Taps on another `thing` begin anew. */
export function firstTaps(): (thing?: unknown) => boolean {
  let last: { thing: unknown; at: number } | undefined
  return (thing) => {
    const at = performance.now()
    const isFirst = !last || last.thing !== thing || at - last.at > AGAIN
    last = { thing, at }
    return isFirst
  }
}

/** Runs what a tap does: once for several quick ones, and not again on the same `thing` while it goes on. */
export function tapRunner(): (work: () => Promise<unknown>, thing?: unknown) => Promise<void> {
  const isFirst = firstTaps()
  const busy = new Set<unknown>()
  return async (work, thing) => {
    if (!isFirst() || busy.has(thing)) return
    busy.add(thing)
    try {
      // An answer that long on its way is lost.
      await Promise.race([work(), promiseTimeout(SILENCE)])
    } finally {
      busy.delete(thing)
    }
  }
}

/** Whoever fills in a field means the field, not the card or box that it stands in; a closed one is a part of these as any other. */
export const isForField = ({ target }: Event): boolean =>
  Boolean((target as Element).closest('.c-form-item')?.querySelector(':enabled'))
