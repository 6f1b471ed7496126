import { idPath, servicePath } from '@/common/api/paths'
import type { ListPage } from '@/common/format/paging'
import { http } from '@/common/request/http'
import { sendOnce } from '@/common/request/sendOnce.api'
import type { DeliveryAddress } from '@/contracts/mall'
import type { Goods } from '~/packages/saas-components/api/mall.api'

const mall = (path: string) => servicePath(`mix-biz/mall/${path}`)
export interface MallGoods extends Goods {
  /** The first is the main picture. */
  images?: { path: string }[]
  /** Rich text. */
  description?: string
}
export interface MallBanner {
  path: string
  url?: string
  /** 2: for the app. */
  clientType: number
  name?: string
  [field: string]: unknown
}
export interface PickupStation {
  id: string
  area: string
  pickUpPoint: string
}

export const getCategory = (): Promise<{ id: string; categoryName: string }[]> => http.get(mall('category/front/list'))
/** No list at all is an empty one, here and below. */
export const getBanner = (): Promise<MallBanner[] | null> => http.get(mall('banner/front/list'))
export const getNotice = (): Promise<{ id: string; title: string }[]> => http.get(mall('notice/front/latest'))
export const recommendList = (): Promise<MallGoods[] | null> => http.get(mall('goods/front/recommend'))
export const exchangeList = (): Promise<MallGoods[] | null> => http.get(mall('goods/front/exchange-rank'))
export const getAggregateList = (): Promise<{ categoryName: string; mallGoods: MallGoods[] }[]> =>
  http.get(mall('goods/front/aggregate'))
export const getGoods = (id: string): Promise<MallGoods> => http.get(mall(`goods/front/${idPath(id)}`))

export const getPickupStationList = (): Promise<PickupStation[]> => http.get(mall('pickup-station/front/list'))
export const getIntegralInfo = (): Promise<{ integral?: number } | null> =>
  http.get(servicePath('system/integral-result'))

export interface MallOrderRequest {
  payType: 1
  /** 1: delivered, 2: collected at a station. */
  expressType: 1 | 2
  pickUpId: string
  notes: string
  /** JSON text of a list of one. */
  orderItems: string
  addressId?: string
  recipient?: string
  recipientAddress?: string
  recipientNumber?: string
  postCode?: string
}
export interface PlacedOrder {
  id: string
  expressType?: number
  area?: string
  pickUpPoint?: string
  notes?: string
}
export const validateOrder = (order: { orderItems: string }): Promise<void> =>
  http.post(mall('order/front/validate'), order)
/** `from`: the page that it is sent from. Changed after a lost answer and sent again, it stands once. */
export const submitOrder = (order: MallOrderRequest, from: object): Promise<PlacedOrder> =>
  sendOnce(mall('order/front'), order, undefined, from)

export interface MallOrder {
  /** Of the line; the order has its own. */
  id: string
  mallGoods: { id: string; name: string; mallImage?: { path?: string } }
  mallOrder: {
    id?: string
    /** 1 to be sent, 2 on its way, 3 received, 4 rated. */
    status: number
    expressType: number
    orderTime?: number
    notes?: string
    area?: string
    pickUpPoint?: string
    recipient?: string
    recipientNumber?: string
    recipientAddress?: string
  }
  /** Points for one piece, and for all. */
  goodsIntegral: number
  itemIntegral: number
  goodsCount: number
  /** 1: the member may confirm the receipt, 2: may rate. */
  sureflag?: number
}
/** A line may have lost its order, its goods, their number or their points. */
const whole = (line: MallOrder): MallOrder => ({
  ...line,
  goodsIntegral: line.goodsIntegral ?? 0,
  itemIntegral: line.itemIntegral ?? 0,
  goodsCount: line.goodsCount ?? 1,
  mallGoods: line.mallGoods ?? { id: '', name: '' },
  mallOrder: line.mallOrder ?? { status: 0, expressType: 0 },
})
export async function getOrderList(params: {
  page: number
  pageSize: number
  status: string | number
  name?: string
}): Promise<ListPage<MallOrder>> {
  const found = await http.get<ListPage<MallOrder> | null>(mall('order/front/list'), { params })
  return { recordCount: 0, ...found, items: (found?.items ?? []).map(whole) }
}
export const getOrderDetails = async (id: string): Promise<MallOrder> =>
  whole(await http.get(mall(`order/front/${idPath(id)}`)))
export const confirmReceipt = (id: string): Promise<void> => http.put(mall(`order/front/${idPath(id)}/receipt`))
export const evaluationOrder = (id: string): Promise<void> => http.put(mall(`order/front/${idPath(id)}/evaluation`))

export type AddressFields = Pick<DeliveryAddress, 'recipient' | 'recipientNumber' | 'recipientAddress' | 'postcode'>
export const findAddresses = (): Promise<DeliveryAddress[]> => http.get(mall('address/front/list'))
/** `from`: as with orders. */
export const addAddress = (address: AddressFields, from: object): Promise<DeliveryAddress> =>
  sendOnce(mall('address/front'), address, undefined, from)
export const changeAddress = (id: string, address: AddressFields): Promise<DeliveryAddress> =>
  http.put(mall(`address/front/${idPath(id)}`), address)
export const makeDefault = (id: string): Promise<void> => http.put(mall(`address/front/${idPath(id)}/default`))
export const removeAddress = (id: string): Promise<void> => http.delete(mall(`address/front/${idPath(id)}`))
