import { tipsMap } from '@/common/format/tips'
import type { CourseChapter, CourseInfo, CourseSection } from '@/contracts/course'
import { isFinished } from '@/components/study/rules/sections'

const isOpen = (section: CourseSection) => section.required === 1 && !isFinished(section)

/** Why a section may not start yet: the message key of the rule that holds it back. */
export function heldBackBy(
  course: Partial<CourseInfo>,
  chapters: readonly CourseChapter[],
  chapter: CourseChapter,
  section: CourseSection,
): string | undefined {
  const inChapter = chapter.courseChapterSections
  const at = inChapter.findIndex(({ id }) => id === section.id)
  if (chapter.learnSequence === 1 && inChapter.slice(0, Math.max(0, at)).some(isOpen))
    return tipsMap.courseSectionStudyTips
  const before = chapters.slice(
    0,
    Math.max(
      0,
      chapters.findIndex(({ id }) => id === chapter.id),
    ),
  )
  const isOrdered = course.addType === 2 && course.learnSequence === 1
  return isOrdered && before.some(({ courseChapterSections }) => courseChapterSections.some(isOpen))
    ? tipsMap.courseChapterStudyTips
    : undefined
}
