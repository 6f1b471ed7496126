import { dispatch } from '@/common/dispatch'
import { isAndroid } from '@/common/platform/platform'
import { root } from '@/common/root'
import { usePlayersStore } from '@/common/stores/study/players.store'
import type { CoursePage } from '../coursePage'
import { quietly } from '../quietly'
import { phoneClock, type ReadingClock, serviceClock } from './readingClocks'
import type { DocumentProgress } from './useDocumentProgress'

/** Android calls them around its readers; the other phones raise events. */
interface ReaderHooks { docPauseCallBack?: () => void; docResumeCallBack?: () => void; updateAndroidProgress?: () => void }

function watchApp({ rest, goOn, tell }: ReadingClock): () => void {
  const pause = () => quietly('reading', Promise.resolve(rest()))
  const resume = () => quietly('reading', Promise.resolve(goOn()))
  if (isAndroid) {
    const hooks: ReaderHooks = { docPauseCallBack: pause, docResumeCallBack: resume, updateAndroidProgress: tell }
    Object.assign(window, hooks)
    return () => Object.keys(hooks).forEach((name) => Reflect.deleteProperty(window, name))
  }
  document.addEventListener('pause', pause)
  document.addEventListener('resume', resume)
  return () => {
    document.removeEventListener('pause', pause)
    document.removeEventListener('resume', resume)
  }
}

/** Keeps time while a reader or web view of the phone lies over the page. */
export function useNativeReading({ state }: CoursePage, progress: DocumentProgress) {
  const players = usePlayersStore()

  /** `open` settles when the member closes the viewer. Links of the resource platform keep their own time. */
  return async function readNatively(open: () => Promise<unknown>, keepsTime = true): Promise<void> {
    const section = state.selectedSection
    const clock = section && keepsTime ? (root.isConnectNetwork ? serviceClock(section, progress) : phoneClock(section)) : undefined
    const endWatch = clock && watchApp(clock)
    players.SET_USENATIVEOPENFLAG(true)
    try {
      await open()
    } finally {
      endWatch?.()
      players.SET_USENATIVEOPENFLAG(false)
      await clock?.end()
      // The catalogue shows what has just been read.
      if (clock) quietly('progress', dispatch('updateCourseProgress'))
    }
  }
}
