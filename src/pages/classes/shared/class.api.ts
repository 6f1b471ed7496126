/*
 * Holds the requests of a class as its trainees use it, from joining and tasks to progress,
 * signing in and side pages, with some shapes of the answers. Reading goes through `get`, or
 * through `getAll` where a missing list should become an empty one; sending calls `http.post`
 * directly. Some requests wait for `memberId()` first, and if that fails they aren't sent at all.
 */
import { idPath, servicePath } from '@/common/api/paths'
import type { ListPage } from '@/common/format/paging'
import { http } from '@/common/request/http'
import type { PriceLabel } from '@/contracts/payment'
import type {
  ClassActivity,
  ClassInfo,
  ClassSign,
  NoticeItem,
  RequirementProgress,
  StepProgress,
  StepRecord,
  TodoItem,
} from './class.types'
import { memberId } from './member'

interface Paging {
  page: number
  pageSize: number
}
/**
 * Used for reading and sending alike; only the topics lie outside `training/student/`.
 */
const student = (path: string) => servicePath(`training/student/${path}`)
/**
 * As in the requests for managing, `T` is a claim that nothing checks at run time.
 */
const get = <T>(path: string, params: object = {}): Promise<T> => http.get(student(path), { params: { ...params } })
/** Where there is nothing to list a service may answer nothing. */
const getAll = async <T>(path: string, params?: object): Promise<T[]> => (await get<T[] | null>(path, params)) ?? []
/**
 * Gives no value: a caller learns only whether the request succeeded or failed.
 */
export const validateClass = ({ id, homeConfigId }: { id: string; homeConfigId?: string }): Promise<void> =>
  get(`class-info/${idPath(id)}/validate`, { homeConfigId })
export const classDetailsInitAction = (id: string): Promise<ClassInfo> => get(`class-info/${idPath(id)}`)
/** None of a member who never asked to join. Why it was refused, only `classSignupGetSignUpInfoAction` tells. */
interface SignUp {
  /**
   * May be missing, so read it with `?.` as `useOwnPart` does, which then takes the member for no
   * trainee.
   */
  classStudent?: { status: number; auditReason?: string }
}
export const student_plusCheck = ({ classId }: { classId: string }): Promise<SignUp> =>
  get('class-student/check', { classId })
/**
 * Callers say `id` and `branchId`, which the request calls `classId` and `homeConfigId`.
 */
export const classSignupGetSignUpInfoAction = ({
  id: classId,
  branchId: homeConfigId,
}: {
  id: string
  branchId?: string
}): Promise<SignUp> => get('class-student/sign-up-info', { classId, homeConfigId })
/**
 * The member's id is fetched here, so callers pass only the class and perhaps a day.
 */
export const classSignupBusinessListAction = async ({
  id: classId,
  time,
}: {
  id: string
  /** One day; without it all of them. */ time?: string
}): Promise<ClassActivity[]> =>
  getAll('class-activity/list', { classId, memberId: await memberId(), time, appCourses: 1 })
export const activityForecast = async ({ id: classId }: { id: string }): Promise<ClassActivity[]> =>
  getAll('class-activity/forecast', { classId, memberId: await memberId() })
/**
 * Both ends of the span are texts here, while classes and sign-ins carry their times as numbers.
 */
export const getClassTimeByIdFn = (params: { id: string; startTime: string; endTime: string }): Promise<string[]> =>
  getAll('class-activity/days', params)
/**
 * The type promises a number for any key, but a key can still be absent, so reading one needs a
 * fallback.
 */
export const getNotFinishNum = (classId: string): Promise<Record<string, number>> => get('task/count', { classId })
type TaskQuery = Paging & { id: string; isExpired: 1; /** 1 to come, 2 open, 3 over. */ activityStatus: number }
/**
 * `businessType` is a text, and `allTasks` turns the type of an item into one before it compares
 * them. `getSectionTasks` doesn't take this filter, so `allTasks` applies it to those items
 * itself.
 */
export const getMyTasks = (params: TaskQuery & { businessType?: string }): Promise<ListPage<TodoItem>> =>
  get('task/list', params)
/** What is to be done within activities, such as the homework of a lesson. */
export const getSectionTasks = (params: TaskQuery): Promise<ListPage<TodoItem>> => get('task/section-list', params)
/**
 * `success` is a number, so comparing it with `true` would never hold.
 */
export const getClassCheck = (params: { classId: string; activityId: string }): Promise<{ success: number }> =>
  get('task/check', params)
/**
 * The answer is shaped as a page, yet no page can be asked for.
 */
export const getNoticeAction = (classId: string): Promise<ListPage<NoticeItem>> => get('notice/list', { classId })

/* Joining */
export const classSignupPostDataAction = (request: {
  classId: string
  registerReason: string
  id: string
  homeConfigId?: string
}): Promise<{ status: number }> => http.post(student('class-student/sign-up'), request)
/**
 * The ids are joined by commas, so `['3', '8']` is sent as `3,8`. An empty list would still send a
 * request, with an empty text.
 */
export const classSignupGetTopicsAction = (ids: string[]): Promise<{ id: string; name: string }[]> =>
  http.get(servicePath('system/topic/ids'), { params: { ids: ids.join() } })

