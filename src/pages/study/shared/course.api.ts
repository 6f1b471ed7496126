/*
 * Sends the study service's requests about courses and types their answers. Reads that concern one
 * course build their address with `infoPath`, while the other calls name their path in full.
 * Answers are passed on as they come, except for the rule, where null becomes an empty record.
 */
import { idPath, servicePath } from '@/common/api/paths'
import type { Actions } from '@/common/dispatch'
import { http } from '@/common/request/http'
import type { CourseInfo, CourseRule, CourseSection, StudyAttachment } from '@/contracts/course'

/**
 * Only `courseId` becomes part of an address; the other fields tell how the member came to the
 * course and travel as parameters.
 */
export interface CourseSource {
  courseId: string
  type?: number | string
  isRequired?: number | string
  sourceId?: string
}
export type CourseQuestion = CourseSource & { isPerview?: boolean; resourcesPlat?: boolean }

/** The service tells the course and what lies beside it in one record. */
export interface CourseAnswer extends CourseInfo {
  attachments?: StudyAttachment[]
  topics?: { id: string; name?: string }[]
  isRegister?: boolean
}

/**
 * The id goes last and through `idPath`: 'front/ai' and '7' give
 * course-study/course-info/front/ai/ followed by the prepared id.
 */
const infoPath = (rest: string, id: string) => servicePath(`course-study/course-info/${rest}/${idPath(id)}`)

/**
 * With { courseId: '7', type: 1 } the id goes into the path and { type: 1 } into the query. Any
 * field added to the question is therefore sent as well.
 */
export const requestCourse = ({ courseId, ...from }: CourseQuestion): Promise<CourseAnswer> =>
  http.get(infoPath('front/detail', courseId), { params: from })
/**
 * Of each mark only the id is certain, so look for the other fields before using them.
 */
export const requestMarks = (
  courseId: string,
  fromExam?: boolean,
): Promise<(Partial<CourseSection> & { id: string })[]> =>
  http.get(infoPath('front/progress', courseId), { params: { fromExam } })
/**
 * `form` is appended as it is, so it has to bring its own slash: '/old' gives
 * course-study/course-rule/old.
 */
export const requestCourseRule = async (form: '' | '/old'): Promise<CourseRule> =>
  (await http.get<CourseRule | null>(servicePath(`course-study/course-rule${form}`))) ?? {}

export const registerStudy: Actions['registerStudy'] = (course) =>
  http.post(servicePath('course-study/course-register'), course)
export const getCourseRelated: Actions['getCourseRelated'] = (params) =>
  http.get(servicePath('course-study/course-info/front/related'), { params })
export const getCourseAi: Actions['getCourseAi'] = (courseId) => http.get(infoPath('front/ai', courseId))
/**
 * Here the id goes into the body, not into the path as in the reads above.
 */
export const offlineCount: Actions['offlineCount'] = (courseId) =>
  http.post(servicePath('course-study/course-info/offline-count'), { courseId })
