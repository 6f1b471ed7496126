import { servicePath } from '@/common/api/paths'
import { dataRangeMap } from '@/common/format/business'
import type { ListPage } from '@/common/format/paging'
import { http } from '@/common/request/http'
import type { HomeCourseSubjectItem } from '../base/courses/course.types'

export interface RankQuery { type?: string | number; organization?: string; dataRange?: number | string; homeConfigId?: string; companyId?: string; page?: number; pageSize?: number }

/** Courses and subjects, the most visited or the newest first. */
export const getRankHotList = (params: RankQuery): Promise<ListPage<HomeCourseSubjectItem>> => http.get(servicePath('aggregation/rank/course/hot'), { params })
export const getRankNewList = (params: RankQuery): Promise<ListPage<HomeCourseSubjectItem>> => http.get(servicePath('aggregation/rank/course/new/'), { params })

export interface RankedKnowledge { id: string; name: string; type?: number; downloadMemberCount?: number; dataTotal?: number }
export interface RankedTopic { id: string; name: string; coverPath?: string; followId?: string; dataTotal?: number }
export interface RankedQuestion { id: string; title: string; dataTotal?: number }

/** Homes that show the same ranking share an answer for five minutes. */
const ranking = <Entry>(list: string) => (range: number | string, params: RankQuery): Promise<ListPage<Entry>> =>
  http.get(servicePath(`aggregation/rank/${list}/${dataRangeMap()[Number(range)] ?? 'total'}`), { params, cacheConfig: { isStorage: 'localStorage', isCache: true, isExpires: 300 } })
export const getHotKnowledgeList = ranking<RankedKnowledge>('knowledge/browse')
export const getHotTopicList = ranking<RankedTopic>('topic/watch')
export const getHotQuestionList = ranking<RankedQuestion>('question/browse')

/** Which of these topics the member follows, by topic id. */
export const getAttentions = (params: { ids: string }): Promise<{ businessId: string; id: string }[]> => http.get(servicePath('mix-biz/attention/is-attention-by-topics'), { params })
