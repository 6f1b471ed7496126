import { type Mark, TONES } from '@/common/format/marks'
import type {
  CompetitionWork,
  OwnStage,
  OwnStageWork,
  ProcessWorks,
  PublishRecord,
  WorksStageRecord,
} from './match.types'

export const AWARDED = 7
/** The states of a work, the same on all pages; `{ text }` is translated where it is drawn. */
export const workMap: Readonly<Record<number, Mark>> = {
  0: { text: 'mrl.105078', tone: TONES.waiting },
  1: { text: 'mrl.104897', tone: TONES.passed },
  2: { text: 'mrl.295766396430848000', tone: TONES.refused },
  3: { text: 'mrl.104934', tone: TONES.over },
  4: { text: 'mrl.295764627067899904', tone: TONES.waiting },
  5: { text: 'mrl.104918', tone: TONES.passed },
  6: { text: 'mrl.104919', tone: TONES.over },
  [AWARDED]: { text: 'mrl.295764812934287360', tone: TONES.special },
}
/** How the work came into the competition. */
export const sourceTypeMap: Readonly<Record<number, string>> = {
  0: 'mrl.295765204560646144',
  1: 'mrl.295766851626078208',
}

interface Judged {
  competitionPrize?: CompetitionWork['competitionPrize']
  /** Its stage scores works. */
  workScoreLimit?: unknown
  isFinish?: number
  entry?: Partial<ProcessWorks>
  /** What the stage has told so far, where the service says it. */
  processPublishRecord?: PublishRecord | null
}
function stateOf({
  competitionPrize,
  workScoreLimit,
  isFinish,
  entry,
  processPublishRecord,
}: Judged): number | undefined {
  if (competitionPrize?.name) return AWARDED
  const { review, result } = entry ?? {}
  if (review !== 1) return review
  if (isFinish && isPublished(processPublishRecord?.publishResultFlag)) return result === 1 ? 5 : 6
  return workScoreLimit ? 4 : 1
}

/** A work in a list of its own. */
export const micStatusVal = (work: CompetitionWork): number | undefined =>
  stateOf({ ...work, isFinish: work.competitionProcess?.isFinish, entry: work.processWorks })
/** One of the member's works, within the stage that it is shown in. */
export const ownWorkState = (entry: OwnStageWork, stage: OwnStage): number | undefined =>
  stateOf({ ...stage, competitionPrize: entry.competitionPrize, entry })

/** A work in one stage of its history. While the jury works, and until the results are told, nobody has passed or failed. */
export function statusVal({
  competitionPrize,
  result,
  competitionProcess,
  processPublishRecord,
}: Omit<WorksStageRecord, 'id'>): number | undefined {
  if (!isSet(processPublishRecord?.publishResultFlag)) return undefined
  if (competitionPrize?.name) return AWARDED
  if (result === 1) return 5
  return result === 2 || competitionProcess?.isFinish ? 6 : undefined
}

/** What the work's own page says of it: a prize, passed, not passed. Nothing before the stage has told its results. */
export function resultOf(work: CompetitionWork): number | undefined {
  if (!isSet(work.processPublishRecord?.publishResultFlag)) return undefined
  if (work.competitionPrize?.name) return AWARDED
  const { review, result } = work.processWorks ?? {}
  return review === 1 && result ? (result === 1 ? 5 : 6) : undefined
}

/** Among the winners of a stage: 0 and no result at all are still being scored. */
export function awardState({ competitionPrize, competitionProcess, processWorks }: CompetitionWork) {
  if (competitionPrize?.name) return AWARDED
  return competitionProcess?.isFinish ? 4 + (processWorks?.result ?? 0) : undefined
}

const isSet = (flag?: number | string): boolean => Number(flag) === 1
/** Scores and opinions of a stage are shown unless it says no. */
export const isPublished = (flag?: number | string | null): boolean => flag == null || isSet(flag)
/** Whether the page with what the jury wrote has something to show: in a stage that the jury judges, to itself or once that is told. */
export const hasOpinions = (
  { competitionProcess, processPublishRecord }: Pick<WorksStageRecord, 'competitionProcess' | 'processPublishRecord'>,
  isJury = false,
): boolean =>
  Boolean(competitionProcess?.requireJudges) && (isJury || isPublished(processPublishRecord?.publishEvaluateFlag))

/** 850 is 8.5, 800 is 8. */
export const scoreText = (hundredths?: number | null): string => String(Number(((hundredths ?? 0) / 100).toFixed(1)))
/** Covers that the server puts in itself are none. */
export const coverOf = ({ coverPath }: { coverPath?: string }): string =>
  coverPath?.startsWith('images/') ? '' : (coverPath ?? '')
