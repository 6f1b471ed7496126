import { makeLearnClock } from '../CAudio/learnClock'

const STALL = 1000
const MINUTE = 60

/** Counts the time that was really watched, and tells when it is time to commit it. */
export function makeStudyClock(commit: () => void) {
  const clock = makeLearnClock()
  let told = 0
  return {
    ...clock,
    tick(now: number, heard?: number): void {
      clock.tick(now, heard)
      // A locked phone may miss the second itself.
      const minutes = Math.floor(clock.seconds() / MINUTE)
      if (minutes > told) commit()
      told = minutes
    },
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
