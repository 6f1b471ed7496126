/*
 * Answers the requests for orders, gifts, coins, cards and refunds from the pay book and the
 * papers of the company, and serves two default pictures. `orderRow` gives an order the form that
 * the list, the detail and the refund list share. Asking for a refund sets the order to
 * `IN_REVIEW` and stores an open request; cancelling sets it back to `PAID` and removes the
 * request. These two changes belong together, or an order would stay locked without a request.
 */
import { IN_REVIEW, PAID, payBookOf, type PayOrder, WAITING } from '~/local/site/payBook'
import { COINS } from '~/local/site/payGoods'
import { makeId, open, page, refuse, reply, say, type SiteAnswers, type SiteCall, type Thing } from '~/local/site/types'
import type { GoodsType } from '@/contracts/payment'
import type { CoinTransaction, OrderDetail, RefundApplication, StudyOrder } from '../shared/payment.types'
import { cardRow } from './cards'
import { papersOf } from './papers'

const path = 'api/v1/knowledge-operation'

function orderRow(call: SiteCall, order: PayOrder): StudyOrder {
  const { id, createTime, goodsId, goodsType, payType, amount, invoiceFlag } = order
  const status = payBookOf(call).stateOf(order)
  // Whatever is neither waiting nor paid, an order under review included, has transaction status
  // 3. Invoices take an order whole: one of 1000 has 1000 left before and 0 after.
  return {
    id,
    createTime,
    status,
    transactionStatus: status === WAITING ? 1 : status === PAID ? 2 : 3,
    goodsId,
    goodsType,
    goodsName: payBookOf(call).nameOf(order),
    pcUrl: payBookOf(call).goodsOf(goodsId)?.cover ?? '',
    unitType: payType === COINS ? 1 : 2,
    amount,
    invoiceFlag,
    invoiceLeftoverAmount: invoiceFlag ? 0 : amount,
  }
}
/**
 * Compares the member as well, so a colleague's order is refused like an unknown one.
 */
const ownOrder = (call: SiteCall, id: unknown): PayOrder =>
  payBookOf(call).orders.find((one) => one.id === id && one.memberId === call.member.id) ??
  refuse(30922, say('订单不存在', 'There is no such order'))
const newestFirst = <T extends { createTime: number }>(rows: T[]) =>
  [...rows].sort((a, b) => b.createTime - a.createTime)

function detail(call: SiteCall): OrderDetail {
  const order = ownOrder(call, call.params.id)
  // Coins and cards are used from the first day on.
  const items =
    order.goodsType > 1 ? [{ orderItemsId: `${order.id}-1`, goodsNum: order.goodsNum, amount: order.amount }] : []
  // For coins and cards `items` is empty, which fits `askBack`: it refuses goods types up to 1.
  return {
    ...orderRow(call, order),
    payType: order.payType,
    remainingTime: payBookOf(call).patienceOf(order),
    items,
  }
}

/** What was given to everybody, each with what it is worth. */
function gifts(call: SiteCall) {
  const { courses, subjects, classes } = call.company
  // All gifts bear the date of the first member, so the company needs at least one.
  const createTime = call.company.members[0]!.createTime
  // Thing, goods type, and worth in hundredths.
  const given: [Thing, GoodsType, number][] = [
    [courses.quality, 2, 1500],
    [subjects.foreman, 3, 9900],
    [classes.foreman, 4, 20_000],
    [courses.talk, 2, 800],
    [courses.machine, 2, 1200],
    [courses.lean, 2, 900],
  ]
  // Ids come from the position, so reordering the list above gives gifts other ids. Units
  // alternate: the first gift is in coins (1), the second in money (2). The nested part is what
  // `getDistributionList` flattens.
  return given.map(([{ id, name, cover: coverUrl }, goodsType, goodsDiscountPrice], n) => ({
    id: makeId('gift', n),
    createTime,
    status: PAID,
    goodsId: id,
    goodsType,
    goodsName: name,
    orderPartInfoDto: { goodsDiscountPrice, coverUrl, unitType: n % 2 ? 2 : 1 },
  }))
}

