import { getAttentions } from '@/common/api/followedTopics.api'
import { idPath, servicePath } from '@/common/api/paths'
import { sysAPI } from '@/common/api/sysPaths'
import type { Named } from '@/common/api/system.api'
import type { Actions } from '@/common/dispatch'
import type { ListPage } from '@/common/format/paging'
import { http } from '@/common/request/http'
import type { CommunityTopic } from '@/contracts/ask'

/** A topic in a list, with the member's follow. */
export interface TopicRow extends CommunityTopic {
  attention?: { id?: string | null; createMemberId?: string } | null
  /** In the list of all topics it stands alone, without what ends the follow. */
  isAttention?: boolean
}
type Topics = Promise<ListPage<TopicRow> | null>
const topics = (path: string) => servicePath(`mix-biz/topic/${path}`)

export const getTopicSquareType = (): Promise<Named[] | null> =>
  http.get(sysAPI().topicType, { params: { status: 1, page: 1, pageSize: 20 } })
/** `id`: of a type, or empty for all. */
export async function getTopicSquareList(params: { id: string; start: number; pageSize: number }): Topics {
  const answer: Awaited<Topics> = await http.get(topics('square'), { params })
  const followed = (answer?.items ?? []).filter(({ isAttention, attention }) => isAttention && !attention?.id)
  if (!followed.length) return answer
  // Without it the topics show all the same, as ones that aren't followed.
  const follows = await getAttentions({ ids: followed.map(({ id }) => id).join() }).catch(
    (failure: unknown) => void console.warn('follows', failure),
  )
  for (const topic of followed) topic.attention = follows?.find(({ businessId }) => businessId === topic.id)
  return answer
}
/** What the member follows, the newest first. Services count there from a row or in pages. */
export const getMyAttentionTopic = (params: { id: string; start: number; pageSize: number }): Topics =>
  http.get(servicePath('mix-biz/attention/topic'), {
    params: { ...params, page: Math.floor(params.start / params.pageSize) + 1, timeOrder: 'desc' },
  })
export const getTopicSquareDetail = (id: string): Promise<TopicRow> => http.get(topics(`detail/${idPath(id)}`))
/** Others each time with `random`. */
export const getGroomTopicNumberUrl = (params: { page: 1; pageSize: number; random?: number }): Topics =>
  http.get(topics('groom'), { params })

export const getTopics: Actions['getTopics'] = async (ids) =>
  (await http.get<CommunityTopic[] | null>(sysAPI().topicIds, { params: { ids: ids.join() } })) ?? []
export const getTopicListSync: Actions['getTopicListSync'] = (params) => http.get(topics('front-page-list'), { params })
export const setTopicFollow: Actions['setTopicFollow'] = (follow) =>
  http.post(servicePath('mix-biz/attention/topics'), follow)
