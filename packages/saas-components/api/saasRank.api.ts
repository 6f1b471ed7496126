import { servicePath } from '@/common/api/paths'
import { dataRangeMap } from '@/common/format/rankPeriods'
import type { ListPage } from '@/common/format/paging'
import { http } from '@/common/request/http'
import type { HomeCourseSubjectItem } from '../base/courses/course.types'

export interface RankQuery {
  type?: string | number
  organization?: string
  dataRange?: number | string
  homeConfigId?: string
  companyId?: string
  page?: number
  pageSize?: number
}

/** Blocks that show the same ranking share an answer for five minutes. */
const cacheConfig = { isStorage: 'localStorage', isCache: true, isExpires: 300 } as const
const ask = <Entry>(path: string, params: RankQuery, isShared = true): Promise<ListPage<Entry>> =>
  http.get(servicePath(`aggregation/rank/${path}`), { params, ...(isShared && { cacheConfig }) })

/** Courses and subjects, the most visited or the newest first. Pages that list them want them as they are now. */
export const getRankHotList = (params: RankQuery, isShared = false): Promise<ListPage<HomeCourseSubjectItem>> =>
  ask('course/hot', params, isShared)
export const getRankNewList = (params: RankQuery, isShared = false): Promise<ListPage<HomeCourseSubjectItem>> =>
  ask('course/new/', params, isShared)

export interface RankedKnowledge {
  id: string
  name: string
  type?: number
  downloadMemberCount?: number
  dataTotal?: number
}
export interface RankedTopic {
  id: string
  name: string
  coverPath?: string
  followId?: string
  dataTotal?: number
}
export interface RankedQuestion {
  id: string
  title: string
  dataTotal?: number
}

const ranking =
  <Entry>(list: string) =>
  (range: number | string, params: RankQuery): Promise<ListPage<Entry>> =>
    ask(`${list}/${dataRangeMap()[Number(range)] ?? 'total'}`, params)
export const getHotKnowledgeList = ranking<RankedKnowledge>('knowledge/browse')
export const getHotTopicList = ranking<RankedTopic>('topic/watch')
export const getHotQuestionList = ranking<RankedQuestion>('question/browse')
