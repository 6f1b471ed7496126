import { keepSectionInfo } from '@/bridge/offline/courseInfo'
import type { CourseSection } from '@/contracts/course'

/** What a downloaded section begins with when it is studied without a network. */
export function keepOfflineRecord(
  memberId: string,
  courseId: string,
  { resourceId, completedLocation, studyTotalTime = 0, lessonLocation }: CourseSection,
): void {
  keepSectionInfo(
    { memberId, courseId, resourceId },
    {
      completedLocation: completedLocation && completedLocation !== '[]' ? completedLocation : '[[0, 0]]',
      studyTime: studyTotalTime,
      lessonLocation,
    },
  )
}
