import { now as serverTime } from '@/common/clock'
import { ENDED, NOT_STARTED } from '../shared/live.types'
import type { ScheduledLive } from './home.types'

const DAYS = 7
/** The first moment of each day of the coming week, and of the day after it. */
export const weekFrom = (now: Date): Date[] =>
  Array.from({ length: DAYS + 1 }, (_, n) => new Date(now.getFullYear(), now.getMonth(), now.getDate() + n))

/** From here on the row counts down, in minutes and seconds. */
const SOON = 3_600_000
export const isShowDeadLine = (
  { status, startTime }: Pick<ScheduledLive, 'status' | 'startTime'>,
  now = serverTime(),
): boolean => status === NOT_STARTED && startTime > now && startTime - now < SOON

const WITH_RESERVATION = 1
/** Members put their name down for what comes, and go into what they hold, what runs and what can be seen again. */
type Live = Pick<ScheduledLive, 'status' | 'lecturer' | 'liveType' | 'subStatus'>
export const canSubscribe = ({ status, lecturer, liveType = WITH_RESERVATION }: Live): boolean =>
  status === NOT_STARTED && liveType === WITH_RESERVATION && !lecturer
export function actionText(live: Live): string {
  if (canSubscribe(live)) return live.subStatus ? 'mrl.live.home.reserved' : 'mrl.live.home.reserve'
  return live.status === ENDED ? 'mrl.live.home.watch' : 'mrl.live.home.enter'
}
