import { makeLearnClock } from '../CAudio/learnClock'

const STALL = 1000
const MINUTE = 60

/** Counts the time that was really watched, and tells when it is time to commit it. */
export function makeStudyClock(commit: () => void) {
  const clock = makeLearnClock()
  let hasTold = false
  return {
    ...clock,
    tick(now: number): void {
      clock.tick(now)
      const isWholeMinute = clock.seconds() > 0 && clock.seconds() % MINUTE === 0
      if (isWholeMinute && !hasTold) commit()
      hasTold = isWholeMinute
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
