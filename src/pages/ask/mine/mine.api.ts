/*
 * Sends the requests behind the member's own lists and counts: posts, answers, topics, experts and
 * rewards. Apart from the managed topics, which are reshaped into flat rows with an id, answers
 * are handed on as they come and may be null, so callers have to allow for a missing page.
 * Community paths go under mix-biz, reward paths under system/reward/front.
 */
import { servicePath } from '@/common/api/paths'
import { type ListPage, pageOf } from '@/common/format/paging'
import { http } from '@/common/request/http'
import type { CommunityExpert } from '@/components/social/AskExpertList/experts.api'
import type { CommunityFeedItem } from '../shared/posts.types'
import type { OffsetQuery } from '@/components/lists/steadyList'
import type { TopicRow } from '../shared/topics/topics.api'

interface Paging {
  page: number
  pageSize: number
}
const service = (path: string) => servicePath(`mix-biz/${path}`)
/**
 * Curried, so that each list fixes its path and the shape of its query once; the articles are
 * asked for by page and pageSize, the others by an OffsetQuery.
 */
const entries =
  <Query extends object>(path: string) =>
  (params: Query): Promise<ListPage<CommunityFeedItem> | null> =>
    http.get(service(path), { params })

export const getFollowMyQuestionDatas = entries<OffsetQuery>('mine/questions')
export const getFollowMyArticleDatas = entries<Paging>('mine/articles')
export const getMyAnswers = entries<OffsetQuery>('mine/answers')
/** Posts that the member follows. */
export const getFollowedPosts = entries<OffsetQuery>('mine/followed')

export const getFollowAllDatas = (): Promise<{
  contentCount?: number
  topicCount?: number
  expertCount?: number
} | null> => http.get(service('attention/all-counts'))
/** `result`: how many topics the member looks after. */
export const topicmanager = (): Promise<{ result?: number } | null> => http.get(service('expert-topic/count'))
type ManagedTopic = Partial<TopicRow> & { topicId?: string; topic?: TopicRow | null }
/** A topic's fields may stand in the row itself, and the service needn't tell a total. */
export async function getManagedTopics(paging: Paging): Promise<ListPage<TopicRow>> {
  const answer = await http.get<Partial<ListPage<ManagedTopic>> | null>(service('expert-topic/find-topics-record'), {
    params: { ...paging, statusStr: '1' },
  })
  // The paging goes along with the answer because that may be null or lack its total.
  const { items, recordCount } = pageOf(paging, answer)
  // Later spreads win: a field of the nested `topic` replaces the row's, and a null topic adds
  // nothing. The id is set last so that neither can override it: topicId '5' beside id '9' gives
  // '5', and without a topicId the row's own id stays.
  const topics = items.map(({ topicId, topic, ...row }) => ({ ...row, ...topic, id: topicId ?? row.id }))
  return { items: topics as TopicRow[], recordCount }
}
export const getFollowedExperts = (params: Paging & { topicType: string }): Promise<ListPage<CommunityExpert> | null> =>
  http.get(service('attention/experts'), { params })

interface Person {
  fullName?: string
  headPortraitPath?: string
}
export interface RewardRecord {
  /** The post. */
  businessId: string
  businessType?: number
  title?: string
  createTime?: number
  integral?: number
  /** Who gave a received reward, and who got a given one. */
  member?: Person
  rewardMember?: Person
}
export const getMyRewardIntegral = (): Promise<{ received?: number; given?: number } | null> =>
  http.get(servicePath('system/reward/front/totals'))
export const getReceivedAndGivenList = (
  params: Paging & { type: 'received' | 'given' },
): Promise<ListPage<RewardRecord> | null> => http.get(servicePath('system/reward/front/records'), { params })
