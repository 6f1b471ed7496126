/*
 * Gives the blocks their calls to the training services. Nearly all are made by `asks` from a path
 * alone; the case list hands it a second path, the guests' one. The count of tasks goes straight
 * through `http` instead, as its service lies under another root and its query is fixed.
 */
import type { ListPage } from '@/common/format/paging'
import { http } from '@/common/request/http'
import type { ManagedClass } from '@/components/study/classes/managedClass'
import { asks } from './asks.api'

/** A worked example that members share. */
export interface KnowledgeCaseEntry {
  id: string
  /** Rich text. */
  name: string
  coverPath?: string
  organization?: { name?: string } | null
  upvoteNum?: number
  hits?: number
}

export const lecturerRecord = asks('training/student/lecture-activity/me-lessons-record-new')
export const findClassActivityById = asks('training/class-activity/find-by-ids')
export const evaluateIdsApi = asks('training/student/activity-student-progress/evaluate-satisfaction-new-by-ids')
export const getTeacherInfoApi = asks('training/student/class-teacher/teacher-info')
export const getManageClassListApi = asks<ListPage<ManagedClass>>(
  'training/student/class-teacher/my-manage-class-record',
)
/**
 * The number may come as `count` or as `data`, and both may be missing, so a caller has to look at
 * each.
 */
export const myProcessTaskCountApi = (): Promise<{ count?: number; data?: number }> =>
  http.get('gwapi/v1/workflow/workflow/task-inst/todo-work/count', { params: { status: 0 } })
export const getStudyTargetFinishedList = asks('training/student/credit-hour-target/process')
export const getCaseList = asks<ListPage<KnowledgeCaseEntry>>(
  'training/resource-pool/knowledge-case/front',
  'training/resource-pool/knowledge-case/front-guest',
)
