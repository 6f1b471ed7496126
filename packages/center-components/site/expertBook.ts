/*
 * Builds what the pages show of an expert (posts, replies, open questions, followers and points)
 * from the site's shared posts, follows, subscriptions and rewards. The lists are worked out anew
 * on each call; the one store defined here, 'own experts', holds introductions and topics. Time
 * filters go through inTime, which reads the period from the query, so a caller picks another
 * period by passing a call with another query. The list functions don't check the role themselves:
 * handlers wrap the call in isExpertHere where it matters.
 */
import { makeRewards, makeSubscriptions } from '@/pages/ask/site/experts.site'
import { postsFor, questionRecord, repliesFor, replyRecord } from '@/pages/ask/site/postRecords'
import { ARTICLE, QUESTION } from '@/pages/ask/shared/posts.types'
import { fromNow, makeId, refuse, say, type SiteCall } from '~/local/site/types'
import { makeFollows } from './follows'
import { isThisYear } from './lecturerBook'

const DAY = 86_400_000
const HOUR = 3_600_000
export const MOST_TOPICS = 5

/**
 * Kept by member id. ownExpert hands out the stored object itself, so assigning to its fields is
 * what saves them.
 */
interface OwnExpert {
  /** As text and as rich text; nothing: what the company wrote. */
  introduce?: string
  introduceContent?: string
  /** Under which the expert answers. */
  topicIds: string[]
  /** Topics that the expert wants to look after. */
  appliedIds: string[]
}
/** What each expert says of themselves. Tests read it with `site.state('own experts', makeExperts)`. */
export const makeExperts = () => new Map<string, OwnExpert>()
/**
 * Creates the entry at first use, so even reading writes to the state. An expert who has chosen
 * nothing starts with the first two topics in the order of company.topics.
 */
export function ownExpert({ company, member, state }: Pick<SiteCall, 'company' | 'member' | 'state'>): OwnExpert {
  const experts = state('own experts', makeExperts)
  const topicIds = Object.values(company.topics)
    .slice(0, 2)
    .map(({ id }) => id)
  if (!experts.has(member.id)) experts.set(member.id, { topicIds, appliedIds: [] })
  return experts.get(member.id)!
}
export const introductionOf = (call: SiteCall) => {
  const { introduce, introduceContent } = ownExpert(call)
  const text = say('质量改进与测量系统分析，欢迎提问。', 'Quality and measuring: ask me anything.')
  // The two fall back separately, and only when never set: a text saved as empty stays empty here.
  return { introduce: introduce ?? text, introduceContent: introduceContent ?? `<p>${text}</p>` }
}

/** Whoever has lost the role is refused. */
export function isExpertHere<T extends Pick<SiteCall, 'member'>>(call: T): T {
  // Relies on refuse throwing, as the next line hands the call on. Returning the same call lets
  // handlers write contentOf(isExpertHere(call)).
  if (!call.member.roles.includes('expert')) refuse(70305, say('只有专家可以查看这些内容', 'Only experts can see this'))
  return call
}
/**
 * Only 1 narrows the list, and to the current calendar year, not to the last twelve months. A
 * missing field becomes NaN and lets everything through.
 */
const inTime = (call: SiteCall, time: number, field = 'timeType') => Number(call.query[field]) !== 1 || isThisYear(time)

/** Questions and articles of the member. */
export const contentOf = (call: SiteCall) =>
  postsFor(call)
    .filter(({ memberId }) => memberId === call.member.id)
    .filter(({ createTime }) => inTime(call, createTime))
    .map((post) => ({ ...questionRecord(call, post), subjectType: 1 }))

/** What the member has said to others: 1 to a post, 2 to somebody's reply. */
export const answersOf = (call: SiteCall) =>
  postsFor(call)
    .flatMap((post) =>
      [
        ...repliesFor(call, post.id),
        ...repliesFor(call, post.id).flatMap(({ id }) => repliesFor(call, post.id, id)),
      ].flatMap((reply) => {
        if (reply.memberId !== call.member.id) return []
        // The empty title in front only makes sure that there is one to take out; the post's own
        // record goes along as question.
        const { title: _, ...record } = { title: '', ...replyRecord(call, reply) }
        const question = questionRecord(call, post)
        return [
          {
            ...record,
            subjectType: 2,
            type: reply.discussId ? 2 : 1,
            question,
            toMember: record.toMember ?? question.createMember,
          },
        ]
      }),
    )
    .filter(({ createTime }) => inTime(call, createTime))
    .sort((a, b) => b.createTime - a.createTime)

