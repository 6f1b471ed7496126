import type { CompetitionDetail, CompetitionProcess } from './match.types'
import type { Mark } from './workState'

const ENDED: Mark = { text: 'mrl.105074', tone: '' }
/** On cards; whatever they don't know counts as ended. */
const cardStatusMap: Record<number, Mark> = {
  1: { text: 'mrl.105058', tone: 'warn' },
  2: { text: 'mrl.105061', tone: 'theme' },
  3: ENDED,
  6: { text: 'mrl.105153', tone: '' },
}
export const cardStatus = (status?: number): Mark => cardStatusMap[status ?? -1] ?? ENDED

export const currentStatusMap: Readonly<Record<number, Mark>> = {
  0: { text: 'mrl.295775403291840512', tone: 'warn' },
  1: { text: 'mrl.105058', tone: 'warn' },
  2: { text: 'mrl.105061', tone: 'success' },
  3: ENDED,
  6: { text: 'mrl.105153', tone: 'theme' },
}

/** By the `reviewStatus` of an enrolment. */
export const registMap: Readonly<Record<number, Mark>> = {
  0: { text: 'mrl.295775862891089920', tone: 'warn' },
  1: { text: 'mrl.295775913696694272', tone: 'success' },
  2: { text: 'mrl.295775953056043008', tone: 'danger' },
  3: { text: 'mrl.105205', tone: '' },
}

/** The stage under way; a competition with one stage is always in that. */
export function currentProcess({ competitionProcesses = [], currentProcessId }: CompetitionDetail) {
  return competitionProcesses.length === 1
    ? competitionProcesses[0]
    : competitionProcesses.find(({ id }) => id === currentProcessId)
}
const hasBegun = ({ startTime, worksCommitBegin }: CompetitionProcess, now: number) =>
  (startTime !== undefined && now >= startTime) || (worksCommitBegin !== undefined && now >= worksCommitBegin)

/** What the member may do about an enrolment, and whether they are told of it at all. */
export function enrolment(match: CompetitionDetail, now: number) {
  const { registBegin = 0, registEnd = 0, competitionRegist: micRegist } = match
  const stage = currentProcess(match)
  const review = micRegist?.reviewStatus
  const signPass = review === 1
  const overlapTime = now >= registBegin && Boolean(stage && hasBegun(stage, now))
  return {
    signPass,
    inSignUp: registBegin <= now && now <= registEnd,
    /** The block shows: it goes when enrolment is over, and once an accepted member can begin. */
    inSignEnd: match.requireRegist === 1 && !(signPass && overlapTime) && now <= registEnd,
    canCancel: review === 0 || signPass,
    regBtnTitle: review === 2 || review === 3 ? 'mrl.104349' : 'mrl.105139',
  }
}
