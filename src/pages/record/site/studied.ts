import { makeExamBook } from '@/pages/exam/site/examBook'
import { FINISHED, makeStudyBook } from '@/pages/study/shared/site/studyBook'
import { makeId, type SiteCall, type Thing } from '~/local/site/types'

export interface Studied {
  id: string
  courseId: string
  name: string
  cover: string
  finishStatus?: number
  studyTotalTime: number
  pcTime: number
  lastAccessTime: number
}

/** Whether the member has passed the exam, and with how much. */
export function passedExam({ state, member }: SiteCall, examId: string) {
  const book = state('exams', makeExamBook)
  const PASSED = 6
  return book.attempts
    .filter((attempt) => attempt.examId === examId && attempt.memberId === member.id)
    .map(book.recordOf)
    .find(({ status }) => status === PASSED)
}

/** What the member has studied in this app. */
export function studiedCourses(call: SiteCall): Studied[] {
  const { company, state, member } = call
  const book = state('study', makeStudyBook)
  return book.courses.flatMap((course, n) => {
    const sections = course.courseChapters.flatMap(({ courseChapterSections }) => courseChapterSections)
    const logs = book.logs.filter(
      ({ memberId, sectionId }) => memberId === member.id && sections.some(({ id }) => id === sectionId),
    )
    if (!logs.length) return []
    const needed = sections.filter(({ required }) => required)
    const EXAM = 9
    const isDone = needed.every((section) =>
      section.sectionType === EXAM
        ? passedExam(call, section.resourceId)
        : book.studyOf(member.id, section.id).finishStatus === FINISHED,
    )
    return {
      id: makeId('learned', n),
      courseId: course.id,
      name: course.name!,
      cover: company.courses[Object.keys(company.courses)[n] as keyof typeof company.courses].cover,
      finishStatus: isDone ? 2 : 1,
      pcTime: 0,
      studyTotalTime: logs.reduce((sum, { studyTime }) => sum + Math.floor(studyTime), 0),
      lastAccessTime: Math.max(...logs.map(({ seen }) => seen)),
    }
  })
}

/** What was finished last year stays so. */
export const stateOf = (call: SiteCall, courseId: string): 0 | 1 | 2 =>
  Math.max(
    0,
    ...[...studiedCourses(call), ...olderCourses(call, false)].flatMap((course) =>
      course.courseId === courseId ? (course.finishStatus ?? 0) : [],
    ),
  ) as 0 | 1 | 2

/** From the years before this app: last year's is still at hand, older study lies in the archive. */
export function olderCourses({ company }: SiteCall, isArchive: boolean): Studied[] {
  const year = new Date().getFullYear() - (isArchive ? 2 : 1)
  const things: Thing[] = isArchive
    ? [company.courses.drawing, company.courses.talk]
    : [company.courses.english, company.courses.talk, company.courses.machine]
  return things.map(({ id, name, cover }, n) => ({
    id: makeId(`learned ${year}`, n),
    courseId: id,
    name,
    cover,
    finishStatus: 2,
    studyTotalTime: 2_700 + n * 1_380,
    pcTime: n * 900,
    lastAccessTime: Date.UTC(year, 9 - n * 2, 12 + n, 2, 20),
  }))
}
