import { dispatch } from '@/common/dispatch'
import { quietly } from '@/common/quietly'
import { useStudyStore } from '@/common/stores/study/study.store'
import { isFinished } from '@/components/study/rules/sections'
import type { VideoProgressAnswer } from '@/contracts/studyProgress'

/** A commit has finished its section: the catalogue shows it, and opens what waited for it. */
export function showFinished({ finishStatus }: Pick<VideoProgressAnswer, 'finishStatus'>, sectionId: string): void {
  const known = useStudyStore()
    .courseChapters.flatMap(({ courseChapterSections }) => courseChapterSections)
    .find(({ id }) => id === sectionId)
  if (known && !isFinished(known) && isFinished({ finishStatus })) quietly('progress', dispatch('updateCourseProgress'))
}
