import { onScopeDispose } from 'vue'
import { makeReadingTime, type ReadingTime } from '@/components/study/documents/readingTime'
import type { CoursePage } from '../coursePage'

/** Time of a section that is open outside the page, in a reader or web view of the phone or another tab. */
export function useDocumentProgress({ state, isPreview }: CoursePage) {
  let time: ReadingTime | undefined
  async function end(): Promise<void> {
    const ending = time?.end()
    time = undefined
    await ending
  }
  onScopeDispose(end)

  return {
    begin(): ReadingTime | undefined {
      void end()
      const { id, isCloud } = state.selectedSection ?? {}
      if (!id || isPreview) return undefined
      time = makeReadingTime({ id, ofCourse: true, more: () => ({ isCloud }) })
      time.start()
      return time
    },
    end,
  }
}
export type DocumentProgress = ReturnType<typeof useDocumentProgress>
