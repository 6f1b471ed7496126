import { onScopeDispose } from 'vue'
import { commitDocument, makeCommitTimer } from '@/components/study/documents/documentCommits'
import type { CoursePage } from '../coursePage'

/** Time of a section that is open outside the page, in a reader or web view of the phone or another tab. */
export function useDocumentProgress({ state }: CoursePage) {
  async function commitEpubProgress(flush = false): Promise<void> {
    const { id = '', isCloud } = state.selectedSection ?? {}
    await commitDocument(id, { flush, isCloud, ofCourse: true })
  }
  const { start: setTimer, stop: cleanTimer } = makeCommitTimer(() => void commitEpubProgress())
  onScopeDispose(cleanTimer)

  return { commitEpubProgress, setTimer, cleanTimer }
}
export type DocumentProgress = ReturnType<typeof useDocumentProgress>
