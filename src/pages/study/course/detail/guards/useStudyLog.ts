import { dispatch } from '@/common/dispatch'
import { alertBox } from '@/common/feedback/feedback'
import { tipsMap } from '@/common/format/tips'
import { t } from '@/common/i18n/i18n'
import { basePointNetRequest } from '@/common/reports/reports'
import { useStudyStore } from '@/common/stores/study/study.store'
import type { CoursePage } from '../coursePage'

const MOST_BOXES = 3

/** Registers the member for the course and opens the study log of the section in hand. */
export function useStudyLog({ state, source, params, player, isOpenPreview, stay }: CoursePage) {
  const study = useStudyStore()
  const mayStudy = () => state.canPlay && !isOpenPreview

  async function registerCourse(opensLog: boolean): Promise<void> {
    if (!mayStudy()) return
    if (!study.course.isRegisterCourse) {
      stay.since = Date.now()
      void basePointNetRequest({ action_type: 'learning', business_type: 'course', itemid: source.value.courseId })
    }
    const section = state.selectedSection?.id
    await dispatch('registerStudy', { ...source.value, homeConfigId: params.value.homeConfigId })
    study.SET_COURSE_REGISTERINFO(true)
    if (opensLog && section) await dispatch('startProgress', section)
  }

  /** For sections that don't play: their viewers send nothing without a log. */
  async function openLog(sectionId: string): Promise<void> {
    if (!mayStudy()) return
    if (!study.course.isRegisterCourse) await registerCourse(false)
    await dispatch('startProgress', sectionId)
  }

  /** Nothing that is learned now would count: the member hears of it and tries again, three times at most. */
  async function retryLog(sectionId: string): Promise<void> {
    for (let count = 0; count < MOST_BOXES && state.selectedSection?.id === sectionId; count++) {
      const playing = player.value
      if (playing) playing.needCommit = false
      playing?.pause?.()
      // Nobody would see the box.
      if (document.hidden) return
      await alertBox({ title: t(tipsMap.title), message: t('mrl.112947'), confirmButtonText: t(tipsMap.confirm) })
      try {
        await dispatch('startProgress', sectionId)
      } catch (failure) {
        console.warn('study log', failure)
        continue
      }
      if (player.value !== playing || !playing) return
      playing.needCommit = true
      playing.doPlay?.()
      return
    }
  }

  /** A medium is ready: from here its time counts in a log of its own. */
  async function restartLog(): Promise<void> {
    const { id } = state.selectedSection ?? {}
    if (!id) return
    player.value?.resetLearnTime?.()
    try {
      await dispatch('startProgress', id)
    } catch (failure) {
      console.warn('study log', failure)
      await retryLog(id)
    }
  }
  return { mayStudy, registerCourse, openLog, restartLog }
}
export type StudyLog = ReturnType<typeof useStudyLog>
