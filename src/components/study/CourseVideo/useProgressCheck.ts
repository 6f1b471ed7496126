/*
 * Asks the service once, on mount, whether the active section may be studied, and keeps the answer
 * in the two reactive flags it returns. Where no check is needed, hadCheckProgress is true from
 * the start and no request leaves.
 */
import { onMounted, reactive } from 'vue'
import { dispatch } from '@/common/dispatch'
import { alertBox } from '@/common/feedback/feedback'
import { tipsMap } from '@/common/format/tips'
import { t } from '@/common/i18n/i18n'
import { useStudyStore } from '@/common/stores/study/study.store'

/** Courses with face checks ask first whether the section may be studied here. Without an answer it may. */
export function useProgressCheck(isNeeded: () => boolean) {
  const state = reactive({ hadCheckProgress: !isNeeded(), disableCommitProgress: false })
  onMounted(async () => {
    if (state.hadCheckProgress) return
    const { courseId = '', id: sectionId = '' } = useStudyStore().activeSectionData
    const { result } = await dispatch('checkProgressApi', { courseId, sectionId }).catch((failure: unknown) => {
      console.warn('progress check', failure)
      return { result: true }
    })
    // After a refusal hadCheckProgress stays false and disableCommitProgress true until the page
    // reloads.
    state.disableCommitProgress = !result
    state.hadCheckProgress = result
    if (result) return
    await alertBox({ title: t(tipsMap.title), message: t('mrl.507051158913814528') })
    location.reload()
  })
  return state
}
