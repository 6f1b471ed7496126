import { idPath, servicePath } from '@/common/api/paths'
import type { ListPage } from '@/common/format/paging'
import { http } from '@/common/request/http'
import { sendOnce } from '@/common/request/sendOnce.api'
import { asks } from '~/packages/engine/api/asks.api'
import type { OwnPackage } from '~/packages/center-components/blocks/AppDirectorLearningGeneralSituation/learningPackages'
import type { Paging } from '../shared/centre.api'

export { memberListApi as memberListApiForPackage } from '../shared/centre.api'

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

/** A package that the member was sent. */
export interface MemberLearningPackage {
  id: string
  pushId?: string
  name: string
  type: number
  status?: number
  pushStatus?: number
  remainDays?: number
  taskStatus: number
  taskComplete?: number
  totalTask?: number
}

/** With what it holds; for a member also how far that member is. */
export interface LearningPackage
  extends
    OwnPackage,
    Partial<Pick<MemberLearningPackage, 'remainDays' | 'taskStatus' | 'taskComplete' | 'totalTask' | 'pushStatus'>> {
  description?: string
  pushObjects?: PackageItem[]
  attachments?: PackageFile[]
}

interface LearnerCard {
  id: string
  fullName: string
  headPortraitPath?: string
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

const PUSH = 'course-study/study-push/front'
const at = (id: string, way = '') => servicePath(`${PUSH}${way}/${idPath(id)}`)
/** Bodies travel as form fields. */
const FIELDS = { encode: true }

/* For whoever was sent one */
/** `taskStatus`: the member's states, joined by commas. */
export const getReceivedPackages: (
  query: Paging & { taskStatus?: string },
) => Promise<ListPage<MemberLearningPackage>> = asks('human/learning-package/front/received')
export const learningPackageDetailApiForStudent = (id: string): Promise<LearningPackage> => http.get(at(id, '/basic'))
/** `businessIds`: of packages. */
export const learningPackageTaskProgressApi: (query: {
  businessIds: string
}) => Promise<Partial<LearningPackage>[] | null> = asks(`${PUSH}/find-task-progress`)

/* Who learns it */
type LearnerQuery = Paging & { pushId: string; selectMemberId?: string }
type Learners<More = unknown> = (query: LearnerQuery & More) => Promise<ListPage<PackageLearner>>
/** `status` 1: those who learn it now. */
export const learningPackageMembersRecordApi: Learners<{ status: 1 }> = asks(`${PUSH}/push-record`)
export const learningHistoryPackageMembersApi: Learners = asks('history/study-push/front/push-record')
/** `order` 0: whoever is furthest comes first, 1: last. */
export const learningPackageMembersApi: Learners<{ order: 0 | 1 }> = asks(`${PUSH}/push-record-obj`)

/* For whoever puts packages together */
export const learningPackageDetailApi = (id: string): Promise<LearningPackage> => http.get(at(id))
export const learningPackageMembersForPageApi: (
  query: Paging & { pushId: string },
) => Promise<Partial<ListPage<AudienceMember>> | null> = asks('course-study/audience/front/find-page-by-push-record')
const MANY = 1000
/** All whom a package is for: who is missing here would go missing in the package that is saved. */
export async function learningPackageAudience(pushId: string): Promise<AudienceMember[]> {
  const members: AudienceMember[] = []
  for (let page = 1; ; page++) {
    const { items = [], recordCount = 0 } =
      (await learningPackageMembersForPageApi({ pushId, page, pageSize: MANY })) ?? {}
    members.push(...items)
    if (!items.length || members.length >= recordCount) return members
  }
}
/** The editor marks what it sends itself: the same package may have changed before it is sent again. */
export const addLearningPackageApi = (fields: object): Promise<{ id?: string } | null> =>
  http.post(servicePath(PUSH), fields, FIELDS)
export const editLearningPackageApi = (id: string, fields: object): Promise<unknown> => http.put(at(id), fields, FIELDS)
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
type Choosing = (query: Paging & { name?: string; selectIds?: string }) => Promise<ListPage<Teachable>>
export const selectCourseApi: Choosing = asks('course-study/course-info/front/select')
export const selectSubjectApi: Choosing = asks('course-study/subject/front/select')
export const addHomeworkApi = (fields: object): Promise<{ id?: string } | null> =>
  sendOnce(servicePath('course-study/study-task'), fields, FIELDS)

// The service offers these, too; no page asks for them yet.
export {
  addLearningPackageApi as studyPushAddApi,
  deleteStudyPack as studyPushDeleteApi,
  editLearningPackageApi as studyPushUpdateApi,
  learningPackageDetailApi as studyPushDetailApi,
  learningPackageDetailApiForStudent as studyPushBasicApi,
  learningPackageMembersApi as pushRecordObj,
  learningPackageMembersForPageApi as getFindPageByPushApi,
  learningPackageMembersRecordApi as pushRecordApi,
  learningPackageMembersRecordApi as studyPushRecordApi,
  learningPackageTaskProgressApi as studyPushProgressApi,
  selectCourseApi as studyPushCourseSelectApi,
  selectSubjectApi as studyPushSubjectSelectApi,
}
export const deleteStudyPack = (id: string): Promise<unknown> => http.delete(at(id))
export const studyPushListApi = asks(`${PUSH}/page`)
export const getVirtualIdApi: () => Promise<string> = asks(`${PUSH}/virtual-id`)
export const studyPushGroupCountApi = (id: string): Promise<unknown> => http.get(at(id, '/group-push-count'))
export const studyPushCountApi = (id: string, status: number | string): Promise<unknown> =>
  http.get(at(id, '/push-count'), { params: { status } })
export const cancelPublish = (body: object): Promise<unknown> => http.post(servicePath(`${PUSH}/unpublic`), body)
export const insertAudienceByPushApi = (body: object): Promise<unknown> =>
  http.post(servicePath('course-study/audience/front/insert-by-push'), body, FIELDS)
export const deleteStudyPushMembersByIdApi = (params: object): Promise<unknown> =>
  http.delete(servicePath('course-study/audience/front/delete-by-push'), { params })
export const refreshFilesStatusApi = asks('human/file/find-by-ids')
/** A path for downloads: nothing is asked. */
export const exportStudyProgress = (): string => `${PUSH}/push-record-obj-export`
