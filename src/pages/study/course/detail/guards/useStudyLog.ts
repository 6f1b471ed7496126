import { until } from '@vueuse/core'
import { dispatch } from '@/common/dispatch'
import { alertBox } from '@/common/feedback/feedback'
import { tipsMap } from '@/common/format/tips'
import { t } from '@/common/i18n/i18n'
import { basePointNetRequest } from '@/common/reports/reports'
import { root } from '@/common/root'
import { useStudyStore } from '@/common/stores/study/study.store'
import type { CoursePage } from '../coursePage'

const MOST_BOXES = 3

/** Registers the member for the course and opens the study log of the section in hand. */
export function useStudyLog({ state, source, params, player, isOpenPreview, isPreview, stay }: CoursePage) {
  const study = useStudyStore()
  const mayStudy = () => state.canPlay && !isOpenPreview && !isPreview

  async function register(): Promise<void> {
    await dispatch('registerStudy', { ...source.value, homeConfigId: params.value.homeConfigId })
    study.SET_COURSE_REGISTERINFO(true)
  }

  async function registerCourse(opensLog: boolean): Promise<void> {
    if (!mayStudy()) return
    if (!study.course.isRegisterCourse) {
      stay.since = Date.now()
      void basePointNetRequest({ action_type: 'learning', business_type: 'course', itemid: source.value.courseId })
    }
    const section = state.selectedSection?.id
    if (opensLog && section) await startLog(section)
    else await register()
  }

  /** For sections that don't play: their viewers send nothing without a log. */
  async function openLog(sectionId: string): Promise<void> {
    if (!mayStudy()) return
    if (!study.course.isRegisterCourse) await registerCourse(false)
    await dispatch('startProgress', sectionId)
  }

  async function hasStarted(sectionId: string): Promise<boolean> {
    try {
      if (!study.course.isRegisterCourse) await register()
      await dispatch('startProgress', sectionId)
      return true
    } catch (failure) {
      console.warn('study log', failure)
      return false
    }
  }

  const starting = new Map<string, Promise<void>>()
  /** Registration and the loaded medium may ask for a log at the same time: the member is troubled once. */
  function startLog(sectionId: string): Promise<void> {
    const started = starting.get(sectionId) ?? untilStarted(sectionId).finally(() => starting.delete(sectionId))
    starting.set(sectionId, started)
    return started
  }

  /** Without a log nothing that is learned counts: the member hears of it and tries again, three times at most; then the section has to be opened anew. */
  async function untilStarted(sectionId: string): Promise<void> {
    const playing = player.value
    const isLeft = () => state.selectedSection?.id !== sectionId || player.value !== playing
    // What is on the phone plays all the same, and its log waits for the network.
    await until(() => root.isConnectNetwork).toBe(true)
    if (isLeft() || (await hasStarted(sectionId))) return
    if (playing) playing.needCommit = false
    for (let count = 0; count < MOST_BOXES; count++) {
      playing?.pause?.()
      await alertBox({ title: t(tipsMap.title), message: t('mrl.112947'), confirmButtonText: t(tipsMap.confirm) })
      if (!(await hasStarted(sectionId))) continue
      if (isLeft() || !playing) return
      playing.needCommit = true
      playing.doPlay?.()
      return
    }
    if (!isLeft()) Object.assign(state, { activePlayer: 'c-default', hasFailed: true })
  }

  /** A medium is ready: from here its time counts in a log of its own. */
  async function restartLog(): Promise<void> {
    const { id } = state.selectedSection ?? {}
    if (!id || !mayStudy()) return
    player.value?.resetLearnTime?.()
    await startLog(id)
  }
  return { mayStudy, registerCourse, openLog, restartLog }
}
export type StudyLog = ReturnType<typeof useStudyLog>
