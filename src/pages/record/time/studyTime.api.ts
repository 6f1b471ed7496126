import { servicePath } from '@/common/api/paths'
import type { ListPage } from '@/common/format/paging'
import { http } from '@/common/request/http'

/** Seconds; what is missing counts as 0. */
export interface StudySum {
  studyTime?: number
  pcStudyTime?: number
  appStudyTime?: number
}
/** Days as eight digits. */
export interface Span {
  startTime: string
  endTime: string
}
/** A course with what the member learned in it. */
export interface LearnedCourse {
  id: string
  courseId: string
  /** 0 not begun, 1 begun, 2 and 4 finished. */
  finishStatus?: number
  studyTotalTime?: number
  lastAccessTime?: number
  courseInfo?: { name?: string; cover?: string }
}
export interface CourseQuery extends Span {
  page: number
  pageSize: number
  businessType: number
}

const summary = 'person/study-time-summary'
const courses = 'course-study-progress/person-courselog'
export const profileGetLearnTimeAll = (params: Span): Promise<StudySum> =>
  http.get(servicePath(`course-study/${summary}`), { params })
export const getLearnCourseAjaxTimeSelect = (params: CourseQuery): Promise<ListPage<LearnedCourse>> =>
  http.get(servicePath(`course-study/${courses}`), { params })
// The archive's own addresses begin with a slash.
export const profileGetHistoryLearnTimeAll = (params: Span): Promise<StudySum> =>
  http.get(servicePath(`/history/${summary}`), { params })
export const getHistoryLearnCourseAjaxTimeSelect = (params: CourseQuery): Promise<ListPage<LearnedCourse>> =>
  http.get(servicePath(`/history/${courses}`), { params })
