import { ref } from 'vue'
import { toast } from '@/common/feedback/feedback'
import { t } from '@/common/i18n/i18n'
import { basePointNetRequest } from '@/common/reports/reports'
import { useHomeStore } from '@/common/stores/home/home.store'
import { useCourseListStore } from '@/common/stores/study/courseList.store'
import { useStudyStore } from '@/common/stores/study/study.store'
import type { CoursePage } from './coursePage'
import type { MovingOn } from './movingOn/useMovingOn'

/** The member's rating of the course. */
export function useRating({ courseId }: CoursePage, popups: { score: boolean }, { resume }: MovingOn) {
  const study = useStudyStore()
  const hasScore = ref(false)

  function open(): void {
    if (study.course.isRegisterCourse) popups.score = true
    else toast(t('mrl.103315'), { duration: 1000 })
  }
  function close(): void {
    popups.score = false
    resume()
  }

  /** `average`: the course's, with this rating. Lists that show the course follow. */
  function changeScore(average: number): void {
    study.courseInfo.avgScore = average
    hasScore.value = true
    useCourseListStore().UPDATE_COURSE_LIST_ITEM({ id: courseId, next: (row) => (row.avgScore = average) })
    const { homeCourseList, searchCourseListSelectIndex } = useHomeStore()
    const row = homeCourseList[searchCourseListSelectIndex]
    if (row) row.avgScore = average
    void basePointNetRequest({ action_type: 'score', business_type: 'course', itemid: courseId })
  }
  const noteEarlier = (earlier: unknown): void => void (hasScore.value = Boolean(earlier))
  return { hasScore, noteEarlier, open, close, changeScore }
}
export type Rating = ReturnType<typeof useRating>
