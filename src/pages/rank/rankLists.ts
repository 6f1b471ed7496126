import { getCourseHourListNew, getCourseListNew, getCourseStudyTimeListNew, getCreditListNew, getHotKnowledgeList, getIntegralListNew } from '@/common/api/rank.api'
import type { HttpFailure } from '@/common/request/http.types'
import type { RankAnswer, RankEntry } from './rank.types'

/** The lists in the order of their tabs; `unit` is put behind each total. */
export const rankLists = [
  { key: 'studyTime', name: 'mrl.rank.studyTime', unit: 'mrl.rank.minutes', ask: getCourseStudyTimeListNew },
  { key: 'credit', name: 'mrl.rank.credit', unit: 'mrl.rank.points', ask: getCreditListNew },
  { key: 'courseHour', name: 'mrl.rank.courseHour', unit: 'mrl.rank.hours', ask: getCourseHourListNew },
  { key: 'integral', name: 'mrl.rank.integral', unit: 'mrl.rank.points', ask: getIntegralListNew },
  { key: 'course', name: 'mrl.rank.course', unit: 'mrl.rank.courses', ask: getCourseListNew },
  { key: 'knowledge', name: 'mrl.rank.knowledge', unit: 'mrl.rank.views', ask: getHotKnowledgeList },
] as const

/** Range keys as the rank service numbers them. */
export const rankRanges = [
  { key: 3, name: 'mrl.rank.week' },
  { key: 2, name: 'mrl.rank.month' },
  { key: 1, name: 'mrl.rank.year' },
  { key: 0, name: 'mrl.rank.total' },
] as const

export type RankList = (typeof rankLists)[number]

/** A failed rank list resolves with the failure's body instead of rejecting; here it counts as the failure it is. */
export async function loadRanking(list: RankList, range: number, homeConfigId?: string): Promise<RankEntry[]> {
  const answer = (await list.ask(range, { page: 1, pageSize: 20, homeConfigId })) as RankAnswer | undefined
  if (Array.isArray(answer?.items)) return answer.items
  throw { status: 0, body: answer ?? {}, data: answer ?? {} } as HttpFailure
}
