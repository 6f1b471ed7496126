import { servicePath } from '@/common/api/paths'
import type { ListPage } from '@/common/format/paging'
import { http } from '@/common/request/http'
import { hotTopics } from '@/components/social/TagStrip/tags.api'

/** One thing found; each area fills what it has. */
export interface SearchResultItem {
  id: string
  name?: string
  /** The names of live classes and of training classes. */
  subject?: string
  className?: string
  cover?: string
  coverPath?: string
  coverIdPath?: string
  /** Knowledge: the kind of file. */
  type?: number | string
  /** Live: its state, and how many recordings there are. */
  status?: number
  courseNumber?: number
  startTime?: number
  /** Minutes. */
  estimateDuration?: number
  /** Points that a download costs. */
  integral?: number
  /** Out of 10. */
  avgScore?: number
  browseCount?: number
  downloadMemberCount?: number
}
export interface SearchQuery {
  name: string
  page: number
  pageSize: number
}

export const searchArea = (area: string, params: SearchQuery): Promise<ListPage<SearchResultItem>> =>
  http.get(servicePath(`aggregation/search/${area}`), { params })

export const getHotTopicDatas = hotTopics('all')
export const getHotTopicCourseDatas = hotTopics('course')
export const getHotTopicSubjectDatas = hotTopics('subject')
export const getHotTopicKnowledgeDatas = hotTopics('knowledge')
