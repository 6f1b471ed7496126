import { servicePath } from '@/common/api/paths'
import type { ListPage } from '@/common/format/paging'
import { http } from '@/common/request/http'

export interface CollectionRecord {
  id: string
  /** What was collected. */
  businessId: string
  businessType: number
  collectName: string
  createTime?: number
  /** Of knowledge: 4 a sheet; its file and name. */
  type?: number
  resourceId?: string
  resourceType?: number | string
  name?: string
}

export const getMyCollection = (params: {
  page: number
  pageSize: number
  businessType: number
  timeOrder: 'desc'
}): Promise<ListPage<CollectionRecord>> => http.get(servicePath('system/collect/front/mine'), { params })
