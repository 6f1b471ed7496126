/*
 * Lets supervisors ask about their team: its members, tasks and learning packages, and the
 * courses, exams and classes that tasks lead to. Most exports come from small factories that take
 * a path and return the function to call; the path is prefixed and the request sent at that call,
 * so importing asks nothing. The factory decides what callers get back: the body, the whole
 * response or, for creations, a reduced one. Moving an export to another factory therefore changes
 * what its callers must read.
 */
import { idPath, servicePath } from '@/common/api/paths'
import { http } from '@/common/request/http'
import type { HttpRequest, HttpResponse } from '@/common/request/http.types'
import { sendOnce } from '@/common/request/sendOnce.api'

export { getPositionStatusApi, getTeamStudyList, getUserInfo } from '~/packages/center-components/api/centerHuman.api'

// What supervisors ask of the services. "asks" resolves with the body, "calls" with the whole response.
const at = (path: string, id: string) => `${path}/${idPath(id)}`
/**
 * `method` stands before the spread as a default, so that a PUT or DELETE from the caller replaces
 * GET. `url` is taken out because it still needs the service prefix.
 */
const request = <T>({ url, ...more }: HttpRequest): Promise<HttpResponse<T>> =>
  http.request({ method: 'GET', ...more, url: servicePath(url) })

/**
 * The path is fixed when the function is made; the params come with each call and may be left out.
 * `T` is a promise to the caller that nothing checks against the answer.
 */
const asks =
  <T = unknown>(path: string) =>
  (params?: object): Promise<T> =>
    http.get(servicePath(path), { params })
/**
 * Takes the same arguments as `asks`, but callers have to read the body from `data`.
 */
const calls =
  <T = unknown>(url: string) =>
  (params?: object) =>
    request<T>({ url, params })
/**
 * For addresses that end in an id: `findPathApi('a/b')` asks for
 * system/organization/find-path/a%2Fb. There is no query.
 */
const callsOne =
  <T = unknown>(path: string) =>
  (id: string) =>
    request<T>({ url: at(path, id) })
/**
 * Posts form fields, not JSON: { name: 'A' } travels as name=A. Some lookups use it, too, and then
 * carry their criteria in the body.
 */
const sends =
  <T = unknown>(url: string) =>
  (body: object) =>
    request<T>({ method: 'POST', url, body, encode: true })
/** Creates something: sent again after a lost answer, it still stands once; with `from`, the form, also in other words. */
const creates =
  <T = unknown>(path: string) =>
  async (body: object, from?: object): Promise<Pick<HttpResponse<T>, 'body' | 'data'>> => {
    // `sendOnce` resolves with the body alone. It is given under both names so that code written
    // for a whole response can read either; status and the rest are missing, as the return type
    // says.
    const data = await sendOnce<T>(servicePath(path), body, { encode: true }, from)
    return { body: data, data }
  }

/* The centre and its figures */
export const getAllTaskNum = asks<Record<string, number> | null>('bigdata/superior/team-task/summary')
export const getTodoTaskNum = asks<Record<string, number> | null>('bigdata/superior/team-tdtask/summary')
export const getCareSomethingApi = asks('bigdata/superior/team-studying')
export const myTeamTotalApi = calls('report/report-login/activity')
export const mySubCountApi = calls('mix-biz/question/my-sub-count')
export const hotTopicApi = calls('system/topic/hot-all')
export const personListApi = calls('course-study/knowledge/person-list-record')

/* Who belongs to the team, and who studies most */
export const getTeamTree = asks('bigdata/superior/team-org-tree')
/**
 * The same address as `memberListApi`, but resolving with the body; exchanging the two would break
 * whoever reads `data`.
 */
export const getTeamMember = asks('human/member-superior')
export const memberListApi = calls('human/member-superior')
/** For downloads, which begin with the version. */
export const membersExportUrl = '/v1/human/member-superior/export'
export const findMyTeamMember = calls('human/task/find-my-team-member')
export const findSubordinateByIdApi = calls('human/member/find-subordinate-by-id')
export const getPositionByMemberId = sends('human/member/getPositionByMemberId')
/**
 * The organisation's id ends up in the path, so it is passed as a plain string and not in an
 * object.
 */
