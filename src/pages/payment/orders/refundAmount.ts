import { t } from '@/common/i18n/i18n'

/** 19.9 is 1990, not 1989.9999999999998. */
export const hundredthsOf = (amount: number | null): number => Math.round((amount ?? 0) * 100)

/** What is wrong with an amount that is asked back; `most` in hundredths. Only what cost nothing gives nothing back. */
export function refundFault(amount: number | null, most: number): string | false {
  if (amount === null) return t('mrl.103528')
  const asked = hundredthsOf(amount)
  if (asked > most) return `${t('mrl.103529')} ${most / 100}`
  return (asked < 0 || (asked === 0 && most > 0)) && t('mrl.payment.noAmount')
}
