import { now } from '@/common/clock'
import { currentLanguage, t } from '@/common/i18n/i18n'
import { localDay } from './relativeDates'
import { daysBetween, readTime, writeTime, type TimeValue } from './time'

/** "12月22日": with the year only where it isn't this one. */
export function shortDay(time: TimeValue): string {
  const then = readTime(time)
  return then ? localDay(then, then.getFullYear() !== new Date(now()).getFullYear()) : ''
}
/** The same to the minute: "12月22日 11:00". */
export function shortTime(time: TimeValue): string {
  const then = readTime(time)
  return then ? `${shortDay(then)} ${writeTime(then, 'hh:mm')}` : ''
}
/** What was said or done of late: "今天 11:00", "昨天 11:00", else as above. */
export function recentTime(time: TimeValue): string {
  const then = readTime(time)
  const day = then && ['mrl.118406', 'mrl.118405'][daysBetween(then, new Date(now()))]
  return day ? `${t(day)} ${writeTime(then, 'hh:mm')}` : shortTime(then)
}

/** A line may end at the dash, not within a time. */
const join = (...parts: string[]) =>
  parts
    .filter(Boolean)
    .map((part) => part.replace(' ', '\u00a0').replace(/[年月日]/g, '\u2060$&\u2060'))
    .join(' – ')

/** "12月22日 – 2025年1月3日" */
export const daySpan = (start: TimeValue, end: TimeValue): string => join(shortDay(start), shortDay(end))

/** "12月22日 11:00 – 17:00", and the day again where it ends on another. */
export function timeSpan(start: TimeValue, end: TimeValue): string {
  const [from, to] = [readTime(start), readTime(end)]
  const isOneDay = from && to && from.toDateString() === to.toDateString()
  return join(shortTime(start), isOneDay ? writeTime(to, 'hh:mm') : shortTime(end))
}

const ONE = /(^|[^\d.,])1 +(people|[a-z]+s)\b/g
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
    ? text.replace(ONE, (_, before: string, word: string) => `${before}1 ${singular(word)}`)
    : text
