/*
 * Ranks members by one figure, counted from the start of the asked range. Each kind maps to a
 * function with the same parameters, so the ranking itself needn't know what it counts.
 */
import type { Member } from './company'
import { earned, earningsOf } from './credits'
import { earnedPoints } from './points'
import { secondsOf, startOf } from './studies'
import type { SiteCall } from './types'

/** What members are ranked by: the same figures as on their own pages. */
const FIGURES = {
  // Whole minutes only: 59 seconds give 0, which drops the member from the ranking.
  minutes: (call: SiteCall, id: string, since: number) => Math.floor(secondsOf(call, id, since) / 60),
  credit: (call: SiteCall, id: string, since: number) => earned(call, id, 'credit', since),
  hour: (call: SiteCall, id: string, since: number) => earned(call, id, 'hour', since),
  // Earnings without a course are left out.
  courses: (call: SiteCall, id: string, since: number) =>
    earningsOf(call, id).filter(({ courseId, createTime }) => courseId && createTime >= since).length,
  points: earnedPoints,
}
export type RankKind = keyof typeof FIGURES

/**
 * Equal totals keep the order of `members`, which itself stays unsorted.
 */
export const rankMembers = (call: SiteCall, kind: RankKind, members: readonly Member[], range = 'total') =>
  members
    .map(({ id, fullName, headPortraitPath, organization }) => ({
      id,
      name: fullName,
      headPortraitPath,
      organizationName: organization.name,
      dataTotal: FIGURES[kind](call, id, startOf(range)),
    }))
    .filter(({ dataTotal }) => dataTotal > 0)
    .sort((a, b) => b.dataTotal - a.dataTotal)
