/*
 * Keeps the orders and addresses of all members in one shared book and carries an order from
 * placing to rating. `placeOrder` reads the wanted goods, books the points, moves the stock and
 * stores the order; `ordersOf` turns it to sent once enough time has passed, and `moveOrder` does
 * the last two steps. Look-ups go through `ordersOf` and `addressesOf`, which narrow the book to
 * the calling member but hand out the stored objects, so changes to these last.
 */
import { bookPoints } from '~/local/site/points'
import { fromNow, type Company, type GuestCall, makeId, refuse, say, type SiteCall } from '~/local/site/types'
import { makeGoodsBook, type SiteGoods } from './goodsBook'

const DAY = 86_400_000
/**
 * An order moves up through these one at a time, and can be changed by its member only while it is
 * TO_SEND.
 */
const TO_SEND = 1
const SENT = 2
const RECEIVED = 3
const RATED = 4

export interface SiteAddress {
  id: string
  memberId: string
  recipient: string
  recipientNumber: string
  recipientAddress: string
  postcode: string
  isDefault: number
  /** Of the request that made it. */
  requestId?: string
}
export interface SiteOrder {
  id: string
  memberId: string
  requestId: string
  /** What it was ordered with, as text. */
  said?: string
  goodsId: string
  /**
   * The price of one piece when it was ordered. It is kept because a later change of the order
   * gives back what was paid, not what the goods cost by then.
   */
  goodsIntegral: number
  goodsCount: number
  status: number
  expressType: number
  orderTime: number
  notes: string
  area?: string
  pickUpPoint?: string
  recipient?: string
  recipientNumber?: string
  recipientAddress?: string
}
interface OrderRequest {
  requestId: string
  expressType: number
  pickUpId?: string
  notes?: string
  orderItems: string
  addressId?: string
}

/** Orders and addresses of all members. Tests read it with `site.state('mall orders', makeOrderBook)`. */
export function makeOrderBook({ members }: Company) {
  const [linxia] = members
  // The rows mix texts and numbers, so each cell has the type string | number; String and Number
  // below settle it per field.
  const addresses: SiteAddress[] = [
    ['林夏', '13800001200', '星河路 8 号总装一车间收发室', '215000', 0],
    ['林夏', '13800001200', '湖滨花园 3 幢 502 室', '', 1],
  ].map(([recipient, recipientNumber, recipientAddress, postcode, isDefault], n) => ({
    id: makeId('address', n),
    memberId: linxia!.id,
    recipient: String(recipient),
    recipientNumber: String(recipientNumber),
    recipientAddress: String(recipientAddress),
    postcode: String(postcode),
    isDefault: Number(isDefault),
  }))
  // The three lists in here run along with the statuses. The orders are 30, 18 and 6 days old,
  // oldest first, as if they had been pushed one after another.
  const orders = [RATED, RECEIVED, SENT].map((status, n): SiteOrder => {
    const { recipient, recipientNumber, recipientAddress } = addresses[1]!
    return {
      id: makeId('mall order', n),
      memberId: linxia!.id,
      requestId: '',
      goodsId: makeId('goods', [11, 7, 0][n]!),
      goodsIntegral: [80, 90, 300][n]!,
      goodsCount: [2, 1, 1][n]!,
      status,
      expressType: 1,
      orderTime: fromNow(-(30 - n * 12) * DAY),
      notes: '',
      recipient,
      recipientNumber,
      recipientAddress,
    }
  })
  return { addresses, orders }
}
type State = Pick<GuestCall, 'state'>
export const goodsBookOf = ({ state }: State) => state('mall goods', makeGoodsBook)
export const orderBookOf = ({ state }: State) => state('mall orders', makeOrderBook)

export const goodsOf = (call: State, id: unknown): SiteGoods =>
  goodsBookOf(call).goods.find((one) => one.id === id) ??
  refuse(60101, say('该商品已下架', 'This is no longer in the mall'))

/** The sample company sends within a minute. */
const SENDING = 60_000
/**
 * There is no timer: an order becomes SENT when somebody reads it, 61 seconds after it was placed
 * for example. Code that takes orders straight from the book may still see TO_SEND.
 */
export function ordersOf(call: SiteCall): SiteOrder[] {
  const own = orderBookOf(call).orders.filter(({ memberId }) => memberId === call.member.id)
  for (const order of own) if (order.status === TO_SEND && Date.now() - order.orderTime > SENDING) order.status = SENT
  return own
}
/**
 * `idOf` says which id is compared: the order's own, or that of its line when `lineOf` is given.
 */
export const orderOf = (call: SiteCall, id: unknown, idOf = ({ id }: SiteOrder) => id): SiteOrder =>
  ordersOf(call).find((order) => idOf(order) === id) ?? refuse(60102, say('没有这个订单', 'There is no such order'))
export const addressesOf = (call: SiteCall): SiteAddress[] =>
  orderBookOf(call).addresses.filter(({ memberId }) => memberId === call.member.id)

