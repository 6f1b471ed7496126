/*
 * Answers the mall's requests: a table leads from method and path to a function that takes the
 * call and returns the answer. Goods, categories, notices and stations come from the goods book,
 * orders and addresses from the order book, and both are shared state that later calls see
 * changed. Orders are changed through `placeOrder` and `moveOrder`, addresses right here. Handlers
 * wrapped in `open` do without a member; the personal ones filter by `call.member.id`.
 */
import { pointsOf } from '~/local/site/points'
import { makeId, open, page, refuse, say, type GuestCall, type SiteAnswers, type SiteCall } from '~/local/site/types'
import {
  addressesOf,
  goodsBookOf,
  goodsOf,
  moveOrder,
  lineOf,
  orderBookOf,
  orderOf,
  ordersOf,
  placeOrder,
  readItems,
  showOrder,
  type SiteAddress,
} from './orderBook'

const mall = 'api/v1/mix-biz/mall'
const SHOWN = 8

const ORDERS = { integral: 'integral', sale: 'saleCount', time: 'shelfTime' } as const
function goodsList(call: GuestCall) {
  const { id, name = '', integralStart, integralEnd, inStock, orderBy, order, shelfTimeSort } = call.query
  // The app writes the text as a part of an address before it is sent as one.
  const text = decodeURIComponent(name).toLowerCase()
  // A missing or unknown `orderBy` sorts by shelf time. `order` wins over `shelfTimeSort`, and
  // whatever isn't '1' sorts downwards.
  const key = ORDERS[orderBy as keyof typeof ORDERS] ?? 'shelfTime'
  const isRising = (order ?? shelfTimeSort) === '1'
  // A condition without a query value lets all goods pass. `inStock` goes through Number because
  // the text '0' would be truthy. The filter makes a new array, so sorting it leaves the book's
  // own order alone.
  return goodsBookOf(call)
    .goods.filter(
      (goods) =>
        (!id || goods.categoryId === id) &&
        (!text || goods.name.toLowerCase().includes(text)) &&
        (!integralStart || goods.integral >= Number(integralStart)) &&
        (!integralEnd || goods.integral <= Number(integralEnd)) &&
        (!Number(inStock) || goods.inventory > 0),
    )
    .sort((a, b) => (a[key] - b[key]) * (isRising ? 1 : -1))
}
/**
 * Copied first, because sort works in place and the banners and recommendations pick goods by
 * their position in the book.
 */
const bySales = (call: GuestCall) => [...goodsBookOf(call).goods].sort((a, b) => b.saleCount - a.saleCount)

/**
 * `readers` holds the ids of everyone who has read the notice; it is taken out, and the caller
 * learns just about themselves.
 */
const noticeFor = (call: SiteCall) =>
  goodsBookOf(call).notices.map(({ readers, ...notice }) => ({
    ...notice,
    isRead: readers.has(call.member.id) ? 1 : 0,
  }))

/**
 * With an `id` it changes that address, without one it adds a new one. The request's fields are
 * picked one by one, so a body can't set `memberId` or `isDefault`.
 */
function saveAddress(call: SiteCall, id?: string): SiteAddress {
  const { addresses } = orderBookOf(call)
  const { recipient, recipientNumber, recipientAddress, postcode = '', requestId } = call.body
  if (!recipient || !recipientNumber || !recipientAddress) refuse(60106, say('地址不完整', 'The address is incomplete'))
  const own = { recipient, recipientNumber, recipientAddress, postcode }
  if (id) return Object.assign(addressOf(call, id), own)
  // Sent again, because its answer got lost.
  const saved = addressesOf(call).find((address) => address.requestId === requestId)
  if (saved) return Object.assign(saved, own)
  // A member's first address becomes the default, later ones don't.
  const isDefault = addressesOf(call).length ? 0 : 1
  // Addresses can be deleted, so their count alone would repeat a number: with 0 and 1 stored and
  // 0 deleted, the next would be 1 again. The time is added for that reason.
  const address = {
    id: makeId('address', addresses.length + (Date.now() % 1e6)),
    memberId: call.member.id,
    isDefault,
    requestId,
    ...own,
  }
  // Has to be the book's own array: `addressesOf` returns a filtered copy, and a push there would
  // be lost.
  addresses.push(address)
  return address
}
const addressOf = (call: SiteCall, id: unknown): SiteAddress =>
  addressesOf(call).find((address) => address.id === id) ??
  refuse(60107, say('没有这个地址', 'There is no such address'))

