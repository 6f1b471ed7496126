import type { FaceCheckGatherHour } from '@/contracts/players'
import type { FacePlace, FacePoint } from './faceVerification.api'

/** Seconds before a check at which what was watched is told. */
const AHEAD = 2

const hoursOf = ({ compensateGatherHours: hours = [] }: FaceCheckGatherHour) =>
  Array.isArray(hours) ? hours : hours.split(',').filter(Boolean).map(Number)

export interface Due {
  /** Its check opens now. */
  check?: FaceCheckGatherHour
  /** What was watched before these is told now. */
  told: FaceCheckGatherHour[]
}

/** What is due at a second of the video. Missed checks come first, wherever it stands; what lies behind an open check waits for it. */
export function findDue(points: readonly FaceCheckGatherHour[], second: number): Due {
  const open = points.filter(({ status }) => !status)
  const missed = open.find((point) => hoursOf(point).length)
  if (missed) return { check: missed, told: [] }
  const at = open.findIndex(({ gatherHour }) => gatherHour <= second)
  const until = at < 0 ? open : open.slice(0, at + 1)
  return { check: open[at], told: until.filter(({ gatherHour }) => gatherHour && gatherHour - AHEAD <= second) }
}

/** How the service knows the point of a check. */
export const pointOf = (point: FaceCheckGatherHour, place: FacePlace): FacePoint => ({
  ...place,
  gatherHour: point.gatherHour || hoursOf(point)[0] || 0,
})
export const missedHours = (point: FaceCheckGatherHour): string => hoursOf(point).join()
