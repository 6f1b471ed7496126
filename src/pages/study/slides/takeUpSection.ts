import { dispatch } from '@/common/dispatch'
import { usePlayersStore } from '@/common/stores/study/players.store'
import { useStudyStore } from '@/common/stores/study/study.store'
import { parseStretches, resetCanvasArray, startStretches } from '@/components/study/rules/watched'
import type { CourseSection } from '@/contracts/course'

/** What was heard of a section, second by second: the player goes on marking in it. */
export function markHeard({ totalTime = 0 }: Partial<CourseSection>, stretches: string): void {
  usePlayersStore().SET_CANVAS_ARRAY(resetCanvasArray(totalTime, parseStretches(stretches)))
}

/** The course page has the section in hand already; after a reload it comes with its course again. */
export async function takeUpSection(courseId: string, sectionId: string): Promise<void> {
  const study = useStudyStore()
  if (study.currentSection === sectionId) return
  const [{ courseChapters }] = await Promise.all([dispatch('getCourseInfo', { courseId }), dispatch('getCourseRule')])
  const chapter = courseChapters.find(({ courseChapterSections }) =>
    courseChapterSections.some(({ id }) => id === sectionId),
  )
  const section = chapter?.courseChapterSections.find(({ id }) => id === sectionId)
  if (!chapter || !section) throw new Error(`no section ${sectionId}`)
  study.SET_ACTIVE_SECTION_DATA(section)
  study.SET_ACTIVE_CHAPTER(chapter.id)
  study.SET_ACTIVE_SECTION(section.resourceId)
  markHeard(section, startStretches(section))
  usePlayersStore().SET_PREV_COMPLETEDLOCATION(section.completedLocation || '[]')
}
