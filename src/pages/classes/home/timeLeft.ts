import { diffBeforeByDate } from '@/common/format/dates'
import { t } from '@/common/i18n/i18n'

/** Until a deadline, in its two largest units. */
export function timeLeft(endTime?: number): string {
  if (!endTime || endTime < Date.now()) return ''
  const [days, hours, minutes] = diffBeforeByDate(endTime)
  const end = t('mrl.104376')
  if (days) return `${days}${t('mrl.105134')}${hours}${t('mrl.105241')}${end}`
  return `${hours ? `${hours}${t('mrl.105241')}` : ''}${hours ? minutes : Math.max(1, minutes)}${t('mrl.105080')}${end}`
}
