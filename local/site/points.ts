import { makeId } from './ids'
import { refuse, say, type GuestCall } from './types'

/** What a member's points went up or down by. */
export interface PointsEntry {
  id: string
  memberId: string
  /** What it was for: the same key counts once, however often the request comes. */
  key: string
  /** Below zero: spent. */
  score: number
  reason: readonly [zh: string, en: string]
  createTime: number
}
export type PointsBooking = Pick<PointsEntry, 'key' | 'score' | 'reason'>

/** What each member of the sample company has earned before the site started. */
export const EARNED = 2860

export const makePointsBook = () => ({ entries: [] as PointsEntry[] })
const bookOf = ({ state }: Pick<GuestCall, 'state'>) => state('points', makePointsBook)

/** Newest first, without what was earned before the start. */
export const pointsEntries = (call: Pick<GuestCall, 'state'>, memberId: string): PointsEntry[] =>
  bookOf(call)
    .entries.filter((entry) => entry.memberId === memberId)
    .reverse()

export const pointsOf = (call: Pick<GuestCall, 'state'>, memberId: string): number =>
  pointsEntries(call, memberId).reduce((sum, { score }) => sum + score, EARNED)

/** The one way to change a balance. False: booked before. Refuses what the member doesn't have. */
export function bookPoints(call: Pick<GuestCall, 'state'>, memberId: string, booking: PointsBooking): boolean {
  const { entries } = bookOf(call)
  if (entries.some((entry) => entry.memberId === memberId && entry.key === booking.key)) return false
  if (pointsOf(call, memberId) + Math.min(0, booking.score) < 0) refuse(30130, say('积分不足', 'Not enough points'))
  entries.push({ ...booking, id: makeId('points entry', entries.length), memberId, createTime: Date.now() })
  return true
}
