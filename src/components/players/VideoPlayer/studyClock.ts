/** Time updates come four times a second: what lies further apart was a pause, a jump, or a stay in the background. */
const STALL = 1000
const MINUTE = 60

/** Counts the time that was really watched, and tells when it is time to commit it. */
export function makeStudyClock(commit: () => void) {
  let learned = 0
  let last = 0
  let hasTold = false
  const seconds = () => Math.floor(learned / 1000)
  return {
    seconds,
    tick(now: number): void {
      if (last && now - last < STALL) learned += now - last
      last = now
      const isWholeMinute = seconds() > 0 && seconds() % MINUTE === 0
      if (isWholeMinute && !hasTold) commit()
      hasTold = isWholeMinute
    },
    pause: () => void (last = 0),
    /** Takes off what a commit carried; without a number everything. */
    reset: (carried?: number) => void (learned = carried === undefined ? 0 : Math.max(0, learned - carried * 1000)),
  }
}

/** Tells about each second of supervised play. A stall counts as one second. */
export function makeSuperviseClock(tell: () => void) {
  let begin = 0
  let played = 0
  const reset = () => void (begin = played = 0)
  return {
    reset,
    tick(now: number): void {
      begin ||= now
      const passed = now - begin
      played = passed < STALL ? played + passed : STALL
      if (Math.floor(played / 1000) !== 1) return
      reset()
      tell()
    },
  }
}
