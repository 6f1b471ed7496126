import { dispatch } from '@/common/dispatch'
import type { HttpFailure } from '@/common/request/http.types'
import { root } from '@/common/root'
import { onSessionChange } from '@/common/session/session'
import type { VideoProgressCommit } from '@/contracts/studyProgress'

const PAUSE = 10_000
/** By study log. Told twice, the same time counts once. */
const waiting = new Map<string, VideoProgressCommit>()
let timer: ReturnType<typeof setTimeout> | undefined
// Nobody may study in another member's name.
onSessionChange(() => {
  waiting.clear()
  plan()
})

/** A server that is down or out of reach: whether it has counted is unknown. */
const isUnanswered = ({ status }: Partial<HttpFailure>): boolean => !status || status >= 500

export function settleCommit({ logId, studyTime }: VideoProgressCommit): void {
  const late = waiting.get(logId)
  if (late && late.studyTime <= studyTime) waiting.delete(logId)
  plan()
}

async function tellAgain(): Promise<void> {
  timer = undefined
  if (root.isConnectNetwork) await Promise.all([...waiting.values()].map((commit) => dispatch('commitVideoProgress', commit).then(() => settleCommit(commit), (failure: HttpFailure) => {
    console.warn('late progress', failure)
    if (!isUnanswered(failure)) settleCommit(commit)
  })))
  plan()
}
function plan(): void {
  if (waiting.size) timer ??= setTimeout(() => void tellAgain(), PAUSE)
  else timer = void clearTimeout(timer)
}

/** Tells progress again that no section looks after any more, until the service answers. */
export function commitLater(commits: readonly VideoProgressCommit[]): void {
  for (const commit of commits) waiting.set(commit.logId, commit)
  plan()
}
