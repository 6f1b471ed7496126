import { onScopeDispose, reactive } from 'vue'
import { dispatch } from '@/common/dispatch'
import { alertBox } from '@/common/feedback/feedback'
import { tipsMap } from '@/common/format/tips'
import { t } from '@/common/i18n/i18n'
import { quietly } from '@/common/quietly'
import type { HttpFailure } from '@/common/request/http.types'
import { whenRules } from '@/common/session/session'
import { useStudyStore } from '@/common/stores/study/study.store'
import { useSysStore } from '@/common/stores/sys/sys.store'
import type { CoursePage } from '../coursePage'
import { getRestTime, setRestTime } from './outsideRest'

const RESOURCE_PLATFORM = 10
const TOO_EARLY = 40919
const PAUSE = 59

/** How links of this course keep time: 1 the page does; else the resource platform does, and its progress is fetched. */
export function displayRule(): number {
  const { courseInfo, resourceStudyConfig } = useStudyStore()
  if (courseInfo.source !== RESOURCE_PLATFORM) return 1
  // The entrance of the platform names the company whose rule holds.
  return (
    Number(
      resourceStudyConfig.courseShowRule ??
        useSysStore().rule<{ courseShowRule?: number | string }>('RESOURCE_STUDY_CONFIG')?.courseShowRule,
    ) || 1
  )
}

/** Progress of courses that are studied on the resource platform. */
export function useOutsideProgress({ courseId }: CoursePage) {
  const study = useStudyStore()
  const state = reactive({ restTime: 0, isLoading: false })
  let outTimer: ReturnType<typeof setInterval> | undefined
  const stop = () => clearInterval(outTimer)
  onScopeDispose(stop)

  function setCourseTimer(restTime: number): void {
    stop()
    state.restTime = restTime
    if (restTime) outTimer = setInterval(() => --state.restTime <= 0 && stop(), 1000)
  }

  /** After a link was closed. */
  async function fetchProgress(): Promise<void> {
    await dispatch('updateClientProgress', {
      resourceId: courseId,
      resourceType: 1,
      type: study.courseInfo.learnSequence === 1 ? 1 : 2,
    })
    await dispatch('updateCourseProgress')
  }

  /** The member asks for it, once a minute at most. */
  async function refreshProgress(): Promise<void> {
    setCourseTimer(PAUSE)
    // A page that is loaded anew isn't left.
    setRestTime(courseId, PAUSE)
    state.isLoading = true
    let message = 'mrl.226834928829075456'
    try {
      await dispatch('updateClientProgress', { resourceId: courseId, resourceType: 1, type: 1 })
      await dispatch('updateCourseProgress')
    } catch (failure) {
      message =
        Number((failure as HttpFailure).body?.errorCode) === TOO_EARLY
          ? 'mrl.226839557759438848'
          : 'mrl.226835783749865472'
    } finally {
      state.isLoading = false
    }
    await alertBox({ title: t(tipsMap.title), message: t(message) })
  }

  return {
    state,
    fetchProgress,
    refreshProgress,
    isOffered: () => displayRule() !== 1,
    /** The company's rule may come after a page that was opened by its address. */
    enter: () =>
      quietly(
        'rest time',
        whenRules().then(() => displayRule() !== 1 && setCourseTimer(getRestTime(courseId))),
      ),
    leave(): void {
      stop()
      if (displayRule() !== 1) setRestTime(courseId, state.restTime)
    },
  }
}
export type OutsideProgress = ReturnType<typeof useOutsideProgress>
