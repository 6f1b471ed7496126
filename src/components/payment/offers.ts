import { t } from '@/common/i18n/i18n'
import type { PriceInfo, PriceOffer } from '@/contracts/payment'
import { CARD, COINS, coinName, goodsName, IN_COINS, IN_MONEY, shortAmount } from './amounts'

/** One way to buy with its words. */
export interface Offer extends Partial<PriceOffer> {
  /** On its button in the list of ways, and in the box. */
  payBtn: string
  boxPayBtn: string
  /** What it says before the price, the price, and what follows. */
  tipMessage: [before: string, price: string, after: string]
  /** The main one. */
  light: boolean
}

const FOR_MEMBERS = [2, 3, 6]

/** An offer that doesn't say how it is paid goes by the state of the price. */
function plainOffer({ tipStatus = 0, goodsType }: PriceInfo, price: string): Pick<Offer, 'payBtn' | 'tipMessage'> {
  if (FOR_MEMBERS.includes(tipStatus)) return { payBtn: t('mrl.103486'), tipMessage: [t('mrl.103488'), '', ''] }
  if (tipStatus !== IN_COINS && tipStatus !== IN_MONEY) return { payBtn: '', tipMessage: ['', '', ''] }
  const currency = tipStatus === IN_COINS ? coinName() : t('mrl.103266')
  return {
    payBtn: t('mrl.103268'),
    tipMessage: [`${goodsName(goodsType)}${t('mrl.103491')} `, price, ` ${currency}`],
  }
}

function words(info: PriceInfo, { payType, discountCoin }: Partial<PriceOffer>, mainPrice: string) {
  const price = shortAmount(discountCoin)
  const asks = `${goodsName(info.goodsType)}${t('mrl.103491')}`
  if (!payType) return { ...plainOffer(info, mainPrice), boxPayBtn: '' }
  if (payType === CARD)
    return { payBtn: t('mrl.103486'), boxPayBtn: t('mrl.103486'), tipMessage: [t('mrl.103488'), '', ''] as const }
  const isInCoins = payType === COINS
  const currency = isInCoins ? ` ${coinName()}` : t('mrl.103266')
  return {
    payBtn: `${price}${currency}${t('mrl.202266')}`,
    boxPayBtn: isInCoins ? `${currency}${t('mrl.115216')}` : t('mrl.451249780757237760'),
    tipMessage: [asks, price, currency] as const,
  }
}

/** The ways to buy one thing, the main one first. */
export function offersOf(info: PriceInfo): Offer[] {
  const tips: Partial<PriceOffer>[] = info.tips?.length ? info.tips : [{ discountCoin: info.discountCoin ?? 0 }]
  const mainPrice = shortAmount(tips[0]?.discountCoin)
  return tips.map((offer, at) => ({ ...offer, ...words(info, offer, mainPrice), light: !at })) as Offer[]
}
