import { http } from '@/common/request/http'
import { servicePath } from './paths'

type Row = Record<string, unknown>
const knowledge = (path: string) => servicePath(`knowledge-operation/${path}`)

export const getVipCardInfo = (): Promise<Row> => http.get(knowledge('vip/front'))
export const checkPayOwer = (params: object): Promise<Row> =>
  http.get(knowledge('goods/ownership-judgement'), { params })
export const getNewestCard = (params: object): Promise<Row> =>
  http.get(knowledge('vip/business-items/business-ids'), { params })
export const submitGoodsOrder = (body: object): Promise<Row> =>
  http.post(knowledge('goods-order/submit-order'), body, { encode: true })
export const payGoodsOrder = (body: object): Promise<Row> =>
  http.post(knowledge('goods-order/payment'), body, { encode: true })
/** Counts one reading of a shared article; nobody waits for it. */
export const shareContentBrowseCountApi = (body: { businessId: string }): Promise<unknown> =>
  http.post(knowledge('read'), body)

export const flowLimitViewApi = (params?: object): Promise<Row> =>
  http.get(servicePath('mrl-log/flow-limit/view'), { params })
export const flowLimitReleaseApi = (params?: object): Promise<Row> =>
  http.get(servicePath('mrl-log/flow-limit/release'), { params })