/* Progress */
export const getStepAssessment = (params: { classId: string }): Promise<StepProgress> => get('assessment/steps', params)
export const getAssessment = (params: { classId: string; chapterId?: string }): Promise<RequirementProgress> =>
  get('assessment/requirements', params)
/**
 * Unlike `getStepAssessment`, this names the member in the request, and it gives an empty list
 * where the service answers nothing.
 */
export const getStepAssessmentList = async ({ classId }: { classId: string }): Promise<StepRecord[]> =>
  getAll('assessment/step-list', { classId, memberId: await memberId() })
/**
 * `stepActivities` builds on this and adds the covers of courses and live classes; call that one
 * where covers are shown.
 */
export const getStepChapterActivitys = (
  params: Paging & { classId: string; chapterId: string },
): Promise<ListPage<ClassActivity>> => get('assessment/step-activities', params)

/* Signing in */
export const getSignList = (
  params: Paging & { classId: string; status: number | '' },
): Promise<ListPage<ClassSign> | null> => get('sign/list', params)
/**
 * The id of the sign-in isn't enough; the class has to be named as well.
 */
export const getSign = (params: { classId: string; id: string }): Promise<ClassSign> => get('sign/detail', params)
/** What can be signed in to now, and what comes next. */
export const getCurrentSigns = (params: { classId: string }): Promise<{ signing?: ClassSign; soonSign?: ClassSign }> =>
  get('sign/current', params)
export const getSignCounts = (classId: string): Promise<Record<string, number>> => get('sign/counts', { classId })
/**
 * The stamp and the `signId` are what `signCode` writes into a code. The class stands there as
 * `businessId` and has to be passed on as `classId`.
 */
export const qrSignRequest = (sign: {
  signId: string
  classId: string
  timeStamp: string
  signType?: string | number
}): Promise<{ id?: string }> => http.post(student('sign/qr'), sign)
/**
 * The answer is a bare number, not an object as with `qrSignRequest`.
 */
export const qrReportRequest = (report: { classId: string }): Promise<number> =>
  http.post(student('sign/report'), report)
export const askLeave = (leave: { signId: string; reason: string }): Promise<void> =>
  http.post(student('sign/leave'), leave)

/* Side pages */
export interface ClassFile {
  attachmentId: string
  name: string
  attachName?: string
  attachType: number
}
/**
 * `id` is the id of the class, not of a file.
 */
export const getClassFiles = ({ id: classId }: { id: string }): Promise<ClassFile[]> => getAll('file/list', { classId })
/**
 * `ClassFile` has no extension; it is asked for here, with `ids` as one string. Each answer names
 * its `id`, so match by that and not by position.
 */
export const getClassFilesType = ({ ids }: { ids: string }): Promise<{ id: string; extention: string }[]> =>
  getAll('file/types', { ids })
export interface RankRow {
  /**
   * The member's `id` may be missing, so it can't serve as the key of a row without a fallback.
   */
  member: { id?: string; headPortraitPath?: string; fullName: string; organization?: { name?: string } }
  activityFinishNum: number
}
export const getClassRankList = (params: Paging & { classId: string }): Promise<ListPage<RankRow>> =>
  get('rank', params)
export interface ClassPhoto {
  path: string
  /**
   * May be missing, while `path` is always part of the type and can stand in for it.
   */
  thumbnailPath?: string
  name: string
  createTime: number
  attachmentId: string
}
/**
 * Not paged: all photos come in one answer, or an empty list for none.
 */
export const getClassPhotoData = (params: { classId: string }): Promise<ClassPhoto[]> => getAll('photo/list', params)
export interface ClassTeacher {
  id: string
  name: string
  phone?: string
  headPortraitPath?: string
  /** One of `STAFF`. */ type?: number
  typeName?: string
}
/**
 * Takes no paging, unlike `getClassMembers`, though both answer with a page of the same rows.
 */
export const getClassTeacher = (classId: string): Promise<ListPage<ClassTeacher>> => get('teacher/list', { classId })
export const getClassMembers = (params: Paging & { classId: string }): Promise<ListPage<ClassTeacher>> =>
  get('member/list', params)

/* Lists */
export interface ClassItem extends PriceLabel {
  id: string
  className: string
  coverPath?: string
  status?: number
  startTime?: number
  endTime?: number
  trainType?: number
  finishStatus?: number
  /**
   * A second place for the start beside `startTime` above. Either may be missing, so a reader has
   * to allow for neither.
   */
  classInfo?: { startTime?: number }
}
/**
 * Pages are asked for with `size` and `pageNum`, not with the fields of `Paging`. The answer is a
 * bare list without a total, and an empty one where the service answers nothing.
 */
export const getClassDataListAction = (params: {
  size: number
  pageNum: number
  status: number
}): Promise<ClassItem[]> => getAll('class-info/front/list', params)
/**
 * Counts pages like the list above. `filter` and `ftwofId` are required too, so a caller has to
 * pass both each time.
 */
export const getCourseClassListAction = (params: {
  size: number
  pageNum: number
  status: number
  filter: string
  ftwofId: string
}): Promise<ClassItem[]> => getAll('class-info/front/course-list', params)
