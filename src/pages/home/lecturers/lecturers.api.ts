/*
 * Declares the GET requests behind a lecturer's page: the profile by member id, and three paged
 * lists of lessons and courses. The lists take the same parameters and differ only in their path
 * and kind of item.
 */
import { servicePath } from '@/common/api/paths'
import type { ListPage } from '@/common/format/paging'
import { http } from '@/common/request/http'

export interface Teacher {
  /**
   * Each field may be missing, and member and lectureLevel may also be null, so whoever shows a
   * teacher needs a fallback for each.
   */
  id?: string
  member?: { fullName?: string } | null
  organizationName?: string
  headPortraitPath?: string
  lectureLevel?: { name?: string } | null
  contentRich?: string
  content?: string
}
export const teacherInfo = (params: { memberId: string }): Promise<Teacher> =>
  http.get(servicePath('training/lecturer/find-by-member'), { params })

interface OfTeacher {
  memberId: string
  lecturerId: string
  page: number
  pageSize: number
}
export interface Lesson {
  id: string
  businessName: string
  startTime: number
  classroomAddress?: string
}
export interface TaughtCourse {
  id: string
  name: string
  coverPath?: string
  visits?: number
}
export const teacherCalendar = (params: OfTeacher): Promise<ListPage<Lesson>> =>
  http.get(servicePath('training/lecturer/app/lecturer-lessons-record'), { params })
export const teacherOnlineCourses = (params: OfTeacher): Promise<ListPage<TaughtCourse>> =>
  http.get(servicePath('course-study/course-front/lecturer-course'), { params })
export const teacherFaceCourses = (params: OfTeacher): Promise<ListPage<TaughtCourse>> =>
  http.get(servicePath('training/ftwof/lecturer-ftowf-course'), { params })
