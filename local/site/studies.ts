import { makeStudyBook } from '@/pages/study/shared/site/studyBook'
import { atHour, dayOf } from './clock'
import type { Company, Member } from './company'
import { finishedBefore, historyOf } from './histories'
import type { GuestCall } from './types'

/** One time of study in a course. */
export interface Study {
  courseId: string
  /** When it was, or was last heard of. */
  time: number
  seconds: number
  onComputer: boolean
}
type Asked = Pick<GuestCall, 'company' | 'state'>

const DAYS = 1000
const HOURS = [7, 12, 20] as const
/** What was studied before the site started: everybody comes every few days. */
export function earlierStudies(_member: Member, place: number, company: Company): Study[] {
  const courses = finishedBefore(company)
  const pause = 3 + ((place * 3 + 1) % 4)
  return Array.from({ length: Math.floor(DAYS / pause) }, (_, n) => ({
    courseId: courses[(n + place) % courses.length]!.id,
    time: atHour(-pause * (n + 1) + (place % 2), HOURS[n % HOURS.length]!),
    seconds: (12 + ((place * 7 + n * 3) % 5) * 6) * 60,
    onComputer: n % 4 === 3,
  }))
}

/** All that a member has studied, here and before: whatever tells how long somebody learned is a sum of these. */
export function studiesOf(call: Asked, memberId: string): Study[] {
  const { courses, logs } = call.state('study', makeStudyBook)
  const own = logs.filter((log) => log.memberId === memberId)
  return [
    ...historyOf(call, 'studies', memberId, earlierStudies),
    ...own.flatMap(({ sectionId, seen, studyTime }): Study[] =>
      courses
        .filter(({ courseChapters }) =>
          courseChapters.some(({ courseChapterSections }) => courseChapterSections.some(({ id }) => id === sectionId)),
        )
        .map(({ id }) => ({
          courseId: id,
          time: seen,
          seconds: Math.floor(studyTime),
          onComputer: false,
        })),
    ),
  ]
}

/** When a period of the rankings and figures began. The year is that of the calendar, as on the pages that list it. */
export function startOf(range: string): number {
  if (range === 'year') return Date.parse(`${dayOf(Date.now()).slice(0, 4)}-01-01T00:00:00+08:00`)
  const days: Record<string, number | undefined> = { day: 0, week: 6, month: 29, quarter: 89 }
  return days[range] === undefined ? 0 : atHour(-days[range], 0)
}
export const secondsOf = (call: Asked, memberId: string, since = 0): number =>
  studiesOf(call, memberId).reduce((sum, { time, seconds }) => sum + (time >= since ? seconds : 0), 0)
