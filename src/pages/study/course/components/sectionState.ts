import type { CourseChapter, CourseRule, CourseSection } from '@/contracts/course'
import { isOwnMedia, requiredCompletionRule } from '@/components/study/rules/courseRule'
import { isFinished } from '@/components/study/rules/sections'

/** Seconds that the section still takes to be finished; 0 also for kinds that no time finishes. */
export function needStudyTime(section: CourseSection, rule?: CourseRule): number {
  const threshold = requiredCompletionRule(section, rule)
  if (threshold === undefined) return 0
  const { totalTime = 0, completedRate = 0, studyTotalTime = 0 } = section
  return Math.max(
    0,
    isOwnMedia(section.sectionType)
      ? Math.ceil((totalTime * (threshold - completedRate)) / 100)
      : threshold - studyTotalTime,
  )
}
/** The text in front of it: a section that was begun, or one that wasn't. */
export const needStudyLabel = (section: CourseSection): string =>
  (isOwnMedia(section.sectionType) ? section.completedRate : section.studyTotalTime)
    ? 'mrl.248675153205137408'
    : 'mrl.248675009864798208'

const HOMEWORK = 8
const EXAM = 9
const OTHERS = ['mrl.105058', 'mrl.105143', 'mrl.105094', '', 'mrl.105094']
const LABELS: Partial<Record<string, string[]>> = {
  [EXAM]: ['mrl.105058', 'mrl.105185', 'mrl.105094', '', '', 'mrl.1067704', 'mrl.105136'],
  [HOMEWORK]: ['mrl.105136', '', 'mrl.105094', '', '', 'mrl.202420', 'mrl.202405'],
}
/** Message key of how far the member is; empty where there is nothing to say. */
export const statusLabel = ({
  sectionType,
  finishStatus = 0,
}: Pick<CourseSection, 'sectionType' | 'finishStatus'>): string => (LABELS[sectionType] ?? OTHERS)[finishStatus] ?? ''

export type RowMark = 'play' | 'check' | 'lock' | ''
export interface RowState {
  /** It is the section in hand. */
  isRunning: boolean
  /** The course must be bought first. */
  needPay: boolean
  preview: boolean
}
export function markOf(section: CourseSection, { isRunning, needPay, preview }: RowState): RowMark {
  const isDone = isFinished(section)
  if (!section.lockIcon && isRunning) return 'play'
  if (!section.lockIcon && isDone) return 'check'
  if (needPay && !section.isTrialWatch) return 'lock'
  return section.lockIcon && !isDone && !preview ? 'lock' : ''
}

/** Where the member goes on: with the current section as long as it isn't running, then with the first open one after it that isn't finished. */
export function nextSection(
  chapters: readonly CourseChapter[],
  current: string,
  running = '',
): CourseSection | undefined {
  const all = chapters.flatMap(({ courseChapterSections }) => courseChapterSections)
  const isOpen = (section: CourseSection) => !section.lockIcon && !isFinished(section) && section.resourceId !== running
  const at = all.findIndex(({ resourceId }) => resourceId === current)
  return all.slice(Math.max(0, at)).find(isOpen) ?? all.find(isOpen)
}
