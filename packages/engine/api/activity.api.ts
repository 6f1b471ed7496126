import type { ListPage } from '@/common/format/paging'
import type { TimeValue } from '@/common/format/dates'
import { asks } from './asks.api'
import type { Named } from './courseStudy.types'

/** An exam, class, live, survey or outside activity in a list. */
export interface ActivityListItem {
  id: string
  name: string
  coverPath?: string
  startTime?: TimeValue
  endTime?: TimeValue
  /** How many take part. */
  joinNumber?: number
  /** The member's state; each kind numbers its own. */
  joinStatus?: number
  /** Classes: 1 takes so long in place of having dates. */
  classModel?: number
  classModelTime?: number | string
  /** 1: of the first type, where both types were asked for at once. */
  classTypeFlag?: number
  /** Code of its kind, in lists of several kinds. */
  businessType?: string
  /** Outside activities: their page, where the list has it. */
  url?: string
  [field: string]: unknown
}
export interface ResourceCategory extends Named {
  parentId?: string | null
  sequence?: number
}

const lists = (path: string, guestPath: string) => asks<ListPage<ActivityListItem>>(path, guestPath)
export const getExam = lists('exam/resource-pool/find-exams', 'exam/resource-pool/home/find-exams')
export const getTrainClass = lists(
  'training/student/class-info/branch-activity-list',
  'training/student/class-info/branch-activity-list/guest',
)
export const getQuestion = lists('exam/resource-pool/find-questionarys', 'exam/resource-pool/home/find-questionarys')
export const getGenseeLive = lists(
  'mix-biz/resource-pool/branch-activity-list',
  'mix-biz/front/guest/resource-pool/branch-activity-list',
)
export const getGenseeInteract = lists(
  'course-study/resource-pool/gensee/branch-activity-list',
  'course-study/front/guest/resource-pool/gensee/branch-activity-list',
)
export const getExternalActivity = lists(
  'training/external-activity/external-activity-list-record',
  'training/external-activity/external-activity-list-record/guest',
)

/** Which of these surveys the member has answered. */
export const getSearchJoinStatus = asks<{ id: string; joinStatus: number }[]>(
  'exam/resource-pool/find-research-record-by-ids',
)
export const getResouceCategoryApi = asks<ResourceCategory[]>(
  'system/resouce-category/find-list',
  'system/resouce-category/find-list-guest',
)

// The service offers these, too; no page asks for them yet.

export const getJudgeLecturer = asks('course-study/gensee-student/judge-lecturer')
