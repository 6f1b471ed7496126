/*
 * Fetches rankings, each through `ask`, which may add the shared cache settings. Courses pass
 * through a step that evens out their visit counts, while knowledge, topics and questions are
 * returned as answered, from a path that ends in the chosen period.
 */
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
/**
 * Spreading `false` adds nothing, so an unshared request carries no cache settings at all.
 */
const ask = <Entry>(path: string, params: RankQuery, isShared = true): Promise<ListPage<Entry>> =>
  http.get(servicePath(`aggregation/rank/${path}`), { params, ...(isShared && { cacheConfig }) })

/** A ranking counts the visits as its total. */
const rankedCourses =
  (order: string) =>
  async (params: RankQuery, isShared = false): Promise<ListPage<HomeCourseSubjectItem>> => {
    // `isShared` is handed on explicitly, since `ask` would share by default and courses do not.
    const answer = await ask<HomeCourseSubjectItem & { dataTotal?: number }>(`course/${order}`, params, isShared)
    const items = answer?.items ?? []
    // Only a missing or null `visits` is replaced: 0 with a `dataTotal` of 9 stays 0, and
    // `dataTotal` itself is taken off the item.
    return { ...answer, items: items.map(({ dataTotal, ...item }) => ({ ...item, visits: item.visits ?? dataTotal })) }
  }
/** Courses and subjects, the most visited or the newest first. Pages that list them want them as they are now. */
export const getRankHotList = rankedCourses('hot')
export const getRankNewList = rankedCourses('new/')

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

/**
 * The periods are looked up at each request. A range that the map lacks, or one that is no number,
 * falls back to "total". These lists are always shared.
 */
const ranking =
  <Entry>(list: string) =>
  (range: number | string, params: RankQuery): Promise<ListPage<Entry>> =>
    ask(`${list}/${dataRangeMap()[Number(range)] ?? 'total'}`, params)
export const getHotKnowledgeList = ranking<RankedKnowledge>('knowledge/browse')
export const getHotTopicList = ranking<RankedTopic>('topic/watch')
export const getHotQuestionList = ranking<RankedQuestion>('question/browse')
