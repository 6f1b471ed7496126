import { now as serverTime } from '@/common/clock'
import { counted } from '@/common/format/shownTimes'
import { t } from '@/common/i18n/i18n'
import { readTime, twoDigits } from '@/common/format/time'

export interface InfoRow {
  id: number
  title: string
  value?: string | number
}
/** Rows whose value is a length of time in seconds. */
const LENGTHS = [2, 3]

/** Hours and minutes; up to a minute nothing, and one hour still as sixty minutes. */
export function studyLength(seconds: number): string {
  if (!seconds) return '0'
  const minutes = seconds > 60 ? Math.floor(seconds / 60) : 0
  const hours = minutes > 60 ? Math.floor(minutes / 60) : 0
  const rest = minutes - hours * 60
  return `${hours ? `${hours}${t('mrl.105241')}` : ''}${rest ? `${rest}${t('mrl.105080')}` : ''}`.trim()
}
export const shownValue = ({ id, value }: InfoRow): string =>
  LENGTHS.includes(id) && typeof value === 'number' ? studyLength(value) : String(value ?? '')

const MINUTE = 60_000
const DAY = 86_400_000
/** How long ago something happened, in words. */
export function newsAge(time: number, now = serverTime()): string {
  const age = now - time
  const date = readTime(time)
  if (!date) return ''
  if (age < 3 * MINUTE) return t('mrl.186637')
  if (date.toDateString() === new Date(now).toDateString()) return `${date.getHours()}:${twoDigits(date.getMinutes())}`
  const days = age / DAY
  const [unit, key] = days < 30 ? [1, 'mrl.203098'] : days < 360 ? [30, 'mrl.203099'] : [360, 'mrl.203100']
  return counted(`${Math.max(1, Math.floor(days / unit))}${t(key)}`)
}
