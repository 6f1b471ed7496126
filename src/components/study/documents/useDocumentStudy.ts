import { onActivated, onBeforeUnmount, onDeactivated, onMounted } from 'vue'
import { dispatch } from '@/common/dispatch'
import { useStudyStore } from '@/common/stores/study/study.store'
import { commitDocument, makeCommitTimer } from './documentCommits'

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
  let isOpen = false

  async function commitProgress(flush = false): Promise<void> {
    if (isCounted()) await commitDocument(sectionId(), { flush, ofCourse: !frompage?.(), ...(lessonLocation && { lessonLocation: lessonLocation() }) })
  }
  const timer = makeCommitTimer(() => void commitProgress())
  function pause(): void {
    timer.stop()
    void commitProgress()
  }
  /** The log ended while the app was away. */
  async function resume(): Promise<void> {
    await dispatch('startProgress', sectionId()).catch((error: unknown) => console.warn('study log', error))
    if (isOpen) timer.start()
  }

  function open(isBack: boolean): void {
    if (isOpen || !isCounted()) return
    isOpen = true
    // Opened by its address, or after a reload, the section has no log yet.
    if (isBack || !study.logIds[sectionId()]) void resume()
    else timer.start()
    document.addEventListener('pause', pause)
    document.addEventListener('resume', resume)
  }
  function close(): void {
    if (!isOpen) return
    isOpen = false
    timer.stop()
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
