/*
 * Turns a deadline into a short translated text: days and hours, or hours and minutes once less
 * than a day is left.
 */
import { now } from '@/common/clock'
import { diffBeforeByDate } from '@/common/format/dates'
import { counted } from '@/common/format/shownTimes'
import { t } from '@/common/i18n/i18n'

/** Until a deadline, in its two largest units. */
export function timeLeft(endTime?: number): string {
  // No deadline and one that has passed both give an empty text.
  if (!endTime || endTime < now()) return ''
  const [days, hours, minutes] = diffBeforeByDate(endTime)
  // Parts that are 0 are dropped below, so with no hours left the minutes count as at least 1.
  const parts = days
    ? ([
        [days, 'mrl.105134'],
        [hours, 'mrl.105241'],
      ] as const)
    : ([
        [hours, 'mrl.105241'],
        [hours ? minutes : Math.max(1, minutes), 'mrl.105080'],
      ] as const)
  return (
    parts.flatMap(([number, unit]) => (number ? [counted(`${number} ${t(unit).trim()}`)] : [])).join(' ') +
    t('mrl.104376')
  )
}