/** What is ordered, while the mall has that many beside the `own` ones of the order itself. */
export function readItems(call: State, orderItems: string, own = 0): { goods: SiteGoods; count: number } {
  // Only the first item counts. An empty list leaves it undefined, and `goodsOf` then refuses.
  const [item] = JSON.parse(orderItems) as { goodsId: string; goodsCount: number | string }[]
  const goods = goodsOf(call, item?.goodsId)
  const count = Number(item?.goodsCount)
  // The count may come as text: '2' becomes 2, while a missing one becomes NaN and is refused here
  // like 0 or 1.5.
  if (!Number.isInteger(count) || count < 1) refuse(60103, say('数量不正确', 'That is not a number of pieces'))
  // With 3 in stock and 2 already held by the order, up to 5 are possible.
  if (count > goods.inventory + own) refuse(60104, say('库存不足', 'Not enough left'))
  return { goods, count }
}

/**
 * The `requestId` decides: the same text again returns the order as it is, another text changes it
 * while it is unsent, and an unknown id makes a new one. The refusals in here come before stock
 * and orders are touched.
 */
export function placeOrder(call: SiteCall, request: OrderRequest): SiteOrder {
  const { orders } = orderBookOf(call)
  const { id: memberId } = call.member
  // Sent again, because its answer got lost: it stands once, with the last words.
  const placed = ordersOf(call).find(({ requestId }) => requestId === request.requestId)
  const said = JSON.stringify(request)
  if (placed?.said === said) return placed
  if (placed && placed.status !== TO_SEND)
    refuse(60109, say('商品已发出，订单不能再修改', "It is on its way and can't be changed any more"))
  const before = placed?.goodsCount ?? 0
  const { goods, count } = readItems(call, request.orderItems, before)
  const isPickup = Number(request.expressType) === 2
  const station = isPickup && goodsBookOf(call).stations.find(({ id }) => id === request.pickUpId)
  const address = !isPickup && addressesOf(call).find(({ id }) => id === request.addressId)
  // The way that wasn't chosen is false, and an id that isn't found gives undefined, so either
  // kind of delivery needs its own valid target.
  if (!station && !address) refuse(60105, say('收货信息不完整', "It isn't clear where this goes"))
  // Only the difference is booked. Going from 2 to 3 pieces at 80 gives 160 - 240 = -80, and the
  // stock drops by 1.
  const score = (placed?.goodsIntegral ?? 0) * before - goods.integral * count
  // The time is in the key because a changed order books again under the same `requestId`.
  const key = `order ${request.requestId} ${Date.now()}`
  if (score) bookPoints(call, memberId, { key, score, reason: ['积分商城兑换', 'Exchanged in the points mall'] })
  goods.inventory -= count - before
  goods.saleCount += count - before
  const { area, pickUpPoint } = station || {}
  const { recipient, recipientNumber, recipientAddress } = address || {}
  const order: SiteOrder = {
    id: placed?.id ?? makeId('mall order', orders.length),
    memberId,
    requestId: request.requestId,
    said,
    goodsId: goods.id,
    goodsIntegral: goods.integral,
    goodsCount: count,
    status: TO_SEND,
    expressType: isPickup ? 2 : 1,
    orderTime: Date.now(),
    notes: request.notes ?? '',
    area,
    pickUpPoint,
    recipient,
    recipientNumber,
    recipientAddress,
  }
  // The undefined fields are copied too, so an order switched to pickup loses its old address.
  // `orderTime` is new as well: the minute until sending starts over.
  if (placed) return Object.assign(placed, order)
  orders.push(order)
  return order
}

/** An order has one line, with an id of its own. */
export const lineOf = ({ id }: Pick<SiteOrder, 'id'>): string => `2${id.slice(1)}`
/** One line as lists and details show it; `sureflag` 1 offers the receipt, 2 the rating. */
export function showOrder(call: State, order: SiteOrder) {
  // Name and picture are those the goods have now; the points below are those of the order.
  const goods = goodsOf(call, order.goodsId)
  const { id, status, expressType, orderTime, notes, area, pickUpPoint } = order
  const { recipient, recipientNumber, recipientAddress } = order
  return {
    id: lineOf(order),
    mallGoods: { id: goods.id, name: goods.name, mallImage: { path: goods.masterImgPath } },
    mallOrder: {
      id,
      status,
      expressType,
      orderTime,
      notes,
      area,
      pickUpPoint,
      recipient,
      recipientNumber,
      recipientAddress,
    },
    goodsIntegral: order.goodsIntegral,
    goodsCount: order.goodsCount,
    itemIntegral: order.goodsIntegral * order.goodsCount,
    sureflag: { [SENT]: 1, [RECEIVED]: 2 }[status] ?? 0,
  }
}

/** Again, because an answer got lost: the order stands as it was wished. */
export function moveOrder(order: SiteOrder, to: 'received' | 'rated'): void {
  // From any other status nothing happens and nothing is refused; an order that isn't sent yet
  // can't be received.
  if (to === 'received' && order.status === SENT) order.status = RECEIVED
  else if (to === 'rated' && order.status === RECEIVED) order.status = RATED
}
