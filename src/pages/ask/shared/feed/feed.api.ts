import { servicePath } from '@/common/api/paths'
import type { ListPage } from '@/common/format/paging'
import { http } from '@/common/request/http'
import type { CommunityFeedItem } from '../posts.types'

type Entries = Promise<ListPage<CommunityFeedItem> | null>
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

/** All that the company writes, and what those write whom the member follows. */
export const allDynamic = (params: FeedQuery): Entries => http.get(service('feed/all'), { params })
export const relateToMe = (params: FeedQuery): Entries => http.get(service('feed/followed'), { params })
/** What is written under a topic, and its questions without an answer. */
export const getTopicTrend = (params: TopicQuery): Entries => http.get(service('feed/topic'), { params })
export const getTopicWaitReply = (params: TopicQuery): Entries => http.get(service('feed/unanswered'), { params })
