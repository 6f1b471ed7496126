import { memberId } from '@/bridge/offline/member'
import { bus } from '@/common/bus'
import { dispatch } from '@/common/dispatch'
import type { HttpFailure } from '@/common/request/http.types'
import { root } from '@/common/root'
import { onSessionChange } from '@/common/session/session'
import { usePlayersStore } from '@/common/stores/study/players.store'
import { useStudyStore } from '@/common/stores/study/study.store'
import { learnedIntervals, parseStretches } from '@/components/study/rules/watched'
import type { VideoProgressAnswer, VideoProgressCommit } from '@/contracts/studyProgress'

const PAUSE = 10_000
/** By study log. Told twice, the same time counts once. */
const waiting = new Map<string, VideoProgressCommit>()
let timer: ReturnType<typeof setTimeout> | undefined
// Nobody may study in another member's name: what the phone keeps waits until its own member is back.
onSessionChange(() => {
  waiting.clear()
  plan()
})

/** The app may be closed, or loaded anew, before the service has answered. */
const kept = () => `${memberId()}_lateProgress`
function keep(): void {
  if (waiting.size) localStorage.setItem(kept(), JSON.stringify([...waiting.values()]))
  else localStorage.removeItem(kept())
  plan()
}

/** A server that is down or out of reach, or a sign-in that has run out: whether it has counted is unknown. */
const isUnanswered = ({ status }: Partial<HttpFailure>): boolean => !status || status === 401 || status >= 500

export function settleCommit({ logId, studyTime }: VideoProgressCommit): void {
  const late = waiting.get(logId)
  if (!late || late.studyTime > studyTime) return
  waiting.delete(logId)
  keep()
}

/** The member may be back in the section: its bar shows what was told late as well. */
function show({ completedLocation, resourceId }: VideoProgressAnswer): void {
  const { activeSection, activeSectionData } = useStudyStore()
  if (!completedLocation || resourceId !== activeSection) return
  const players = usePlayersStore()
  for (const [start, span] of parseStretches(completedLocation)) players.canvasArray.fill(1, start, start + span + 1)
  players.SET_PREV_COMPLETEDLOCATION(completedLocation)
  bus.emit('drawStudyBar', { completedLocation: learnedIntervals(players.canvasArray), totalTime: activeSectionData.totalTime ?? 0 })
}

async function tell(commit: VideoProgressCommit): Promise<void> {
  try {
    const answer = await dispatch('commitVideoProgress', commit)
    settleCommit(commit)
    show(answer ?? {})
  } catch (failure) {
    console.warn('late progress', failure)
    if (!isUnanswered(failure as HttpFailure)) settleCommit(commit)
  }
}
async function tellAgain(): Promise<void> {
  timer = undefined
  if (root.isConnectNetwork) await Promise.all([...waiting.values()].map(tell))
  plan()
}
function plan(): void {
  if (waiting.size) timer ??= setTimeout(() => void tellAgain(), PAUSE)
  else timer = void clearTimeout(timer)
}

/** Tells progress again that no section looks after any more, until the service answers. */
export function commitLater(commits: readonly VideoProgressCommit[]): void {
  if (!commits.length) return
  for (const commit of commits) waiting.set(commit.logId, commit)
  keep()
}

/** Tells what was left when the app was closed. */
export function takeUpCommits(): void {
  if (waiting.size) return
  for (const commit of JSON.parse(localStorage.getItem(kept()) ?? '[]') as VideoProgressCommit[]) waiting.set(commit.logId, commit)
  if (waiting.size) void tellAgain()
}
