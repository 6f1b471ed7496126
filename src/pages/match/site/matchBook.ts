/*
 * Keeps the state of the competitions in memory and the rules for changing it. Members enrol, hand
 * in works, vote and judge; each act first checks who, when and what, and refuses with a code of
 * its own before it writes. A work holds one entry for each stage it is in, and review, votes,
 * scores and opinions belong to the entry, not to the work. Waiting enrolments and works move on
 * only when passWaiting is called.
 */
import { type Company, makeId, type Member, refuse, say } from '~/local/site/types'
import type { CompetitionRegist, NewWork } from '../shared/match.types'
import {
  newEntry,
  sampleCompetitions,
  sampleWorks,
  type Competition,
  type Entry,
  type Stage,
  type Work,
} from './samples'

interface Regist extends CompetitionRegist {
  competitionId: string
  memberId: string
  /**
   * 0 waits, 1 is accepted and 3 is cancelled; whatever is above 1 may enrol afresh.
   */
  reviewStatus: number
  /** Waits for review since. */
  since: number
}
/**
 * Counts per member and competition, over all its stages together.
 */
const MOST_WORKS = 3
/** The organisers look at what waits after so long. */
const REVIEW_TIME = 15_000
/** The time for scores is over. */
const IS_OVER = 80019

/**
 * Typed as never, so that a lookup can end in `?? gone()` and still return a plain Competition.
 */
const gone = (): never => refuse(80100, say('该竞赛已下架', 'This competition is no longer open to you'))

