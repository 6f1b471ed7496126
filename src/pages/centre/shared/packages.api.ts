import { servicePath } from '@/common/api/paths'
import type { ListPage } from '@/common/format/paging'
import { http } from '@/common/request/http'
import type { MemberLearningPackage, Paging } from './centre.api'
import * as director from './director.api'

/** 1 course, 2 subject, 4 homework. */
export interface PackageItem {
  id?: string
  pushId?: string
  businessId: string
  businessName: string
  businessType: number
  /** Of a subject: 3 lies on another site. */
  subjectType?: number
  url?: string
  isRequired?: number | boolean
  finishStatus?: number
  sequence?: number
}
export interface PackageFile {
  attachmentId: string
  name: string
  pushId?: string
  attachmentType?: number
  contentType?: number
  sequence?: number
}

/** What a supervisor has put together; for a member also how far that member is. */
export interface LearningPackage extends Partial<
  Pick<MemberLearningPackage, 'remainDays' | 'taskStatus' | 'taskComplete' | 'totalTask' | 'pushStatus'>
> {
  id: string
  name: string
  coverPath?: string
  description?: string
  /** 1 draft, 2 not published, 3 published, 4 cancelled. */
  status: number
  /** Who pushed it: 1 a supervisor, 5 the system. */
  type?: number
  startTime?: number
  finishTime?: number
  pushObjects?: PackageItem[]
  attachments?: PackageFile[]
}

interface LearnerCard {
  id: string
  fullName: string
  majoyPosition?: { name?: string } | null
}
/** A member who learns the package: finished items of all. */
export interface PackageLearner {
  memberId: string
  /** The lists name the member and what belongs to them in one of two forms. */
  pushMember?: LearnerCard
  member?: LearnerCard
  positionName?: string
  organization?: { id: string; name?: string }
  organizationName?: string
  finishNum?: number
  allNum?: number
}
/** A member whom a package is for. */
export interface AudienceMember {
  /** Set once the server has stored it. */
  id?: string
  joinId: string
  joinName: string
  /** "5": a single member. */
  joinType: string
  organizationName?: string
  member?: { organization?: { name?: string } }
}

const dataOf = async <T>(answer: Promise<{ data: unknown }>): Promise<T> => (await answer).data as T

export const learningPackageDetailApi = (id: string): Promise<LearningPackage> =>
  dataOf(director.studyPushDetailApi(id))
export const learningPackageDetailApiForStudent = (id: string): Promise<LearningPackage> =>
  dataOf(director.studyPushBasicApi(id))
export const learningPackageTaskProgressApi = (businessIds: string): Promise<Partial<LearningPackage>[] | null> =>
  dataOf(director.studyPushProgressApi({ businessIds }))

interface LearnerQuery extends Paging {
  pushId: string
  selectMemberId?: string
}
/** `status` 1: those who learn it now. */
export const learningPackageMembersRecordApi = (
  query: LearnerQuery & { status: 1 },
): Promise<ListPage<PackageLearner>> => dataOf(director.studyPushRecordApi(query))
export const learningHistoryPackageMembersApi = (query: LearnerQuery): Promise<ListPage<PackageLearner>> =>
  http.get(servicePath('history/study-push/front/push-record'), { params: query })
/** `order` 0: whoever is furthest comes first, 1: last. */
export const learningPackageMembersApi = (query: LearnerQuery & { order: 0 | 1 }): Promise<ListPage<PackageLearner>> =>
  dataOf(director.pushRecordObj(query))

/* For whoever puts packages together */
export const learningPackageMembersForPageApi = (
  query: Paging & { pushId: string },
): Promise<ListPage<AudienceMember>> => dataOf(director.getFindPageByPushApi(query))
export const addLearningPackageApi = (fields: object): Promise<{ id?: string } | null> =>
  dataOf(director.studyPushAddApi(fields))
export const editLearningPackageApi = (id: string, fields: object): Promise<unknown> =>
  dataOf(director.studyPushUpdateApi(id, fields))
/** A package that isn't stored yet is created published. */
export const publishLearningPackageApi = ({ id, ...fields }: { id?: string } & Record<string, unknown>) =>
  id ? editLearningPackageApi(id, { id, ...fields }) : addLearningPackageApi(fields)

/** What can be put into a package. */
export interface Teachable {
  id: string
  name: string
  category?: { name?: string }
  organization?: { name?: string }
  subjectType?: number
}
type Choosing = Paging & { name?: string; selectIds?: string }
export const selectCourseApi = (query: Choosing): Promise<ListPage<Teachable>> =>
  dataOf(director.studyPushCourseSelectApi(query))
export const selectSubjectApi = (query: Choosing): Promise<ListPage<Teachable>> =>
  dataOf(director.studyPushSubjectSelectApi(query))
export const addHomeworkApi = (fields: object): Promise<{ id?: string } | null> =>
  dataOf(director.addHomeworkApi(fields))

export interface TeamMemberRow {
  memberId: string
  memberFullName: string
  organizationName?: string
  headPortraitPath?: string
}
export const memberListApiForPackage = (query: Choosing & { type?: number }): Promise<ListPage<TeamMemberRow>> =>
  dataOf(director.memberListApi(query))