/**
 * An amount above zero is income (1), anything else expense (2). `text` holds the arguments of
 * `say`, so the words are chosen anew for each request.
 */
const trades = (call: SiteCall): CoinTransaction[] =>
  newestFirst(payBookOf(call).trades.filter(({ memberId }) => memberId === call.member.id)).map(
    ({ id, tradeType, tradeAmount, text, createTime }) => ({
      id,
      tradeType,
      tradeAmount,
      txt: say(...text),
      detail: say(...text),
      createTime,
      type: tradeAmount > 0 ? 1 : 2,
      createMemberFullName: call.member.fullName,
      createMemberName: call.member.name,
      businessId: id,
    }),
  )

const KINDS: Record<number, 'courses' | 'subjects' | 'classes'> = { 1: 'courses', 2: 'subjects', 3: 'classes' }
const equity = (call: SiteCall) => {
  // An unknown card grants nothing, which gives an empty page and no refusal.
  const granted = payBookOf(call).cards.find(({ id }) => id === call.query.id)?.grants ?? []
  // A missing or unknown `itemType` falls back to courses.
  const things = Object.values(call.company[KINDS[Number(call.query.itemType)] ?? 'courses'])
  // `grants` mixes ids of all kinds; going through the things of one kind keeps only those asked
  // for.
  return page(
    things
      .filter(({ id }) => granted.includes(id))
      .map(({ id }) => ({ businessId: id, businessType: Number(call.query.itemType) })),
    call.query,
  )
}

function askBack(call: SiteCall): void {
  const { orderId, refundCoinAmount, refundReason, requestId } = call.body
  const papers = papersOf(call)
  const { refunds } = papers
  // What was refused since is asked for anew.
  const known = refunds.find(
    (one) => one.requestId === requestId && one.memberId === call.member.id && one.examineStatus === 0,
  )
  const order = ownOrder(call, orderId)
  // Whole hundredths up to the price: for an order of 1990, 1990 passes, while 1991 and 19.9 fail.
  const isAmount = Number.isInteger(refundCoinAmount) && refundCoinAmount > 0 && refundCoinAmount <= order.amount
  // An order that cost nothing may be asked back, but with exactly 0.
  if (!isAmount && !(order.amount === 0 && refundCoinAmount === 0))
    refuse(30931, say('退款金额不正确', 'This is not an amount to be refunded'))
  // `?? ''` keeps a missing reason from turning into the word "undefined"; a reason of mere spaces
  // counts as none.
  if (!String(refundReason ?? '').trim()) refuse(30933, say('请填写退款原因', 'Please say why'))
  // Sent again, because its answer got lost: the last words count.
  if (known) return void Object.assign(known, { amount: refundCoinAmount, reason: refundReason })
  // Stands after the return for repeats, because the first sending has already set the order to
  // `IN_REVIEW`.
  if (order.status !== PAID || order.goodsType <= 1)
    refuse(30932, say('该订单不能退款', "This order can't be refunded"))
  // Nothing is written before this point for a new request, so a refusal leaves order and papers
  // as they were.
  order.status = IN_REVIEW
  refunds.push({
    id: makeId('refund', papers.next++),
    memberId: call.member.id,
    orderId,
    amount: refundCoinAmount,
    reason: refundReason,
    examineStatus: 0,
    createTime: Date.now(),
    requestId,
  })
}
const refundRows = (call: SiteCall): RefundApplication[] =>
  newestFirst(papersOf(call).refunds.filter(({ memberId }) => memberId === call.member.id)).map(
    ({ id, orderId, amount, examineStatus, createTime }) => {
      // Name and unit come from the order, the amount from the request, which may ask for only a
      // part.
      const { goodsName: content, unitType } = orderRow(call, ownOrder(call, orderId))
      return { id, orderId, amount, examineStatus, createTime, content, unitType }
    },
  )

