/*
 * Holds the requests for managing a class and the shapes of their answers: sign-ins, leave,
 * trainees and groups, enrolments, and the report by organisation. Most go through `get` and
 * `post`, which only add the common path, so a failure reaches the caller. Adding a sign-in and
 * saving a group go through `sendOnce` with the form they come from, so that a repeated attempt
 * can be recognised.
 */
import { servicePath } from '@/common/api/paths'
import type { ListPage } from '@/common/format/paging'
import { http } from '@/common/request/http'
import { sendOnce } from '@/common/request/sendOnce.api'

interface Paging {
  page: number
  pageSize: number
}
const path = (way: string) => servicePath(`training/manage/${way}`)
/**
 * `T` is what the caller claims the answer to be; nothing here checks it at run time.
 */
const get = <T>(way: string, params: object): Promise<T> => http.get(path(way), { params: { ...params } })
/**
 * Unless a caller names a type, the answer counts as void and can't be read.
 */
const post = <T = void>(way: string, body: object): Promise<T> => http.post(path(way), body)

/* Sign-ins */
export interface SignCount {
  /**
   * Tells which sign-in the counts belong to, as one request can ask for several.
   */
  signId: string
  signNum: number
  lateNum: number
  leaveNum: number
  signNotNum: number
  auditNum: number
  /** Requests for leave that wait. */
  unAuditNum: number
  studentNum: number
  signTotalNum: number
}
export interface ClassSignItem {
  id: string
  name: string
  place?: string
  startTime: number
  endTime: number
  status?: number
}
/**
 * Unlike in `ClassSignItem`, `place` has to be given, if only as an empty text: `checkSign` reads
 * its length.
 */
export interface SignForm {
  name: string
  place: string
  startTime: number
  endTime: number
}
export const getProfileSignList = (params: Paging & { classId: string }): Promise<ListPage<ClassSignItem>> =>
  get('sign/list', params)
/**
 * `signIds` is a single string even for several sign-ins. Match the answers by `signId` rather
 * than by position.
 */
export const getProfileSignCount = (params: { signIds: string; classId: string }): Promise<SignCount[]> =>
  get('sign/counts', params)
/** `from`: the form that it is written in. Changed after a lost answer and sent again, it is still the same sign-in. */
export const addProfileSign = (sign: SignForm & { classId: string }, from: object): Promise<void> =>
  sendOnce(path('sign'), sign, undefined, from)
/**
 * The `id` already tells which sign-in is meant, so no form has to be passed along as in
 * `addProfileSign`.
 */
export const editProfileSign = (sign: SignForm & { id: string; classId: string }): Promise<void> =>
  post('sign/edit', sign)
/**
 * The name travels as `taskName` here, not as `name`.
 */
export const delProfileSign = (sign: { id: string; taskName: string }): Promise<void> => post('sign/delete', sign)
/** `signTotalNum`: how many sign-ins there were; `signNum`: to how many of them the trainee came in time. */
export const getSignReport = (
  params: Paging & { classId: string },
): Promise<ListPage<ClassStudentRecord & Pick<SignCount, 'signNum' | 'lateNum' | 'leaveNum' | 'signTotalNum'>>> =>
  get('sign/report', params)
/** 1 signed in, 2 late, 3 on leave, 4 none of these. */
export const getSignTrainees = (
  params: Paging & { signId: string; classId: string; status: number },
): Promise<ListPage<ClassStudentRecord>> => get('sign/students', params)
/**
 * Despite its name this is a GET. `signCode` calls it anew for each code and writes the stamp into
 * the address.
 */
export const signUpdate = (params: { id: string }): Promise<{ timeStamp: string }> => get('sign/time-stamp', params)

/* Leave */
export interface ClassLeaveRequest {
  id: string
  fullName: string
  phoneNumber?: string
  headPortraitPath?: string
  leaveStatus: number
  createTime: number
  leaveReason?: string
}
export const getProfileLeavelist = (
  params: Paging & { signId: string; fullName: string },
): Promise<ListPage<ClassLeaveRequest>> => get('leave/list', params)
/**
 * The decision is 2 or 3, and 3 is the refusal. All three texts are required, if only as empty
 * ones.
 */
