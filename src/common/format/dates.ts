import { now } from '@/common/clock'
import { currentLanguage, t } from '@/common/i18n/i18n'
import { readTime, writeTime, twoDigits, type TimeValue } from './time'

export type { TimeValue } from './time'
export * from './relativeDates'
export * from './durations'

/** A time in a form such as "MM-DD HH:mm"; no time, no text. */
export function toDate(time: TimeValue, form = 'YYYY-MM-DD'): string {
  const date = readTime(time)
  return date ? writeTime(date, form) : ''
}

export const date = (time: TimeValue): string => toDate(time)

export const dateTime = (time: TimeValue): string => toDate(time, 'YYYY-MM-DD hh:mm:ss')

/** To the minute; `form` true writes the date with dots. */
export const dateMinute = (time: TimeValue, form?: boolean | string): string =>
  toDate(time, typeof form === 'string' && form ? form : form ? 'YYYY.MM.DD hh:mm' : 'YYYY-MM-DD hh:mm')

/** Year, month and day, each followed by its word; English has no such form. */
export function yearMonthDay(time: TimeValue): string {
  const day = readTime(time)
  if (!day) return ''
  if (currentLanguage() === 'en')
    return new Intl.DateTimeFormat('en', { year: 'numeric', month: 'short', day: 'numeric' }).format(day)
  return `${day.getFullYear()}${t('mrl.105087')}${day.getMonth() + 1}${t('mrl.105148')}${day.getDate()}${t('mrl.105213')}`
}

// No page needs these yet.

export const filterDateTime = dateMinute

/** The letters Y, m, d, H, i and s of the pattern become the parts of the time; without a time it is now. */
export function formatDate(time?: TimeValue, pattern = 'Y.m.d'): string {
  const day = time ? readTime(time) : new Date(now())
  if (!day) return ''
  const parts = {
    Y: day.getFullYear(),
    m: day.getMonth() + 1,
    d: day.getDate(),
    H: day.getHours(),
    i: day.getMinutes(),
    s: day.getSeconds(),
  }
  return pattern.replace(/[YmdHis]/g, (letter) => twoDigits(parts[letter as keyof typeof parts]))
}
