import { idPath, servicePath } from '@/common/api/paths'
import type { ListPage } from '@/common/format/paging'
import { http } from '@/common/request/http'
import type { CommunityExpert } from '@/components/social/AskExpertList/experts.api'
import type { CommunityFeedItem } from '../shared/posts.types'

/** `id`: of the expert as a member. */
interface EntriesQuery {
  id: string
  start: number
  pageSize: number
}
const entries =
  (path: string) =>
  (params: EntriesQuery): Promise<ListPage<CommunityFeedItem> | null> =>
    http.get(servicePath(`mix-biz/expert/${path}`), { params })
/** What an expert has written, and said to others. */
export const getExpertArticles = entries('articles')
export const getExpertActive = entries('answers')

export const getExpert = (id: string): Promise<CommunityExpert> =>
  http.get(servicePath(`mix-biz/expert/front/${idPath(id)}`))
const VISIT = 6
/** Experts see who takes an interest in them. */
export const noteVisit = (memberId: string): Promise<unknown> =>
  http.post(servicePath('mix-biz/attention'), undefined, { params: { businessId: memberId, businessType: VISIT } })
