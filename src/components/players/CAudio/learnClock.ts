const STALL = 1000

/** Counts the time that was really listened to: what lies further apart was a stall, a seek or a stay in the background. */
export function makeLearnClock() {
  let learned = 0
  let last = 0
  return {
    tick(now: number): void {
      if (last && now - last < STALL) learned += now - last
      last = now
    },
    pause: () => void (last = 0),
    reset: () => void (learned = 0),
    /** Whole seconds. */
    seconds: () => Math.floor(learned / 1000),
  }
}
