import { servicePath } from '@/common/api/paths'
import type { ListPage } from '@/common/format/paging'
import { http } from '@/common/request/http'
import { root } from '@/common/root'
import type { PriceLabel } from '@/contracts/payment'

/** A course or subject in a list. No interface: the carousel takes any record. */
export type LearningRow = Pick<PriceLabel, keyof PriceLabel> & {
  id: string
  name: string
  coverPath?: string
  description?: string
  /** 0 ordinary, 1 personalised, 2 learning map, 3 of another platform. */
  subjectType?: number
  finishStatus?: number
  /** Tenths. */
  avgScore?: number
  courseHour?: number
  credit?: number
  visits?: number
  /** The whole subject is an outside address. */
  url?: string
}
interface Paged {
  page: number
  pageSize: number
}
export interface ListQuery extends Paged {
  [field: string]: string | number | boolean | undefined
}

const study = (path: string) => servicePath(`course-study/${path}`)
const list =
  (path: string) =>
  (params: ListQuery): Promise<ListPage<LearningRow>> =>
    http.get(study(path), { params })

export const getSubjectList = list('subject/front')
export const getCourseList = list('course-front')
export const getSubjectHotList = (): Promise<LearningRow[]> =>
  http.get(study('subject/front/hot'), { params: { limit: 5, publishClient: 2 } })
export const getCourseListProgress = (ids: string): Promise<{ courseId: string; finishStatus: number }[]> =>
  http.get(study('course-front/course-info-progress'), { params: { ids } })

/** For guests: what the company shows to everybody. */
const preview = (kind: string) => (query: ListQuery) =>
  list(`front/guest/${kind}/list`)({ companyId: root.global.organization?.id ?? '1', ...query })
export const previewCourses = preview('course')
export const previewSubjects = preview('subject')
export const previewHotSubjects = (): Promise<LearningRow[]> =>
  http.get(study('front/guest/subject/hot'), {
    params: { companyId: root.global.organization?.id ?? '1', limit: 5, publishClient: 2 },
  })

export interface CourseCompanyEntry {
  id: string
  name: string
  shortName?: string
}
export interface CourseCategory {
  id: string
  name: string
  parentId?: string
  children?: CourseCategory[]
}
/** `hierarchy`: how many levels of categories the company has. Without it only the tabs of the last one are missing. */
export async function getCompanies(): Promise<{ companyNameList: CourseCompanyEntry[]; hierarchy: number }> {
  const [companies, hierarchy] = await Promise.all([
    http.get<CourseCompanyEntry[] | null>(study('course-front/member-company')),
    http
      .get<number | string>(study('course-category/hierarchy'))
      .catch((failure: unknown) => void console.warn('levels of categories', failure)),
  ])
  return { companyNameList: companies ?? [], hierarchy: Number(hierarchy) }
}
export const getCategoryFirst = (companyId: string): Promise<CourseCategory[]> =>
  http.get(study('course-category/front/first'), { params: { companyId } })
export const getCategoryChildren = (id: string): Promise<CourseCategory[]> =>
  http.get(study('course-category/front/children'), { params: { id } })

export interface SharedResource {
  id: string
  name: string
  coverPath?: string
  resourceType: number
  organization?: { name?: string }
}
export const getSharedResources = (params: Paged & { kind: string }): Promise<ListPage<SharedResource>> =>
  http.get(study('share-resource/front/list'), { params })

export interface PositionPoint {
  id: string
  parentId?: string
  name: string
  /** 1 a point, 2 a position. */
  type: 1 | 2
  icon?: string
  description?: string
  sequence?: number
}
export interface PostLearningSection {
  /** 1 course, 2 subject, 3 homework, 4 exam. */
  businessType: number
  businessId: string
  name: string
  /** Seconds. */
  courseTime?: number
  require?: number
  finishStatus?: number
  /** Of an exam: null while it was never taken. */
  passStatus?: number | null
}
export interface PositionChapter {
  id: string
  name: string
  /** Its things are studied in their order. */ learnSequence?: number | boolean
  positionSections?: PostLearningSection[] | null
}
/** `lessonLocation`: what was opened last; `learnSequence`: the chapters are studied in their order. */
export interface PositionInfo {
  name?: string
  desc?: string
  lessonLocation?: string
  learnSequence?: number | boolean
}
const position = (path: string) => servicePath(`human/position/channel/${path}`)
/** All points and positions; `parentId` tells which stand below which. */
export const getTreeDataById = (): Promise<PositionPoint[]> =>
  http.get(position('find-tree'), { params: { status: 1 } })
/** Ids from the first point down to the member's own position. */
export const getPositionPath = (): Promise<string[]> => http.get(position('find-by-position'))

const plan = (path: string) => study(`position/front/${path}`)
export const getPositionInfo = (positionId: string): Promise<PositionInfo | null> =>
  http.get(plan('find-basic-info'), { params: { positionId } })
export const getPositionChapters = (positionId: string): Promise<PositionChapter[] | null> =>
  http.get(plan('find-chapter-section-info'), { params: { devPositionFlag: 0, positionId } })
export const updateLocation = (place: { positionId: string; sectionId: string }): Promise<void> =>
  http.put(plan('location'), place)

/** What a colleague has learned for a position, for whoever checks it. */
export interface PositionAuditInfo {
  /** 3 waits, 4 refused, 5 passed. */
  status: number
  opinion?: string
  position: { id: string; name: string }
  member: { id: string; fullName: string; headPortraitPath?: string; organizationName?: string }
  /** Of what the position asks for. */
  requireCompleteCount?: number
  requireTotalCount?: number
  positionSections?: PostLearningSection[] | null
}
export const getPositionAudit = (id: string): Promise<PositionAuditInfo> => http.get(plan('audit'), { params: { id } })
export const decidePositionAudit = (decision: { id: string; status: 4 | 5; opinion: string }): Promise<void> =>
  http.put(plan('audit'), decision)
