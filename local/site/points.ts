import { atHour } from './clock'
import type { Member } from './company'
import { historyOf } from './histories'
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

/** What the first member of the sample company had when the site started; the others have more or less. */
export const EARNED = 2860
const EARLIER: readonly Pick<PointsBooking, 'score' | 'reason'>[] = [
  { score: 1, reason: ['每日登录', 'Signed in'] },
  { score: 10, reason: ['完成微课', 'Short lesson finished'] },
  { score: 2, reason: ['参加讨论', 'Took part in a discussion'] },
  { score: 5, reason: ['内容被赞', 'A post was liked'] },
]
/** Two years of small change, on top of what came along from before. */
function earlierPoints({ id: memberId }: Pick<Member, 'id'>, place: number): PointsEntry[] {
  const entry = (n: number, days: number, { score, reason }: (typeof EARLIER)[number]): PointsEntry => ({
    id: makeId(`earlier points ${place}`, n),
    memberId,
    key: `earlier ${n}`,
    score,
    reason,
    createTime: atHour(-days, 8 + (n % 12)),
  })
  const change = Array.from({ length: 180 }, (_, n) =>
    entry(n, 1 + n * 4 + (place % 2), EARLIER[(n + place * 3) % EARLIER.length]!),
  ).filter((_, n) => (n + place) % 5)
  const left = EARNED - ((place * 7) % 11) * 60 - change.reduce((sum, { score }) => sum + score, 0)
  return [...change, entry(180, 760, { score: left, reason: ['旧平台积分转入', 'Brought along from before'] })]
}

const LEVELS = [
  ['新手', 'Beginner', 0],
  ['熟手', 'Skilled', 500],
  ['能手', 'Expert', 2000],
  ['大师', 'Master', 10_000],
] as const
/** What points lead to, the lowest level first. */
export const pointLevels = () =>
  LEVELS.map(([zh, en, gradeScore], n) => ({
    gradeName: say(zh, en),
    gradeScore,
    cover: `images/medal/medal-${n * 2 + 1}.png`,
  }))
export const levelOf = (call: Pick<GuestCall, 'state'>, memberId: string) =>
  pointLevels().reduce((reached, level) => (earnedPoints(call, memberId) >= level.gradeScore ? level : reached))

export const makePointsBook = () => ({ entries: [] as PointsEntry[] })
const bookOf = ({ state }: Pick<GuestCall, 'state'>) => state('points', makePointsBook)

/** Every change, newest first: the balance is their sum. */
export const pointsEntries = (call: Pick<GuestCall, 'state'>, memberId: string): PointsEntry[] => [
  ...bookOf(call)
    .entries.filter((entry) => entry.memberId === memberId)
    .reverse(),
  ...historyOf(call, 'earlier points', memberId, earlierPoints),
]

export const pointsOf = (call: Pick<GuestCall, 'state'>, memberId: string): number =>
  pointsEntries(call, memberId).reduce((sum, { score }) => sum + score, 0)

/** What was ever earned, or since then: whoever spends points loses neither title nor rank. */
export const earnedPoints = (call: Pick<GuestCall, 'state'>, memberId: string, since = 0): number =>
  pointsEntries(call, memberId).reduce(
    (sum, { score, createTime }) => sum + (createTime >= since ? Math.max(0, score) : 0),
    0,
  )

/** The one way to change a balance. False: booked before. Refuses what the member doesn't have. */
export function bookPoints(call: Pick<GuestCall, 'state'>, memberId: string, booking: PointsBooking): boolean {
  const { entries } = bookOf(call)
  if (entries.some((entry) => entry.memberId === memberId && entry.key === booking.key)) return false
  if (pointsOf(call, memberId) + Math.min(0, booking.score) < 0) refuse(30130, say('积分不足', 'Not enough points'))
  entries.push({ ...booking, id: makeId('points entry', entries.length), memberId, createTime: Date.now() })
  return true
}