export const findPathApi = callsOne('system/organization/find-path')
export const studyTimeRankApi = asks('course-study/course-total/study-time-rank')
export const teamHourRankApi = asks('human/member-superior/course-hour-rank')
export const teamCreditRankApi = asks('human/member-superior/credit-rank')
export const teamRankApi = asks('bigdata/superior/team-rank')

/* Tasks of the team, and reminders */
export const getTaskListDetail = asks('bigdata/superior/team-task/detail')
export const getTodoTaskListDetail = asks('bigdata/superior/team-todo-task/detail')
export const findTaskDetail = calls('human/task/find-task-detail')
export const findMyTaskView = calls('human/task/find-my-task-view')
export const taskStudyReminderApi = calls('human/task/study-reminder')
export const findMyTrainTaskApi = calls('human/task/find-my-train-task')
export const taskComplateRecordApi = calls('human/task-complete-record')
export const getUrgeTemplate = asks<{ content?: string } | null>('system/operation/message-template/content')
export const getMessageTemplate = calls('system/operation/message-template/findList')
/**
 * Sends JSON and resolves with the whole response, whereas `oneUrgeStudyApi` sends form fields to
 * the same address through `sendOnce`.
 */
export const sendUrgeLearning = (body: object) => request({ method: 'POST', url: 'human/task/one-urge-study', body })
export const oneUrgeStudyApi = creates('human/task/one-urge-study')
export const batchUrgeStudyApi = creates('human/task/batch-urge-study')

/* Learning packages and whom they are for */
const PUSH = 'course-study/study-push/front'
export const studyPushListApi = calls(`${PUSH}/page`)
/**
 * Asks for the package directly under the base path, as in front/5; the next function asks for
 * front/basic/5.
 */
export const studyPushDetailApi = callsOne(PUSH)
export const studyPushBasicApi = callsOne(`${PUSH}/basic`)
export const getVirtualIdApi = () => request<string>({ url: `${PUSH}/virtual-id` })
/** The editor marks what it sends itself: the same package may have changed before it is sent again. */
export const studyPushAddApi = sends<{ id?: string } | null>(PUSH)
/**
 * The id goes into the path and isn't added to the fields: ('5', { name: 'A' }) puts name=A to
 * front/5.
 */
export const studyPushUpdateApi = (id: string, body: object) =>
  request({ method: 'PUT', url: at(PUSH, id), body, encode: true })
/**
 * Gives the whole response; `deleteStudyPack` sends the same request and resolves with the body.
 */
export const studyPushDeleteApi = (id: string) => request({ method: 'DELETE', url: at(PUSH, id) })
export const deleteStudyPack = (id: string): Promise<unknown> => http.delete(servicePath(at(PUSH, id)))
/**
 * Unlike `studyPushAddApi`, it doesn't ask for form encoding.
 */
export const cancelPublish = (body: object): Promise<unknown> => http.post(servicePath(`${PUSH}/unpublic`), body)
export const pushRecordObj = calls(`${PUSH}/push-record-obj`)
export const studyPushRecordApi = calls(`${PUSH}/push-record`)
/**
 * A second name for the same function: whatever changes above changes for both.
 */
export const pushRecordApi = studyPushRecordApi
export const studyPushProgressApi = calls(`${PUSH}/find-task-progress`)
export const studyPushGroupCountApi = callsOne(`${PUSH}/group-push-count`)
/**
 * The id belongs in the path and the status in the query: ('a/b', 2) asks for
 * push-count/a%2Fb?status=2.
 */
export const studyPushCountApi = (id: string, status: number | string) =>
  request({ url: at(`${PUSH}/push-count`, id), params: { status } })
export const studyPushSubjectSelectApi = calls('course-study/subject/front/select')
export const studyPushCourseSelectApi = calls('course-study/course-info/front/select')
export const getFindPageByPushApi = calls('course-study/audience/front/find-page-by-push-record')
export const insertAudienceByPushApi = sends('course-study/audience/front/insert-by-push')
/**
 * There is no body: the query says which entries are meant.
 */
