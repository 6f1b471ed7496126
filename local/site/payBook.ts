/*
 * Keeps the shop of the sample company in memory: orders, coin trades and membership cards. A
 * purchase goes from order(), which fixes the price through costOf() and reuses an order that
 * still waits, to pay(), which takes the coins if it is paid in coins, marks the order and hands
 * out recharged coins or card time. Balance and expiry aren't stored but worked out from the
 * trades and the clock. owns() joins paid orders and running cards, and checkPaid() relies on it
 * to hold back what wasn't bought.
 */
import type { GoodsType, PayType, PriceInfo, PriceLabel } from '@/contracts/payment'
import { fromNow } from './clock'
import type { Company } from './company'
import { makeId } from './ids'
import { CARD, COINS, type Goods, makeGoods, MONEY, RECHARGE, type VipCard } from './payGoods'
import { say } from './texts'
import { refuse, type GuestCall } from './types'

/** States of an order. */
export const [WAITING, PAID, IN_REVIEW, EXPIRED, REFUNDED] = [1, 2, 3, 5, 7]
const MINUTE = 60_000
/** An order waits so long for its payment. */
const PATIENCE = 15 * MINUTE
const DAY = 86_400_000

/**
 * Kept in `orders` and changed in place, so whoever holds an order sees it being paid.
 */
export interface PayOrder {
  id: string
  memberId: string
  goodsId: string
  goodsType: GoodsType
  goodsNum: number
  payType: PayType
  /** Hundredths. */
  amount: number
  /**
   * Stays WAITING when the time has run out; only stateOf() turns that into EXPIRED.
   */
  status: number
  createTime: number
  invoiceFlag: number
}
/**
 * One movement of coins. A balance is the sum of these, so an entry that is changed or removed
 * changes the balance.
 */
export interface Trade {
  id: string
  memberId: string
  tradeType: number
  /** Hundredths; below zero: spent. */
  tradeAmount: number
  text: readonly [zh: string, en: string]
  createTime: number
}
/**
 * One entry for a member and a card: pay() lengthens it instead of adding a second.
 */
export interface OwnCard {
  memberId: string
  cardId: string
  expiresTime: number
}
/**
 * What the app asks for. It carries no price, and order() turns its numbers into numbers again
 * before using them.
 */
export interface OrderWish {
  goodsId: string
  goodsType: number
  goodsNum?: number
  payType?: number
  requestId?: string
}

