/*
 * Answers the requests of a member's own pages: their competitions and works, what they voted for
 * or liked, and the desk of the jury. It reads through the same records as the public pages, so
 * authors too see results and scores only once these are published. Scores, by number or by table,
 * end in the book's judge function, which checks and stores them. The answers of a score table are
 * kept beside the book, by judge and entry.
 */
import { page, refuse, say, type SiteAnswers, type SiteCall } from '~/local/site/types'
import { type Dimension, fill, OPINION, type ScoreAnswer, type ScoringItem } from '../jury/scoreTable'
import { bookOf, competitionRecord, stageRecord, totalScore, workRecord } from './matchRecords'
import { sampleScoreTable } from './scoreTable'

/** The state of an enrolment as the member's own list numbers it. */
const REGIST_STATUS = [0, 1, 3, 4]
const newest = (one: { createTime: number }, other: { createTime: number }) => other.createTime - one.createTime

/** What each judge answered, by judge and work. */
const tablesOf = ({ state }: SiteCall) => state('score tables', () => new Map<string, ScoreAnswer[]>())
/**
 * The judge is part of the key, so two judges of one work don't overwrite each other's table.
 */
const tableKey = (call: SiteCall, processWorksId: unknown) => `${call.member.id} ${String(processWorksId)}`

/** The sum of what was chosen, by the server's own options. */
function judgeByTable(call: SiteCall) {
  const { processWorksId, answers } = call.body as { processWorksId: string; answers: ScoreAnswer[] }
  // A question with sub-questions is replaced by them and gives no score itself.
  const items: ScoringItem[] = sampleScoreTable().flatMap((one: Dimension) =>
    one.questions.flatMap((item) => item.subs ?? item),
  )
  const chosen = (id: string) => answers.find((one) => one.id === id)?.choose
  // The request names only the chosen options; their scores come from the server's table. Options
  // worth 300 and 450 and an opinion make 750, because an opinion has no option and adds 0. Any
  // other item without a known option stops the whole sum with 80113.
  const score = items.reduce((sum, { id, type, questionAttrs = [] }) => {
    const option = questionAttrs.find(({ name }) => String(name) === chosen(id))
    if (!option && type !== OPINION) refuse(80113, say('还有评分项未完成', 'Something has no score yet'))
    return sum + (option?.score ?? 0)
  }, 0)
  const opinion = items.find(({ type }) => type === OPINION)
  // Must come before the table is stored: judge throws when it refuses, and then the earlier
  // answers stay as they were.
  const saved = bookOf(call).judge(call.member, processWorksId, score, opinion && chosen(opinion.id))
  tablesOf(call).set(tableKey(call, processWorksId), answers)
  return saved
}

