/*
 * Gathers the requests behind the pages about a supervisor's team, with the types of what they
 * send and get. `asks` turns a path into a function that takes the query, `asksOne` puts an id at
 * the end of the path, and `tellsFields` posts a body as form fields. Reminders also take the page
 * that sends them, so that a second try after a lost answer goes out under the same mark. The
 * types are promises to the compiler only: nothing here checks an answer when it arrives.
 */
import { idPath, servicePath } from '@/common/api/paths'
import type { ListPage } from '@/common/format/paging'
import { http } from '@/common/request/http'
import { sendOnce, withMark } from '@/common/request/sendOnce.api'
import { asks } from '~/packages/engine/api/asks.api'
import { memberListApi, type Paging } from '../shared/centre.api'

export { memberListApi }

/* Who belongs to the team */
export interface TeamOrganization {
  organizationId: string
  organizationName: string
  /**
   * Can be missing or null, so a sum over organizations needs a fallback.
   */
  memberNum?: number | null
}
/**
 * The annotation on the constant gives the call its query and answer types. The answer can be
 * null, which callers have to tell from a list.
 */
export const getTeamOrgTreeApi: (query: { department: number }) => Promise<TeamOrganization[] | null> = asks(
  'bigdata/superior/team-org-tree',
)

/* Tasks */
/** A task of the team, or of one member. Credits and marks come in hundredths, but for `passScore`. */
export interface TeamTaskRecord {
  businessId: string
  /**
   * Picks the entry in the KINDS table, and with it the meaning of both states below. Team tasks
   * can also bring 10, 11, 105, 106 or 107, which have no entry there until urgeTypeOf maps them.
   */
  businessType: number
  name?: string
  /**
   * Its name stands in where the task's own `name` is missing or empty, both on the card and in a
   * reminder.
   */
  aggBusinessInfo?: { name?: string; [field: string]: unknown }
  /** Who hasn't finished it, joined by commas. */
  memberName?: string
  startTime?: number | null
  /**
   * Compared directly with now(), so it has to be in the same unit. For kinds whose reminders
   * depend on the deadline, a missing end time or 0 means that the task stays open.
   */
  endTime?: number | null
  /**
   * addTaskStatus lets it show only for kinds 1 and 2, and only when the member's state isn't 0. A
   * missing state counts as -1 and so passes.
   */
  lastStudyTime?: number
  /** The task's own state and the member's, as each kind numbers them. */
  taskStatus?: number
  /**
   * The same number differs from kind to kind: 1 is running for kind 1, but done for kind 4.
   * Compare it only together with businessType.
   */
  finishStatus?: number
  /**
   * A topScore of 8550 is shown as 85.5, and a missing one as "-".
   */
  examRegist?: { credit?: number | null; topScore?: number | null } | null
  /**
   * Without a paper the total reads as the message `mrl.no`; with a paper but no totalScore it
   * reads "-".
   */
  paperClass?: { totalScore?: number | null } | null
  /**
   * Shown as it comes, without dividing by 100. Both 0 and null read as the message `mrl.no`.
   */
  passScore?: number | null
  /**
   * 150 is shown as 1.5, while 0, null and a missing value read as the message `mrl.no`.
   */
  credit?: number | null
}
/** How many tasks of each kind. */
export type TaskCounts = Record<string, number | undefined>
/**
 * `type` is either 1 or left out. teamTaskCountsApi chooses the path by it and still sends it
 * along with the query.
 */
interface CountQuery {
  range: string
  department: number
  type?: 1
}
/**
 * The keys of the answer are business types as strings. kindsOf skips those with a count of 0 and
 * adds up kinds of one name. The answer can be null, which kindsOf doesn't accept.
 */
export const getAllTaskNum = asks<TaskCounts | null>('bigdata/superior/team-task/summary')
export const getTodoTaskNum = asks<TaskCounts | null>('bigdata/superior/team-tdtask/summary')
/** Of all tasks; with `type` 1 of those that the team still has to do. */
export const teamTaskCountsApi = (query: CountQuery): Promise<TaskCounts | null> =>
  (query.type ? getTodoTaskNum : getAllTaskNum)(query)
/**
 * Joins the paging fields with the filters of one list, so that all three task lists below answer
 * with pages of the same record.
 */
type Tasks<Query> = (query: Paging & Query) => Promise<ListPage<TeamTaskRecord>>
type TeamTasks = Tasks<{ businessType: number | ''; taskType: number | ''; department: number; range: string }>
export const teamTaskListApi: TeamTasks = asks('bigdata/superior/team-task/detail')
/**
 * Takes the same query as teamTaskListApi, so a page can swap one for the other without touching
 * its filters.
 */
