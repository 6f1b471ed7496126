import { dispatch } from '@/common/dispatch'
import { isAndroid } from '@/common/platform/platform'
import { usePlayersStore } from '@/common/stores/study/players.store'
import type { CoursePage } from '../coursePage'
import { quietly } from '../quietly'
import type { DocumentProgress } from './useDocumentProgress'

/** Android calls them around its readers; the other phones raise events. */
interface ReaderHooks { docPauseCallBack?: () => void; docResumeCallBack?: () => void; updateAndroidProgress?: () => void }

/** Keeps time while a reader or web view of the phone lies over the page. */
export function useNativeReading({ state }: CoursePage, { commitEpubProgress, setTimer, cleanTimer }: DocumentProgress) {
  const players = usePlayersStore()

  /** What was studied until now is told: the app may not come back. */
  function pauseEvent(): void {
    cleanTimer()
    void commitEpubProgress()
  }
  /** The time away doesn't count: a new log begins. */
  async function resumeEvent(): Promise<void> {
    const { id } = state.selectedSection ?? {}
    if (!players.useNativeOpenFlag || !id) return
    await dispatch('startProgress', id)
    if (players.useNativeOpenFlag) setTimer()
  }
  const resume = () => quietly('study log', resumeEvent())

  function watchApp(): () => void {
    if (isAndroid) {
      const hooks: ReaderHooks = { docPauseCallBack: pauseEvent, docResumeCallBack: resume, updateAndroidProgress: () => void commitEpubProgress() }
      Object.assign(window, hooks)
      return () => Object.keys(hooks).forEach((name) => Reflect.deleteProperty(window, name))
    }
    document.addEventListener('pause', pauseEvent)
    document.addEventListener('resume', resume)
    return () => {
      document.removeEventListener('pause', pauseEvent)
      document.removeEventListener('resume', resume)
    }
  }

  /** `open` settles when the member closes the viewer. Links of the resource platform keep their own time. */
  async function study(open: () => Promise<unknown>, keepsTime = true): Promise<void> {
    players.SET_USENATIVEOPENFLAG(true)
    const end = keepsTime ? watchApp() : undefined
    if (keepsTime) setTimer()
    try {
      await open()
    } finally {
      end?.()
      cleanTimer()
      // The rule of one device may have closed it, and told the time.
      const isOpen = players.useNativeOpenFlag
      players.SET_USENATIVEOPENFLAG(false)
      if (isOpen && keepsTime) await commitEpubProgress(true)
    }
  }
  return study
}
