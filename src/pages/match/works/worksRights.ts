import type { JurySeat, WorkDetail } from '../shared/match.types'

export interface WorkAction {
  kind: 'jury' | 'audience' | 'vote'
  /** Scored or voted already. */
  isDone: boolean
  isDisabled: boolean
}

/** What the member may do with a work, by what the server says of them: judges score, all others are the audience. Where the jury has no say its members belong to it too, but never vote. */
export function actionsFor(work: WorkDetail, { isJury, score }: JurySeat): WorkAction[] {
  const { requireJudges, requireAudience, requireVoteFlag, isFinish } = work.competitionProcess ?? {}
  if (isFinish || work.processWorks?.review !== 1) return []
  const isOwn = Boolean(work.isOwn)
  const action = (kind: WorkAction['kind'], isDone: boolean, isClosed = false): WorkAction => ({
    kind,
    isDone,
    isDisabled: isOwn || isClosed,
  })
  if (isJury && requireJudges) return [action('jury', score != null)]
  const hasVoted = Boolean(work.hasVoted)
  return [
    ...(requireAudience ? [action('audience', Boolean(work.memberScoreRecord))] : []),
    ...(requireVoteFlag && !isJury ? [action('vote', hasVoted, hasVoted)] : []),
  ]
}