/** What the company sells, who bought it, and everybody's coins. Tests read it with `site.state('payBook', makePayBook)`. */
export function makePayBook(company: Company) {
  const { goods, cards } = makeGoods(company)
  const orders: PayOrder[] = []
  const trades: Trade[] = []
  const ownCards: OwnCard[] = []
  /** Coins for a yuan; the tenant's rule says the same. */
  const rate = 10
  /** Each code works once for everybody. */
  const codes: Record<string, number> = { 'STAR-2024': 5000, 'STAR-WELCOME': 2000 }
  // From member and code to the request that used it, which tells a repeated request from a second
  // try.
  const used = new Map<string, string>()
  /** What a request has made: sent again after a lost answer it makes nothing new. */
  const made = new Map<string, string>()

  const goodsOf = (id: string): Goods | undefined => goods.find((one) => one.id === id)
  // An order for a card names the package, not the card itself.
  const cardOfPackage = (id: string): VipCard | undefined => cards.find((card) => card.package.id === id)
  // In hundredths. The opening trades give each member 30,000 + 10,000 − 1550 − 2000 = 36,450,
  // that is 364.5 coins.
  const balance = (memberId: string) =>
    trades.filter((trade) => trade.memberId === memberId).reduce((sum, { tradeAmount }) => sum + tradeAmount, 0)
  // Finds cards that have run out as well; isRunning() tells them apart.
  const cardOf = (memberId: string, cardId: string) =>
    ownCards.find((own) => own.memberId === memberId && own.cardId === cardId)
  const isRunning = (own?: OwnCard) => Boolean(own && own.expiresTime > Date.now())

  /** An unpaid order ends by itself. */
  const stateOf = (order: PayOrder) =>
    order.status === WAITING && order.createTime + PATIENCE < Date.now() ? EXPIRED : order.status

  // What isn't among the goods counts as owned, since nobody has to buy it. Otherwise it takes an
  // order that is paid or in review, or a running card that grants the thing. A refunded order
  // doesn't count, so the thing can be bought again.
  const owns = (memberId: string, id: string): boolean =>
    !goodsOf(id) ||
    orders.some(
      (order) => order.memberId === memberId && order.goodsId === id && [PAID, IN_REVIEW].includes(order.status),
    ) ||
    cards.some(({ id: cardId, grants }) => grants.includes(id) && isRunning(cardOf(memberId, cardId)))

  // With a member, what that member owns comes back without a price; without one, the price is
  // given whoever asks.
  function priceOf(id: string, memberId?: string): PriceInfo {
    const one = goodsOf(id)
    if (!one || (memberId && owns(memberId, id))) return { goodsId: id, tipStatus: 1, coin: 0, discountCoin: 0 }
    const { payType, coin, discountCoin } = one.tips[0]!
    return {
      goodsId: id,
      goodsType: one.goodsType,
      tipStatus: payType === COINS ? 4 : payType === MONEY ? 5 : 2,
      coin,
      discountCoin,
      ...(payType === CARD && { cardName: cards.find(({ grants }) => grants.includes(id))?.name }),
      tips: one.tips,
    }
  }

  /** The price as cards in lists carry it; none for what was never for sale. */
  function labelOf(id: string): PriceLabel {
    const one = goodsOf(id)
    if (!one) return {}
    // Asked without a member, so that the label is the same for those who own the thing already.
    const { cardName } = priceOf(id)
    return { label: one.tips[0]!.payType === CARD ? 0 : 1, cardName, ...one.tips[0]! }
  }

  /** What an order costs is told by the company, never by the app. */
  function costOf({ goodsId, goodsType, goodsNum = 1, payType }: OrderWish): { payType: PayType; amount: number } {
    if (goodsType === RECHARGE) {
      // Coins are no way to a thing of that name.
      if (goodsOf(goodsId)) refuse(30904, say('该商品已下架', 'This is no longer sold'))
      // A coin is 100 hundredths and ten coins make a yuan: 19 coins cost floor(1900 / 10) = 190,
      // or 1.90 yuan. Zero, negative numbers and NaN all fail the check below.
      const amount = Math.floor((goodsNum * 100) / rate)
      return amount >= 1 ? { payType: MONEY, amount } : refuse(30902, say('充值数量不正确', 'Not a number of coins'))
    }
    const card = cardOfPackage(goodsId)
    if (goodsType === 1 && card)
      return card.package.remainNum
        ? { payType: card.package.payType, amount: card.package.discountCoin }
        : refuse(30903, say('该会员卡已售罄', 'This card is sold out'))
    const one = goodsOf(goodsId) ?? refuse(30904, say('该商品已下架', 'This is no longer sold'))
    // The way asked for comes first, then the first one that isn't a card. The drawing course is
    // sold for coins only, so asking for money still gives 8800 in coins. What only a card opens
    // is refused.
    const tip =
      one.tips.find((way) => way.payType === payType && payType !== CARD) ??
      one.tips.find((way) => way.payType !== CARD) ??
      refuse(30905, say('该内容需开通会员卡', 'This comes with a membership card'))
    return { payType: tip.payType!, amount: tip.discountCoin }
  }

  /** One order waits for each thing: whoever taps again, comes back or asks once more gets the same. */
  function order(memberId: string, wish: OrderWish): PayOrder {
    // The member is part of the key, so equal request ids of two members don't meet. An order that
    // is paid or has run out isn't given back here.
    const known = wish.requestId && orders.find(({ id }) => id === made.get(`${memberId} ${wish.requestId}`))
    if (known && stateOf(known) === WAITING) return known
    const goodsType = Number(wish.goodsType) as GoodsType
    const goodsNum = Math.trunc(Number(wish.goodsNum ?? 1))
    // Has to come before the check of ownership: owns() is true for unknown things, which would
    // then be reported as bought instead of no longer sold. A missing payType becomes NaN and
    // matches no way, so the first one that isn't a card is taken.
    const cost = costOf({ ...wish, goodsType, goodsNum, payType: Number(wish.payType) })
    // Coins (0) and cards (1) may be bought again and again.
    if (goodsType > 1 && owns(memberId, wish.goodsId))
      refuse(30901, say('您已购买，无需重复支付', 'You own this already'))
    // The number counts too: recharging 10 coins and recharging 20 are two orders.
    let own = orders.find(
      (one) =>
        one.memberId === memberId &&
        one.goodsId === wish.goodsId &&
        one.goodsNum === goodsNum &&
        stateOf(one) === WAITING,
    )
    // Way and amount follow the last wish, but id and createTime stay, so asking again doesn't
    // lengthen the wait.
    if (own) Object.assign(own, cost)
    else {
      own = {
        id: makeId('pay order', orders.length),
        memberId,
        goodsId: wish.goodsId,
        goodsType,
        goodsNum,
        ...cost,
        status: WAITING,
        createTime: Date.now(),
        invoiceFlag: 0,
      }
      orders.push(own)
    }
    // Also noted when a waiting order was found, so this request leads to it as well.
    if (wish.requestId) made.set(`${memberId} ${wish.requestId}`, own.id)
    return own
  }

  // Above zero adds coins, below zero spends them. It checks no balance; pay() does that before
  // calling.
  const book = (
    memberId: string,
    tradeType: number,
    tradeAmount: number,
    text: Trade['text'],
    createTime = Date.now(),
  ) => trades.push({ id: makeId('trade', trades.length), memberId, tradeType, tradeAmount, text, createTime })

  // From goodsType to tradeType, for what is paid in coins; pay() takes 12 for a type without an
  // entry.
  const TRADES: Record<number, number> = { 1: 6, 2: 7, 3: 8, 4: 11 }
  /** Takes the payment, once. */
  function pay(own: PayOrder): PayOrder {
    // All refusals come before the first change, so a refused payment leaves coins, cards and
    // status alone.
    const state = stateOf(own)
    if (state === PAID) return own
    if (state !== WAITING) refuse(30906, say('订单已关闭，请重新下单', 'This order is closed. Please order again.'))
    const { memberId, goodsId, goodsType, goodsNum, payType, amount } = own
    // Asked once more, because a card bought after the order was made may have opened the thing
    // meanwhile.
    if (goodsType > 1 && owns(memberId, goodsId)) refuse(30901, say('您已购买，无需重复支付', 'You own this already'))
    if (payType === COINS) {
      if (balance(memberId) < amount)
        refuse(30907, say('余额不足，请先充值', 'Not enough coins. Please recharge first.'))
      book(memberId, TRADES[goodsType] ?? 12, -amount, [nameOf(own), nameOf(own)])
    }
    own.status = PAID
    // Credits coins, not the price: an order of 19 coins with amount 190 brings 1900.
    if (goodsType === RECHARGE) book(memberId, 13, goodsNum * 100, ['在线充值', 'Recharged'])
    const card = goodsType === 1 && cardOfPackage(goodsId)
    if (card) {
      card.package.remainNum--
      const running = cardOf(memberId, card.id)
      // A running card is lengthened from its end, one that has run out from now: ten days left
      // and a 30-day card make forty days.
      const from = Math.max(Date.now(), running?.expiresTime ?? 0)
      if (running) running.expiresTime = from + card.days * DAY
      else ownCards.push({ memberId, cardId: card.id, expiresTime: from + card.days * DAY })
    }
    return own
  }

  function redeem(memberId: string, code: string, requestId = ''): void {
    const key = code.trim().toUpperCase()
    const mark = `${memberId} ${key}`
    // Must stand before the check for a used code, or a repeated request would be refused. Without
    // a request id a repeat counts as a second use.
    if (requestId && used.get(mark) === requestId) return
    if (!codes[key]) refuse(30908, say('兑换码不正确', 'This code is not valid'))
    if (used.has(mark)) refuse(30909, say('兑换码已使用', 'This code has been used'))
    used.set(mark, requestId)
    book(memberId, 14, codes[key]!, [`兑换码 ${key}`, `Code ${key}`])
  }

  const nameOf = ({ goodsId, goodsType, goodsNum }: PayOrder): string =>
    goodsType === RECHARGE
      ? say(`${goodsNum} 星币`, `${goodsNum} star coins`)
      : (goodsOf(goodsId)?.name ?? cardOfPackage(goodsId)?.name ?? '')

  const now = fromNow(0)
  // The last trade moves by a hundredth of a day, about 14 minutes, from member to member, so
  // their times differ.
  for (const [n, { id }] of company.members.entries()) {
    book(id, 1, 30_000, ['年度学习津贴', 'Yearly study allowance'], now - 90 * DAY)
    book(id, 13, 10_000, ['在线充值', 'Recharged'], now - 40 * DAY)
    book(id, 4, -1550, ['打赏回答', 'Tip for an answer'], now - 12 * DAY)
    book(id, 19, -2000, ['离职账户回收', 'Recovered by the company'], now - (3 + n / 100) * DAY)
  }
  /** The first member has bought before. */
  const first = company.members[0]!.id
  // Writes the order directly, past order() and pay(), so it books no coins and takes no card from
  // the stock. For a recharge the number comes from the price: 1000 / 10 = 100 coins, matching the
  // 10,000 hundredths booked 40 days back.
  const old = (goodsId: string, goodsType: GoodsType, payType: PayType, amount: number, days: number, status = PAID) =>
    orders.push({
      id: makeId('pay order', orders.length),
      memberId: first,
      goodsId,
      goodsType,
      goodsNum: goodsType ? 1 : amount / 10,
      payType,
      amount,
      status,
      createTime: now - days * DAY,
      invoiceFlag: 0,
    })
  old(cards[0]!.package.id, 1, MONEY, 9900, 60)
  // Bought 60 days ago for 365 days, which leaves 305.
  ownCards.push({ memberId: first, cardId: cards[0]!.id, expiresTime: now + 305 * DAY })
  old('no_id', RECHARGE, MONEY, 1000, 40)
  old(company.classes.lecturer.id, 4, MONEY, 12_800, 20)
  old(company.courses.english.id, 2, MONEY, 1990, 15, REFUNDED)

  return {
    goods,
    cards,
    orders,
    trades,
    ownCards,
    goodsOf,
    cardOf,
    isRunning,
    balance,
    stateOf,
    owns,
    priceOf,
    labelOf,
    order,
    pay,
    redeem,
    nameOf,
    book,
    /** Until when an order can be paid. */
    patienceOf: ({ createTime }: PayOrder) => Math.max(0, createTime + PATIENCE - Date.now()),
  }
}
export type PayBook = ReturnType<typeof makePayBook>

export const payBookOf = ({ state }: Pick<GuestCall, 'state'>): PayBook => state('payBook', makePayBook)

/** The service's own gate: what must be bought opens for nobody who hasn't, whatever the app shows. */
export function checkPaid(call: Pick<GuestCall, 'state' | 'rules' | 'member'>, ...ways: string[]): void {
  const rule = call.rules.KNOWLEDGE_OPERATION_PAY_CONFIG as { paySwitch?: number } | undefined
  const { member } = call
  // Nothing is held back while the rule is off or nobody is signed in.
  if (Number(rule?.paySwitch) !== 1 || !member) return
  // Owning one of the ways is enough, and an id that isn't for sale counts as owned. With no ways
  // at all it refuses.
  if (!ways.some((id) => payBookOf(call).owns(member.id, id)))
    refuse(30910, say('请先购买后再学习', 'This has to be bought first'))
}
