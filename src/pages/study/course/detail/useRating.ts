/*
 * Keeps track of whether the member has rated the course, opens and closes the rating popup, and
 * spreads a new average to the stores. Two watchers drive it outside previews: one looks up an
 * earlier rating once the member is registered, the other asks for one when the required sections
 * are finished. Both feed `hasScore`, which stops the second from asking again.
 */
import { computed, ref, watch } from 'vue'
import { getRulesConfig } from '@/common/api/rules.api'
import { dispatch } from '@/common/dispatch'
import { toast } from '@/common/feedback/feedback'
import { t } from '@/common/i18n/i18n'
import { getLearnPlatform } from '@/common/identity/localUser'
import { whenDrawn } from '@/common/platform/whenDrawn'
import { quietly } from '@/common/quietly'
import { basePointNetRequest } from '@/common/reports/reports'
import { useHomeStore } from '@/common/stores/home/home.store'
import { useCourseListStore } from '@/common/stores/study/courseList.store'
import { useStudyStore } from '@/common/stores/study/study.store'
import { readText } from '@/common/stored'
import { isFinished } from '@/components/study/rules/sections'
import type { CoursePage } from './coursePage'
import type { MovingOn } from './movingOn/useMovingOn'

/** The member's rating of the course. */
export function useRating(
  { courseId, isPlain, isPreview, isOpenPreview }: CoursePage,
  popups: { score: boolean },
  { resume }: MovingOn,
) {
  const study = useStudyStore()
  const hasScore = ref(false)

  /** Not before it is rated. */
  const cantClose = ref(false)

  function open(mustRate = false): void {
    // Set anew at each opening, so a popup that the member opens by choice can be closed even
    // after one that demanded a rating.
    cantClose.value = mustRate
    if (study.course.isRegisterCourse) popups.score = true
    else toast(t('mrl.103315'), { duration: 1000 })
  }
  function close(): void {
    popups.score = false
    // Moving on is held while the popup is up, so closing has to set it going again.
    resume()
  }

  /** `average`: the course's, with this rating. Lists that show the course follow. */
  function changeScore(average: number): void {
    study.courseInfo.avgScore = average
    hasScore.value = true
    useCourseListStore().UPDATE_COURSE_LIST_ITEM({ id: courseId, next: (row) => (row.avgScore = average) })
    const { homeCourseList, searchCourseListSelectIndex } = useHomeStore()
    // The index may point at no row or at a different course, hence the check of the id before the
    // row is written.
    const row = homeCourseList[searchCourseListSelectIndex]
    // The search rates up to 10, the course's page up to 100.
    if (row?.id === courseId) row.avgScore = average / 10
    void basePointNetRequest({ action_type: 'score', business_type: 'course', itemid: courseId })
  }
  // `||=` only ever raises the flag: a look-up that comes back empty can't undo a rating given
  // meanwhile.
  const noteEarlier = (earlier: unknown): void => void (hasScore.value ||= Boolean(earlier))
  const findEarlier = async () => noteEarlier(await dispatch('componentsScore', courseId))

  /** Some companies want a rating as soon as all that is required is finished. Whoever has given one isn't asked again. */
  async function askAtTheEnd(): Promise<void> {
    const { COURSE_FINISH_SHOW_SCORE_WINDOW: rule } = await getRulesConfig({
      keys: 'COURSE_FINISH_SHOW_SCORE_WINDOW',
      orgId: getLearnPlatform().companyId,
    })
    if (!readText<unknown>(rule?.value, false) || hasScore.value) return
    // The earlier rating may not have been looked up yet, so it is fetched here before the member
    // is asked.
    await findEarlier()
    // The store may have moved to another course during the requests; the popup must not open for
    // that one.
    if (!hasScore.value && study.courseInfo.id === courseId) open(true)
  }
  const isThrough = computed(() => {
    const required = study.courseChapters
      .flatMap(({ courseChapterSections }) => courseChapterSections)
      .filter((section) => section.required === 1)
    // `every` is true for an empty list, so without the length check a course with no required
    // sections would count as finished at once.
    return study.courseInfo.id === courseId && required.length > 0 && required.every(isFinished)
  })
  if (!isPreview && !isOpenPreview) {
    // `immediate` also covers a course that is already finished when the page opens.
    if (!isPlain) watch(isThrough, (isIt) => isIt && quietly('rating at the end', askAtTheEnd()), { immediate: true })
    // Nobody else can have rated it.
    watch(
      () => study.courseInfo.id === courseId && study.course.isRegisterCourse,
      (isLearner) => isLearner && quietly('earlier rating', whenDrawn().then(findEarlier)),
      { immediate: true },
    )
  }

  return { hasScore, cantClose, noteEarlier, open, close, changeScore }
}
export type Rating = ReturnType<typeof useRating>
