import { onActivated, onBeforeUnmount, onDeactivated, onMounted } from 'vue'
import { bus } from '@/common/bus'
import { dispatch } from '@/common/dispatch'
import { accessWay } from '@/common/platform/container'
import type { HttpFailure } from '@/common/request/http.types'
import { usePersistenceStore } from '@/common/stores/persistence/persistence.store'
import { useStudyStore } from '@/common/stores/study/study.store'
import { hasNewRule } from '../study/rules/courseRule'

const FIRST = 10_000
const EVERY = 60_000
const OTHER_DEVICE = 40920

interface DocumentStudy {
  /** Links of subjects and plain files have no section and keep no study books. */
  isCounted: () => boolean
  sectionId: () => string
  /** Page from 1, for sections that have pages. */
  lessonLocation?: () => number
  /** Named by hosts to which the course's own rule doesn't apply. */
  frompage?: () => string | undefined
}

/** Tells the study service how long a document section is open. */
export function useDocumentStudy({ isCounted, sectionId, lessonLocation, frompage }: DocumentStudy) {
  const study = useStudyStore()
  let timers: ReturnType<typeof setTimeout>[] = []
  let isOpen = false

  async function commitProgress(flush = false): Promise<void> {
    const id = sectionId()
    const logId = study.logIds[id]
    if (!isCounted() || !logId) return
    try {
      const answer = await dispatch('commitDocProgress', {
        encrypt: true, logId, accessWay: accessWay(), ...(lessonLocation && { lessonLocation: lessonLocation() }), ...(flush && { flush }),
        ...(!frompage?.() && hasNewRule(usePersistenceStore().courseRule) && { useNewRule: true }),
      })
      // Unless a newer log was opened meanwhile.
      if (answer?.studyTempLogId && study.logIds[id] === logId) study.SET_STUDY_LOG_ID({ key: id, val: answer.studyTempLogId })
    } catch (failure) {
      if (Number((failure as HttpFailure).body?.errorCode) === OTHER_DEVICE) bus.emit('antiBrushingCourse')
      else console.warn('document progress', failure)
    }
  }

  function stopTimer(): void {
    timers.forEach(clearTimeout)
    timers = []
  }
  function startTimer(): void {
    stopTimer()
    const tell = () => void commitProgress()
    timers = [setTimeout(tell, FIRST), setInterval(tell, EVERY)]
  }
  function pause(): void {
    stopTimer()
    void commitProgress()
  }
  /** The log ended while the app was away. */
  async function resume(): Promise<void> {
    await dispatch('startProgress', sectionId()).catch((error: unknown) => console.warn('study log', error))
    if (isOpen) startTimer()
  }

  function open(isBack: boolean): void {
    if (isOpen || !isCounted()) return
    isOpen = true
    // Opened by its address, or after a reload, the section has no log yet.
    if (isBack || !study.logIds[sectionId()]) void resume()
    else startTimer()
    document.addEventListener('pause', pause)
    document.addEventListener('resume', resume)
  }
  function close(): void {
    if (!isOpen) return
    isOpen = false
    stopTimer()
    document.removeEventListener('pause', pause)
    document.removeEventListener('resume', resume)
    void commitProgress(true)
  }
  let hasLeft = false
  onMounted(() => open(false))
  onActivated(() => { if (hasLeft) open(true) })
  onDeactivated(() => { hasLeft = true; close() })
  onBeforeUnmount(close)
  return { commitProgress }
}
