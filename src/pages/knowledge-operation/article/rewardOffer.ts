import type { RewardConfig } from '../shared/article.api'

export interface RewardOffer {
  /** In coins; otherwise in points. */
  isCoin: boolean
  amounts: number[]
  /** Any other amount will do as well. */
  isFree: boolean
  text: string
}

/** What may be given for an article: coins where the company has set amounts in them, else points. */
export function rewardOffer(config: RewardConfig): RewardOffer {
  const amounts = (kind: 'currency' | 'integral') =>
    ([1, 2, 3] as const).map((n) => Number(config[`${kind}Reward${n}`])).filter((amount) => amount > 0)
  const isCoin = amounts('currency').length > 0 || Boolean(Number(config.currencyRewardCustom))
  const kind = isCoin ? 'currency' : 'integral'
  return {
    isCoin,
    amounts: amounts(kind),
    isFree: Boolean(Number(config[`${kind}RewardCustom`])),
    text: config[`${kind}RewardText`] ?? '',
  }
}
