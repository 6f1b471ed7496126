import { useEventListener } from '@vueuse/core'
import { onActivated, onBeforeUnmount, onDeactivated, onMounted } from 'vue'
import { hasContainer } from '@/common/platform/container'
import { root } from '@/common/root'
import { useStudyStore } from '@/common/stores/study/study.store'
import { makeReadingTime, type ReadingTime } from './readingTime'

interface DocumentStudy {
  /** Links of subjects and plain files have no section and keep no study books. */
  isCounted: () => boolean
  sectionId: () => string
  /** Page from 1, for sections that have pages. */
  lessonLocation?: () => number
  /** Named by hosts to which the course's own rule doesn't apply. */
  frompage?: () => string | undefined
}

/** Only containers tell when they go to the background, and don't say it twice. */
const isPutAway = () => (hasContainer() ? !root.isResume : document.visibilityState === 'hidden')

/** Counts a section without a playing time as long as its page is open and in sight. */
export function useDocumentStudy({ isCounted, sectionId, lessonLocation, frompage }: DocumentStudy) {
  const study = useStudyStore()
  let time: ReadingTime | undefined
  let isResting = false

  function open(isBack: boolean): void {
    if (time || !isCounted()) return
    const id = sectionId()
    time = makeReadingTime({
      id,
      ofCourse: !frompage?.(),
      ...(lessonLocation && { more: () => ({ lessonLocation: lessonLocation() }) }),
    })
    isResting = false
    // Opened by its address, or after a reload, the section has no log yet.
    if (isBack || !study.logIds[id]) void time.goOn()
    else time.start()
    // Put away while it was loading.
    rest(isPutAway())
  }
  function close(isParting = false): void {
    void time?.end(isParting)
    time = undefined
  }
  function rest(isAway: boolean): void {
    if (!time || isAway === isResting) return
    isResting = isAway
    void (isAway ? time.rest() : time.goOn())
  }
  useEventListener(document, 'pause', () => rest(true))
  useEventListener(document, 'resume', () => rest(false))
  if (!hasContainer()) useEventListener(document, 'visibilitychange', () => rest(isPutAway()))
  useEventListener(window, 'pagehide', () => close(true))
  // The browser had only put the page aside.
  useEventListener(window, 'pageshow', ({ persisted }) => {
    if (persisted) open(true)
  })

  let hasLeft = false
  onMounted(() => open(false))
  onActivated(() => {
    if (hasLeft) open(true)
  })
  onDeactivated(() => {
    hasLeft = true
    close()
  })
  onBeforeUnmount(() => close())
  return { commitProgress: async (flush = false): Promise<void> => time?.commit(flush) }
}
