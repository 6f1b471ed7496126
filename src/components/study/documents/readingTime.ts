import { bus } from '@/common/bus'
import { dispatch } from '@/common/dispatch'
import { onSessionChange } from '@/common/identity/forget'
import { accessWay } from '@/common/platform/container'
import { codeOf } from '@/common/request/failure'
import { root } from '@/common/root'
import { usePersistenceStore } from '@/common/stores/persistence/persistence.store'
import { useStudyStore } from '@/common/stores/study/study.store'
import type { DocProgressCommit } from '@/contracts/studyProgress'
import { commitParting } from '../learned/learned.api'
import { makeLearnedTime } from '../learned/learnedTime'
import { showFinished } from '../learned/showFinished'
import { tellKept } from '../learned/tellKept'
import { hasNewRule } from '../rules/courseRule'

const FIRST = 10_000
const EVERY = 60_000
const WRITE = 1000
/** A phone that slept longer was not read. */
const LONGEST_PAUSE = 90_000
/** The service hears of a log that is opened later than that too late to time it. */
const SLOW = 1000
const OTHER_DEVICE = 40920

export interface ReadSection {
  id: string
  /** The course's own rule applies. */
  ofCourse: boolean
  /** Page or store of the file, as they are at the moment. */
  more?: () => Pick<DocProgressCommit, 'lessonLocation' | 'isCloud'>
}

/**
 * The study of a section without a playing time: it counts as long as it is open. The service times it itself, from the opening of the log
 * to each commit; the phone counts along, and tells the seconds where the service can't have heard of them in time.
 */
export function makeReadingTime({ id: sectionId, ofCourse, more }: ReadSection) {
  const study = useStudyStore()
  const { logIds } = study
  const learned = makeLearnedTime('doc')
  let read = 0
  let since = 0
  let isEnded = false
  /** Out of sight: its log is closed, so that the service times nothing more, whatever becomes of the page. */
  let isResting = false
  /** The service doesn't know how long this log was read. */
  let isOwed = false
  let timers: ReturnType<typeof setTimeout>[] = []

  function count(): void {
    const now = Date.now()
    if (since) read += Math.min(LONGEST_PAUSE, now - since)
    since &&= now
    learned.read(Math.floor(read / 1000))
  }
  function writeDown(flush = false): DocProgressCommit & { studyTime: number } {
    count()
    const logId = study.logIds[sectionId] ?? ''
    const useNewRule = ofCourse && hasNewRule(usePersistenceStore().courseRule)
    const commit = {
      encrypt: true as const,
      logId,
      accessWay: accessWay(),
      ...more?.(),
      ...(flush && { flush }),
      ...(useNewRule && { useNewRule }),
      studyTime: learned.totalOf(logId),
    }
    learned.keep(commit, sectionId)
    return commit
  }

  /** `isParting`: the page closes. */
  async function commit(flush = false, isParting = false): Promise<void> {
    // Another member has signed in since.
    if (study.logIds !== logIds) return
    const told = writeDown(flush)
    const { studyTime, ...timed } = told
    if (!told.logId || !root.isConnectNetwork) return void (isOwed = true)
    const sent = isOwed && studyTime ? told : timed
    if (isParting) return commitParting('doc', sent)
    try {
      const answer = await dispatch('commitDocProgress', sent)
      learned.accepted(told)
      isOwed = false
      if (study.logIds === logIds) showFinished(answer ?? {}, sectionId)
      const next = answer?.studyTempLogId
      // Unless a newer log was opened meanwhile.
      if (next && study.logIds[sectionId] === told.logId) study.SET_STUDY_LOG_ID({ key: sectionId, val: next })
    } catch (failure) {
      isOwed = true
      if (study.logIds !== logIds) return
      if (codeOf(failure) === OTHER_DEVICE) return bus.emit('antiBrushingCourse')
      console.warn('document progress', failure)
    }
  }

  function stop(): void {
    count()
    since = 0
    timers.forEach(clearTimeout)
    timers = []
  }
  /** Soon after it was opened, then once a minute. */
  function start(): void {
    stop()
    since = Date.now()
    timers = [
      setTimeout(() => void commit(), FIRST),
      setInterval(() => void commit(), EVERY),
      setInterval(writeDown, WRITE),
    ]
  }
  const endWatch = onSessionChange(stop)

  return {
    start,
    commit,
    /** The member looks elsewhere, and may not come back. */
    rest(): Promise<void> {
      stop()
      isResting = true
      return commit(true)
    },
    /** The former log has ended: the next one is opened while time goes on. */
    async goOn(): Promise<void> {
      if (isEnded) return
      isResting = false
      delete study.logIds[sectionId]
      start()
      const begun = since
      try {
        await dispatch('startProgress', sectionId)
        isOwed = Date.now() - begun > SLOW
        void tellKept(true)
      } catch (error) {
        console.warn('study log', error)
      }
    },
    /** The section closes; its log is over. */
    async end(isParting = false): Promise<void> {
      if (isEnded) return
      isEnded = true
      stop()
      endWatch()
      const ending = isResting ? undefined : commit(true, isParting)
      if (study.logIds === logIds) delete study.logIds[sectionId]
      learned.release()
      await ending
    },
  }
}
export type ReadingTime = ReturnType<typeof makeReadingTime>