export default {
  'GET api/v1/mix-biz/competition/personal-center-page': (call) => {
    const book = bookOf(call)
    const own = book.competitions.flatMap((one) => {
      const regist = book.registOf(call.member.id, one.id)
      const hasWorks = book.ownWorks(call.member.id, one.id).length > 0
      if (!regist && !hasWorks) return []
      // A competition whose currentStatus is 3 shows 5 whatever the enrolment says. Otherwise the
      // enrolment is renumbered, a cancelled 3 becoming 4, and works without any enrolment count
      // as 1.
      const status = one.currentStatus === 3 ? 5 : regist ? REGIST_STATUS[regist.reviewStatus] : 1
      return { ...competitionRecord(call, one), competitionRegist: { status } }
    })
    return page(own, call.query)
  },
  'GET api/v1/mix-biz/competition-process/personal-center': (call) => {
    const book = bookOf(call)
    const competition = book.competitionOf(String(call.query.competitionId))
    // ownWorks filters into a new array, so this sort leaves the book's order alone.
    const works = book.ownWorks(call.member.id, competition.id).sort(newest)
    return competition.stages.map((stage) => ({
      ...stageRecord(stage, competition),
      processPublishRecord: stage.publish,
      processWorksList: works.flatMap((work) => {
        // A work appears under each stage that it has an entry in, with the review, votes and
        // result of that stage.
        const entry = work.entries.find(({ stageId }) => stageId === stage.id)
        if (!entry) return []
        // Review and result go flat onto the entry and the rest under worksInfo: ownWorkState
        // reads them at the top level.
        const { processWorks, competitionPrize, ...worksInfo } = workRecord(call, work, entry)
        return {
          ...processWorks,
          competitionPrize,
          sourceType: 0,
          competitionType: competition.types.find(({ id }) => id === work.typeId),
          totalScore: totalScore(entry, stage),
          worksInfo: { ...worksInfo, holdName: competition.holdName },
        }
      }),
    }))
  },
  'GET api/v1/mix-biz/competition-process/publish-result': (call) => {
    // The request names a stage but no competition, so the stages of all are searched. An unknown
    // stage counts as unpublished, 0.
    const stage = bookOf(call)
      .competitions.flatMap(({ stages }) => stages)
      .find(({ id }) => id === call.query.processId)
    return { publishScoreFlag: stage?.publish.publishScoreFlag ?? 0 }
  },
  'GET api/v1/mix-biz/works/find': (call) => {
    const book = bookOf(call)
    const works = book.ownWorks(call.member.id, String(call.query.competitionId)).sort(newest)
    return page(
      works.flatMap((work) => {
        const entry = work.entries.find(({ stageId }) => stageId === call.query.processId)
        return entry
          ? { ...workRecord(call, work, entry), totalScore: totalScore(entry, book.stageOf(work, entry)) }
          : []
      }),
      call.query,
    )
  },
  'GET api/v1/mix-biz/works-front/find-operate-works': (call) => {
    const isVoted = call.query.operationType === '1'
    // Type 1 asks for votes and anything else for likes. Votes lie in the entries, so one given in
    // an earlier stage still finds the work, though its record shows the latest stage.
    const mine = bookOf(call).works.filter(({ praises, entries }) =>
      isVoted ? entries.some(({ votes }) => votes.has(call.member.id)) : praises.has(call.member.id),
    )
    return page(
      mine.sort(newest).map((work) => workRecord(call, work)),
      call.query,
    )
  },

  'GET api/v1/mix-biz/works-jury/is-jury': (call) => {
    const book = bookOf(call)
    const work = book.workOf(String(call.query.worksId))
    const entry = work.entries[work.entries.length - 1]!
    // Of all others there is nothing to tell.
    if (!book.isJury(call.member) || work.memberId === call.member.id) return undefined
    // The score is undefined until this judge has scored the latest stage; one given in an earlier
    // stage doesn't count.
    return { isJury: true, scoreType: book.stageOf(work, entry).scoreType, score: entry.judges[call.member.id] }
  },
  'GET api/v1/mix-biz/works-jury/my-review-works': (call) => {
    const { name = '', isScored } = call.query
    const list = bookOf(call)
      .toJudge(call.member)
      .filter(({ work, entry }) => {
        // Looks for the key and not the value, so a score of 0 counts as scored.
        const hasScore = call.member.id in entry.judges
        // Without isScored both kinds are listed; 1 keeps the scored works, any other value those
        // still open.
        return work.name.toLowerCase().includes(name.toLowerCase()) && (!isScored || hasScore === (isScored === '1'))
      })
    return page(
      list.map(({ work, entry }) => ({ ...workRecord(call, work), judgeScore: entry.judges[call.member.id] ?? null })),
      call.query,
    )
  },
  'POST api/v1/mix-biz/works-jury/score': (call) =>
    bookOf(call).judge(call.member, call.body.processWorksId, Number(call.body.score)),
  'GET api/v1/mix-biz/works-jury/score-table': (call) => {
    if (!bookOf(call).isJury(call.member)) refuse(80111, say('只有评委可以评分', 'Only the jury gives scores'), 403)
    const dimensions = sampleScoreTable()
    // A judge who hasn't answered yet gets the table with an empty list of answers. The result of
    // fill isn't used: the dimensions themselves are sent.
    fill(dimensions, tablesOf(call).get(tableKey(call, call.query.processWorksId)) ?? [])
    return { dimensions }
  },
  'POST api/v1/mix-biz/works-jury/score-table': judgeByTable,
  'GET api/v1/mix-biz/works-jury/opinion': (call) => {
    const { entry, stage } = bookOf(call).entryOf(String(call.query.processWorksId))
    // A judge finds their own words before all are published.
    const isOut = stage.publish.publishEvaluateFlag === 1
    // Before the opinions are published, anybody else gets an empty list and not a refusal.
    return entry.opinions
      .filter(({ memberId }) => isOut || memberId === call.member.id)
      .map(({ id, memberId, commentOpinion }) => ({
        id,
        commentOpinion,
        member: { fullName: call.company.members.find((one) => one.id === memberId)?.fullName },
      }))
  },
} satisfies SiteAnswers
