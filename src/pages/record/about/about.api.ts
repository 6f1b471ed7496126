/*
 * Fetches subordinates page by page, filtered by name; a row may lack its memberId, so check it
 * before using it as a key.
 */
import { servicePath } from '@/common/api/paths'
import type { ListPage } from '@/common/format/paging'
import { http } from '@/common/request/http'

export interface Subordinate {
  memberId?: string
  memberName: string
  organizationName?: string
}
export const getSubordinateList = (params: {
  page: number
  pageSize: number
  name: string
}): Promise<ListPage<Subordinate>> => http.get(servicePath('human/member/front/subordinates'), { params })
