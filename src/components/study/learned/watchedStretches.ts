import { stretchesBefore } from '@/components/study/rules/watched'
import type { FaceCheckGatherHour, WatchedStretch } from '@/contracts/players'

/** A commit can't carry a longer text. */
export const LONGEST_TEXT = 2500

/** Nothing from the first face check on counts until it is passed. */
export function beforeFaceCheck(
  stretches: WatchedStretch[],
  place: number,
  checks: readonly FaceCheckGatherHour[],
): { stretches: WatchedStretch[]; place: number } {
  const second = checks.find(({ status }) => !status)?.gatherHour
  return second
    ? { stretches: stretchesBefore(second, stretches), place: Math.min(place, second - 1) }
    : { stretches, place }
}

/** Seconds between two drawings of the study bar. */
export function redrawStep(totalTime: number): number {
  if (totalTime <= 60) return 1
  if (totalTime <= 600) return 2
  return totalTime <= 1200 ? 4 : 5
}
