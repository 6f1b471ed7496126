/*
 * Declares the requests behind the lecturer pages and the shapes of their answers. The lists go
 * through `asks` with a fixed address, and the lecturer's own page goes through `http` with
 * addresses built by `own`. Several exports are other names for the same engine function, so a
 * change there reaches all of them. Most fields are optional, and whoever shows them has to supply
 * the fallback.
 */
import { servicePath } from '@/common/api/paths'
import type { ListPage } from '@/common/format/paging'
import { http } from '@/common/request/http'
import { asks } from '~/packages/engine/api/asks.api'
import type { Paging } from '../shared/centre.api'

export {
  courseFindGenseeById,
  courseFindGenseeById as lecturerAppHistoryIdsApi,
  findCourseInfoSectionById as lecturerCourseOnlieIdsApi,
  genseeHistoryCountByIdsApi,
  vhallHistoryCountByIdsApi,
} from '~/packages/engine/api/courseStudy.api'
export { findClassActivityById, lecturerRecord as meLessonsRecord } from '~/packages/engine/api/training.api'

/** Something taught; money and satisfaction in hundredths, the time in minutes. */
export interface TaughtItem {
  id: string
  businessName?: string
  /** 1 and 3 in a classroom, 2 and 4 live. */
  businessType?: number
  teachingTime?: number
  /**
   * In hundredths: 12345 is shown as 123.45.
   */
  cost?: number
  satisfaction?: number
  joinNumber?: number
  className?: string
  /**
   * Rows of the satisfaction list take their heading from this name, not from `businessName`.
   */
  aggBusinessInfo?: { name?: string } | null
  startTime?: number
  endTime?: number
}
/**
 * Counts may be absent; `courseFacts` reads absent ones as 0.
 */
export interface OnlineCourse {
  id: string
  name?: string
  studyCount?: number
  collectionCount?: number
  /** Of 100. */
  avgScore?: number
  scoreMemberCount?: number
  shelveTime?: number
}

/**
 * Shared by the queries for taught items and courses; paging comes from `Paging`.
 */
interface OfLecturer extends Paging {
  lecturerId?: string
  businessName?: string
}
interface InPeriod extends OfLecturer {
  /** 1: this year. */
  range: number
}
/**
 * Called directly it takes any query that `asks` allows; the next export narrows it.
 */
export const lecturerScheduleApi = asks<ListPage<TaughtItem>>('training/lecture-activity/me-lecturer/history')
/**
 * The same function as `lecturerScheduleApi` under a stricter type: callers must name the period
 * and the figure, while address and behaviour stay equal.
 */
export const lecturerAppHistoryApi: (query: InPeriod & { type: number }) => Promise<ListPage<TaughtItem>> =
  lecturerScheduleApi
export const lecturerCourseOnlieApi: (
  query: OfLecturer & { orderField?: number | string; order?: number | string },
) => Promise<ListPage<OnlineCourse>> = asks('course-study/course-front/lecturer-course-record')
/** The same of one period. */
export const lecturerCourseDetailApi: (query: InPeriod) => Promise<ListPage<OnlineCourse>> = asks(
  'bigdata/teacher/course-detail',
)
/** The figures of the panel on "me", fresh. */
export const lecturerSummaryApi: (query: { lectureId: string }) => Promise<object> =
  asks('aggregation/lecturer/summary')

/* The lecturer's own page */
const own = (path = '') => servicePath(`training/lecturer/mine${path}`)
/**
 * The introduction is read here as `content` and `contentRich`, but `setProfileLecturerInfo` sends
 * it as `remark` and `remarkRich`.
 */
export interface OwnLecturer {
  id: string
  headPortraitPath?: string
  member?: { fullName?: string } | null
  lectureLevel?: { name?: string } | null
  /** The introduction, plain and rich. */
  content?: string
  contentRich?: string
  /** Minutes in all, and hundredths on the average. */
  teachingTime?: number
  satisfaction?: number
}
export const getProfileLecturerInfo = (): Promise<OwnLecturer> => http.get(own())
/**
 * Puts both forms of the introduction to the address that `getProfileLecturerInfo` reads. It
 * returns no record, so the new state has to be read again or kept by the caller.
 */
export const setProfileLecturerInfo = (introduction: { remark: string; remarkRich: string }): Promise<void> =>
  http.put(own(), introduction)

interface Organization {
  name?: string
}
export interface ClassLesson {
  id?: string
  classActivity?: { businessName?: string; startTime?: number } | null
  /** None once the class was deleted. */
  classInfo?: { id: string; status: number; className?: string } | null
  classRoomInfo?: { classroomAddress?: string } | null
}
export const getProfileLecturerActivity = (params: Paging): Promise<ListPage<ClassLesson>> =>
  http.get(own('/activities'), { params })
/**
 * The fee sits on the record itself, the satisfaction on its activity. Activity and class may each
 * be null.
 */
export interface TeachingRecord {
  id?: string
  classActivity?: { businessName?: string; satisfaction?: number } | null
  cost?: number
  classInfo?: {
    id: string
    className?: string
    organization?: Organization
    implementOrganization?: Organization
  } | null
}
export const getProfileLecturerHistory = (params: Paging): Promise<ListPage<TeachingRecord>> =>
  http.get(own('/history'), { params })

// The service offers these, too; no page asks for them yet.
export const lecturerInfoApi = asks('training/lecturer/find-by-member')
export const lecturerAppFtowfCourseApi = asks('training/ftwof/lecturer-ftowf-course')
export const lecturerDashboardApi = asks('bigdata/teacher/person-info/v2')
