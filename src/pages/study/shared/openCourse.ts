import type { Actions } from '@/common/dispatch'
import { showFailure } from '@/common/feedback/feedback'
import { masked } from '@/common/feedback/masked'
import { browseDetailApp } from '@/common/guests/guests'
import { openPage } from '@/common/navigation/navigation'
import { stillHere } from '@/common/navigation/stillHere'
import type { OpenCourse } from '@/contracts/courseActions'
import { loadAhead } from './courseInfo'

const COURSE = 1

/** Asks first, so that a course that the member may not open is refused where they are. */
export const validateCourseInfo: Actions['validateCourseInfo'] = async (course) => {
  const { courseId, type, isRequired, sourceId } = course
  if (browseDetailApp(COURSE)) return
  try {
    await masked(async () => {
      await stillHere(loadAhead({ courseId, type, isRequired, sourceId }))
      await openPage(targetOf(course), { replace: course.notAddHistoryRecord })
    })
  } catch (failure) {
    showFailure(failure)
  }
}

/** A file of another course says nothing about this one. */
function targetOf({
  courseId,
  type,
  isRequired,
  sourceId,
  classId,
  knowledgePaymentEnable,
  sourceCourseOptions = {},
  entrance,
  homeConfigId,
  isSupervise,
  isCoursePreview,
  jumpFrom,
}: OpenCourse) {
  const { courseId: fileOf = courseId, ...file } = sourceCourseOptions
  return {
    name: 'course-detail-index',
    params: {
      id: courseId,
      type,
      isRequired,
      sourceId,
      knowledgePaymentEnable,
      jumpFrom,
      ...(fileOf === courseId && file),
    },
    query: {
      classId,
      entrance,
      homeConfigId,
      isSupervise: isSupervise ? 'true' : undefined,
      isCoursePreview: isCoursePreview ? 'true' : undefined,
    },
  }
}
