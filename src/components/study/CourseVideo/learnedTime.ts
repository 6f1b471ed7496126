import type { VideoProgressCommit } from '@/contracts/studyProgress'

/**
 * Keeps learned seconds until the service has them. Within a study log it counts the largest total that it was told,
 * so what one log was told stays with it, and only what nobody was told of goes to the next.
 */
export function makeLearnedTime() {
  const logs = new Map<string, { seconds: number; commit?: VideoProgressCommit }>()
  let counted = 0
  let untold = 0
  return {
    /** How much the player has counted by now. */
    read(seconds: number): void {
      untold += Math.max(0, seconds - counted)
      counted = seconds
    },
    /** The player counts from 0 again. */
    playerRestarts: () => void (counted = 0),
    hasUntold: () => untold > 0,
    /** For whoever tells them in another way. */
    takeUntold(): number {
      const seconds = untold
      untold = 0
      return seconds
    },
    /** What a commit in this log has to say. */
    totalOf: (logId: string): number => (logs.get(logId)?.seconds ?? 0) + untold,
    told(commit: VideoProgressCommit): void {
      logs.set(commit.logId, { seconds: this.totalOf(commit.logId), commit })
      untold = 0
    },
    accepted(commit: VideoProgressCommit): void {
      const log = logs.get(commit.logId)
      if (log?.commit === commit) log.commit = undefined
    },
    /** The service counts from 0 again. */
    dropped: (logId: string) => void logs.delete(logId),
    /** Last commits of all logs but this one that the service hasn't accepted, once. */
    takeUnaccepted(current?: string): VideoProgressCommit[] {
      const taken: VideoProgressCommit[] = []
      for (const [logId, log] of logs) {
        if (logId === current || !log.commit) continue
        taken.push(log.commit)
        log.commit = undefined
      }
      return taken
    },
  }
}
