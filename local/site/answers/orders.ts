/*
 * Connects the shop's addresses with the pay book, which keeps prices, orders and cards, and with
 * the pages of the payment site. An order is made through `pre-order` or `submit-order`. Orders in
 * coins are then paid by the `payment` route here, the others under `pay/mrl-cloud-pay`. Those
 * checkout routes are open, so they run without a signed-in member.
 */
import { payBookOf, type PayOrder } from '../payBook'
import { COINS } from '../payGoods'
import { makePayToken, payPage, settleOrder, showOrder } from '../payPage'
import { open, page, refuse, say, type SiteAnswers, type SiteCall } from '../types'

/**
 * Another member's order is refused in the same words as one that doesn't exist, so the answer
 * doesn't tell the two apart.
 */
const orderOf = (call: SiteCall, id: unknown): PayOrder =>
  payBookOf(call).orders.find((one) => one.id === id && one.memberId === call.member.id) ??
  refuse(30922, say('订单不存在', 'There is no such order'))

/** Prices, orders and coins; what is bought is paid on the payment site. */
export default {
  'GET api/v1/knowledge-operation/goods/price': (call) => payBookOf(call).priceOf(call.query.id!, call.member.id),
  'GET api/v1/knowledge-operation/goods/guest-price': open((call) => payBookOf(call).priceOf(call.query.id!)),
  'GET api/v1/knowledge-operation/pay/token': ({ member }) => ({ token: makePayToken(member.id) }),
  'POST api/v1/knowledge-operation/pay/pre-order': (call) => ({
    orderNo: payBookOf(call).order(call.member.id, call.body).id,
  }),
  'GET pay/mrl-cloud-pay/': open(payPage),
  'POST pay/mrl-cloud-pay/order': open(showOrder),
  'POST pay/mrl-cloud-pay/payment': open(settleOrder),

  'POST api/v1/knowledge-operation/coin/exchange': (call) =>
    payBookOf(call).redeem(call.member.id, String(call.body.code), call.body.requestId),

  'GET api/v1/knowledge-operation/vip/front': (call) =>
    page(
      payBookOf(call).ownCards.filter(({ memberId }) => memberId === call.member.id),
      call.query,
    ),
  'GET api/v1/knowledge-operation/goods/ownership-judgement': (call) => {
    // The state of ownership comes with the price, so this asks the same function as the price
    // route: status 1 means owned.
    const { tipStatus } = payBookOf(call).priceOf(call.query.id ?? call.query.goodsId!, call.member.id)
    return { own: tipStatus === 1, tipStatus }
  },
  'GET api/v1/knowledge-operation/vip/business-items/business-ids': () => ({}),
  'POST api/v1/knowledge-operation/goods-order/submit-order': (call) =>
    payBookOf(call).order(call.member.id, call.body),
  /** Only coins can be paid without the payment site. */
  'POST api/v1/knowledge-operation/goods-order/payment': (call) => {
    // The order is looked up among the caller's own first, so nobody pays with another member's
    // coins.
    const own = orderOf(call, call.body.orderId ?? call.body.id)
    return own.payType === COINS
      ? payBookOf(call).pay(own)
      : refuse(30924, say('请在收银台支付', 'Please pay at the checkout'))
  },
  'POST api/v1/knowledge-operation/read': open(() => undefined),
} satisfies SiteAnswers
