/*
 * Turns the two state numbers of an outside certificate, `status` and `auditStatus`, into one
 * label and then into the single action offered for it. The label's number is an index of
 * `LABELS`, and `actionOf` tests the same numbers. The filter in force also matters, and it is an
 * index of `outsideFilters`. The order of both lists is therefore part of the logic.
 */
import { now as serverTime } from '@/common/clock'
import { readTime, type TimeValue } from '@/common/format/time'
import { t } from '@/common/i18n/i18n'
import type { OutsideCertificate } from './outside.api'

type States = Pick<Partial<OutsideCertificate>, 'status' | 'auditStatus'>
/**
 * Drafts stand fifth in `outsideFilters` and expired ones sixth.
 */
const [DRAFTS, EXPIRED] = [4, 5]
/** What the list can be cut down to, by number. */
export const outsideFilters: readonly { text: string; params: States }[] = [
  { text: 'mrl.113322', params: {} },
  { text: 'mrl.classroom.675676', params: { status: 1, auditStatus: 0 } },
  { text: 'mrl.classroom.435478', params: { auditStatus: 1 } },
  { text: 'mrl.classroom.519477', params: { auditStatus: 2 } },
  { text: 'mrl.record.draft', params: { status: 0 } },
  { text: 'mrl.classroom.165680', params: { status: 2 } },
]

const LABELS = [
  'mrl.classroom.675676',
  'mrl.classroom.435478',
  'mrl.classroom.519477',
  'mrl.record.draft',
  'mrl.classroom.165680',
]
export interface StatusLabel {
  status: number
  text: string
}

/**
 * An accepted certificate that has expired, `auditStatus` 1 with `status` 2, gets 4 without a
 * filter or under EXPIRED, but 1 under the filter for accepted ones.
 */
function labelOf({ status, auditStatus }: States, filter: number): number | undefined {
  if (auditStatus === 0 && status === 0) return 3
  if (filter === DRAFTS || filter === EXPIRED) return { 0: 3, 2: 4 }[status ?? -1]
  if (!filter && auditStatus === 1 && status === 2) return 4
  return [0, 1, 2].includes(auditStatus ?? -1) ? auditStatus : undefined
}
/** What is said about a certificate under the filter of the moment; nothing: no status. */
export function ocStatusMap(row: States, filter = 0): StatusLabel | undefined {
  const status = labelOf(row, filter)
  return status === undefined ? undefined : { status, text: t(LABELS[status]!) }
}

/** Whole months from now on; negative once it has come. */
export function getDistanceMonth(time: TimeValue, now = new Date(serverTime())): number {
  // The time must be readable; `actionOf` makes sure of that before it calls.
  const end = readTime(time)!
  // The day of the month with its fraction. From 15 January to 10 March two months are counted,
  // and one is taken off because 10 is less than 15.
  const place = (day: Date) => day.getDate() + day.getHours() / 24 + day.getMinutes() / 1440
  return (
    12 * (end.getFullYear() - now.getFullYear()) + end.getMonth() - now.getMonth() - Number(place(end) < place(now))
  )
}

export type OutsideAction = 'withdraw' | 'refuse' | 'resubmit' | 'renewal'
/** The one thing that can be done with it now. */
export function actionOf(
  label: number | undefined,
  { expirationType, expirationTime }: Pick<Partial<OutsideCertificate>, 'expirationType' | 'expirationTime'>,
): OutsideAction | undefined {
  if (label === 0) return 'withdraw'
  if (label === 2) return 'refuse'
  if (label === 3) return 'resubmit'
  const mayEnd = (label === 1 || label === 4) && expirationType === 0 && readTime(expirationTime)
  return mayEnd && getDistanceMonth(expirationTime) <= 1 ? 'renewal' : undefined
}
