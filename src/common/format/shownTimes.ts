import { now, serverDay } from '@/common/clock'
import { currentLanguage, t } from '@/common/i18n/i18n'
import { localDay } from './relativeDates'
import { daysBetween, readTime, writeTime, type TimeValue } from './time'

/** "12月22日": with the year where it isn't this one, or where a span began in another. */
export function shortDay(time: TimeValue, start?: TimeValue): string {
  const then = readTime(time)
  if (!then) return ''
  const years = [new Date(now()), readTime(start)].map((day) => day?.getFullYear())
  const isNamed = years.some((year) => year && year !== then.getFullYear())
  return localDay(then, isNamed)
}
/** The same to the minute: "12月22日 11:00". */
export function shortTime(time: TimeValue, start?: TimeValue): string {
  const then = readTime(time)
  return then ? `${shortDay(then, start)} ${writeTime(then, 'hh:mm')}` : ''
}
/** What was said or done of late: "今天 11:00", "昨天 11:00", else as above. */
export function recentTime(time: TimeValue): string {
  const then = readTime(time)
  const day = then && ['mrl.118406', 'mrl.118405'][daysBetween(then, new Date(now()))]
  return day ? `${t(day)} ${writeTime(then, 'hh:mm')}` : shortTime(then)
}

/** A line may end at the dash, not within a time. */
const whole = (time: string) => time.replace(' ', '\u00a0').replace(/[年月日]/g, '\u2060$&\u2060')
/** What has only an end keeps the dash: it isn't a beginning. */
const join = (start: string, end: string) => [whole(start), end && `– ${whole(end)}`].filter(Boolean).join(' ')

/** The day that the company means: the servers' one, wherever the phone is. Days that come as text stay as they are. */
export function companyDay(time: TimeValue): string {
  const read = readTime(time)
  if (!read) return ''
  return typeof time === 'string' && /\D/.test(time) ? time.slice(0, 10) : serverDay(read.getTime())
}

/** "12月22日 – 2025年1月3日", and one day once. */
export function daySpan(start: TimeValue, end: TimeValue): string {
  const [first, last] = [companyDay(start), companyDay(end)]
  const [from, to] = [shortDay(first), shortDay(last, first)]
  return join(from, to === from ? '' : to)
}

/** "12月22日 11:00 – 17:00", and the day again where it ends on another. */
export function timeSpan(start: TimeValue, end: TimeValue): string {
  const [from, to] = [readTime(start), readTime(end)]
  const isOneDay = from && to && from.toDateString() === to.toDateString()
  return join(shortTime(start), isOneDay ? writeTime(to, 'hh:mm') : shortTime(end, start))
}

const HOUR = 3_600_000
/** How long until then, begun hours and days counting whole; `unit` is a message key. */
export function timeUntil(instant: number, from = now()): { count: number; unit: string } {
  const hours = (instant - from) / HOUR
  return hours < 24
    ? { count: Math.floor(hours) + 1, unit: 'mrl.105241' }
    : { count: Math.floor(hours / 24) + 1, unit: 'mrl.common.property.110401' }
}

/** Also with a word before the plural: "1 class hours", "1 required items". */
const ONE = /(^|[^\d.,])1 +((?:[a-z]*(?:[a-rt-z]|ss) )?)(people|[a-z]*[a-rt-z]s)\b/g
const singular = (word: string) =>
  word === 'people'
    ? 'person'
    : word.endsWith('ies')
      ? `${word.slice(0, -3)}y`
      : word.slice(0, word.endsWith('sses') ? -2 : -1)

/** What else stands behind a figure, as a label of its own: " class hours" becomes "Class hours". */
export const asLabel = (text: string): string => text.trim().replace(/^[a-z]/, (first) => first.toUpperCase())

/** For words behind figures, which are plurals: "1 days ago" becomes "1 day ago". Only English needs it. */
export const counted = (text: string): string =>
  currentLanguage() === 'en'
    ? text.replace(ONE, (_, before: string, kind: string, word: string) => `${before}1 ${kind}${singular(word)}`)
    : text
