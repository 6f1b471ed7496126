import type { CourseChapter, CourseInfo, CourseSection } from '@/contracts/course'

export const isFinished = ({ finishStatus = 0 }: Pick<CourseSection, 'finishStatus'>): boolean =>
  finishStatus === 2 || finishStatus === 4

const HIDDEN = -1
/** The best score in points; nothing without one. */
export function getExamRecordScore({
  topScore,
  showAnswerRule,
}: Pick<CourseSection, 'topScore' | 'showAnswerRule'>): string | undefined {
  if (topScore === undefined || topScore === null) return undefined
  return showAnswerRule === HIDDEN ? '- ' : String(Number((topScore / 100).toFixed(1)))
}

/** An unfinished compulsory section of an ordered chapter holds back whatever follows. */
export const isBlocking = (section: CourseSection, chapter: Pick<CourseChapter, 'learnSequence'>): boolean =>
  section.required === 1 && chapter.learnSequence === 1 && !isFinished(section)

export interface Place {
  chapter: CourseChapter
  section: CourseSection
}

/** The first section in catalogue order that plays this resource. */
export function findSection(chapters: readonly CourseChapter[], resourceId: string | undefined): Place | undefined {
  for (const chapter of chapters) {
    const section = chapter.courseChapterSections.find((one) => one.resourceId === resourceId)
    if (section) return { chapter, section }
  }
  return undefined
}

/** Where study begins: at the section studied last, else at the first one. Nothing in a course without sections. */
export function firstPlace({ courseChapters = [], studyProgress }: Partial<CourseInfo>): Place | undefined {
  const last = studyProgress?.currentResourceId
    ? findSection(courseChapters, studyProgress.currentResourceId)
    : undefined
  if (last) return last
  for (const chapter of courseChapters) {
    const [section] = chapter.courseChapterSections
    if (section) return { chapter, section }
  }
  return undefined
}

/** Marks what the order rules still keep closed: titled chapters of an ordered course, and sections of an ordered chapter. */
export function markLocks(chapters: readonly CourseChapter[], { addType, learnSequence }: Partial<CourseInfo>): void {
  let isChapterOpen = true
  for (const chapter of chapters) {
    chapter.lockIcon = addType === 2 && learnSequence === 1 && !isChapterOpen
    let isSectionOpen = true
    for (const section of chapter.courseChapterSections) {
      section.lockIcon = chapter.lockIcon || (chapter.learnSequence === 1 && !isSectionOpen)
      if (section.required === 1 && !isFinished(section)) isSectionOpen = isChapterOpen = false
    }
  }
}
