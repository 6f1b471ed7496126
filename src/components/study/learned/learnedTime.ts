import { memberId } from '@/common/identity/memberId'
import { randomId } from '@/common/randomId'
import { dropKept, inHand, keyOf, type KeptTime, type LearnedCommit, settleKept, writeKept } from './keptTime'
import { tellSoon } from './tellKept'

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
  /** Where it is written down while no log is open. */
  let draft = ''
  const own = new Set<string>()

  function write(key: string, commit: LearnedCommit, sectionId: string, accepted = 0): void {
    own.add(key)
    inHand.add(key)
    writeKept(key, { sectionId, kind, commit, accepted, since, at: Date.now() })
  }
  /** From here on they are told without this section. */
  function release(except?: string): void {
    for (const key of own) {
      if (key === except) continue
      own.delete(key)
      inHand.delete(key)
      tellSoon()
    }
  }

  return {
    /** How much the player has counted by now. */
    read(seconds: number): void {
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
    keep(commit: LearnedCommit, sectionId: string): void {
      owner ||= memberId()
      const { logId, studyTime } = commit
      if (!logId) {
        if (untold && owner) write((draft ||= keyOf(owner, randomId())), commit, sectionId)
        return
      }
      const log = logs.get(logId) ?? { seconds: 0, studyTime: 0, accepted: 0 }
      logs.set(logId, Object.assign(log, { seconds: log.seconds + untold, studyTime }))
      untold = 0
      const key = keyOf(owner, logId)
      if (owner && studyTime > log.accepted) write(key, commit, sectionId, log.accepted)
      if (draft) dropKept(draft)
      draft = ''
      // Another log is over, and nobody else would tell it.
      release(key)
    },
    accepted({ logId, studyTime }: LearnedCommit): void {
      const log = logs.get(logId)
      if (log) log.accepted = Math.max(log.accepted, studyTime)
      settleKept(keyOf(owner, logId), studyTime)
    },
    /** The service counts from 0 again. */
    dropped(logId: string): void {
      logs.delete(logId)
      dropKept(keyOf(owner, logId))
    },
    /** The section closes. */
    release: () => release(),
  }
}
