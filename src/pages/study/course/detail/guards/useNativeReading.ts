import { dispatch } from '@/common/dispatch'
import { isAndroid } from '@/common/platform/platform'
import { quietly } from '@/common/quietly'
import { usePlayersStore } from '@/common/stores/study/players.store'
import type { ReadingTime } from '@/components/study/documents/readingTime'
import type { DocumentProgress } from './useDocumentProgress'

/** Android calls them around its readers; the other phones raise events. */
interface ReaderHooks {
  docPauseCallBack?: () => void
  docResumeCallBack?: () => void
  updateAndroidProgress?: () => void
}

function watchApp({ rest, goOn, commit }: ReadingTime): () => void {
  const pause = () => quietly('reading', rest())
  const resume = () => quietly('reading', goOn())
  if (isAndroid) {
    const hooks: ReaderHooks = {
      docPauseCallBack: pause,
      docResumeCallBack: resume,
      updateAndroidProgress: () => quietly('reading', commit()),
    }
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
export function useNativeReading(progress: DocumentProgress) {
  const players = usePlayersStore()

  /** `open` settles when the member closes the viewer. Links of the resource platform keep their own time. */
  return async function readNatively(open: () => Promise<unknown>, keepsTime = true): Promise<void> {
    const time = keepsTime ? progress.begin() : undefined
    const endWatch = time && watchApp(time)
    players.SET_USENATIVEOPENFLAG(true)
    try {
      await open()
    } finally {
      endWatch?.()
      players.SET_USENATIVEOPENFLAG(false)
      await time?.end()
      // The catalogue shows what has just been read.
      if (time) quietly('progress', dispatch('updateCourseProgress'))
    }
  }
}
