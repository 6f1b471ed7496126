/*
 * Asks for one page of the comments on a business object; the parameters travel as the query, so
 * an optional `memberId` goes along only when the caller gives one.
 */
import { servicePath } from '@/common/api/paths'
import type { ListPage } from '@/common/format/paging'
import { http } from '@/common/request/http'

export interface Post {
  id: string
  /** Rich text. */
  content?: string | null
  commentImage?: unknown[] | null
  topStatus?: number | boolean
  essenceStatus?: number | boolean
  avatarId?: string
  memberName?: string
  createTime?: number
  praiseCount?: number
  commentCount?: number
}
export const getDiscussionList = (params: {
  businessId: string
  page: number
  pageSize: number
  orderBy: 0 | 2
  order: 2
  memberId?: string
}): Promise<ListPage<Post>> => http.get(servicePath('system/comment/home-front'), { params })
