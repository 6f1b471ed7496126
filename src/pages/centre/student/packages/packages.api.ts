import { servicePath } from '@/common/api/paths'
import type { ListPage } from '@/common/format/paging'
import { http } from '@/common/request/http'
import type { MemberLearningPackage } from '../../shared/centre.api'

/** 1 course, 2 subject, 4 homework. */
export interface PackageItem {
  id: string
  pushId?: string
  businessId: string
  businessName: string
  businessType: number
  /** Of a subject: 3 lies on another site. */
  subjectType?: number
  url?: string
  isRequired?: number | boolean
  finishStatus?: number
}
export interface PackageFile {
  attachmentId: string
  name: string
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

/** A member who learns the package: finished items of all. */
export interface PackageLearner {
  memberId: string
  pushMember: { id: string; fullName: string; majoyPosition?: { name?: string } }
  organization?: { id: string; name?: string }
  finishNum?: number
  allNum?: number
}

interface LearnerQuery {
  page: number
  pageSize: number
  pushId: string
  selectMemberId?: string
}
const get = <T>(path: string, params: object): Promise<T> => http.get(servicePath(path), { params: { ...params } })

export const learningPackageDetailApi = (id: string): Promise<LearningPackage> =>
  get('human/learning-package/detail', { id })
export const learningPackageDetailApiForStudent = (id: string): Promise<LearningPackage> =>
  get('human/learning-package/front/detail', { id })
export const learningPackageTaskProgressApi = (businessIds: string): Promise<Partial<LearningPackage>[] | null> =>
  get('human/learning-package/front/task-progress', { businessIds })

/** `status` 1: those who learn it now. */
export const learningPackageMembersRecordApi = (
  query: LearnerQuery & { status: 1 },
): Promise<ListPage<PackageLearner>> => get('human/learning-package/front/member-records', query)
export const learningHistoryPackageMembersApi = (query: LearnerQuery): Promise<ListPage<PackageLearner>> =>
  get('history/learning-package/front/member-records', query)
/** `order` 0: whoever is furthest comes first, 1: last. */
export const learningPackageMembersApi = (query: LearnerQuery & { order: 0 | 1 }): Promise<ListPage<PackageLearner>> =>
  get('human/learning-package/front/members', query)
