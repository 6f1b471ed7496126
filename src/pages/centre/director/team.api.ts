import { servicePath } from '@/common/api/paths'
import type { ListPage } from '@/common/format/paging'
import { http } from '@/common/request/http'
import { withMark } from '@/common/request/sendOnce.api'
import type { Paging } from '../shared/centre.api'
import * as director from '../shared/director.api'
import type { TeamMemberRow } from '../shared/packages.api'

const get = <T>(path: string, params: object): Promise<T> => http.get(servicePath(path), { params })
const dataOf = async <T>(answer: Promise<{ data: unknown }>): Promise<T> => (await answer).data as T

/* Who belongs to the team */
export interface TeamOrganization {
  organizationId: string
  organizationName: string
  memberNum: number
}
export const getTeamOrgTreeApi = (query: { department: number }): Promise<TeamOrganization[] | null> =>
  director.getTeamTree(query) as Promise<TeamOrganization[] | null>
export const memberListApi = (
  query: Paging & { department: number; orgId: string; sort: number },
): Promise<ListPage<TeamMemberRow>> => dataOf(director.memberListApi(query))

/* Tasks */
/** A task of the team, or of one member. Credits and marks come in hundredths, but for `passScore`. */
export interface TeamTaskRecord {
  businessId: string
  businessType: number
  name?: string
  aggBusinessInfo?: { name?: string; [field: string]: unknown }
  /** Who hasn't finished it, joined by commas. */
  memberName?: string
  startTime?: number | null
  endTime?: number | null
  lastStudyTime?: number
  /** The task's own state and the member's, as each kind numbers them. */
  taskStatus?: number
  finishStatus?: number
  examRegist?: { credit?: number | null; topScore?: number | null } | null
  paperClass?: { totalScore?: number | null } | null
  passScore?: number | null
  credit?: number | null
}
/** How many tasks of each kind. */
export type TaskCounts = Record<string, number | undefined>
interface CountQuery {
  range: string
  department: number
  type?: 1
}
/** `type` 1: what the team still has to do. */
export const teamTodoTaskScaleApi = (query: CountQuery): Promise<TaskCounts | null> =>
  query.type ? director.getTodoTaskNum(query) : director.getAllTaskNum(query)
type TaskQuery = Paging & { businessType: number | ''; taskType: number | ''; department: number; range: string }
export const teamTaskListApi = (query: TaskQuery): Promise<ListPage<TeamTaskRecord>> =>
  director.getTaskListDetail(query) as Promise<ListPage<TeamTaskRecord>>
export const teamTodoTaskListApi = (query: TaskQuery): Promise<ListPage<TeamTaskRecord>> =>
  director.getTodoTaskListDetail(query) as Promise<ListPage<TeamTaskRecord>>
export const personalTaskListApi = (
  query: Paging & { memberId: string; name: string; businessType: number | ''; finished: number | '' },
): Promise<ListPage<TeamTaskRecord>> => dataOf(director.findTaskDetail(query))
/** Who gave the member the task. */
export const getStudyPushUserApi = (query: {
  businessId: string
}): Promise<{ member?: { fullName?: string } } | null> => get('human/task/study-push-user', query)

export interface FinishedItem {
  id?: string
  completeTime?: number
  memberName: string
  businessType: number
  name: string
}
export const studentFinishStatusApi = (
  query: Paging & { totalSize: number; sourceScope?: string },
): Promise<ListPage<FinishedItem>> => dataOf(director.taskComplateRecordApi(query))

/* Reminders. Each page (`from`) reminds once, also when an answer gets lost and it sends again in other words. */
export const getCXMessageTemplateApi = (query: {
  organizationId?: string
  templateCode: string
  contentParams: string
}): Promise<{ content?: string } | null> => director.getUrgeTemplate(query)
export const studyReminderApi = (
  query: { businessId: string; content: string; department?: number | string },
  from: object,
): Promise<unknown> =>
  withMark(
    'human/task/study-reminder',
    query,
    (requestId) => dataOf(director.taskStudyReminderApi({ ...query, requestId })),
    from,
  )
interface OneReminder {
  memberId: string
  content: string
  textContent: string
}
export const oneCxApi = (body: OneReminder & { taskId: string }, from: object): Promise<unknown> =>
  dataOf(director.oneUrgeStudyApi(body, from))
/** Several tasks of one member; their ids joined by commas. */
export const batchCxApi = (body: OneReminder & { taskIds: string }, from: object): Promise<unknown> =>
  dataOf(director.batchUrgeStudyApi(body, from))

/* Test reports */
export interface TestReportRow {
  evaluationPersonId: string
  activityName: string
  coverIdPath?: string
  startTime?: number
  endTime?: number
}
export const getReportListApi = (
  query: Paging & { name: string; memberId: string },
): Promise<ListPage<TestReportRow>> => get('exam/evaluation/front/report-list', query)
export interface TestReport {
  activityName: string
  memberFullName?: string
  endTime?: number
  /** Marks of up to 100 by who gave them. */
  dimensions?: { name: string; scores: { term: number; score: number }[] }[]
  /** Strengths that all see, that others see, blind spots, what is to be learned. */
  areas?: { name: string }[][]
}
export const getReportApi = (query: { evaluationPersonId: string }): Promise<TestReport> =>
  get('exam/evaluation/front/report', query)
