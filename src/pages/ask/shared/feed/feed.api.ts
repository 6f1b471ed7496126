import { idPath, servicePath } from '@/common/api/paths'
import type { ListPage } from '@/common/format/paging'
import { http } from '@/common/request/http'
import { sendOnce } from '@/common/request/sendOnce.api'
import type { AuditStatus, CommunityFeedItem, CommunityReply } from '../posts.types'

type Entries = Promise<ListPage<CommunityFeedItem> | null>
type Replies = Promise<ListPage<CommunityReply> | null>
interface FeedQuery {
  size: number
  start: number
}
interface TopicQuery {
  topicId: string
  start: number
  pageSize: number
}
const service = (path: string) => servicePath(`mix-biz/${path}`)
const one = (path: string, id: string) => service(`${path}/${idPath(id)}`)

/** All that the company writes, and what those write whom the member follows. */
export const allDynamic = (params: FeedQuery): Entries => http.get(service('feed/all'), { params })
export const relateToMe = (params: FeedQuery): Entries => http.get(service('feed/followed'), { params })
/** What is written under a topic, and its questions without an answer. */
export const getTopicTrend = (params: TopicQuery): Entries => http.get(service('feed/topic'), { params })
export const getTopicWaitReply = (params: TopicQuery): Entries => http.get(service('feed/unanswered'), { params })

/** To a post. */
export const getQuestionReplyUrl = (params: { id: string; page: number; pageSize: number }): Replies =>
  http.get(service('discuss/replies'), { params })
export const getReplyDatas = ({ id }: { id: string }): Promise<CommunityReply> => http.get(one('discuss/front', id))
/** To a reply. */
export const getDiscussDatasUrl = (params: { discussId: string; start: number; pageSize: number }): Replies =>
  http.get(service('discuss/answers'), { params })
/** Refuses words that nobody may write here. */
export const testMinGanCi = (text: { text: string }): Promise<unknown> => http.post(service('discuss/check'), text)
export const askSendDiscussDatasUrl = (
  answer: { contentText: string; discussId: string },
  from: object,
): Promise<{ auditStatus: AuditStatus }> => sendOnce(service('discuss/answers'), answer, undefined, from)

export type Chosen = { id: string; type: 'self' | 'reply' }
export const topReply = (reply: { id: string; type: 'top' | 'untop' }): Promise<unknown> =>
  http.post(service('discuss/top'), reply)
/** Marks a post ("self") or a reply as worth reading, or takes the mark away. */
export const addBoutiqueQuesetionSelfOrReply = (chosen: Chosen): Promise<unknown> =>
  http.post(service('essence'), chosen)
export const deleteBoutiqueQuesetionSelfOrReply = ({ id, type }: Chosen): Promise<unknown> =>
  http.delete(one('essence', id), { params: { type } })

/** The member opens a post: that may earn points. */
export const getJFPower = ({ id }: { id: string }): Promise<unknown> => http.post(service('question/visit'), { id })
