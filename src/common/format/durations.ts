import { now } from '@/common/clock'
import { t } from '@/common/i18n/i18n'
import { readTime, twoDigits, type TimeValue } from './time'

/** From here on hours are counted in ten thousands. */
const MANY_HOURS = 10_000
const cut = (value: number): number => Math.trunc(value * 100) / 100

/** Hours and minutes of several durations (seconds) together, with their words. */
export const minuteTransformHour = (...durations: unknown[]): string => total(durations, { isTenThousand: true })

/** The same; under an hour the minutes alone, and ten thousands of hours only where the language counts so. */
export const minuteTransformHourNotNumber = (...durations: unknown[]): string =>
  total(durations, { isTenThousand: t('mrl.105134') === '天', isShort: true })

function total(durations: unknown[], { isTenThousand = false, isShort = false }): string {
  let all = 0 // Each duration counts its whole minutes.
  for (const duration of durations) {
    const seconds = typeof duration === 'string' && duration.trim() ? Number(duration) : duration
    if (typeof seconds !== 'number' || Number.isNaN(seconds) || seconds < 0) return t('mrl.199418')
    if (seconds > Number.MAX_VALUE) return t('mrl.1074071')
    all += Math.floor(seconds / 60)
  }
  const hours = Math.floor(all / 60)
  const minutes = `${all % 60}${t('mrl.105080')}`
  if (isShort && !hours) return minutes.trim()
  return `${isTenThousand && hours >= MANY_HOURS ? `${cut(hours / MANY_HOURS)}万时` : `${hours}${t('mrl.105241')}`}${minutes}`.trim()
}

/** A length as players write it: minutes and seconds. */
export function secondToMinute(seconds: number | string | null | undefined): string {
  const whole = Math.max(0, Math.floor(Number(seconds) || 0))
  return `${twoDigits(Math.floor(whole / 60))}:${twoDigits(whole % 60)}`
}

/** The same from an hour on with its hours: "1:03:20". */
export function clock(seconds: number): string {
  const rest = secondToMinute(seconds % 3600)
  return seconds < 3600 ? rest : `${Math.floor(seconds / 3600)}:${rest}`
}

/** The same with its hours in any case: "00:03:20". */
export const fullClock = (seconds: number): string =>
  `${twoDigits(Math.floor(seconds / 3600))}:${secondToMinute(seconds % 3600)}`

/** The length of a live, minutes: "1h30min". */
export const liveDuration = (minutes = 0): string =>
  `${minutes >= 60 ? `${Math.floor(minutes / 60)}h` : ''}${minutes % 60 ? `${minutes % 60}min` : ''}`

/** Like `clock`, with two digits for the hours: "01:03:20". */
export const formatSecondsToHours = (time: number): string => (time >= 3600 ? fullClock(time) : secondToMinute(time))

/** Days, hours, minutes and seconds until a moment; all 0 once it has come. */
function timeLeft(time: TimeValue): [days: number, hours: number, minutes: number, seconds: number] {
  const seconds = Math.max(0, Math.floor(((readTime(time)?.getTime() ?? 0) - now()) / 1000))
  return [Math.floor(seconds / 86_400), Math.floor(seconds / 3600) % 24, Math.floor(seconds / 60) % 60, seconds % 60]
}

/** Whole days, hours and minutes until a moment. */
export function diffBeforeByDate(time: TimeValue): [days: number, hours: number, minutes: number] {
  const [days, hours, minutes] = timeLeft(time)
  return [days, hours, minutes]
}

/** Asked at each tick of a countdown; calls back only while the start lies ahead, and answers whether it does. */
export function countDownDateTime(
  start: TimeValue,
  callback: (days: number, hours: number, minutes: number, seconds: number) => void,
): boolean {
  const left = timeLeft(start)
  const isAhead = left.some(Boolean)
  if (isAhead) callback(...left)
  return isAhead
}
