import { type Mark, TONES } from '@/common/format/marks'
import type { CompetitionDetail, CompetitionProcess } from './match.types'

const ENDED: Mark = { text: 'mrl.105074', tone: TONES.over }
export const currentStatusMap: Readonly<Record<number, Mark>> = {
  0: { text: 'mrl.295775403291840512', tone: TONES.toCome },
  1: { text: 'mrl.105058', tone: TONES.toCome },
  2: { text: 'mrl.105061', tone: TONES.running },
  3: ENDED,
  6: { text: 'mrl.105153', tone: TONES.special },
}
/** On cards whatever isn't open to members counts as ended. */
export const cardStatus = (status?: number): Mark => (status && currentStatusMap[status]) || ENDED

/** By the `reviewStatus` of an enrolment. */
export const registMap: Readonly<Record<number, Mark>> = {
  0: { text: 'mrl.295775862891089920', tone: TONES.waiting },
  1: { text: 'mrl.295775913696694272', tone: TONES.passed },
  2: { text: 'mrl.295775953056043008', tone: TONES.refused },
  3: { text: 'mrl.105205', tone: TONES.over },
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
  // Without an end enrolment stays open.
  const { registBegin = 0, registEnd = Infinity, competitionRegist: micRegist } = match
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
