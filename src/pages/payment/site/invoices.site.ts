/*
 * Answers the requests for invoices, their titles and addresses, and their return, from the papers
 * and the pay book of the company. The exported table leads from method and path to a handler.
 * Handlers match rows by the member of the call, never by a member named in the body. Applying
 * marks the orders in the pay book; giving back and withdrawing move an invoice between `ISSUED`
 * and `IN_RETURN`. A `requestId` lets a repeated request find what its first sending stored.
 */
import { PAID, payBookOf } from '~/local/site/payBook'
import { COINS } from '~/local/site/payGoods'
import { makeId, page, refuse, say, type SiteAnswers, type SiteCall } from '~/local/site/types'
import { papersOf } from './papers'

const path = 'api/v1/knowledge-operation'
const MOST = 10

const own = <T extends { memberId: string }>(call: SiteCall, rows: T[]) =>
  rows.filter(({ memberId }) => memberId === call.member.id)
/**
 * Works on a copy, because `sort` reorders the array it is called on.
 */
const newestFirst = <T extends { createTime: number }>(rows: T[]) =>
  [...rows].sort((a, b) => b.createTime - a.createTime)

/** Adds a title or an address, or changes the one with that id; only one stands first. */
function save<T extends { id: string; memberId: string; defaultFlag: boolean; requestId?: string }>(
  call: SiteCall,
  rows: T[],
  kind: string,
): void {
  // A new array, but of the same objects: what is written to them below changes the stored rows.
  const mine = own(call, rows)
  // Whose it is, is said by who asks.
  const { id, requestId, ...said } = { ...call.body, memberId: call.member.id }
  // If there is an `id`, it alone decides. Otherwise a row stored under the same `requestId` is
  // taken for the first sending and overwritten; a missing `requestId` matches nothing.
  const known = mine.find((one) => (id ? one.id === id : requestId && one.requestId === requestId))
  if (id && !known) refuse(30941, say('该记录已被删除', 'It was deleted'))
  // Holds for additions only: with ten rows a change still passes, and the eleventh row is
  // refused.
  if (!known && mine.length >= MOST) refuse(30940, say('最多保存 10 条', 'You can keep ten at most'))
  // Must come before the saving: a known row is cleared here along with the others and gets its
  // flag back from `said`.
  if (said.defaultFlag) for (const one of mine) one.defaultFlag = false
  // `id` and `requestId` were taken out of `said`, so the row keeps those it was stored with.
  if (known) Object.assign(known, said)
  else rows.push({ ...said, requestId, id: makeId(kind, papersOf(call).next++) })
}
function remove<T extends { id: string; memberId: string }>(call: SiteCall, rows: T[]): void {
  const at = rows.findIndex(({ id, memberId }) => id === call.body.id && memberId === call.member.id)
  // -1 means gone already, or a colleague's. It has to be skipped, since `splice(-1, 1)` would
  // take out the last row.
  if (at >= 0) rows.splice(at, 1)
}

/** The sum is the company's, whatever the app shows. */
function apply(call: SiteCall) {
  const { invoices, titles, addresses } = papersOf(call)
  const { orderIds, titleId, addressId, email, invoiceMediumType, billingType, requestId } = call.body
  const title =
    own(call, titles).find(({ id }) => id === titleId) ?? refuse(30942, say('请选择发票抬头', 'Choose a title'))
  const address = own(call, addresses).find(({ id }) => id === addressId)
  // An address goes before the e-mail, which counts only when no own address was found.
  const receiver = address ? `${address.addresseeName} ${address.locationName} ${address.locationDetail}` : email
  if (!receiver) refuse(30943, say('请填写接收方式', 'Say where it shall be sent'))
  // The words are copied into the invoice, so changing or deleting the title later leaves it as it
  // was.
  const { invoiceType, titleName, taxpayerNumber } = title
  const wish = { invoiceType, titleName, taxpayerNumber, invoiceMediumType, billingType, receiver }
  // Sent again, because its answer got lost: the last words count.
  const known = own(call, invoices).find((one) => one.requestId === requestId)
  // Returns before the orders are checked: the first sending has marked them, so they would be
  // refused now. Orders and sum stay those of the first sending.
  if (known) return { data: { id: Object.assign(known, wish).id } }
  const ids = String(orderIds).split(',')
  // An unknown id, a colleague's or a doubled one makes this list shorter than `ids`: "a,a" gives
  // two ids but one order, and is refused.
  const orders = own(call, payBookOf(call).orders).filter(({ id }) => ids.includes(id))
  if (
    !orders.length ||
    orders.length !== ids.length ||
    orders.some((order) => order.status !== PAID || order.invoiceFlag || order.payType === COINS)
  )
    refuse(30944, say('所选订单不能开票', "These orders can't stand on an invoice"))
  // Marked only after all orders have passed, so a refusal leaves none of them marked.
  for (const order of orders) order.invoiceFlag = 1
  const id = makeId('invoice', invoices.length)
  invoices.push({
    id,
    memberId: call.member.id,
    requestId,
    ...wish,
    orderIds: ids,
    invoiceStatus: 0,
    invoiceNo: id.slice(-10),
    invoiceAmount: orders.reduce((sum, { amount }) => sum + amount, 0),
    createTime: Date.now(),
  })
  return { data: { id } }
}

