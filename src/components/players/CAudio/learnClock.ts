/** Time updates come four times a second: what lies further apart was a stall, a jump, or a stay in the background. */
const UPDATE = 250
const STALL = 1000

/** Who has counted last. Picture and sound, and the sections of a course, each have a clock of their own. */
let latest: { takeBegun: () => number } | undefined

/** Counts the time that was really played. */
export function makeLearnClock() {
  let learned = 0
  const own = {
    /** Of a second that isn't full yet. */
    takeBegun(): number {
      const begun = learned % 1000
      learned -= begun
      return begun
    },
  }
  let last = 0
  let isFirst = false
  return {
    /** The first update comes a moment after the start; if it comes later, the medium was still loading. */
    start(now: number): void {
      // A second begun elsewhere goes on here, or each change would lose it.
      if (latest !== own) learned += latest?.takeBegun() ?? 0
      latest = own
      last = now
      isFirst = true
    },
    /** `heard`: milliseconds that the medium itself has moved on, where updates come seldom. */
    tick(now: number, heard = 0): void {
      const passed = isFirst ? Math.min(UPDATE, now - last) : now - last
      if (last) learned += passed < STALL ? passed : Math.min(passed, heard)
      last = now
      isFirst = false
    },
    pause(): void {
      last = 0
      isFirst = false
    },
    /** Takes off so many seconds; without a number all that are full. */
    reset: (carried?: number) =>
      void (learned = carried === undefined ? learned % 1000 : Math.max(0, learned - carried * 1000)),
    /** Whole seconds. */
    seconds: () => Math.floor(learned / 1000),
  }
}