export const deleteStudyPushMembersByIdApi = (params: object) =>
  request({ method: 'DELETE', url: 'course-study/audience/front/delete-by-push', params })
export const refreshFilesStatusApi = calls('human/file/find-by-ids')
/**
 * As a creation it answers with the reduced `{ body, data }`, and `data` may be null.
 */
export const addHomeworkApi = creates<{ id?: string } | null>('course-study/study-task')
/** A path for downloads: nothing is asked. */
export const exportStudyProgress = (): string => `${PUSH}/push-record-obj-export`

/* What tasks lead to */
export const courseInfoByIdsApi = sends('course-study/course-info/front/find-by-ids')
export const courseInfoProgressByIds = calls('course-study/course-front/course-info-progress')
export const courseDetailByIdApi = callsOne('course-study/course-info')
export const getCourseWithReleaseOrgApi = calls('course-study/course-info/get-course-with-release-org')
export const teamCourseStudyListApi = calls('course-study/course-front/team-course-study-list')
export const findStudySectionApi = calls('course-study/course-study-progress/sections')
export const findStudySectionProgessApi = calls('course-study/subject-progress/section-progress')
export const liveMyGenseeApi = calls('course-study/gensee/my-gensee')
/**
 * Takes its criteria as form fields in a POST, while `genseeDetailApi` takes them as a query.
 */
export const findGenseeBasicInfoByIds = sends('course-study/gensee/find-gensee-basic-info')
export const genseeDetailApi = calls('course-study/gensee/front/find-by-ids')
/**
 * Has to stay below `genseeDetailApi`, since a const can't be read before its own line has run.
 */
export const liveInfoByIdsApi = genseeDetailApi
export const teamAcessListApi = calls('course-study/gensee/team-acess-list')
export const examSimpleDataApi = callsOne('exam/exam/front/simple-data')
export const examInfoByIdsApi = calls('exam/exam/front/find-basic-by-ids')
export const examRecordApi = calls('exam/exam-record/front/director/page')
/**
 * `ids` is one string, several ids joined by commas. The two functions that take this rename it to
 * what their service expects.
 */
interface OfMember {
  memberId: string
  ids: string
}
/**
 * { memberId: 'm', ids: '1,2' } is asked as examIds=1,2&memberId=m; sent under its own name, `ids`
 * wouldn't match that query.
 */
export const findMemberExamsApi = ({ memberId, ids }: OfMember) =>
  request({ url: 'exam/exam/front/find-member-exams', params: { examIds: ids, memberId } })
export const researchSimpleDataApi = callsOne('exam/research-activity/front/simple-data')
export const researchInfoByIdsApi = calls('exam/research-activity/front/find-by-ids')
export const researchRecordApi = calls('exam/research-record/front/director/page')
export const researchRecordDetailApi = calls('exam/research-record/front/detail')
/**
 * Works as for exams, except that the ids travel as `researchIds`.
 */
export const findMemberResearchsApi = ({ memberId, ids }: OfMember) =>
  request({ url: 'exam/research-activity/find-member-researchs', params: { researchIds: ids, memberId } })
export const trainingClassInfoBasicApi = callsOne('training/student/class-info/front/basic')
export const classInfoByIdsApi = calls('training/student/class-info/front/find-by-ids')
/**
 * Wants its criteria as a query object, unlike `trainingClassInfoBasicApi`, which takes the bare
 * id for the path.
 */
export const classDetailByIdApi = calls('training/student/class-info/find-by-id')
/** The whole record goes along as query. */
export const classInfoByIdApi = (params: { id: string } & Record<string, unknown>) =>
  request({ url: at('training/student/class-activity/staff-view/my-task-list', params.id), params })
/**
 * A POST with form fields, as is the next one, although both are named as lookups: the criteria go
 * in the body and not in the query.
 */
export const findMemberStudyFinishApi = sends('training/student/center-class-info/find-member-study-finish')
export const classDetailFinishByIdApi = sends('training/student/center-class-info/find-student-member-id-and-class-id')
