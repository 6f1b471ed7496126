import { makeExamBook } from '@/pages/exam/site/examBook'
import { FINISHED, makeStudyBook } from '@/pages/study/shared/site/studyBook'
import { finishedBefore, studiesOf } from '~/local/site/studies'
import { makeId, type SiteCall } from '~/local/site/types'

type Asked = Pick<SiteCall, 'company' | 'member' | 'state'>

export interface Studied {
  id: string
  courseId: string
  name: string
  cover: string
  finishStatus?: number
  studyTotalTime: number
  lastAccessTime: number
}
export interface LearnedRow extends Studied {
  /** Of it at a computer. */
  pcTime: number
}

/** Whether the member has passed the exam, and with how much. */
export function passedExam({ state, member }: Asked, examId: string) {
  const book = state('exams', makeExamBook)
  const PASSED = 6
  return book.attempts
    .filter((attempt) => attempt.examId === examId && attempt.memberId === member.id)
    .map(book.recordOf)
    .find(({ status }) => status === PASSED)
}

/** What the member has studied in this app. */
export function studiedCourses(call: Asked): Studied[] {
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
      studyTotalTime: logs.reduce((sum, { studyTime }) => sum + Math.floor(studyTime), 0),
      lastAccessTime: Math.max(...logs.map(({ seen }) => seen)),
    }
  })
}

/** What was finished before this app stays so. */
export const stateOf = (call: Asked, courseId: string): 0 | 1 | 2 =>
  finishedBefore(call.company).some(({ id }) => id === courseId)
    ? 2
    : ((studiedCourses(call).find((course) => course.courseId === courseId)?.finishStatus ?? 0) as 0 | 1 | 2)

/** Every course that the member studied in a span of time, with how long that was, the latest first. */
export function coursesDuring(call: Asked, since = 0, until = Infinity): LearnedRow[] {
  const rows = new Map<string, LearnedRow>()
  for (const { courseId, time, seconds, onComputer } of studiesOf(call, call.member.id)) {
    if (time < since || time >= until) continue
    const { name, cover } = Object.values(call.company.courses).find(({ id }) => id === courseId)!
    const row = rows.get(courseId) ?? {
      id: `${courseId}-learned`,
      courseId,
      name,
      cover,
      finishStatus: stateOf(call, courseId),
      studyTotalTime: 0,
      pcTime: 0,
      lastAccessTime: 0,
    }
    row.studyTotalTime += seconds
    if (onComputer) row.pcTime += seconds
    row.lastAccessTime = Math.max(row.lastAccessTime, time)
    rows.set(courseId, row)
  }
  return [...rows.values()].sort((a, b) => b.lastAccessTime - a.lastAccessTime)
}
