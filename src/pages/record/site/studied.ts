/*
 * Tells what a member has studied, from two sources. `studiedCourses` reads the logs of the study
 * book in `state`, `coursesDuring` adds up what `studiesOf` gives within a span. Both ask
 * `stateOf` for the finish state.
 */
import { makeStudyBook } from '@/pages/study/shared/site/studyBook'
import { stateOf } from '~/local/site/progress'
import { studiesOf } from '~/local/site/studies'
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

/** What the member has studied in this app. */
export function studiedCourses(call: Asked): Studied[] {
  const { company, state, member } = call
  const book = state('study', makeStudyBook)
  // `n` counts all courses of the book, also those dropped below. It picks the cover by position,
  // so the book must keep its courses in the order of `company.courses`.
  return book.courses.flatMap((course, n) => {
    const sections = course.courseChapters.flatMap(({ courseChapterSections }) => courseChapterSections)
    const logs = book.logs.filter(
      ({ memberId, sectionId }) => memberId === member.id && sections.some(({ id }) => id === sectionId),
    )
    // Leaves the course out. This must come before `Math.max`, which gives -Infinity for no logs.
    if (!logs.length) return []
    // Each log is rounded down before the sum: 1.6 and 1.6 seconds make 2, not 3.
    return {
      id: makeId('learned', n),
      courseId: course.id,
      name: course.name!,
      cover: company.courses[Object.keys(company.courses)[n] as keyof typeof company.courses].cover,
      finishStatus: stateOf(call, member.id, course.id),
      studyTotalTime: logs.reduce((sum, { studyTime }) => sum + Math.floor(studyTime), 0),
      lastAccessTime: Math.max(...logs.map(({ seen }) => seen)),
    }
  })
}

/** Every course that the member studied in a span of time, with how long that was, the latest first. */
export function coursesDuring(call: Asked, since = 0, until = Infinity): LearnedRow[] {
  const rows = new Map<string, LearnedRow>()
  for (const { courseId, time, seconds, onComputer } of studiesOf(call, call.member.id)) {
    // The start belongs to the span and the end doesn't, so adjoining spans never count a study
    // twice.
    if (time < since || time >= until) continue
    // Each studied course must be among the company's courses; an unknown id would throw here.
    const { name, cover } = Object.values(call.company.courses).find(({ id }) => id === courseId)!
    const row = rows.get(courseId) ?? {
      id: `${courseId}-learned`,
      courseId,
      name,
      cover,
      finishStatus: stateOf(call, call.member.id, courseId),
      studyTotalTime: 0,
      pcTime: 0,
      lastAccessTime: 0,
    }
    row.studyTotalTime += seconds
    // A part of the total, not an addition to it: 60 seconds at a computer and 40 elsewhere give
    // 100 and 60.
    if (onComputer) row.pcTime += seconds
    row.lastAccessTime = Math.max(row.lastAccessTime, time)
    rows.set(courseId, row)
  }
  return [...rows.values()].sort((a, b) => b.lastAccessTime - a.lastAccessTime)
}
