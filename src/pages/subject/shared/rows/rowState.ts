/*
 * Turns a section's kind and finish state into the mark at the end of its row: a message key for
 * the text and a class for the look. Labels and looks are tables indexed by the same finish state,
 * and the kind picks one of each. The two formatters share the tables but differ in the kinds they
 * show and in what they do with state 0.
 */
import type { Mark } from '@/common/format/marks'
import { studyMark } from '@/components/study/rules/studyMark'
import type { SubjectSection } from '@/contracts/subject'
import { ASSESSMENT, COURSE, EXAM, HOMEWORK, LINK, PRACTICE, SURVEY } from '../handOffs'

type Labels = Readonly<Record<number, string | undefined>>

const NOT_STARTED = 'mrl.105058'
const UNDER_WAY = 'mrl.105143'
const DONE = 'mrl.105094'
const UNFINISHED = 'mrl.105136'
const IN_REVIEW = 'mrl.202420'
const NOT_PASSED = 'mrl.202405'

export const sectionStatus: Labels = {
  0: NOT_STARTED,
  1: UNDER_WAY,
  2: DONE,
  3: UNFINISHED,
  4: DONE,
  5: UNDER_WAY,
  6: UNFINISHED,
  7: UNDER_WAY,
}
export const examSectionStatus: Labels = {
  0: NOT_STARTED,
  1: UNDER_WAY,
  2: DONE,
  3: UNFINISHED,
  4: DONE,
  5: 'mrl.1067704',
  6: NOT_PASSED,
  7: UNFINISHED,
}
export const aiSectionStatus: Labels = {
  0: NOT_STARTED,
  1: UNDER_WAY,
  2: DONE,
  3: UNFINISHED,
  4: DONE,
  5: IN_REVIEW,
  6: NOT_PASSED,
  7: UNFINISHED,
}
/**
 * A state without a label here, such as 1, leaves the homework row with no status.
 */
const homeworkStatus: Labels = { 0: UNFINISHED, 2: DONE, 5: IN_REVIEW, 6: NOT_PASSED }
/**
 * The place is the finish state, the value the number in the class. The zeros at 1, 3 and 4 only
 * keep the later places right.
 */
const HOMEWORK_LOOKS = [0, 0, 4, 0, 0, 1, 2]

/** Class of the status by finish state: of courses, and of everything else. */
const COURSE_STATES = [2, 1, 3, 2, 3, 1, 2, 1]
/**
 * Same indexing as above, yet state 5 is look 2 here and look 1 for a course.
 */
const STATES = [0, 1, 3, 0, 0, 2, 2, 0]

export interface RowStatus extends Mark {
  /** By this class companies' own styles know the state. */
  look: string
}
const marked = (text: string, look: string): RowStatus => ({ ...studyMark(text), look })

/** What stands at the end of a row; nothing where the service has told no progress. */
export function formatSectionStatus({
  sectionType,
  progress,
}: Pick<SubjectSection, 'sectionType' | 'progress'>): RowStatus | undefined {
  const state = progress?.finishStatus ?? 0
  // Judged before the test for progress: homework without any counts as state 0 and shows as
  // unfinished.
  if (sectionType === HOMEWORK)
    return homeworkStatus[state] ? marked(homeworkStatus[state], `homework-status-${HOMEWORK_LOOKS[state]}`) : undefined
  if (!progress || ![COURSE, EXAM, PRACTICE].includes(sectionType)) return undefined
  // The kind told with the progress goes before the section's own and picks both tables. At state
  // 5, kind 9 gives mrl.1067704 with state2, kind 10 gives mrl.105143 with state1.
  const kind = progress.sectionType ?? sectionType
  const labels = kind === EXAM ? examSectionStatus : kind === PRACTICE ? aiSectionStatus : sectionStatus
  const looks = kind === COURSE ? COURSE_STATES : STATES
  return marked(labels[state] ?? '', `state${looks[state] ?? 0}`)
}

/** The same on the page of the resource platform. */
export function formatOutSectionStatus({
  sectionType,
  progress,
}: Pick<SubjectSection, 'sectionType' | 'progress'>): RowStatus | undefined {
  const state = progress?.finishStatus ?? 0
  // Covers state 0 and missing progress alike, so this page shows nothing for what hasn't been
  // started.
  if (!state) return undefined
  if (sectionType === HOMEWORK) return marked(state === 5 ? IN_REVIEW : (sectionStatus[state] ?? ''), 'state3')
  if (![EXAM, COURSE, SURVEY, ASSESSMENT, LINK].includes(sectionType)) return undefined
  const looks = progress?.sectionType === COURSE ? COURSE_STATES : STATES
  return marked((sectionType === EXAM ? examSectionStatus : sectionStatus)[state] ?? '', `state${looks[state] ?? 0}`)
}
