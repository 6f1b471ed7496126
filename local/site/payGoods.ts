/*
 * Sets up what can be bought: single things with their offers, and membership cards that open
 * several things for a time. makeGoods() takes names and ids from the company, so the pay book can
 * match orders and grants by id.
 */
import type { GoodsType, PayType, PriceOffer } from '@/contracts/payment'
import type { Company, Thing } from './company'
import { makeId } from './ids'
import { bilingual } from './texts'

export const [COINS, MONEY, CARD] = [1, 2, 3] as const
export const RECHARGE = 0

export interface Goods {
  id: string
  goodsType: GoodsType
  name: string
  cover: string
  /** The main one first. */
  tips: PriceOffer[]
}
export interface VipCard {
  id: string
  name: string
  /** What it opens. */
  grants: string[]
  /**
   * What pay() adds to the expiry; the cycle below has no part in that.
   */
  days: number
  /** Length of its cycle: 1 day, 2 week, 3 month, 4 year. */
  cycleType: number
  cycleNum: number
  /**
   * Orders name this id. Each paid card lowers `remainNum` by one, and at 0 costOf() refuses.
   */
  package: { id: string; payType: PayType; discountCoin: number; remainNum: number }
}

/**
 * `discountCoin` is what gets charged. Without a third argument both prices are equal, so nothing
 * is reduced.
 */
const offer = (payType: PayType, discountCoin: number, coin = discountCoin): PriceOffer => ({
  payType,
  coin,
  discountCoin,
})

/** The name follows the language of the request. */
const sold = (thing: Thing, goodsType: GoodsType, ...tips: PriceOffer[]): Goods => ({
  id: thing.id,
  get name() {
    return thing.name
  },
  cover: thing.cover,
  goodsType,
  tips,
})

/** What the sample company sells. Amounts in hundredths. */
export function makeGoods({ courses, subjects, classes }: Company) {
  // At ten coins a yuan both offers for the English course match: 19.90 yuan or 199 coins.
  const goods = [
    sold(courses.english, 2, offer(MONEY, 1990, 2990), offer(COINS, 19_900, 29_900)),
    sold(courses.drawing, 2, offer(COINS, 8800, 12_000)),
    sold(subjects.digital, 3, offer(CARD, 0)),
    sold(classes.lecturer, 4, offer(MONEY, 12_800)),
  ]
  // The drawing course is also sold singly; the digital subject opens only through a card.
  const grants = [subjects.digital.id, courses.drawing.id]
  const cards: VipCard[] = [
    bilingual(
      {
        id: makeId('vip card', 0),
        grants,
        days: 365,
        cycleType: 4,
        cycleNum: 1,
        package: { id: makeId('vip package', 0), payType: MONEY, discountCoin: 9900, remainNum: 200 },
      },
      { name: ['数字化学习年卡', 'Digital Learning, One Year'] },
    ),
    bilingual(
      {
        id: makeId('vip card', 1),
        grants: [subjects.digital.id],
        days: 30,
        cycleType: 3,
        cycleNum: 1,
        package: { id: makeId('vip package', 1), payType: COINS, discountCoin: 12_000, remainNum: 50 },
      },
      { name: ['数字化学习月卡', 'Digital Learning, One Month'] },
    ),
  ]
  return { goods, cards }
}
