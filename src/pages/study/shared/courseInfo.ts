import type { Actions } from '@/common/dispatch'
import { onSessionChange } from '@/common/session/session'
import { useStudyStore } from '@/common/stores/study/study.store'
import { makeHandOver } from '@/components/study/handOver'
import { markLocks } from '@/components/study/rules/sections'
import { requestCourse, requestMarks, type CourseAnswer, type CourseQuestion, type CourseSource } from './course.api'

/** Route values come back as text. */
const keyOf = ({ courseId, type, isRequired, sourceId }: CourseQuestion) =>
  [courseId, type, isRequired, sourceId].map((value) => value ?? '').join(' ')
const ahead = makeHandOver<CourseAnswer>()

/** Resolves when the member may open the course; what is on screen stays in the store until then. */
export const loadAhead = async (course: CourseSource): Promise<void> =>
  ahead.give(keyOf(course), await requestCourse(course))

let asked = 0
// What the former member asked for is nobody's now.
onSessionChange(() => void asked++)

export const getCourseInfo: Actions['getCourseInfo'] = async (from) => {
  const mine = ++asked
  const known = from.isPerview || from.resourcesPlat ? undefined : ahead.take(keyOf(from))
  const { attachments, topics, isRegister = false, ...course } = known ?? (await requestCourse(from))
  // The service leaves out what is empty, or says null.
  course.courseChapters = (course.courseChapters ?? []).map((chapter) => ({
    ...chapter,
    courseChapterSections: chapter.courseChapterSections ?? [],
  }))
  markLocks(course.courseChapters, course)
  // The member has opened another course meanwhile: that one stays in the store.
  if (mine !== asked) return course
  const study = useStudyStore()
  study.$patch((state) => {
    state.courseInfo = course
    state.courseChapters = course.courseChapters
    state.courseAttachments = attachments ?? []
    state.courseTopics = topics ?? []
    state.course.isRegisterCourse = isRegister
  })
  return course
}

/** Sections keep their records, so that the page and its players see the new marks. */
export const updateCourseProgress: Actions['updateCourseProgress'] = async (fromExam) => {
  const study = useStudyStore()
  const { id } = study.courseInfo
  if (!id) return
  const marks = await requestMarks(id, fromExam)
  if (study.courseInfo.id !== id) return
  const byId = new Map(marks.map((mark) => [mark.id, mark]))
  for (const { courseChapterSections } of study.courseChapters)
    for (const section of courseChapterSections) Object.assign(section, byId.get(section.id))
  markLocks(study.courseChapters, study.courseInfo)
}