/**
 * A colleague's invoice is refused in the same words as one that doesn't exist.
 */
const ownInvoice = (call: SiteCall, id: unknown) =>
  own(call, papersOf(call).invoices).find((one) => one.id === id) ??
  refuse(30945, say('发票不存在', 'There is no such invoice'))

const [ISSUED, IN_RETURN] = [2, 4]
function giveBack(call: SiteCall): void {
  const { ids, applyReason, requestId } = call.body
  const papers = papersOf(call)
  const { ticketRefunds } = papers
  const invoice = ownInvoice(call, ids)
  // Only an open request counts as sent before; once it is decided, the same `requestId` starts a
  // new one.
  const known = own(call, ticketRefunds).find((one) => one.requestId === requestId && one.examineStatus === 0)
  // The state is not asked for in a repeat, because the first sending has already moved the
  // invoice to `IN_RETURN`.
  if (!applyReason || (!known && invoice.invoiceStatus !== ISSUED))
    refuse(30946, say('该发票不能退票', "This invoice can't be taken back"))
  if (known) return void (known.reason = applyReason)
  invoice.invoiceStatus = IN_RETURN
  ticketRefunds.push({
    id: makeId('ticket refund', papers.next++),
    memberId: call.member.id,
    invoiceId: invoice.id,
    reason: applyReason,
    examineStatus: 0,
    createTime: Date.now(),
    requestId,
  })
}

export default {
  // Query values are text, so "0" is truthy and filters for state 0, while an empty one lets all
  // states through. Paging comes last, to count only what is left.
  [`GET ${path}/invoice/mine`]: (call: SiteCall) => ({
    data: page(
      newestFirst(own(call, papersOf(call).invoices)).filter(
        ({ invoiceStatus }) => !call.query.invoiceStatus || String(invoiceStatus) === call.query.invoiceStatus,
      ),
      call.query,
    ),
  }),
  [`GET ${path}/invoice/detail/:id`]: (call: SiteCall) => ({ data: ownInvoice(call, call.params.id) }),
  [`POST ${path}/invoice/apply`]: apply,
  [`GET ${path}/invoice/titles`]: (call: SiteCall) => ({ data: own(call, papersOf(call).titles) }),
  [`POST ${path}/invoice/title`]: (call: SiteCall) => save(call, papersOf(call).titles, 'title'),
  [`POST ${path}/invoice/title/delete`]: (call: SiteCall) => remove(call, papersOf(call).titles),
  [`GET ${path}/invoice/addresses`]: (call: SiteCall) => ({ data: own(call, papersOf(call).addresses) }),
  [`POST ${path}/invoice/address`]: (call: SiteCall) => save(call, papersOf(call).addresses, 'address'),
  [`POST ${path}/invoice/address/delete`]: (call: SiteCall) => remove(call, papersOf(call).addresses),
  [`POST ${path}/invoice/refund`]: giveBack,
  // The request is spread last, so its `id` and `createTime` replace the invoice's; number, title
  // and sum still come from the invoice.
  [`GET ${path}/refund/invoices`]: (call: SiteCall) => ({
    data: page(
      newestFirst(own(call, papersOf(call).ticketRefunds)).map((refund) => ({
        ...ownInvoice(call, refund.invoiceId),
        ...refund,
      })),
      call.query,
    ),
  }),
  [`POST ${path}/refund/invoice-cancel`]: (call: SiteCall) => {
    const { ticketRefunds } = papersOf(call)
    const known = own(call, ticketRefunds).find(
      ({ invoiceId, examineStatus }) => invoiceId === call.body.invoiceId && examineStatus === 0,
    )
    // Nothing open is answered with `false`, not refused.
    if (!known) return false
    // Back to `ISSUED`, so that the invoice can be given back once more.
    ownInvoice(call, known.invoiceId).invoiceStatus = ISSUED
    ticketRefunds.splice(ticketRefunds.indexOf(known), 1)
    return true
  },
} as SiteAnswers