export const teamTodoTaskListApi: TeamTasks = asks('bigdata/superior/team-todo-task/detail')
/**
 * Asks about one member, so it needs a memberId where the team lists take a department and a
 * range.
 */
export const personalTaskListApi: Tasks<{
  memberId: string
  name: string
  businessType: number | ''
  finished: number | ''
}> = asks('human/task/find-task-detail')
/** Who gave the member the task. */
export const getStudyPushUserApi: (query: {
  businessId: string
}) => Promise<{ member?: { fullName?: string } } | null> = asks('human/task/study-push-user')

export interface FinishedItem {
  id?: string
  completeTime?: number
  memberName: string
  businessType: number
  name: string
}
export const studentFinishStatusApi: (
  query: Paging & { totalSize: number; sourceScope?: string },
) => Promise<ListPage<FinishedItem>> = asks('human/task-complete-record')

/* Reminders. Each page (`from`) reminds once, also when an answer gets lost and it sends again in other words. */
export const getCXMessageTemplateApi: (query: {
  organizationId?: string
  templateCode: string
  contentParams: string
}) => Promise<{ content?: string } | null> = asks('system/operation/message-template/content')
/**
 * The bare request. studyReminderApi wraps it and adds the requestId, which a direct call would
 * have to bring itself.
 */
export const taskStudyReminderApi = asks('human/task/study-reminder')
/**
 * The mark hangs on `from`, not on the words: when "soon" fails and "today" follows from the same
 * object, both carry one requestId. Another object gets a new mark. Pass an object that lives as
 * long as the page, because a literal made for each call would turn every retry into a new
 * reminder.
 */
export const studyReminderApi = (
  query: { businessId: string; content: string; department?: number | string },
  from: object,
): Promise<unknown> =>
  withMark('human/task/study-reminder', query, (requestId) => taskStudyReminderApi({ ...query, requestId }), from)
/** Bodies travel as form fields. */
const FIELDS = { encode: true }
/**
 * What a reminder about one task and one about several have in common; the two calls differ only
 * in `taskId` or `taskIds` and in the path.
 */
interface OneReminder {
  memberId: string
  content: string
  textContent: string
}
/**
 * sendOnce brings the requestId, so the body holds just the reminder. The rule for `from` is that
 * of studyReminderApi: the same object for a retry, another one for a new reminder.
 */
export const oneCxApi = (body: OneReminder & { taskId: string }, from: object): Promise<unknown> =>
  sendOnce(servicePath('human/task/one-urge-study'), body, FIELDS, from)
/** Several tasks of one member; their ids joined by commas. */
export const batchCxApi = (body: OneReminder & { taskIds: string }, from: object): Promise<unknown> =>
  sendOnce(servicePath('human/task/batch-urge-study'), body, FIELDS, from)

/* Test reports */
export interface TestReportRow {
  /**
   * Identifies the report: getReportApi takes this value to fetch the whole of it.
   */
  evaluationPersonId: string
  activityName: string
  coverIdPath?: string
  startTime?: number
  endTime?: number
}
export const getReportListApi: (
  query: Paging & { name: string; memberId: string },
) => Promise<ListPage<TestReportRow>> = asks('exam/evaluation/front/report-list')
/**
 * Everything but the name can be missing, and the scores of a dimension can be null as well, so a
 * page has to cope with a report without any marks.
 */
export interface TestReport {
  activityName: string
  memberFullName?: string
  endTime?: number
  /** Marks of up to 100 by who gave them. */
  dimensions?: { name: string; scores?: { term: number; score: number }[] | null }[]
  /** Strengths that all see, that others see, blind spots, what is to be learned. */
  areas?: { name: string }[][]
}
export const getReportApi: (query: { evaluationPersonId: string }) => Promise<TestReport> =
  asks('exam/evaluation/front/report')

// The service offers these, too; no page asks for them yet.
export {
  batchCxApi as batchUrgeStudyApi,
  getCXMessageTemplateApi as getUrgeTemplate,
  getTeamOrgTreeApi as getTeamTree,
  memberListApi as getTeamMember,
  oneCxApi as oneUrgeStudyApi,
  oneCxApi as sendUrgeLearning,
  personalTaskListApi as findTaskDetail,
  studentFinishStatusApi as taskComplateRecordApi,
  teamTaskListApi as getTaskListDetail,
  teamTodoTaskListApi as getTodoTaskListDetail,
}
/**
 * The id goes through idPath and becomes the last part of the path. The request is then made at
 * once, without a query.
 */
