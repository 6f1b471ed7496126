import { tipsMap } from '@/common/format/tips'
import { isBlocking } from '@/components/study/rules/sections'
import type { CourseChapter, CourseSection } from '@/contracts/course'

/** Why a section may not start yet: the message key of the rule that holds it back. */
export function heldBackBy(chapter: CourseChapter, section: CourseSection): string | undefined {
  const sections = chapter.courseChapterSections
  const at = sections.findIndex(({ id }) => id === section.id)
  if (sections.slice(0, Math.max(0, at)).some((one) => isBlocking(one, chapter))) return tipsMap.courseSectionStudyTips
  return chapter.lockIcon ? tipsMap.courseChapterStudyTips : undefined
}
