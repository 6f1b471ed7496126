import type { WatchedStretch } from '@/contracts/players'

const WAITS = 1
const APPROVED = 2
const FAILED = 3

export interface FacePoint {
  gatherHour: number
  isPassed: boolean
  auditStatus: number
  /** Photos that didn't match. */
  failures: number
}
interface MemberChecks {
  points: FacePoint[]
  /** Watched behind an open point, without a network or past it: it counts once the point is passed. */
  held: WatchedStretch[]
}

/** The points of each member's sections at which faces are checked; nothing behind an open one counts. */
export function makeFaceChecks(isOn: () => boolean, seconds: Map<string, number[]>) {
  const checks = new Map<string, MemberChecks>()
  const faces = {
    /** Seconds of a section at which a face is due; tests set them. */
    seconds,
    /** After a failed check the member may go on without it. */
    maySkip: false,

    of(memberId: string, sectionId: string): MemberChecks {
      const key = `${memberId} ${sectionId}`
      const known = checks.get(key) ?? {
        points: (seconds.get(sectionId) ?? []).map((gatherHour) => ({
          gatherHour,
          isPassed: false,
          auditStatus: 0,
          failures: 0,
        })),
        held: [],
      }
      checks.set(key, known)
      return known
    },
    forget: (memberId: string, sectionId: string): void => void checks.delete(`${memberId} ${sectionId}`),
    /** The second from which on nothing counts. */
    openFrom: (memberId: string, sectionId: string): number =>
      isOn()
        ? (faces.of(memberId, sectionId).points.find(({ isPassed }) => !isPassed)?.gatherHour ?? Infinity)
        : Infinity,

    /** The part of what was watched that counts now. */
    count(memberId: string, sectionId: string, told: readonly WatchedStretch[]): WatchedStretch[] {
      const own = faces.of(memberId, sectionId)
      const limit = faces.openFrom(memberId, sectionId)
      const all = [...own.held, ...told]
      own.held = all.flatMap(([start, span]): WatchedStretch[] =>
        start + span < limit ? [] : [[Math.max(start, limit), start + span - Math.max(start, limit)]],
      )
      return all.flatMap(([start, span]): WatchedStretch[] =>
        start < limit ? [[start, Math.min(span, limit - 1 - start)]] : [],
      )
    },

    /** As the app asks for them: what was watched behind a point has to be made up for at once. */
    listed(memberId: string, sectionId: string) {
      const { points, held } = faces.of(memberId, sectionId)
      return points.map(({ gatherHour, isPassed, auditStatus }) => ({
        gatherHour,
        status: isPassed,
        auditStatus,
        compensateGatherHours:
          !isPassed && held.some(([start, span]) => start + span >= gatherHour) ? [gatherHour] : [],
      }))
    },
    settle(point: FacePoint, isRight: boolean): void {
      point.isPassed ||= isRight
      if (!isRight) point.failures++
      point.auditStatus = point.isPassed ? APPROVED : FAILED
    },
    /** A person will look at the photo; tests approve it themselves. */
    audit: (point: FacePoint): void => void (point.auditStatus = WAITS),
  }
  return faces
}
