/*
 * Answers the class vote requests from state held in memory. The first use of that state fills it
 * with two sample votes, and the handlers for creating, changing, deleting and submitting then
 * alter the same list in place. Reading never returns a stored vote as it is: counts and
 * percentages are worked out from the cast answers at each request. Writing goes through a check
 * of the caller's rights on the class first.
 */
import { picturePath } from '~/local/site/pictures'
import type { VoteQuestion, VoteRecord } from '../votes/votes.api'
import { bookOf, checkManager, addOnce } from './classBook'
import {
  fromNow,
  bilingual,
  type Company,
  makeId,
  page,
  refuse,
  say,
  type SiteAnswers,
  type SiteCall,
} from '~/local/site/types'

interface Vote extends VoteRecord {
  id: string
  classId: string
  memberId: string
  /**
   * Keyed by member id, so a member has at most one entry. The outer array follows the order of
   * the questions, the inner one holds the `name` of each chosen option: `[['1']]` is option 1 for
   * the first question.
   */
  votes: Map<string, string[][]>
}
const PLACES = [
  ['湖边烧烤', 'By the lake'],
  ['山里徒步', 'In the hills'],
] as const
const imageOf = (picture: string) => `<img src="/files/${picturePath(picture)}" alt="">`
/** A vote with one question, of which one option is chosen. */
const makeVote = (
  { classes, members }: Company,
  n: number,
  {
    days,
    name,
    content,
    options,
  }: Record<'name' | 'content', [string, string]> & {
    days: number
    options: VoteQuestion['questionAttrs']
  },
): Vote =>
  bilingual(
    {
      id: makeId('vote', n),
      classId: classes.foreman.id,
      memberId: members[2]!.id,
      endTime: fromNow(days * 86_400_000),
      dimensions: [{ questions: [bilingual({ type: 1, maxChoice: 1, questionAttrs: options }, { content })] }],
      votes: new Map(),
    },
    { name },
  )
function makeVotes(company: Company): Vote[] {
  const place = makeVote(company, 0, {
    days: 3,
    name: ['结班活动去哪里？', 'Where do we celebrate?'],
    content: ['选一个地方', 'Choose a place'],
    options: PLACES.map((value, n) => bilingual({ name: String(n) }, { value })),
  })
  // Three members vote in turn for 0, 1 and 0, so the first place shows 2 votes and 67 percent,
  // the second 1 vote and 33 percent.
  for (const [n, { id }] of company.members.slice(5, 8).entries()) place.votes.set(id, [[String(n % 2)]])
  // Written on a computer: its options count from 1, and are told apart by their pictures.
  const cover = makeVote(company, 1, {
    days: 5,
    name: ['班刊封面用哪张？', 'Which cover for our magazine?'],
    content: ['选一张封面', 'Choose a cover'],
    options: ['lathe', 'bolt', 'truck'].map((picture, n) => {
      const image = imageOf(picture)
      // The first option is a bare picture, the others have a line of text before it, so both
      // kinds of markup occur in one vote.
      return bilingual(
        { name: String(n + 1) },
        { value: n ? [`<p>新款</p>${image}`, `<p>new</p>${image}`] : [image, image] },
      )
    }),
  })
  return [place, cover]
}
const votesOf = ({ state }: Pick<SiteCall, 'state'>) => state('votes', makeVotes)
/**
 * Ends in a refusal for an unknown or absent id, so callers can use the result without a check of
 * their own.
 */
const find = (call: SiteCall, id?: string) =>
  votesOf(call).find((vote) => vote.id === id) ?? refuse(30117, say('投票不存在', 'There is no such vote'))
/**
 * Percentages are shares of the voters, not of the choices made, so they may add up to more than
 * 100 where several options are allowed. With no voters the share is 0, which avoids dividing by
 * zero.
 */
const counted = (questions: VoteQuestion[], votes: Vote['votes']) =>
  questions.map((question, place) => ({
    ...question,
    questionAttrs: question.questionAttrs.map((option) => {
      const selectCount = [...votes.values()].filter((answers) => answers[place]?.includes(option.name)).length
      return { ...option, selectCount, selectPercent: votes.size ? Math.round((selectCount * 100) / votes.size) : 0 }
    }),
  }))
/**
 * Takes out the author's id and the map of votes, so a reader learns the totals and whether he has
 * voted himself, but not who chose what.
 */
const shown = ({ votes, memberId: _author, ...vote }: Vote, memberId: string) => ({
  ...vote,
  isVoted: votes.has(memberId),
  dimensions: [{ questions: counted(vote.dimensions[0]!.questions, votes) }],
})
/**
 * Rights are checked before anything of the body is read. `dimensions` arrives as JSON text,
 * because the client sends it stringified.
 */
const written = (call: SiteCall, classId: string) => {
  checkManager(call, classId)
  const { name, endTime, dimensions } = call.body
  return { classId, name, endTime: Number(endTime), dimensions: JSON.parse(dimensions) as Vote['dimensions'] }
}

export default {
  'GET api/v1/training/vote/list': (call) =>
    page(
      votesOf(call)
        .filter(({ classId }) => classId === call.query.classId)
        .map(({ id, name, endTime, votes, memberId }) => ({
          id,
          name,
          status: endTime > Date.now() ? 2 : 3,
          statusName: endTime > Date.now() ? say('进行中', 'Open') : say('已结束', 'Over'),
          publishMember: { fullName: call.company.members.find((member) => member.id === memberId)!.fullName },
          joinNumber: votes.size,
          endTime,
          ismove: Number(memberId === call.member.id),
        })),
      call.query,
    ),
  'GET api/v1/training/vote/detail': (call) => shown(find(call, call.query.id), call.member.id),
  'GET api/v1/training/vote/summary': (call) => shown(find(call, call.query.researchQuestionaryId), call.member.id),
  'POST api/v1/training/vote/create': (call) => {
    const vote = written(call, call.body.classId)
    const all = votesOf(call)
    addOnce(call, vote, (next) => {
      // The id, the author and the empty map are set here and not taken from the request. New
      // votes go to the front of the list.
      all.unshift({ ...vote, id: makeId('addedVote', next), memberId: call.member.id, votes: new Map() })
      return all[0]!
    })
  },
  'POST api/v1/training/vote/update': (call) => {
    const vote = find(call, call.body.id)
    // The right is checked against the class the vote already has, not one named in the body. Id,
    // author and cast votes stay, since `written` returns none of them.
    Object.assign(vote, written(call, vote.classId))
  },
  'POST api/v1/training/vote/delete': (call) => {
    const vote = find(call, call.body.id)
    checkManager(call, vote.classId)
    // Managing the class is not enough to delete: the caller must also be the one who started the
    // vote.
    if (vote.memberId !== call.member.id)
      refuse(30205, say('只能删除自己发起的投票', 'Only its author deletes a vote'), 403)
    votesOf(call).splice(votesOf(call).indexOf(vote), 1)
  },
  'POST api/v1/training/vote/submit': (call) => {
    const vote = find(call, call.body.id)
    bookOf(call).checkStudent(vote.classId, call.member)
    if (vote.endTime < Date.now()) refuse(30206, say('投票已结束', 'This vote is over'))
    // Reached only by a student of the class while the vote is open. Submitting again replaces the
    // member's earlier answers instead of adding to them.
    vote.votes.set(call.member.id, JSON.parse(call.body.answers) as string[][])
  },
} satisfies SiteAnswers
