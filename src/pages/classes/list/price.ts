import { t } from '@/common/i18n/i18n'
import type { PriceLabel } from '@/contracts/payment'

const LABELS = ['mrl.204706', 'mrl.213212190776365056', 'mrl.105123']
const FREE = 2
const MONEY = 2
const CARD = 3

/** What a class costs, where the company sells them: the word for its cover, the price, and what it was before. */
export function priceOf(
  { label, payType, coin = 0, discountCoin = coin, cardName = '' }: PriceLabel,
  currencyName: string,
) {
  if (label === undefined || label === null) return undefined
  const kind = t(LABELS[label] ?? '')
  if (payType === CARD) return { kind, now: `${t('mrl.204707')} ${cardName}`.trim() }
  const amount = (hundredths: number) =>
    `${hundredths / 100}${payType === MONEY ? t('mrl.215034792150962176') : currencyName}`
  return {
    kind,
    now: label === FREE ? t('mrl.105123') : amount(discountCoin),
    ...(discountCoin !== coin && { before: amount(coin) }),
  }
}
