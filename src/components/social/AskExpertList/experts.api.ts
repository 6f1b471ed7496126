import { servicePath } from '@/common/api/paths'
import type { ListPage } from '@/common/format/paging'
import { http } from '@/common/request/http'

/** An expert of the community. */
export interface CommunityExpert {
  id: string
  member?: { id: string; fullName: string; headPortraitPath?: string } | null
  introduce?: string
  /** Followers, answers, questions. */
  careNum?: number
  discussNum?: number
  questionCount?: number
  /** The member's follow. */
  attention?: { id?: string | null } | null
  /** Points that a subscription costs. */
  subscriptionIntegral?: number
  expertTopics?: { topic?: { name: string } | null }[] | null
}

export const getFrontPageExpert = (): Promise<{ items?: { id: string; name: string }[] } | null> =>
  http.get(servicePath('mix-biz/expert/front-page-types'))
/** `topicType`: id of a type, or empty for all. */
export const getExpertList = (params: {
  page: number
  pageSize: number
  topicType: string
}): Promise<ListPage<CommunityExpert> | null> => http.get(servicePath('mix-biz/expert/front-page-list'), { params })
