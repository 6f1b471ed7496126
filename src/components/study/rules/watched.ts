import { readText } from '@/common/stored'
import type { CourseSection } from '@/contracts/course'
import type { CompletedLocation, WatchedStretch } from '@/contracts/players'

/** Played seconds so near to each other count as one run, and shorter runs don't count. */
const GAP = 5

/** The stretches of a watched array, in ascending order: [start, span] covers span + 1 seconds. */
export function learnedIntervals(watched: readonly number[]): WatchedStretch[] {
  const stretches: WatchedStretch[] = []
  let first = -1
  let last = -1
  const close = () => {
    if (last - first >= GAP) stretches.push([first, last - first])
  }
  for (let second = 0; second < watched.length; second++) {
    if (!watched[second]) continue
    if (first < 0 || second - last > GAP) {
      close()
      first = second
    }
    last = second
  }
  close()
  return stretches
}

/** A watched array of so many seconds in which these stretches were played. */
export function resetCanvasArray(length: number, stretches: readonly WatchedStretch[]): number[] {
  const end = stretches.reduce((longest, [start, span]) => Math.max(longest, start + span + 1), length)
  const watched = new Array<number>(end).fill(0)
  for (const [start, span] of stretches) watched.fill(1, start, start + span + 1)
  return watched
}

/** Damaged text counts as nothing watched. */
export const parseStretches = (text: CompletedLocation | undefined): WatchedStretch[] => readText(text, [])

/** Where a section's stretches begin: older records know only how long it was studied. */
export function startStretches({
  completedLocation,
  studyTotalTime = 0,
  totalTime = 0,
}: Partial<CourseSection>): CompletedLocation {
  return completedLocation && completedLocation !== '[]'
    ? completedLocation
    : `[[0, ${Math.min(studyTotalTime, totalTime)}]]`
}

/** What may be reported before a face check at `second` is passed: nothing from that second on. */
export function stretchesBefore(second: number, stretches: readonly WatchedStretch[]): WatchedStretch[] {
  return stretches.flatMap(([start, span]): WatchedStretch[] =>
    start < second ? [[start, Math.min(span, second - 1 - start)]] : [],
  )
}