/** Questions under the expert's topics that the expert hasn't answered yet. */
export const waitingFor = (call: SiteCall) => {
  // One shared topic is enough for a question to wait here. Only replies directly to the post
  // count as an answer: a reply to somebody's reply leaves it waiting.
  const { topicIds } = ownExpert(call)
  return postsFor(call)
    .filter(({ type, memberId }) => type === QUESTION && memberId !== call.member.id)
    .filter((post) => post.topicIds.some((id) => topicIds.includes(id)))
    .filter(({ id }) => !repliesFor(call, id).some(({ memberId }) => memberId === call.member.id))
    .filter(({ createTime }) => inTime(call, createTime))
    .map((post) => ({ ...questionRecord(call, post), subjectType: 1 }))
    .filter(({ status }) => !status)
}

/** Who follows the expert: some from before this app, the others since. */
export function followersOf(call: SiteCall) {
  const { company, member, state } = call
  const written = (id: string, type: number) =>
    postsFor(call).filter((post) => post.memberId === id && post.type === type).length
  // Follows of topics and posts lie in the same map, so they are told apart by the expert's id.
  const since = [...state('follows', makeFollows).values()].flatMap(({ memberId, businessId }) =>
    businessId === member.expertId ? memberId : [],
  )
  // Leaving out those in since keeps a member from being listed twice. If one of the eight follows
  // in the app, the next member moves up, so the number still grows.
  const before = company.members.filter(({ id }) => id !== member.id && !since.includes(id)).slice(0, 8)
  // The days run 12, 79, 146 and so on. The seventh (n = 6) gets 414, so the last two never count
  // as this year's.
  return [...since.map((id) => ({ id, days: 0 })), ...before.map(({ id }, n) => ({ id, days: 12 + n * 67 }))]
    .filter(({ days }) => inTime(call, Date.now() - days * DAY))
    .map(({ id, days }) => {
      const { fullName, headPortraitPath } = company.members.find((one) => one.id === id)!
      return {
        id,
        fullName,
        headPortraitPath,
        discussNum: postsFor(call).flatMap((post) => repliesFor(call, post.id).filter((one) => one.memberId === id))
          .length,
        articleCount: written(id, ARTICLE) + written(id, QUESTION),
        attentionDays: days,
      }
    })
}

/** What an expert has changed in this app, for the pages on which the others see them. */
export function publicExpert(call: SiteCall, memberId: string) {
  // The query is dropped because followersOf would otherwise filter by the period of the visitor's
  // own request.
  const { company, state, query: _, ...rest } = call
  const member = company.members.find(({ id }) => id === memberId)!
  // Reads without creating, unlike ownExpert. An expert with no entry yet adds only careNum, and
  // the caller's other values stay.
  const own = state('own experts', makeExperts).get(memberId)
  const names = own?.topicIds.flatMap((id) => Object.values(company.topics).filter((topic) => topic.id === id))
  return {
    careNum: followersOf({ ...rest, company, state, member, query: {} }).length,
    ...(own?.introduce && { introduce: own.introduce }),
    ...(names && { expertTopics: names.map(({ name }) => ({ topic: { name } })) }),
  }
}

interface Payment {
  /**
   * Numbered after filtering, so the same payment may have another id under another range.
   */
  id: string
  memberFullName: string
  createTime: number
  score: number
}
const [SUBSCRIPTIONS, PRICE] = [1, 20]
/** Points that others gave: for a subscription (1) or as a reward (2). */
export function paymentsTo(call: SiteCall): Payment[] {
  const { company, member, state, query } = call
  const kind = Number(query.expertBusinessType)
  const given =
    kind === SUBSCRIPTIONS
      ? state('community subscriptions', makeSubscriptions)
          .filter(({ expertId }) => expertId === member.expertId)
          .map(({ memberId, createTime }) => ({ memberId, createTime, score: PRICE }))
      : state('community rewards', makeRewards)
          .filter(({ toMemberId }) => toMemberId === member.id)
          .map(({ memberId, createTime, integral }) => ({ memberId, createTime, score: integral }))
  // Two sample payments for each other member, with places counted through: the third member gets
  // 4 and 5. Place 4 lies 124 days back and, as a reward, brings [5, 10, 20][1] = 10 points.
  const before = company.members
    .filter(({ id }) => id !== member.id)
    .flatMap((one, place) => [0, 1].map((n) => ({ memberId: one.id, place: place * 2 + n })))
    .map(({ memberId, place }) => ({
      memberId,
      createTime: fromNow(-place * 31 * DAY) - (3 + kind) * HOUR,
      score: kind === SUBSCRIPTIONS ? PRICE : [5, 10, 20][place % 3]!,
    }))
  // reverse works on the new array from filter and map, so the stored list keeps its order.
  return [...given.reverse(), ...before]
    .filter(({ createTime }) => inTime(call, createTime, 'range'))
    .map(({ memberId, ...payment }, n) => ({
      ...payment,
      id: makeId('payment', n),
      memberFullName: company.members.find(({ id }) => id === memberId)!.fullName,
    }))
}