export const setProfileLeaveState = (decision: {
  id: string
  leaveStatus: 2 | 3
  isSend: 1 | 2
  /**
   * Sent under this very spelling, so renaming the field changes the request.
   */
  refuseContnet: string
  sendContent: string
  sendContentText: string
}): Promise<void> => post('leave', decision)

/* Trainees */
export interface ClassStudentRecord {
  /**
   * The record has an id of its own beside `memberId`. The two aren't interchangeable:
   * `getPosition`, for one, asks for member ids.
   */
  id: string
  memberId: string
  /** None once the account was deleted. */
  member?: {
    headPortraitPath?: string
    fullName: string
    name?: string
    phoneNumber?: string
    sex?: number
    organization?: { name?: string }
  } | null
  companyName?: string
  organizationName?: string
  /** How they came into the class. */
  sourceType?: number
}
/** Stands for the id of a group: those who are in none. */
export const UNGROUPED = 'unGroup'
export interface ClassGroup {
  id: string
  name: string
  studentNum?: number
}
/**
 * `type` can only be 2, which the compiler enforces; callers still have to pass it.
 */
export const getProfileStudentList = (
  params: Paging & { type: 2; classId: string; fullName: string },
): Promise<ListPage<ClassStudentRecord>> => get('student/list', params)
export const getProfileGroupStudent = (
  params: Paging & { classId: string; groupId: string; name: string },
): Promise<ListPage<ClassStudentRecord>> => get('group/students', params)
/**
 * The same path as `getProfileGroupStudent`: a GET lists the trainees of a group, a POST adds to
 * them.
 */
export const addProfileStudent = (body: { ids: string; groupId: string }): Promise<void> => post('group/students', body)
export const removeGroupStudent = (body: { id: string; groupId: string }): Promise<void> =>
  post('group/students/remove', body)
/**
 * The groups come all at once, not in pages. `unGroupLen` may be missing.
 */
export const getGroups = (params: { classId: string }): Promise<{ groups: ClassGroup[]; unGroupLen?: number }> =>
  get('group/list', params)
/** `from`: as with sign-ins. */
export const saveGroup = (group: { id?: string; classId: string; name: string }, from: object): Promise<void> =>
  sendOnce(path('group'), group, undefined, from)
export const deleteGroup = (group: { id: string; classId: string }): Promise<void> => post('group/delete', group)
/**
 * An entry doesn't say whose position it is, so a caller who asks for several members can't tell
 * from the entry alone.
 */
export const getPosition = (params: { memberIds: string }): Promise<{ majoyPosition?: { name?: string } }[]> =>
  get('student/positions', params)

/* Enrolments */
export interface EnlistRecord {
  id: string
  member?: { headPortraitPath?: string; fullName: string; phoneNumber?: string } | null
  companyName?: string
  positionName?: string
  registerReason?: string
  /** Why the member was refused. */
  auditReason?: string
  status: number
}
/**
 * `status` can be an empty text instead of a number, for a request that names no status.
 */
export const getEnlists = (
  params: Paging & { classId: string; status: number | '' },
): Promise<ListPage<EnlistRecord>> => get('enlist/list', params)
export const getEnlist = (params: { id: string }): Promise<EnlistRecord> => get('enlist/detail', params)
/**
 * `reason` is required with either status, if only as an empty text.
 */
export const decideEnlist = (decision: { id: string; status: 2 | 3; reason: string }): Promise<void> =>
  post('enlist', decision)

/* Report by organisation */
export interface ReportRow {
  id: string
  organization?: { name: string } | null
  reportNumFinish?: number
  /**
   * This and the count above may both be missing, so a share worked out from them needs a
   * fallback.
   */
  reportNum?: number
}
export interface ReportTrainee {
  id: string
  member?: { headPortraitPath?: string; fullName: string; jobName?: string } | null
  createMember?: { fullName: string }
}
export const getProfileReportList = (params: Paging & { id: string }): Promise<ListPage<ReportRow>> =>
  get('report/list', params)
/**
 * Answers with the whole list at once, unlike the paged `getProfileReportList`, and calls the
 * class `classId` where that one takes an `id`.
 */
export const getProfileReportInfo = (params: { classId: string; sourceId: string }): Promise<ReportTrainee[]> =>
  get('report/info', params)
