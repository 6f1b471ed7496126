import { makeId, open, page, refuse, type SiteAnswers } from '../types'

interface Order {
  id: string
  memberId: string
  goodsId: string
  paid: boolean
}

/** Nothing costs anything until an area says so. */
export default {
  'GET api/v1/knowledge-operation/vip/front': ({ query }) => page([], query),
  'GET api/v1/knowledge-operation/goods/ownership-judgement': () => ({ own: true, tipStatus: 0 }),
  'GET api/v1/knowledge-operation/vip/business-items/business-ids': () => ({}),
  'POST api/v1/knowledge-operation/goods-order/submit-order': ({ body, member, state }) => {
    const orders = state('orders', () => [] as Order[])
    const order = {
      id: makeId('order', orders.length),
      memberId: member.id,
      goodsId: String(body.goodsId),
      paid: false,
    }
    orders.push(order)
    return order
  },
  'POST api/v1/knowledge-operation/goods-order/payment': ({ body, member, state }) => {
    const order =
      state('orders', () => [] as Order[]).find(
        ({ id, memberId }) => id === (body.orderId ?? body.id) && memberId === member.id,
      ) ?? refuse(404, 'no such order')
    order.paid = true
    return order
  },
  'POST api/v1/knowledge-operation/read': open(() => undefined),
} satisfies SiteAnswers
