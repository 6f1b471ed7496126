import { servicePath } from '@/common/api/paths'
import type { ListPage } from '@/common/format/paging'
import { http } from '@/common/request/http'

/** What members exchange their points for. */
export interface Goods {
  id: string
  name: string
  masterImgPath?: string
  /** Points for one piece. */
  integral?: number
  /** How many were exchanged so far, and how many are left. */
  saleCount?: number
  inventory?: number
  categoryId?: string
}
export interface GoodsQuery {
  page: number
  pageSize: number
  homeConfigId?: string
  orderBy?: string
  order?: 1 | 2
  inStock?: 1
  /** Of the category. */
  id?: string
  /** 2: the newest first. */
  shelfTimeSort?: 1 | 2
  /** Written as a part of an address; the service reads it so. */
  name?: string
  integralStart?: number | ''
  integralEnd?: number | ''
}

export const getGoodsList = (params: GoodsQuery): Promise<ListPage<Goods>> =>
  http.get(servicePath('mix-biz/mall/goods/front/list'), { params })
export const findGoodsByIds = (ids: string): Promise<Goods[]> =>
  http.post(servicePath('mix-biz/mall/goods/find-by-ids'), { ids }, { encode: true })
