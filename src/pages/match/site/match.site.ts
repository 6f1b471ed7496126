/*
 * Answers the requests of the competition pages: the pool, works and their details, prizes,
 * enrolment, votes and handing in. Most handlers fetch the shared book with bookOf and turn its
 * raw competitions and works into records through matchRecords, which leaves out what a stage has
 * not published yet. Filters and orders work on those records, and page comes last, so that it
 * gets the whole ordered list. Changes go through the book's own functions, apart from the view
 * count, which is raised here.
 */
import {
  fromNow,
  bilingual,
  type GuestCall,
  makeId,
  open,
  page,
  refuse,
  say,
  type SiteAnswers,
} from '~/local/site/types'
import type { CompetitionDetail, CompetitionNotice } from '../shared/match.types'
import { bookOf, competitionRecord, stageRecord, workDetail, workRecord, stageHistory } from './matchRecords'

/**
 * A record without createTime counts as 0 and so ends up last.
 */
const newestFirst = (one: { createTime?: number }, other: { createTime?: number }) =>
  (other.createTime ?? 0) - (one.createTime ?? 0)
/** What others see: a work that waits for review, or was refused, is the author's own affair. */
const publicWorks = (call: GuestCall) =>
  bookOf(call)
    .works.filter(({ entries }) => entries[entries.length - 1]!.review === 1)
    .map((work) => workRecord(call, work))
    .sort(newestFirst)
const competitions = (call: GuestCall) => bookOf(call).competitions.map((one) => competitionRecord(call, one))
/**
 * Builds a handler from a list function, so that competitions and works share one lookup by ids.
 * The list is filtered, not looked up: the answer keeps the order of the list whatever the order
 * of the ids, and an id that isn't in it is left out without an error. For works this means that
 * one still under review can't be fetched by its id either.
 */
const among =
  <Item extends { id: string }>(list: (call: GuestCall) => Item[]) =>
  (call: GuestCall) => {
    const ids = String(call.query.ids ?? call.body?.ids).split(',')
    return list(call).filter(({ id }) => ids.includes(id))
  }

/** 2 the most liked, 3 the winners. */
const frontWorks = (call: GuestCall) => {
  // publicWorks gives a new array at each call, so sorting it in place leaves the book's own order
  // alone. The sort is stable: works with equally many likes stay newest first.
  const list = publicWorks(call)
  const { filter, isRecommended } = call.query
  if (filter === '2' || isRecommended === '1') list.sort((one, other) => other.praiseTotal - one.praiseTotal)
  // The prize is an empty object until the stage has published its results, so a winner turns up
  // here only after that.
  return page(filter === '3' ? list.filter(({ competitionPrize }) => competitionPrize.name) : list, call.query)
}
const pool = (call: GuestCall) => page(competitions(call), call.query)

/**
 * The age follows from the index: n = 0 is dated 1 day back and n = 1 is dated 5 days back, which
 * keeps the list newest first. A text added at the end is therefore the oldest.
 */
const notices = ({ company }: GuestCall): CompetitionNotice[] =>
  [
    {
      title: ['复赛作品提交提醒', 'Semi-finals: Hand In Your Work'],
      content: [
        '<p>复赛作品请在截止前一天提交，审核需要一点时间。</p>',
        '<p>Please hand in a day before the end: the review takes a little time.</p>',
      ],
    },
    {
      title: ['初赛结果已公布', 'Results of the Heats'],
      content: [
        '<p>恭喜晋级的同事！未晋级的作品，评委也写下了建议。</p>',
        '<p>Congratulations! The jury left advice for the others too.</p>',
      ],
    },
  ].map((texts, n) =>
    bilingual(
      {
        id: makeId('contest notice', n),
        member: { fullName: company.members[2]!.fullName },
        modifyDate: fromNow(-(n * 4 + 1) * 86_400_000),
      },
      texts as unknown as Record<'title' | 'content', [string, string]>,
    ),
  )

/**
 * The guest paths reuse the handlers of the members' paths, so a change to pool, among or
 * frontWorks shows in both.
 */