const asksOne = (path: string) => (id: string) => asks(`${path}/${idPath(id)}`)()
/**
 * Takes the path first and the body later, so each constant below is a function that waits for its
 * body. It carries no mark, unlike the reminders: calling it twice posts twice.
 */
const tellsFields =
  (path: string) =>
  (body: object): Promise<unknown> =>
    http.post(servicePath(path), body, FIELDS)
/** For downloads, which begin with the version. */
export const membersExportUrl = '/v1/human/member-superior/export'

/**
 * From here on, most calls name no types for query or answer, so the compiler can't tell a caller
 * when a field is misspelt or missing.
 */
export const getCareSomethingApi = asks('bigdata/superior/team-studying')
export const myTeamTotalApi = asks('report/report-login/activity')
export const mySubCountApi = asks('mix-biz/question/my-sub-count')
export const hotTopicApi = asks('system/topic/hot-all')
export const personListApi = asks('course-study/knowledge/person-list-record')
export const findMyTeamMember = asks('human/task/find-my-team-member')
export const findSubordinateByIdApi = asks('human/member/find-subordinate-by-id')
export const getPositionByMemberId = tellsFields('human/member/getPositionByMemberId')
export const findPathApi = asksOne('system/organization/find-path')
export const studyTimeRankApi = asks('course-study/course-total/study-time-rank')
export const teamHourRankApi = asks('human/member-superior/course-hour-rank')
export const teamCreditRankApi = asks('human/member-superior/credit-rank')
export const teamRankApi = asks('bigdata/superior/team-rank')
export const findMyTaskView = asks('human/task/find-my-task-view')
export const findMyTrainTaskApi = asks('human/task/find-my-train-task')
export const getMessageTemplate = asks('system/operation/message-template/findList')

export const courseInfoByIdsApi = tellsFields('course-study/course-info/front/find-by-ids')
export const courseInfoProgressByIds = asks('course-study/course-front/course-info-progress')
export const courseDetailByIdApi = asksOne('course-study/course-info')
export const getCourseWithReleaseOrgApi = asks('course-study/course-info/get-course-with-release-org')
export const teamCourseStudyListApi = asks('course-study/course-front/team-course-study-list')
export const findStudySectionApi = asks('course-study/course-study-progress/sections')
export const findStudySectionProgessApi = asks('course-study/subject-progress/section-progress')
export const liveMyGenseeApi = asks('course-study/gensee/my-gensee')
export const findGenseeBasicInfoByIds = tellsFields('course-study/gensee/find-gensee-basic-info')
export const genseeDetailApi = asks('course-study/gensee/front/find-by-ids')
/**
 * The same function under a second name: whatever changes in genseeDetailApi changes here too.
 */
export const liveInfoByIdsApi = genseeDetailApi
export const teamAcessListApi = asks('course-study/gensee/team-acess-list')
export const examSimpleDataApi = asksOne('exam/exam/front/simple-data')
export const examInfoByIdsApi = asks('exam/exam/front/find-basic-by-ids')
export const examRecordApi = asks('exam/exam-record/front/director/page')
/**
 * Lets callers ask about a member's exams and researches in the same way; the two functions that
 * take it rename `ids` to what each path expects.
 */
interface OfMember {
  memberId: string
  ids: string
}
/**
 * `ids` goes out as `examIds`; findMemberResearchsApi sends the same field as `researchIds`.
 */
export const findMemberExamsApi = ({ memberId, ids }: OfMember) =>
  asks('exam/exam/front/find-member-exams')({ examIds: ids, memberId })
export const researchSimpleDataApi = asksOne('exam/research-activity/front/simple-data')
export const researchInfoByIdsApi = asks('exam/research-activity/front/find-by-ids')
export const researchRecordApi = asks('exam/research-record/front/director/page')
export const researchRecordDetailApi = asks('exam/research-record/front/detail')
export const findMemberResearchsApi = ({ memberId, ids }: OfMember) =>
  asks('exam/research-activity/find-member-researchs')({ researchIds: ids, memberId })
export const trainingClassInfoBasicApi = asksOne('training/student/class-info/front/basic')
export const classInfoByIdsApi = asks('training/student/class-info/front/find-by-ids')
export const classDetailByIdApi = asks('training/student/class-info/find-by-id')
/** The whole record goes along as query. */
export const classInfoByIdApi = (params: { id: string } & Record<string, unknown>) =>
  asks(`training/student/class-activity/staff-view/my-task-list/${idPath(params.id)}`)(params)
export const findMemberStudyFinishApi = tellsFields('training/student/center-class-info/find-member-study-finish')
export const classDetailFinishByIdApi = tellsFields(
  'training/student/center-class-info/find-student-member-id-and-class-id',
)
