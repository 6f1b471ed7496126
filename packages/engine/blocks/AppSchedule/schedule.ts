/*
 * Turns dates and lives into what the schedule shows: weekday and status keys, the start of a day,
 * and the text and weight of a live's button. canSubscribe is the rule that both actionName and
 * isLight rest on, so a change to it moves text and look together.
 */
import type { LiveRow } from '../../api/schedule.types'

const WEEKDAYS = ['mrl.113880', 'mrl.113884', 'mrl.113878', 'mrl.113881', 'mrl.113882', 'mrl.113883', 'mrl.113879']
/** Sunday is 0. */
export const getDay = (index: number): string => WEEKDAYS[index]!

/** When the day began here. */
export function getZeroTimestamp(date: Date): number {
  // Built from the local year, month and date, so the result is local midnight and not that of
  // UTC.
  return new Date(date.getFullYear(), date.getMonth(), date.getDate()).getTime()
}

export const [WAITING, RUNNING, ENDED] = [1, 2, 3] as const
export const statusText = (status: number): string | undefined =>
  ({ [WAITING]: 'mrl.113417', [RUNNING]: 'mrl.203070', [ENDED]: 'mrl.105074' })[status]

const WITH_SUBSCRIPTION = 1
type Live = Pick<LiveRow, 'status' | 'liveType' | 'lecturer' | 'subStatus'>
/** Members put their name down before such a live starts. */
export const canSubscribe = ({ status, liveType, lecturer }: Live): boolean =>
  status === WAITING && liveType === WITH_SUBSCRIPTION && !lecturer

export function actionName(live: Live): string {
  if (live.status === ENDED) return 'mrl.105050'
  if (canSubscribe(live)) return live.subStatus ? 'mrl.204746' : 'mrl.204748'
  // Whoever could subscribe has returned above, so a waiting live with subscription can only be a
  // lecturer's here. A running one, or one of another type, gets mrl.204747.
  return live.status === WAITING && live.liveType === WITH_SUBSCRIPTION ? 'mrl.204749' : 'mrl.204747'
}
/** Nothing urgent is behind the button. */
export const isLight = (live: Live): boolean => live.status === ENDED || (canSubscribe(live) && Boolean(live.subStatus))
