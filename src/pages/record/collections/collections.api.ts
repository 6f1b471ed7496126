/*
 * Asks the server for one page of collected things of a single `businessType`, with the time order
 * fixed to descending.
 */
import { servicePath } from '@/common/api/paths'
import type { ListPage } from '@/common/format/paging'
import { http } from '@/common/request/http'

export interface CollectionRecord {
  /**
   * Names the entry itself; the pages are opened with `businessId`.
   */
  id: string
  /** What was collected. */
  businessId: string
  businessType: number
  collectName: string
  createTime?: number
  /** Of knowledge. */
  resourceType?: number | string
}

export const getMyCollection = (params: {
  page: number
  pageSize: number
  businessType: number
  timeOrder: 'desc'
}): Promise<ListPage<CollectionRecord>> => http.get(servicePath('system/collect/front/mine'), { params })
