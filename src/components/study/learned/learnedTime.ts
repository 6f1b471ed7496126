import { memberId } from '@/common/identity/memberId'
import {
  dropKept,
  inHand,
  justLeft,
  keyOf,
  type KeptTime,
  type LearnedCommit,
  readKept,
  settleKept,
  writeKept,
} from './keptTime'
import { tellSoon } from './tellKept'

type Place = Pick<KeptTime, 'sectionId' | 'courseId'>
interface Log {
  seconds: number
  studyTime: number
  accepted: number
}

/**
 * Learned seconds of one open section, written down until the service has them. Within a study log it counts the largest total
 * that it was told, so what one log was told stays with it, and only what belongs to none goes to the next.
 */
export function makeLearnedTime(kind: KeptTime['kind']) {
  const logs = new Map<string, Log>()
  const since = Date.now()
  let owner = ''
  let counted = 0
  let untold = 0
  /** What is written down while no log is open. */
  let draft: { key: string; seconds: number } | undefined
  let last: { key: string; commit: LearnedCommit; place: Place } | undefined
  const own = new Set<string>()

  function write(key: string, commit: LearnedCommit, place: Place, accepted = 0): boolean {
    own.add(key)
    inHand.add(key)
    last = { key, commit, place }
    return writeKept(key, { ...place, memberId: owner, kind, commit, accepted, since, at: Date.now() })
  }
  function writeDraft(commit: LearnedCommit, place: Place): void {
    const key = draft?.key ?? keyOf(owner, `${since}-${Math.random().toString(36).slice(2)}`)
    draft = write(key, commit, place) ? { key, seconds: untold } : undefined
  }
  /** From here on they are told without this section. */
  function release(except?: string): void {
    for (const key of own) {
      if (key === except) continue
      own.delete(key)
      inHand.delete(key)
      const kept = readKept(key)
      if (!kept) continue
      writeKept(key, { ...kept, isLeft: true, at: Date.now() })
      justLeft.add(key)
      tellSoon()
    }
  }

  return {
    /** How much the player has counted by now. */
    read(seconds: number): void {
      // Another tab has told it in a log of its own.
      if (draft && !readKept(draft.key)) {
        untold = Math.max(0, untold - draft.seconds)
        draft = undefined
      }
      untold += Math.max(0, seconds - counted)
      counted = seconds
    },
    /** The player counts from 0 again. */
    playerRestarts: () => void (counted = 0),
    /** What a commit in this log has to say. */
    totalOf: (logId: string): number => (logs.get(logId)?.seconds ?? 0) + untold,
    /** The service lacks some of it. */
    isBehind: (): boolean => untold > 0 || [...logs.values()].some(({ studyTime, accepted }) => studyTime > accepted),

    /** Writes down what a commit says, whether it can be sent or not; without a log its `logId` is empty. */
    keep(commit: LearnedCommit, place: Place): void {
      owner ||= memberId()
      const { logId, studyTime } = commit
      if (!logId) {
        if (untold && owner) writeDraft(commit, place)
        return
      }
      const log = logs.get(logId) ?? { seconds: 0, studyTime: 0, accepted: 0 }
      logs.set(logId, Object.assign(log, { seconds: log.seconds + untold, studyTime }))
      untold = 0
      const key = keyOf(owner, logId)
      if (owner && studyTime > log.accepted) write(key, commit, place, log.accepted)
      if (draft) dropKept(draft.key)
      draft = undefined
      // Another log is over, and nobody else would tell it.
      release(key)
    },
    accepted({ logId, studyTime }: LearnedCommit): void {
      const log = logs.get(logId)
      if (log) log.accepted = Math.max(log.accepted, studyTime)
      settleKept(keyOf(owner, logId), studyTime)
      // The service is well: it may take the rest as well.
      tellSoon()
    },
    /** The service counts from 0 again. */
    dropped(logId: string): void {
      logs.delete(logId)
      dropKept(keyOf(owner, logId))
    },
    /** The sign-in is over, and the stores are empty already: the last seconds join what was written before. */
    sessionEnds(): void {
      if (!last || !untold) return
      const { key, commit, place } = last
      write(
        key,
        { ...commit, studyTime: commit.studyTime + untold - (draft?.seconds ?? 0) },
        place,
        logs.get(commit.logId)?.accepted,
      )
      untold = 0
      draft = undefined
    },
    /** The section closes. */
    release: () => release(),
  }
}
