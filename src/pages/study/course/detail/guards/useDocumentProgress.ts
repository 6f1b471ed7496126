import { onScopeDispose } from 'vue'
import { bus } from '@/common/bus'
import { dispatch } from '@/common/dispatch'
import { accessWay } from '@/common/platform/container'
import type { HttpFailure } from '@/common/request/http.types'
import { usePersistenceStore } from '@/common/stores/persistence/persistence.store'
import { useStudyStore } from '@/common/stores/study/study.store'
import { hasNewRule } from '@/components/study/rules/courseRule'
import type { CoursePage } from '../coursePage'

const FIRST = 10_000
const EVERY = 60_000
const OTHER_DEVICE = 40920

/** Time of a section that is open outside the page, in a reader or web view of the phone or another tab. */
export function useDocumentProgress({ state }: CoursePage) {
  const study = useStudyStore()
  let timers: ReturnType<typeof setTimeout>[] = []

  async function commitEpubProgress(flush = false): Promise<void> {
    const { id = '', isCloud } = state.selectedSection ?? {}
    const logId = study.logIds[id]
    if (!logId) return
    try {
      const answer = await dispatch('commitDocProgress', {
        encrypt: true, logId, accessWay: accessWay(), isCloud, ...flush && { flush }, ...hasNewRule(usePersistenceStore().courseRule) && { useNewRule: true },
      })
      const next = answer?.studyTempLogId
      // Unless a newer log was opened meanwhile.
      if (next && study.logIds[id] === logId) study.SET_STUDY_LOG_ID({ key: id, val: next })
    } catch (failure) {
      if (Number((failure as HttpFailure).body?.errorCode) === OTHER_DEVICE) bus.emit('antiBrushingCourse')
      else console.warn('document progress', failure)
    }
  }

  function cleanTimer(): void {
    timers.forEach(clearTimeout)
    timers = []
  }
  function setTimer(): void {
    cleanTimer()
    const tell = () => void commitEpubProgress()
    timers = [setTimeout(tell, FIRST), setInterval(tell, EVERY)]
  }
  onScopeDispose(cleanTimer)

  return { commitEpubProgress, setTimer, cleanTimer }
}
export type DocumentProgress = ReturnType<typeof useDocumentProgress>
