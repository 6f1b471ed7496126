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
