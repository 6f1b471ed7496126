import type { CourseChapter } from '@/contracts/course'

/** Whole minutes above `min` up to `max` earn `gain` hours; -1: without end. */
export interface Bracket {
  min: number
  max: number
  gain: number
}

/** The company's rule for the study hours of courses. */
export interface CreditHourRule {
  /** 1: the usual brackets. */
  baseRule?: number
  /** 1: those of the company, `resourceHours`. */
  transferRule?: number
  resourceArea?: string[]
  /** 0: only required sections count. */
  courseHourCalcArea?: number
  resourceHours?: Bracket[]
}

export const USUAL: readonly Bracket[] = [
  { min: 0, max: 15, gain: 0.25 },
  { min: 15, max: 30, gain: 0.5 },
  { min: 30, max: -1, gain: 1 },
]

export function calcStudyHour(brackets: readonly Bracket[], seconds: number): number {
  const minutes = Math.ceil(seconds / 60)
  return minutes
    ? Number(brackets.find(({ min, max }) => Number(max) === -1 || (minutes > min && minutes <= max))?.gain ?? 0)
    : 0
}

export function getAllCoursewaveTime(
  brackets: readonly Bracket[],
  chapters: readonly CourseChapter[],
  onlyRequired: boolean,
): number {
  const counted = chapters
    .flatMap(({ courseChapterSections }) => courseChapterSections)
    .filter(({ required }) => !onlyRequired || required === 1)
  return calcStudyHour(
    brackets,
    counted.reduce((sum, { totalTime }) => sum + (Number(totalTime) || 0), 0),
  )
}

/** The hours that a course earns: as it says itself, or by the company's rule. Nothing: they aren't shown. */
export function studyHours(
  own: number | null | undefined,
  chapters: readonly CourseChapter[],
  rule?: CreditHourRule | null,
): number | undefined {
  if (own === null || own === undefined) return undefined
  const brackets =
    Number(rule?.baseRule) === 1 ? USUAL : Number(rule?.transferRule) === 1 ? rule?.resourceHours : undefined
  return brackets?.length && rule?.resourceArea?.includes('courseware')
    ? getAllCoursewaveTime(brackets, chapters, Number(rule.courseHourCalcArea) === 0)
    : own
}
