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
      await work()
    } finally {
      busy.delete(thing)
    }
  }
}
