import {
  getCourseHourListNew,
  getCourseListNew,
  getCourseStudyTimeListNew,
  getCreditListNew,
  getHotKnowledgeList,
  getIntegralListNew,
} from '@/common/api/rank.api'
import { root } from '@/common/root'

/** Knowledge is ranked company by company. */
const getKnowledgeList = (range: number, query: object) =>
  getHotKnowledgeList(range, { ...query, companyId: root.global.organization?.id })

/** The lists in the order of their tabs; `unit` is put behind each total, `picture` stands in for a missing one. */
export const rankLists = [
  { name: 'mrl.rank.studyTime', unit: 'mrl.rank.minutes', picture: 'person', ask: getCourseStudyTimeListNew },
  { name: 'mrl.rank.credit', unit: 'mrl.rank.points', picture: 'person', ask: getCreditListNew },
  { name: 'mrl.rank.courseHour', unit: 'mrl.rank.hours', picture: 'person', ask: getCourseHourListNew },
  { name: 'mrl.rank.integral', unit: 'mrl.rank.points', picture: 'person', ask: getIntegralListNew },
  { name: 'mrl.rank.course', unit: 'mrl.rank.courses', picture: 'person', ask: getCourseListNew },
  { name: 'mrl.rank.knowledge', unit: 'mrl.rank.views', picture: 'knowledge', ask: getKnowledgeList },
] as const

/** Range keys as the rank service numbers them. */
export const rankRanges = [
  { key: 3, name: 'mrl.rank.week' },
  { key: 2, name: 'mrl.rank.month' },
  { key: 1, name: 'mrl.rank.year' },
  { key: 0, name: 'mrl.rank.total' },
] as const

export type RankList = (typeof rankLists)[number]
