// No page needs these yet.

let isClosed = false
/** Runs `work` and then drops calls for `interval` milliseconds, also those of other functions that were made here. */
export function throttle<This, Args extends unknown[]>(
  work: (this: This, ...args: Args) => unknown,
  interval: number,
): (this: This, ...args: Args) => void {
  return function (...args) {
    if (isClosed) return
    isClosed = true
    setTimeout(() => (isClosed = false), interval)
    work.apply(this, args)
  }
}

/** A stored figure as it is read: hundredths, unless `divisor` names another part. */
export const restoreNumberWarnJudgeZero = <None>(
  value: number | string | null | undefined,
  divisor: number | undefined,
  none: None,
): number | None => (value === '' || value === null || value === undefined ? none : Number(value) / (divisor || 100))