export default {
  [`GET ${mall}/category/front/list`]: (call) => goodsBookOf(call).categories,
  [`GET ${mall}/banner/front/list`]: (call) => {
    const { goods, notices } = goodsBookOf(call)
    // Needs at least five goods and one notice in the book, as they are picked by position.
    return [
      {
        id: '1',
        clientType: 2,
        path: goods[2]!.masterImgPath,
        url: `/integral-mall/detail/${goods[2]!.id}`,
        name: goods[2]!.name,
      },
      {
        id: '2',
        clientType: 2,
        path: goods[4]!.masterImgPath,
        url: `/integral-mall/notices/${notices[0]!.id}`,
        name: notices[0]!.title,
      },
      { id: '3', clientType: 1, path: goods[0]!.masterImgPath, url: '' },
    ]
  },
  [`GET ${mall}/notice/front/latest`]: (call) => goodsBookOf(call).notices.map(({ id, title }) => ({ id, title })),
  [`GET ${mall}/notice/front/list`]: (call) => page(noticeFor(call), call.query),
  [`GET ${mall}/notice/front/:id`]: (call) => {
    const notice = goodsBookOf(call).notices.find(({ id }) => id === call.params.id)
    // Marked before the answer is built, so the notice already comes back with `isRead` 1.
    notice?.readers.add(call.member.id)
    return (
      noticeFor(call).find(({ id }) => id === call.params.id) ??
      refuse(60108, say('该公告已撤回', 'This notice was withdrawn'))
    )
  },

  [`GET ${mall}/goods/front/list`]: open((call) => page(goodsList(call), call.query)),
  // As all look-ups by ids it reads a form.
  [`POST ${mall}/goods/find-by-ids`]: open((call) => {
    // A body of any other type finds nothing. The answer follows the order of the book, not that
    // of the ids.
    const ids = call.headers['content-type']?.includes('form') ? String(call.body?.ids).split(',') : []
    return goodsBookOf(call).goods.filter(({ id }) => ids.includes(id))
  }),
  [`GET ${mall}/goods/front/recommend`]: (call) => goodsBookOf(call).goods.slice(0, 4),
  [`GET ${mall}/goods/front/exchange-rank`]: (call) => bySales(call).slice(0, SHOWN),
  [`GET ${mall}/goods/front/aggregate`]: (call) =>
    goodsBookOf(call).categories.map(({ id, categoryName }) => ({
      categoryName,
      mallGoods: goodsBookOf(call)
        .goods.filter(({ categoryId }) => categoryId === id)
        .slice(0, SHOWN),
    })),
  'GET api/v1/aggregation/search/shop': open((call) =>
    page(
      goodsBookOf(call)
        .goods.filter(({ name }) => name.toLowerCase().includes((call.query.name ?? '').trim().toLowerCase()))
        .map(({ id, name, masterImgPath }) => ({ id, name, coverPath: masterImgPath })),
      call.query,
    ),
  ),
  [`GET ${mall}/goods/front/:id`]: (call) => goodsOf(call, call.params.id),

  [`GET ${mall}/pickup-station/front/list`]: (call) => goodsBookOf(call).stations,
  'GET api/v1/system/integral-result': (call) => ({ integral: pointsOf(call, call.member.id) }),
  // Only checks and changes nothing: `readItems` refuses a bad count or too little stock first,
  // then the points are compared. Two pieces at 300 need 600.
  [`POST ${mall}/order/front/validate`]: (call) => {
    const { goods, count } = readItems(call, call.body.orderItems)
    if (pointsOf(call, call.member.id) < goods.integral * count) refuse(30130, say('积分不足', 'Not enough points'))
  },
  [`POST ${mall}/order/front`]: (call) => placeOrder(call, call.body),
  [`GET ${mall}/order/front/list`]: (call) => {
    const text = decodeURIComponent(call.query.name ?? '').toLowerCase()
    // The status is filtered on the raw orders, the name after `showOrder`, which looks it up. New
    // orders are pushed at the end, so reversing puts them first.
    return page(
      ordersOf(call)
        .filter(({ status }) => !call.query.status || status === Number(call.query.status))
        .map((order) => showOrder(call, order))
        .filter(({ mallGoods }) => mallGoods.name.toLowerCase().includes(text))
        .reverse(),
      call.query,
    )
  },
  [`GET ${mall}/order/front/:id`]: (call) => showOrder(call, orderOf(call, call.params.id, lineOf)),
  [`PUT ${mall}/order/front/:id/receipt`]: (call) => moveOrder(orderOf(call, call.params.id, lineOf), 'received'),
  // Takes the order's own id, while details and receipt above take the id of its line.
  [`PUT ${mall}/order/front/:id/evaluation`]: (call) => moveOrder(orderOf(call, call.params.id), 'rated'),

  [`GET ${mall}/address/front/list`]: addressesOf,
  [`POST ${mall}/address/front`]: (call) => saveAddress(call),
  [`PUT ${mall}/address/front/:id`]: (call) => saveAddress(call, call.params.id),
  [`PUT ${mall}/address/front/:id/default`]: (call) => {
    const chosen = addressOf(call, call.params.id)
    // `chosen` was found first, so an unknown id is refused before any flag changes. Afterwards
    // exactly one address of the member is the default.
    for (const address of addressesOf(call)) address.isDefault = Number(address === chosen)
  },
  [`DELETE ${mall}/address/front/:id`]: (call) => {
    const { addresses } = orderBookOf(call)
    // Gone already: the answer got lost.
    const at = addresses.findIndex(({ id, memberId }) => id === call.params.id && memberId === call.member.id)
    // Without the test, -1 would make splice remove the last address in the book, whoever owns it.
    if (at >= 0) addresses.splice(at, 1)
  },
} satisfies SiteAnswers
