import { formValidators } from '@/common/format/validators'
import type { MallOrderRequest, PickupStation } from '../shared/mall.api'
import { type OrderInfo, PICKUP } from '../shared/mall.store'

export interface OrderMeans {
  /** The member's points; unknown: the service decides. */
  balance?: number
  /** Points for one piece, and pieces left. */
  price: number
  inventory: number
}
const isEmpty = (text: string) => !text.trim()
const isNumber = (count: unknown) => /^[1-9]\d{0,4}$/.test(String(count).trim())

const lastOf = (rows: [isWrong: boolean, key: string][]) =>
  rows.reduce((found, [isWrong, key]) => (isWrong ? key : found), '')

/** What is missing or wrong in the order itself: the last of its mistakes. */
export function mistakeIn(order: OrderInfo): string {
  const isPickup = order.distributionMode === PICKUP
  return lastOf([
    [isPickup && isEmpty(order.selPickupArea), 'mrl.104956'],
    [isPickup && !isEmpty(order.selPickupArea) && isEmpty(order.selPickupPoint), 'mrl.104957'],
    [!isPickup && !order.curSelAddress, 'mrl.104963'],
    [!isNumber(order.goodsNum), 'mrl.105008'],
    [!formValidators.checkEmoji.fn(order.goodsNotes), 'mrl.1065564'],
  ])
}
/** What the member or the mall hasn't enough of. */
export const lackFor = ({ goodsNum }: OrderInfo, { balance = Infinity, price, inventory }: OrderMeans): string =>
  lastOf([
    [balance < price * Number(goodsNum), 'mrl.104987'],
    [inventory < Number(goodsNum), 'mrl.104988'],
  ])

export function makeOrder(order: OrderInfo, stations: readonly PickupStation[]): MallOrderRequest {
  const orderItems = JSON.stringify([{ goodsId: order.goodsId, goodsCount: Number(order.goodsNum) }])
  const common = { payType: 1, notes: order.goodsNotes, orderItems } as const
  if (order.distributionMode === PICKUP) {
    // Two areas may have a point of the same name.
    const station = stations.find(
      ({ area, pickUpPoint }) => area === order.selPickupArea && pickUpPoint === order.selPickupPoint,
    )
    return { ...common, expressType: 2, pickUpId: station?.id ?? '' }
  }
  const { id, recipient, recipientAddress, recipientNumber, postcode } = order.curSelAddress!
  return {
    ...common,
    expressType: 1,
    pickUpId: '',
    addressId: id,
    recipient,
    recipientAddress,
    recipientNumber,
    postCode: postcode,
  }
}
