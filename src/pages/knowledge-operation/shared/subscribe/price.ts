import { t } from '@/common/i18n/i18n'
import { coinName } from '@/components/payment/amounts'

/** "9.9 星币": hundredths as the member pays them. */
export const priceText = (hundredths = 0): string =>
  [(hundredths / 100).toLocaleString(), coinName()].filter(Boolean).join(' ')
/** A column's price for a year. */
export const columnPrice = (hundredths = 0): string =>
  Number(hundredths) === 0 ? t('mrl.105123') : `${priceText(hundredths)}/${t('mrl.105087').trim()}`
