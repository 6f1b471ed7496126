import { now } from '@/common/clock'
import type { TimeValue } from '@/common/format/dates'
import { readTime } from '@/common/format/time'
import { counted } from '@/common/format/shownTimes'
import { t } from '@/common/i18n/i18n'

const MINUTE = 60_000

/** "3 days": whole days, else hours, else minutes; a deadline that is over reads one minute. */
export function remainingTime(endTime: TimeValue): string {
  const left = (readTime(endTime)?.getTime() ?? 0) - now()
  const days = Math.floor(left / (24 * 60 * MINUTE))
  if (days > 0) return counted(`${days} ${t('mrl.105134').trim()}`)
  const hours = Math.floor(left / (60 * MINUTE))
  if (hours > 0) return `${hours} ${t('mrl.105241').trim()}`
  return `${Math.max(1, Math.floor(left / MINUTE))} ${t('mrl.105080').trim()}`
}
