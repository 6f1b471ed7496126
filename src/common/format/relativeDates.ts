import { now as serverTime } from '@/common/clock'
import { currentLanguage, t } from '@/common/i18n/i18n'
import { daysBetween, readTime, writeTime, type TimeValue } from './time'

const isChinese = () => currentLanguage().startsWith('zh')

function trend(time: TimeValue, today: string, yesterday: string): string {
  const then = readTime(time)
  if (!then) return ''
  const now = new Date(serverTime())
  const days = daysBetween(then, now)
  const clock = writeTime(then, 'hh:mm')
  if (days === 0) return today + clock
  if (days === 1) return yesterday + clock
  if (then.getFullYear() === now.getFullYear()) return `${then.getMonth() + 1}-${then.getDate()} ${clock}`
  return writeTime(then, 'YYYY-MM-DD hh:mm')
}

/** A day as the member's language writes it. */
export function localDay(then: Date, withYear: boolean): string {
  const [year, month, day] = [then.getFullYear(), then.getMonth() + 1, then.getDate()]
  return isChinese()
    ? `${withYear ? `${year}年` : ''}${month}月${day}日`
    : `${withYear ? `${year}/` : ''}${month}/${day}`
}
const localDate = (then: Date, withYear: boolean) => `${localDay(then, withYear)} ${writeTime(then, 'hh:mm')}`

/** Date and minute as the member's language writes them. */
export function processedI18nTime(time: TimeValue): string {
  const then = readTime(time)
  return then ? localDate(then, true) : ''
}

/** A day word relative to today, or with `isNumber` the signed number of days. */
export function getDayName(time: TimeValue, isNumber: true): number
export function getDayName(time: TimeValue, isNumber?: false): string
export function getDayName(time: TimeValue, isNumber = false): string | number {
  const day = readTime(time)
  if (!day) return isNumber ? 0 : ''
  const days = daysBetween(new Date(serverTime()), day)
  if (isNumber) return days
  if (days < -1) return `${-days}${t('mrl.203098')}`
  if (days > 2) return `${days}${t('mrl.213531142643650560')}`
  return t(['mrl.186635', 'mrl.186634', 'mrl.213530981343301632', 'mrl.213531056207433728'][days + 1] ?? '')
}

// No page needs these yet.

/** Today or yesterday with the time to the second; without the year within this one, else in full. */
export function dataTransformToChinese(time: TimeValue): string {
  const then = readTime(time)
  if (!then) return ''
  const now = new Date(serverTime())
  const days = daysBetween(then, now)
  if (then.getFullYear() !== now.getFullYear()) return writeTime(then, 'YYYY-MM-DD hh:mm:ss')
  if (days === 0) return t('mrl.1074070') + writeTime(then, 'hh:mm:ss')
  if (days === 1) return t('mrl.1074069') + writeTime(then, 'hh:mm:ss')
  return writeTime(then, 'MM-DD hh:mm:ss')
}

/** The same to the minute, also for a time as text. */
export const dateMinuteTrend = (time: TimeValue): string => trend(time, t('mrl.1074070'), t('mrl.1074069'))

/** The form that configured blocks use: `compact` 1 writes the date in the order of the language. */
export function dateMinuteTrendFilter(time: TimeValue, compact?: number): string {
  if (compact !== 1) return trend(time, `${t('mrl.118406')} `, `${t('mrl.118405')} `)
  const then = readTime(time)
  if (!then) return ''
  if (daysBetween(then, new Date(serverTime())) === 0) return writeTime(then, 'hh:mm')
  return localDate(then, then.getFullYear() !== new Date(serverTime()).getFullYear())
}
