import { t } from '@/common/i18n/i18n'
import { useSysStore } from '@/common/stores/sys/sys.store'
import { readStored } from '@/common/stored'
import type { GoodsType, PriceInfo, PriceOffer } from '@/contracts/payment'
import './ownTexts'

export const COINS = 1
export const MONEY = 2
export const CARD = 3

/** What `tipStatus` says. */
export const FREE = 1
export const MEMBERS_ONLY = [2, 3]
export const IN_COINS = 4
export const IN_MONEY = 5
export const NOT_SOLD = 6

const RULE = 'CURRENCY_RULE_CONFIG'
interface CurrencyRule {
  currencyName?: string
  /** Coins for one yuan. */
  exchangeRate?: number
}
const kept = () => readStored<CurrencyRule>(RULE, {})

/** What the company calls its coins; nothing where it has not said so. */
export const coinName = (): string => kept().currencyName || useSysStore().currencyName

/** The same for places that need a word in any case. */
export const coinWord = (): string => coinName() || t('mrl.103501')

/** Companies that have not set a rate give ten coins for a yuan. */
const USUAL_RATE = 10
export const coinRate = (): number =>
  Number(useSysStore().rule<CurrencyRule>(RULE)?.exchangeRate) || Number(kept().exchangeRate) || USUAL_RATE

interface PayRules {
  /** 0: the company takes no invoice back. */
  paySwitch?: number | string
  /** The kinds of invoice that it writes: 1 special ones, 2 ordinary ones. */
  invoiceType?: number[]
  /** How members get coins. */
  rechargeGrant?: number[]
}
/** What the company allows around payments; known after `whenRules()`. */
export const payRules = (): PayRules =>
  useSysStore().rule<{ saasConfig?: PayRules }>('KNOWLEDGE_OPERATION_PAY_CONFIG')?.saasConfig ?? {}

/** Amounts travel in hundredths: 1990 is "19.9". */
export const shortAmount = (hundredths: number | string | null | undefined): string =>
  String((Number(hundredths) || 0) / 100)
/** The same with both decimals: "19.90". */
export const fullAmount = (hundredths: number | string | null | undefined): string =>
  ((Number(hundredths) || 0) / 100).toFixed(2)

/** A price as members read it, everywhere: "¥19.90", "20 星币". */
export const priceText = (hundredths: number | string | null | undefined, unit: number = MONEY): string =>
  unit === COINS ? `${shortAmount(hundredths)} ${coinWord()}` : `¥${fullAmount(hundredths)}`

const GOODS_NAMES = ['mrl.103501', 'mrl.103527', 'mrl.105055', 'mrl.105075', 'mrl.105076']
export const goodsName = (type: GoodsType | number | undefined): string => {
  const key = GOODS_NAMES[type ?? -1]
  return key ? t(key) : ''
}

export const isInMoney = ({ tipStatus }: PriceInfo, { payType }: Partial<PriceOffer>): boolean =>
  payType === MONEY || tipStatus === IN_MONEY

/** What the button says that buys at once. */
export const buyWord = (): string => t('mrl.215247390486171648')

const FLAGS = ['mrl.204706', 'mrl.213212190776365056', 'mrl.105123']
/** What a card in a list says of its price: 0 members only, 1 to be bought, 2 free. */
export const flagWord = (label: number | undefined): string => {
  const key = FLAGS[label ?? -1]
  return key ? t(key) : ''
}
