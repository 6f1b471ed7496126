/*
 * Turns the raw competitions, stages and works of the book into the records that the pages read.
 * The handlers get the book through bookOf and pass its objects to the record functions;
 * workDetail builds on workRecord, and all results, prizes and averages go through outcome and
 * scores, which look at the flags of the stage. A field added to a record must respect these flags
 * too.
 */
import type { GuestCall } from '~/local/site/types'
import type { CompetitionProcess, WorkDetail, WorksStageRecord } from '../shared/match.types'
import { makeMatchBook, type MatchBook } from './matchBook'
import type { Competition, Entry, Stage, Work } from './samples'

export function bookOf({ state }: Pick<GuestCall, 'state'>): MatchBook {
  const book = state('competitions', makeMatchBook)
  // No timer runs: whatever has waited long enough is accepted when somebody next asks for the
  // book. Asking several times in one request does no harm, since this only moves what waits to
  // accepted.
  book.passWaiting()
  return book
}

const average = (scores: Record<string, number>): number => {
  const all = Object.values(scores)
  // Without scores this is 0 instead of a division by zero. Scores of 850 and 901 make 875.5,
  // rounded to 876, so the result stays in whole hundredths.
  return all.length ? Math.round(all.reduce((sum, score) => sum + score, 0) / all.length) : 0
}

export function competitionRecord(call: GuestCall, competition: Competition) {
  const { regists, works } = bookOf(call)
  // The unused names only take these fields out of the record; whoever needs them adds them back.
  const { stages: _, types: __, content: ___, competitionPrizes: ____, ...record } = competition
  const taking = regists.filter((one) => one.competitionId === competition.id && one.reviewStatus === 1)
  const entered = works.filter(({ competitionId }) => competitionId === competition.id)
  // Counts members, not enrolments and works: two enrolled members, one of them with two works,
  // make 2 and not 4.
  const people = new Set([...taking, ...entered].map(({ memberId }) => memberId))
  return {
    ...record,
    scjoinMemberCount: people.size,
    uploadCount: entered.length,
    browseTotal: 86 + entered.reduce((sum, { browseTotal }) => sum + browseTotal, 0),
  }
}
/**
 * The flags and the scoreType are taken out; where a page needs the flags, they go along as
 * processPublishRecord.
 */
export function stageRecord(
  { publish: _, scoreType: __, ...stage }: Stage,
  competition: Competition,
): CompetitionProcess {
  return { ...stage, competitionName: `${competition.name} · ${stage.name}` }
}

/** Nobody learns of results, prizes and scores before the stage has published them. */
function outcome(competition: Competition, { result, prizeId }: Entry, { publish }: Stage) {
  // Only a flag of exactly 1 counts as published here, while isPublished on the pages also takes a
  // missing flag as a yes.
  const isOut = publish.publishResultFlag === 1
  const prize = isOut && competition.competitionPrizes?.find(({ id }) => id === prizeId)
  // Without a prize this is an empty object and not undefined, so callers can read
  // competitionPrize.name without a check.
  return { result: isOut ? result : undefined, competitionPrize: prize ? { id: prize.id, name: prize.name } : {} }
}
const scores = ({ judges, audience }: Entry, { publish }: Stage) => {
  // Scores have a flag of their own and can be out before the results. Unpublished scores are
  // undefined; published ones that nobody gave are 0.
  const isOut = publish.publishScoreFlag === 1
  return { judgesScore: isOut ? average(judges) : undefined, audienceScore: isOut ? average(audience) : undefined }
}

/** As lists know a work, in its latest stage or the one given; blocks read the flat fields. */
export function workRecord(call: GuestCall, work: Work, entry = work.entries[work.entries.length - 1]!) {
  const book = bookOf(call)
  const competition = book.competitionOf(work.competitionId)
  const stage = book.stageOf(work, entry)
  const { result, competitionPrize } = outcome(competition, entry, stage)
  const author = call.company.members.find(({ id }) => id === work.memberId)
  return {
    id: work.id,
    name: work.name,
    coverPath: work.coverPath,
    createTime: work.createTime,
    member: { id: work.memberId, fullName: author?.fullName },
    competitionInfo: { id: competition.id, name: competition.name },
    competitionPrize,
    competitionProcess: stageRecord(stage, competition),
    processPublishRecord: stage.publish,
    processWorks: {
      id: entry.id,
      review: entry.review,
      note: entry.note,
      result,
      workScoreLimit: stage.workScoreLimit,
    },
    workScoreLimit: stage.workScoreLimit,
    praiseTotal: work.praises.size,
    browseTotal: work.browseTotal,
    voteNumber: entry.votes.size,
    sourceType: 0,
  }
}

export function workDetail(call: GuestCall, work: Work): WorkDetail {
  const book = bookOf(call)
  const entry = work.entries[work.entries.length - 1]!
  const own = call.member?.id ?? ''
  const score = entry.audience[own]
  // A score of 0 is still a score, so only undefined becomes null.
  return {
    ...workRecord(call, work),
    content: work.content,
    competitionType: book.competitionOf(work.competitionId).types.find(({ id }) => id === work.typeId),
    memberScoreRecord: score === undefined ? null : { score },
    worksInfoAttachments: work.files,
    isOwn: work.memberId === own,
    hasVoted: entry.votes.has(own),
  }
}
export function stageHistory(call: GuestCall, work: Work): WorksStageRecord[] {
  const book = bookOf(call)
  const competition = book.competitionOf(work.competitionId)
  // One record per entry, in the order of the entries, each under the flags of its own stage: the
  // heats may show a result while the semi-finals still hide theirs.
  return work.entries.map((entry) => {
    const stage = book.stageOf(work, entry)
    return {
      id: entry.id,
      voteNumber: entry.votes.size,
      ...scores(entry, stage),
      ...outcome(competition, entry, stage),
      competitionProcess: stageRecord(stage, competition),
      processPublishRecord: stage.publish,
    }
  })
}
/**
 * The jury's average alone; the audience's is not part of it.
 */
export const totalScore = (entry: Entry, stage: Stage): number | undefined => scores(entry, stage).judgesScore
