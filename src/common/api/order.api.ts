/*
 * Asks about goods and cards, sends orders and payments, and views or releases flow limits, each
 * by a single request. Parameters are plain objects, so the compiler doesn't check their field
 * names.
 */
import { http } from '@/common/request/http'
import { servicePath } from './paths'

// The service offers these, too; no page asks for them yet.

type Row = Record<string, unknown>
const goods = (path: string) => servicePath(`knowledge-operation/${path}`)

export const checkPayOwer = (params: object): Promise<Row> => http.get(goods('goods/ownership-judgement'), { params })
export const getNewestCard = (params: object): Promise<Row> =>
  http.get(goods('vip/business-items/business-ids'), { params })
/**
 * Order and payment hand `encode: true` to the request layer; the reads do without it.
 */
export const submitGoodsOrder = (body: object): Promise<Row> =>
  http.post(goods('goods-order/submit-order'), body, { encode: true })
export const payGoodsOrder = (body: object): Promise<Row> =>
  http.post(goods('goods-order/payment'), body, { encode: true })

export const flowLimitViewApi = (params?: object): Promise<Row> =>
  http.get(servicePath('mrl-log/flow-limit/view'), { params })
export const flowLimitReleaseApi = (params?: object): Promise<Row> =>
  http.get(servicePath('mrl-log/flow-limit/release'), { params })