/** All competitions of the company: who takes part, with which works, and who may judge and vote. Tests read it with `site.state('competitions', makeMatchBook)`. */
export function makeMatchBook(company: Company) {
  const competitions = sampleCompetitions(company)
  const works = sampleWorks(company, competitions)
  // Read once, when the book is made: a member who becomes a lecturer later isn't on the jury of
  // this book.
  const juryIds = company.members.filter(({ roles }) => roles.includes('lecturer')).map(({ id }) => id)
  /** Who has a work in a competition has enrolled for it. */
  const regists = works
    .filter(({ competitionId }) => competitions.some(({ id, requireRegist }) => id === competitionId && requireRegist))
    .map(({ competitionId, memberId }): Regist => ({ competitionId, memberId, reviewStatus: 1, since: 0 }))
  // Shared by works, entries and opinions. A new work and its first entry get the same number, so
  // the count is raised only after the second id.
  let count = 1000

  const competitionOf = (id: string): Competition => competitions.find((one) => one.id === id) ?? gone()
  const workOf = (id: string): Work =>
    works.find((one) => one.id === id) ?? refuse(80101, say('该作品已不存在', 'This work is no longer there'))
  // Expects the entry to belong to a stage of the work's own competition; the result isn't
  // checked.
  const stageOf = ({ competitionId }: Pick<Work, 'competitionId'>, { stageId }: Pick<Entry, 'stageId'>): Stage =>
    competitionOf(competitionId).stages.find(({ id }) => id === stageId)!
  // Takes the id of an entry, which requests call processWorksId, and not the id of a work. The
  // work is found through its entries.
  function entryOf(id: string): { work: Work; entry: Entry; stage: Stage } {
    const work = works.find(({ entries }) => entries.some((one) => one.id === id)) ?? workOf('')
    const entry = work.entries.find((one) => one.id === id)!
    return { work, entry, stage: stageOf(work, entry) }
  }
  const registOf = (memberId: string, id: string) =>
    regists.find((one) => one.memberId === memberId && one.competitionId === id)

  /** The organisers accept what has waited for so long. */
  function passWaiting(after = REVIEW_TIME): void {
    // A since of 0 is falsy and so is never due, however short the time. Passing 0 as the time
    // accepts at once all that waits with a real since.
    const isDue = ({ since }: { since: number }) => since && Date.now() - since >= after
    for (const one of regists) if (!one.reviewStatus && isDue(one)) one.reviewStatus = 1
    for (const entry of works.flatMap(({ entries }) => entries)) if (!entry.review && isDue(entry)) entry.review = 1
  }

  function enrol({ id: memberId }: Member, competitionId: string): void {
    // A competition without these dates takes enrolments at any time.
    const { registBegin = 0, registEnd = Infinity } = competitionOf(competitionId)
    if (Date.now() < registBegin || Date.now() > registEnd)
      refuse(80102, say('现在不在报名时间内', 'Enrolment is not open now'))
    const known = registOf(memberId, competitionId)
    const fresh = { reviewStatus: 0, since: Date.now(), reviewNote: undefined }
    // A first enrolment is added, and a closed one starts to wait again in the same record, losing
    // its old note. With status 0 or 1 nothing happens, so enrolling twice neither makes a second
    // record nor restarts the wait.
    if (!known) regists.push({ competitionId, memberId, ...fresh })
    else if (known.reviewStatus > 1) Object.assign(known, fresh)
  }
  function cancel({ id: memberId }: Member, competitionId: string): void {
    const known = registOf(memberId, competitionId)
    // Only an accepted enrolment can't be cancelled. Any other is kept with status 3 instead of
    // being removed, and a missing one is passed over in silence.
    if (known?.reviewStatus === 1)
      refuse(80103, say('报名已通过，不能取消', "You are enrolled and can't cancel any more"))
    if (known) known.reviewStatus = 3
  }

  const ownWorks = (memberId: string, competitionId: string) =>
    works.filter((work) => work.memberId === memberId && work.competitionId === competitionId)
  /** What stands in the way of handing in. */
  function restriction({ id: memberId }: Member, competitionId: string) {
    const competition = competitionOf(competitionId)
    const now = Date.now()
    // Both ends of the time count. If two stages overlapped, the earlier in the list would win.
    const stage = competition.stages.find((one) => now >= one.worksCommitBegin && now <= one.worksCommitEnd)
    // The first obstacle is the one told, so the order matters: a judge hears about being a judge,
    // not about a missing enrolment. Competitions that need no enrolment skip that step.
    const reason = !stage
      ? say('现在不在作品提交时间内', 'No works are taken at the moment')
      : juryIds.includes(memberId)
        ? say('评委不能参赛', "Judges can't take part")
        : competition.requireRegist && registOf(memberId, competitionId)?.reviewStatus !== 1
          ? say('报名通过后才能提交作品', 'You can hand in works once you are enrolled')
          : ownWorks(memberId, competitionId).length >= MOST_WORKS
            ? say(`每人最多提交 ${MOST_WORKS} 件作品`, `Nobody hands in more than ${MOST_WORKS} works`)
            : undefined
    return { processId: stage?.id, reason, maxNum: MOST_WORKS, competitionTypes: competition.types }
  }
  /** An answer that got lost on its way back is sent again: the work stands once. */
  function handIn(member: Member, { requestId, ...sent }: NewWork & { requestId?: string }): Work {
    const earlier = works.find((work) => requestId && work.requestId === requestId && work.memberId === member.id)
    // Returns before restriction is asked. Otherwise a member's third work sent again would meet 3
    // >= 3 and be refused, although it was already stored. Id, time, votes and review stay as they
    // were; only the sent texts, type and files are replaced.
    if (earlier)
      return Object.assign(earlier, {
        name: sent.name,
        content: sent.content,
        coverPath: sent.coverPath,
        typeId: sent.typeId,
        files: sent.worksInfoAttachments,
      })
    const { reason, processId, competitionTypes } = restriction(member, sent.competitionId)
    // A form opened in one stage and sent in the next has no reason against it but the wrong
    // stage, hence the second text.
    if (reason || processId !== sent.processId) refuse(80104, reason ?? say('该阶段已结束', 'This stage is over'))
    // A type is needed only where the competition has types, and then it must be one of them.
    if (
      !sent.name?.trim() ||
      !sent.worksInfoAttachments?.length ||
      (competitionTypes.length > 0 && !competitionTypes.some(({ id }) => id === sent.typeId))
    )
      refuse(80105, say('作品信息不完整', 'Something is still missing'))
    const { worksInfoAttachments: files, processId: stageId, ...about } = sent
    // The server's own fields come after the spread, so nothing sent can replace the id, the
    // member or the counts. The stage goes into the first entry, which waits for review from now
    // on.
    const work: Work = {
      ...about,
      id: makeId('work', count),
      memberId: member.id,
      requestId,
      files,
      createTime: Date.now(),
      praises: new Set(),
      browseTotal: 0,
      entries: [newEntry(makeId('stage work', count++), stageId, { review: 0, since: Date.now() })],
    }
    works.push(work)
    return work
  }

  const isJury = ({ id }: Pick<Member, 'id'>) => juryIds.includes(id)
  /** Only works that passed review, in a stage that still runs, and never one's own. */
  function whileOpen({ id }: Member, entryId: string, isOverCode: number) {
    // The first check that fails decides the code: an author who votes for their own work in an
    // ended stage gets 80106, not the code for the end. That last code is passed in, because votes
    // and scores use different ones.
    const found = entryOf(entryId)
    if (found.work.memberId === id) refuse(80106, say('不能评自己的作品', 'Nobody judges their own work'))
    if (found.entry.review !== 1) refuse(80107, say('作品还在审核', 'This work is still under review'))
    if (found.stage.isFinish || Date.now() > found.stage.endTime)
      refuse(isOverCode, say('评选已结束', 'The judging is over'))
    return found
  }
  function vote(member: Member, entryId: string): Entry {
    const { entry, stage } = whileOpen(member, entryId, 80108)
    // A judge can't vote even in a stage that has no jury scores.
    if (isJury(member) || !stage.requireVoteFlag)
      refuse(80109, say('您不能为该作品投票', "You can't vote for this work"))
    // An answer that got lost on its way back: the vote counts once.
    entry.votes.add(member.id)
    return entry
  }
  /** Whether a member of the audience may score a work. */
  function checkAudience(member: Member, entryId: string): Entry {
    // Only checks and hands back the entry; no score is written here. Unlike with votes, a judge
    // may score as audience where the stage needs no judges.
    const { entry, stage } = whileOpen(member, entryId, IS_OVER)
    if ((isJury(member) && stage.requireJudges) || !stage.requireAudience)
      refuse(80110, say('您不能为该作品评分', "You can't score this work"))
    return entry
  }
  function judge(member: Member, entryId: string, score: number, opinion = ''): { isSaved: true } {
    if (!isJury(member)) refuse(80111, say('只有评委可以评分', 'Only the jury gives scores'), 403)
    const { entry, stage } = whileOpen(member, entryId, IS_OVER)
    // Scores are whole hundredths: 1000 is 10 points and 10000 is 100. A score of 8.5 must come as
    // 850, as fractions are refused.
    const most = stage.scoreType === 0 ? 1000 : 10_000
    if (!Number.isInteger(score) || score < 0 || score > most)
      refuse(80112, say('评分超出范围', 'This score is out of range'))
    // Kept by judge, so scoring again replaces the earlier score and the average counts each judge
    // once.
    entry.judges[member.id] = score
    // The old opinion goes even when no new one is sent: judging again without words removes them.
    entry.opinions = entry.opinions.filter(({ memberId }) => memberId !== member.id)
    if (opinion) entry.opinions.push({ id: makeId('opinion', count++), memberId: member.id, commentOpinion: opinion })
    return { isSaved: true }
  }

  // These are the live arrays, not copies. Sorting works directly would reorder the book for all
  // later calls, so filter or map first.
  return {
    competitions,
    works,
    regists,
    competitionOf,
    workOf,
    stageOf,
    entryOf,
    registOf,
    ownWorks,
    restriction,
    isJury,
    passWaiting,
    enrol,
    cancel,
    handIn,
    vote,
    checkAudience,
    judge,
    /** What the members on the jury have to score, or have scored. */
    toJudge: (member: Member) =>
      isJury(member)
        ? works.flatMap((work) => {
            const entry = work.entries[work.entries.length - 1]!
            const stage = stageOf(work, entry)
            // Only the latest entry of a work counts. The empty array makes flatMap drop a work,
            // and the pair is kept so that callers need no second search.
            return entry.review === 1 && stage.requireJudges && !stage.isFinish ? { work, entry } : []
          })
        : [],
  }
}
export type MatchBook = ReturnType<typeof makeMatchBook>