/** The pictures that a tenant's own server has for what it sells. */
const picture = (inner: string) =>
  open(() =>
    reply(`<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 320 180" width="320" height="180">${inner}</svg>`, {
      'content-type': 'image/svg+xml',
    }),
  )

/**
 * The picture keys at the end match the paths that `getDefaultCover` builds for goods types 0 and
 * 1.
 */
export default {
  [`GET ${path}/pay/order/list`]: (call: SiteCall) =>
    page(
      newestFirst(payBookOf(call).orders.filter(({ memberId }) => memberId === call.member.id)).map((order) =>
        orderRow(call, order),
      ),
      call.query,
    ),
  [`GET ${path}/pay/order/detail/:id`]: detail,
  [`GET ${path}/pay/distribution/obtain-list`]: (call: SiteCall) => page(gifts(call), call.query),
  [`GET ${path}/coin/total`]: (call: SiteCall) => ({ totalAmount: payBookOf(call).balance(call.member.id) }),
  [`GET ${path}/coin/list`]: (call: SiteCall) => page(trades(call), call.query),
  // Twelve fixed rows, the same in number and amounts for every member: the first over 900, the
  // others over 100, 2000 in all. Every third comes from 1, the rest from 20.
  [`GET ${path}/coin/recovery`]: (call: SiteCall) =>
    page(
      Array.from({ length: 12 }, (_, n) => ({
        id: makeId('recovery', n),
        from: n % 3 ? 20 : 1,
        sourceAccountName: call.member.fullName,
        sourceAccountType: (n % 2) + 1,
        tradeAmount: n ? 100 : 900,
      })),
      call.query,
    ),
  // Cards that grant the item are listed even when sold out; `cardRow` then says so in their
  // status.
  [`GET ${path}/vip/business-cards`]: (call: SiteCall) =>
    payBookOf(call)
      .cards.filter(({ grants }) => grants.includes(call.query.businessId!))
      .map(({ id }) => cardRow(call, id)),
  [`GET ${path}/vip/package-status`]: (call: SiteCall) => {
    const { status, expiresTime, currentPackage } = cardRow(call, call.query.vipCardId!)
    return { status, expiresTime, currentPackage }
  },
  [`GET ${path}/vip/equity`]: equity,
  [`GET ${path}/refund/orders`]: (call: SiteCall) => page(refundRows(call), call.query),
  [`POST ${path}/refund/apply`]: askBack,
  [`POST ${path}/refund/cancel`]: (call: SiteCall) => {
    const { refunds } = papersOf(call)
    const own = refunds.find(({ id, memberId }) => id === call.body.id && memberId === call.member.id)
    // A request that is decided, gone or a colleague's is answered with `isSuccess: false`, not
    // refused.
    if (!own || own.examineStatus !== 0) return { data: { isSuccess: false } }
    // Comes before the removal: if the order can't be found, this refuses and the request stays.
    ownOrder(call, own.orderId).status = PAID
    refunds.splice(refunds.indexOf(own), 1)
    return { data: { isSuccess: true } }
  },
  'GET engine/images/pc-knowledge-payment/default/coin.png': picture(
    '<rect width="320" height="180" fill="#fff3e0"/><circle cx="160" cy="90" r="52" fill="#f2b632"/><circle cx="160" cy="90" r="38" fill="none" stroke="#fff" stroke-width="6"/>',
  ),
  'GET engine/images/pc-knowledge-payment/default/vip-card-new.png': picture(
    '<rect width="320" height="180" fill="#f6dfa4"/><circle cx="290" cy="10" r="110" fill="#fff" opacity=".35"/><circle cx="250" cy="180" r="70" fill="#f2b632" opacity=".35"/>',
  ),
} as SiteAnswers
