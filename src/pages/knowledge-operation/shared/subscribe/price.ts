import { t } from '@/common/i18n/i18n'
import { COINS, priceText } from '@/components/payment/amounts'

/** A column's price for a year. */
export const columnPrice = (hundredths = 0): string =>
  Number(hundredths) === 0 ? t('mrl.105123') : `${priceText(hundredths, COINS)}/${t('mrl.105087').trim()}`
