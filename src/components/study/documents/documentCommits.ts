import { bus } from '@/common/bus'
import { dispatch } from '@/common/dispatch'
import { accessWay } from '@/common/platform/container'
import type { HttpFailure } from '@/common/request/http.types'
import { usePersistenceStore } from '@/common/stores/persistence/persistence.store'
import { useStudyStore } from '@/common/stores/study/study.store'
import type { DocProgressCommit } from '@/contracts/studyProgress'
import { hasNewRule } from '../rules/courseRule'

const FIRST = 10_000
const EVERY = 60_000
const OTHER_DEVICE = 40920

interface DocumentCommit extends Pick<DocProgressCommit, 'lessonLocation' | 'isCloud'> {
  /** The member leaves the section. */
  flush: boolean
  /** The course's own rule applies. */
  ofCourse: boolean
}

/** Tells the study service that a section without a playing time is still open. Without a study log there is nothing to tell. */
export async function commitDocument(sectionId: string, { flush, ofCourse, ...more }: DocumentCommit): Promise<void> {
  const study = useStudyStore()
  const logId = study.logIds[sectionId]
  if (!logId) return
  const useNewRule = ofCourse && hasNewRule(usePersistenceStore().courseRule)
  try {
    const answer = await dispatch('commitDocProgress', { encrypt: true, logId, accessWay: accessWay(), ...more, ...(flush && { flush }), ...(useNewRule && { useNewRule }) })
    const next = answer?.studyTempLogId
    // Unless a newer log was opened meanwhile.
    if (next && study.logIds[sectionId] === logId) study.SET_STUDY_LOG_ID({ key: sectionId, val: next })
  } catch (failure) {
    if (Number((failure as HttpFailure).body?.errorCode) === OTHER_DEVICE) bus.emit('antiBrushingCourse')
    else console.warn('document progress', failure)
  }
}

/** Soon after a document was opened, then once a minute. */
export function makeCommitTimer(tell: () => void) {
  let timers: ReturnType<typeof setTimeout>[] = []
  function stop(): void {
    timers.forEach(clearTimeout)
    timers = []
  }
  function start(): void {
    stop()
    timers = [setTimeout(tell, FIRST), setInterval(tell, EVERY)]
  }
  return { start, stop }
}