export default {
  'GET api/v1/mix-biz/resource-pool/competition': pool,
  'GET api/v1/mix-biz/resource-pool/competition/guest': open(pool),
  'GET api/v1/mix-biz/competition/find-by-ids': among(competitions),
  'GET api/v1/mix-biz/competition/find-by-ids/guest': open(among(competitions)),
  'GET api/v1/mix-biz/works-front/front/find': frontWorks,
  'GET api/v1/mix-biz/works-front/front/find/guest': open(frontWorks),
  'GET api/v1/mix-biz/works/find-by-ids': open(among(publicWorks)),

  'GET api/v1/mix-biz/competition/front/find': (call) => page(competitions(call), call.query),
  'GET api/v1/mix-biz/competition/front/banner': ({ company }) =>
    [company.competitions.lessons, company.competitions.skills].map(({ id, cover }) => ({
      id,
      picturePath: cover,
      url: `/microclass/detail/${id}`,
    })),
  'GET api/v1/mix-biz/competition/front/:id': (call): CompetitionDetail => {
    // An unknown id is refused here with 80100, before anything else is read.
    const competition = bookOf(call).competitionOf(call.params.id!)
    const regist = bookOf(call).registOf(call.member.id, competition.id)
    // competitionRecord drops content, prizes and stages to keep lists short, so they are put back
    // here. Without an enrolment competitionRegist is undefined.
    return {
      ...competitionRecord(call, competition),
      content: competition.content,
      competitionPrizes: competition.competitionPrizes,
      competitionProcesses: competition.stages.map((stage) => stageRecord(stage, competition)),
      competitionRegist: regist && { reviewStatus: regist.reviewStatus, reviewNote: regist.reviewNote },
    }
  },
  'POST api/v1/mix-biz/competition-regist': (call) => bookOf(call).enrol(call.member, call.body.competitionId),
  'POST api/v1/mix-biz/competition-regist/cancel': (call) => bookOf(call).cancel(call.member, call.body.competitionId),
  'GET api/v1/mix-biz/competition-notice/front/find': (call) =>
    page(call.query.competitionId === call.company.competitions.lessons.id ? notices(call) : [], call.query),

  'GET api/v1/mix-biz/works-front/front/competition/work/find': (call) => {
    const { competitionId, processId, typeId, sort } = call.query
    const book = bookOf(call)
    // The records carry neither the type id nor the earlier stages, so the raw work is looked up
    // again. A work matches every stage that it has an entry in, yet its record tells of the
    // latest one: a work that went from the heats to the semi-finals is found under the heats with
    // its semi-final votes.
    const list = publicWorks(call).filter(({ id, competitionInfo }) => {
      const work = book.workOf(id)
      return (
        competitionInfo.id === competitionId &&
        (!typeId || work.typeId === typeId) &&
        (!processId || work.entries.some(({ stageId }) => stageId === processId))
      )
    })
    // Sort 2 goes by votes and 3 by likes; with anything else the list stays newest first. The
    // cast names one field only to satisfy the type, since both hold numbers.
    const by = { 2: 'voteNumber', 3: 'praiseTotal' }[sort ?? ''] as 'voteNumber' | undefined
    return page(by ? list.sort((one, other) => other[by] - one[by]) : list, call.query)
  },
  'GET api/v1/mix-biz/works-front/front/prize/find': (call) => {
    const book = bookOf(call)
    const inStage = book.works.flatMap((work) => {
      // The entry of the stage asked for is handed on to workRecord, which would otherwise take
      // the latest one and show the prize of another stage.
      const entry = work.entries.find(({ stageId }) => stageId === call.query.processId)
      return entry && work.competitionId === call.query.competitionId ? workRecord(call, work, entry) : []
    })
    const places = (book.competitions[0]!.competitionPrizes ?? []).map(({ id }) => id)
    // The index is the rank: with prizes a, b and c, a work that won a gets 0 and stands before
    // one that won b, which gets 1.
    const placeOf = (prize: { id?: string }) => places.indexOf(prize.id ?? '')
    return page(
      inStage
        .filter(({ competitionPrize }) => competitionPrize.name)
        .sort((one, other) => placeOf(one.competitionPrize) - placeOf(other.competitionPrize)),
      call.query,
    )
  },
  'GET api/v1/mix-biz/works-front/front/work/:id': (call) => {
    const work = bookOf(call).workOf(call.params.id!)
    const { review } = work.entries[work.entries.length - 1]!
    // The author may open a work in any state of review; for others it must have passed in its
    // latest stage.
    if (review !== 1 && work.memberId !== call.member.id)
      refuse(80107, say('作品还在审核', 'This work is still under review'))
    // Counted after the check, so a refused visit adds nothing, and before the answer is made, so
    // the visitor's own view is already in the total.
    work.browseTotal++
    return workDetail(call, work)
  },
  'GET api/v1/mix-biz/works-front/front/stages': (call) =>
    stageHistory(call, bookOf(call).workOf(String(call.query.worksId))),
  'GET api/v1/mix-biz/works-front/front/relevant': (call) => {
    const { processId, typeId, worksId } = call.query
    const book = bookOf(call)
    // Compares the latest stage of each work, unlike the list of a competition's works, which also
    // finds those that have moved on.
    return page(
      publicWorks(call).filter(
        ({ id, competitionProcess }) =>
          id !== worksId && competitionProcess.id === processId && book.workOf(id).typeId === typeId,
      ),
      call.query,
    )
  },
  'POST api/v1/mix-biz/works-vote': (call) => ({
    voteNumber: bookOf(call).vote(call.member, call.body.processWorksId).votes.size,
  }),

  'GET api/v1/mix-biz/competition/upload-works-restriction': (call) =>
    bookOf(call).restriction(call.member, String(call.query.competitionId)),
  'GET api/v1/mix-biz/competition/get-upload-work-num': (call) => ({
    num: bookOf(call).ownWorks(call.member.id, String(call.query.competitionId)).length,
  }),
  'POST api/v1/mix-biz/works': (call) => ({ id: bookOf(call).handIn(call.member, call.body).id }),
} satisfies SiteAnswers
