import { servicePath } from '@/common/api/paths'
import type { ListPage } from '@/common/format/paging'
import { http } from '@/common/request/http'
import type { CommunityExpert } from '@/components/social/AskExpertList/experts.api'

const service = (path: string) => servicePath(`mix-biz/${path}`)
type Strip = Promise<CommunityExpert[] | ListPage<CommunityExpert> | null>

/** Experts who have much to say, and those whom the member follows. */
export const activeExpert = (params: { size: number; start: number }): Strip =>
  http.get(service('expert/active'), { params })
export const followExpert = (params: { size: number; start: number }): Strip =>
  http.get(service('expert/followed'), { params })

/** How many topics and experts the member follows. */
export const getUserAskMessageDatas = (): Promise<{ topicCount: number; expertCount: number } | null> =>
  http.get(service('attention/counts'))
export const getGroomExpertNumberUrl = (params: { limit: number }): Promise<CommunityExpert[] | null> =>
  http.get(service('expert/groom'), { params })
/** Ids joined with ",". `result` 1: saved. */
export const saveTopicAndExpertUrl = (chosen: { topics: string; experts: string }): Promise<{ result: number }> =>
  http.post(service('attention/first-choice'), chosen)
