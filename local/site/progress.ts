import { makeResearchBook } from '@/pages/activity/site/researchBook'
import { makeExamBook, OPEN, PASSED } from '@/pages/exam/site/examBook'
import { IN_REVIEW, PASSED as ACCEPTED } from '@/pages/homework/homework.types'
import { makeHomeworkBook } from '@/pages/homework/site/homeworkBook'
import { makeStudyBook } from '@/pages/study/shared/site/studyBook'
import { makeOpenedSections, makeSubjectBook } from '@/pages/subject/site/subjectBook'
import type { GuestCall } from './types'

type Asked = Pick<GuestCall, 'state'>
/** 0 not begun, 1 begun, 2 finished. */
export type Progress = 0 | 1 | 2
const FINISHED = 2

interface Section {
  id: string
  sectionType: number | string
  resourceId?: string
  required?: number
}

/** The attempt with which the member has passed the exam. */
export function passedExam({ state }: Asked, memberId: string, examId: string) {
  const book = state('exams', makeExamBook)
  return book
    .attemptsOf(examId, memberId)
    .map(book.recordOf)
    .find(({ status }) => status === PASSED)
}

/** As sections number the states of an exam, by that of the best attempt. */
const EXAM_STATES: Record<number, number> = { [OPEN]: 1, 5: 5, 6: FINISHED, 7: 6 }
function examMarks({ state }: Asked, memberId: string, examId: string) {
  const book = state('exams', makeExamBook)
  const records = book.attemptsOf(examId, memberId).map(book.recordOf)
  const best =
    records.filter(({ submitTime }) => submitTime).sort((a, b) => Number(b.score) - Number(a.score))[0] ?? records[0]
  return {
    finishStatus: EXAM_STATES[best?.status ?? 0] ?? 0,
    topScore: best?.submitTime ? best.score : undefined,
    examTimes: records.length,
  }
}

/** How far a member is in a section of a course or subject: whoever holds what it opens knows. */
export function marksOf(
  call: Asked,
  memberId: string,
  { id, sectionType, resourceId = '' }: Section,
): { finishStatus: number; topScore?: number | null; examTimes?: number } {
  const kind = Number(sectionType)
  const study = call.state('study', makeStudyBook)
  const own = study.sectionOf(id) && study.studyOf(memberId, id).finishStatus
  if (kind === 10) return { finishStatus: stateOf(call, memberId, resourceId) }
  if (kind === 9) {
    const marks = examMarks(call, memberId, resourceId)
    return own === FINISHED ? { ...marks, finishStatus: FINISHED } : marks
  }
  // What was finished before this app stays so.
  if (own === FINISHED) return { finishStatus: own }
  if (kind === 8) return { finishStatus: call.state('homework', makeHomeworkBook).stateOf(resourceId, memberId) }
  if (kind === 12 || kind === 13) return { finishStatus: stateOf(call, memberId, resourceId) }
  const isOpened = call.state('openedSections', makeOpenedSections).has(`${memberId} ${id}`)
  return { finishStatus: own ?? (isOpened ? FINISHED : 0) }
}

/** What a member has reached in each section of a course or subject. */
function statesIn(call: Asked, memberId: string, id: string) {
  const course = call.state('study', makeStudyBook).courses.find((one) => one.id === id)
  const subject = call.state('subjects', makeSubjectBook).subjects.find((one) => one.id === id)
  const chapters: { courseChapterSections: Section[] }[] = course?.courseChapters ?? subject?.subjectChapters ?? []
  const sections = chapters.flatMap(({ courseChapterSections }) => courseChapterSections)
  const states = sections.map((section) => marksOf(call, memberId, section).finishStatus)
  return { states, needed: states.filter((_, n) => sections[n]!.required === 1) }
}

/** Sections of a course or subject, and those that are finished. */
export function countSections(call: Asked, memberId: string, id: string): { finishNum: number; totalNum: number } {
  const { states } = statesIn(call, memberId, id)
  return { finishNum: states.filter((state) => state === FINISHED).length, totalNum: states.length }
}

/** Percent of a course or subject; what is optional doesn't count. */
export function rateOf(call: Asked, memberId: string, id: string): number {
  const { needed } = statesIn(call, memberId, id)
  return Math.round((100 * needed.filter((state) => state === FINISHED).length) / (needed.length || 1))
}

/** How far a member is in a course, subject, exam, homework or survey; `businessId`: in the survey of that class. */
export function stateOf(call: Asked, memberId: string, id: string, businessId?: string): Progress {
  const { state } = call
  const { states, needed } = statesIn(call, memberId, id)
  if (needed.length && needed.every((one) => one === FINISHED)) return 2
  if (states.length) return states.some(Boolean) ? 1 : 0
  const exams = state('exams', makeExamBook)
  if (exams.exams.some((exam) => exam.id === id))
    return passedExam(call, memberId, id) ? 2 : exams.attemptsOf(id, memberId).length ? 1 : 0
  const homework = state('homework', makeHomeworkBook)
  if (homework.homeworks.some((one) => one.id === id)) {
    const status = homework.stateOf(id, memberId)
    // It counts once it is handed in.
    return [ACCEPTED, IN_REVIEW].includes(status) ? 2 : status ? 1 : 0
  }
  return state('research', makeResearchBook).answered.some(
    (one) => one.researchId === id && one.member.id === memberId && (!businessId || one.businessId === businessId),
  )
    ? 2
    : 0
}
