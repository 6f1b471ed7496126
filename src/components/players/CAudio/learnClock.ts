/** Time updates come four times a second: what lies further apart was a stall, a jump, or a stay in the background. */
const UPDATE = 250
const STALL = 1000

/** Counts the time that was really played. */
export function makeLearnClock() {
  let learned = 0
  let last = 0
  let isFirst = false
  return {
    /** The first update comes a moment after the start; if it comes later, the medium was still loading. */
    start(now: number): void {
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
    /** Takes off so many seconds; without a number everything. */
    reset: (carried?: number) => void (learned = carried === undefined ? 0 : Math.max(0, learned - carried * 1000)),
    /** Whole seconds. */
    seconds: () => Math.floor(learned / 1000),
  }
}
