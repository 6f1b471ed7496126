/*
 * Answers requests about experts, follows, subscriptions and rewards. Experts aren't stored:
 * `expertRecord` puts them together from members, posts and follows whenever a list or a single
 * one is asked for. Points, rewards and subscriptions do live in the call's state. What costs
 * points goes through `pay`, after the handler's own checks and before anything is stored, so a
 * refusal leaves nothing half done.
 */
import { publicExpert } from '~/packages/center-components/site/expertBook'
import { followsOf, makeFollows } from '~/packages/center-components/site/follows'
import { tellAuthor } from '~/local/site/tell'
import { bilingual, makeId, page, refuse, say, type Member, type SiteAnswers, type SiteCall } from '~/local/site/types'
import { bookOf, feedItem, postsFor, repliesFor } from './postRecords'
import { from, topicsOf } from './topics.site'

const PRICE = 20

/** An expert as the community knows them. */
export function expertRecord(call: SiteCall, { id, expertId, fullName, headPortraitPath, jobName, roles }: Member) {
  // Serves posts and replies alike, since both carry the `memberId` of their author.
  const own = ({ memberId }: { memberId: string }) => memberId === id
  const posts = postsFor(call)
  // Needs a member with an `expertId`, which `experts` makes sure of by filtering first. Without a
  // follow `followId` is undefined, and `attention` becomes null.
  const [followId] = followsOf(call, expertId!)
  // Having an `expertId` isn't enough for topics: the role is needed too, and then the company's
  // first two topics are used.
  const topics = roles.includes('expert') ? Object.values(call.company.topics).slice(0, 2) : []
  return {
    id: expertId!,
    member: { id, fullName, headPortraitPath },
    introduce: say(`${jobName}，欢迎向我提问。`, `${jobName}. Ask me anything.`),
    discussNum: posts.flatMap((post) => repliesFor(call, post.id).filter(own)).length,
    questionCount: posts.filter(own).length,
    subscriptionIntegral: PRICE,
    expertTopics: topics.map(({ name }) => ({ topic: { name } })),
    attention: followId ? { id: followId } : null,
    ...publicExpert(call, id),
  }
}
const experts = (call: SiteCall) =>
  call.company.members.filter(({ expertId }) => expertId).map((member) => expertRecord(call, member))
/**
 * Works because `expertRecord` gives null, not an empty object, where there is no follow.
 */
const isFollowed = ({ attention }: { attention: unknown }) => Boolean(attention)

/** What each member has left to give. */
export const makePoints = () => new Map<string, number>()
/**
 * What a member has until they first pay; the map holds no entry for them before that.
 */
export const START = 200
/**
 * Takes points from the member who calls. From 200, a subscription at 20 leaves 180. Spending down
 * to exactly 0 is allowed; anything below is refused before the map changes.
 */
function pay(call: SiteCall, points: number): void {
  const purse = call.state('community points', makePoints)
  const left = (purse.get(call.member.id) ?? START) - points
  if (left < 0) refuse(70120, say('积分不足', 'You have not enough points'))
  purse.set(call.member.id, left)
}
/**
 * A reward as it is stored: `memberId` gave it, and `toMemberId` wrote the post.
 */
interface Given {
  businessId: string
  memberId: string
  toMemberId: string
  integral: number
  createTime: number
  requestId?: string
}
/**
 * Returns a new array at each call, so that two states never share one.
 */
export const makeRewards = () => [] as Given[]
/**
 * The side chooses the direction: `memberId` finds what the caller gave, `toMemberId` what they
 * received.
 */
const rewardsOf = (call: SiteCall, side: 'memberId' | 'toMemberId') =>
  call.state('community rewards', makeRewards).filter((reward) => reward[side] === call.member.id)
const sum = (rewards: Given[]) => rewards.reduce((total, { integral }) => total + integral, 0)
export const makeSubscriptions = () => [] as { expertId: string; memberId: string; createTime: number }[]
export const hasSubscribed = ({ member, state }: SiteCall, expertId: string) =>
  state('community subscriptions', makeSubscriptions).some(
    (one) => one.expertId === expertId && one.memberId === member.id,
  )

/**
 * Each key joins the method and the path, and what stands in place of `:id` arrives in
 * `call.params`.
 */
export default {
  'GET api/v1/mix-biz/expert/active': (call) => from(experts(call), call.query).items,
  'GET api/v1/mix-biz/expert/followed': (call) => from(experts(call).filter(isFollowed), call.query).items,
  'GET api/v1/mix-biz/expert/groom': (call) => experts(call).slice(0, Number(call.query.limit)),
  'GET api/v1/mix-biz/expert/own-status': ({ member }) =>
    member.expertId ? { auditStatus: 1, activeStatus: 1 } : undefined,
  'GET api/v1/mix-biz/expert/front/:id': (call) =>
    experts(call).find(({ id }) => id === call.params.id) ??
    refuse(70304, say('该专家已不在平台', 'This member is no expert any more')),
  'GET api/v1/mix-biz/expert/articles': (call) =>
    from(
      postsFor(call)
        .filter(({ memberId }) => memberId === call.query.id)
        .map((post) => feedItem(call, post)),
      call.query,
    ),
  'GET api/v1/mix-biz/expert/answers': (call) =>
    from(
      postsFor(call).flatMap((post) =>
        repliesFor(call, post.id)
          .filter(({ memberId }) => memberId === call.query.id)
          .map((reply) => feedItem(call, post, reply)),
      ),
      call.query,
    ),

  'GET api/v1/mix-biz/attention/counts': (call) => ({
    topicCount: topicsOf(call).filter(({ id }) => followsOf(call, id).length).length,
    expertCount: experts(call).filter(isFollowed).length,
  }),
  'POST api/v1/mix-biz/attention/first-choice': (call) => {
    // Both are ids joined with commas, and either may be left out.
    const { topics = '', experts: chosen = '' } = call.body as { topics?: string; experts?: string }
    const follows = call.state('follows', makeFollows)
    // An empty half leaves an empty piece, as "a,b" and "" make "a,b,", and the filter drops it.
    // What is followed already is skipped, so sending the choice again adds nothing. The last six
    // characters of an id must read as a number, as they are added to the count of follows to make
    // the new id.
    for (const businessId of `${topics},${chosen}`.split(',').filter(Boolean))
      if (!followsOf(call, businessId).length)
        follows.set(makeId('first follow', follows.size + Number(businessId.slice(-6))), {
          memberId: call.member.id,
          businessId,
        })
    return { result: 1 }
  },

  'GET api/v1/mix-biz/attention/experts': (call) => page(experts(call).filter(isFollowed), call.query),
  'GET api/v1/mix-biz/subscription/mine': (call) =>
    page(
      call
        .state('community subscriptions', makeSubscriptions)
        .filter(({ memberId }) => memberId === call.member.id)
        .map(({ expertId }) => ({
          ...experts(call).find(({ id }) => id === expertId)!,
          activeStatus: 1,
        }))
        .map((expert) => ({
          ...expert,
          recentlyPublishTime: postsFor(call).find(({ memberId }) => memberId === expert.member.id)?.createTime,
        })),
      call.query,
    ),

  'GET api/v1/human/identity/need-check': () => false,
  'POST api/v1/mix-biz/subscription': (call) => {
    const { expertId, requestId } = call.body as { expertId: string; requestId?: string }
    const sent = call.state('subscription requests', () => new Set<string>())
    // Comes before the other checks: a request repeated after a lost answer would otherwise be
    // refused as subscribed already, though it had succeeded.
    if (requestId && sent.has(requestId)) return { result: 1 }
    if (!experts(call).some(({ id }) => id === expertId))
      refuse(70304, say('该专家已不在平台', 'This member is no expert any more'))
    if (hasSubscribed(call, expertId))
      refuse(70121, say('您已经订阅了该专家', 'You have subscribed to this expert already'))
    // If the points don't suffice, this refuses before the request id and the subscription are
    // stored, so the same request can be sent again later.
    pay(call, PRICE)
    if (requestId) sent.add(requestId)
    call
      .state('community subscriptions', makeSubscriptions)
      .push({ expertId, memberId: call.member.id, createTime: Date.now() })
    return { result: 1 }
  },
  'GET api/v1/mix-biz/subscription/summary': ({ company }) => ({
    content: say(
      '<p>订阅后，专家发布的新内容会第一时间出现在您的“关注”里。</p><p>订阅长期有效，积分不退。</p>',
      "<p>What the expert posts comes to you first.</p><p>A subscription has no end, and its points aren't paid back.</p>",
    ),
    attachId: company.files.rules.id,
    attachName: company.files.rules.filename,
  }),

  'GET api/v1/system/reward/front/business-reward-member-head': (call) => {
    const given = call
      .state('community rewards', makeRewards)
      .filter(({ businessId }) => businessId === call.query.businessId)
    // An unknown post is no error here; it counts as one with no rewards.
    const post = bookOf(call).posts.find(({ id }) => id === call.query.businessId)
    // A post may begin with a `rewardCount` that has no stored rewards behind it, and other
    // members lend their faces for those. With a count of 4 and one stored reward, three members
    // are taken, from index 5 on. The maximum keeps the end from falling below the start.
    const before = call.company.members.slice(5, 5 + Math.max(0, (post?.rewardCount ?? 0) - given.length))
    // The member must exist for each stored reward. Those who really gave come first in the
    // answer.
    const faces = given.map(({ memberId }) => call.company.members.find(({ id }) => id === memberId)!)
    return [...faces, ...before].map(({ headPortraitPath }) => ({ headPortraitPath }))
  },
  'GET api/v1/system/reward/front/is-reward': (call) =>
    call
      .state('community rewards', makeRewards)
      .some(({ businessId, memberId }) => businessId === call.query.businessId && memberId === call.member.id),
  'GET api/v1/system/reward/front/totals': (call) => ({
    received: sum(rewardsOf(call, 'toMemberId')),
    given: sum(rewardsOf(call, 'memberId')),
  }),
  'GET api/v1/system/reward/front/records': (call) => {
    // Passes on only the name and the portrait, not the whole member.
    const person = (memberId: string) => {
      const { fullName, headPortraitPath } = call.company.members.find(({ id }) => id === memberId)!
      return { fullName, headPortraitPath }
    }
    // Any `type` other than "given" lists what was received.
    return page(
      rewardsOf(call, call.query.type === 'given' ? 'memberId' : 'toMemberId').map(
        ({ businessId, integral, createTime, memberId, toMemberId }) => {
          // Type and title are read from the post at the time of asking; the reward keeps only its
          // id.
          const post = bookOf(call).postOf(businessId)
          return {
            businessId,
            businessType: post.type,
            title: post.title,
            integral,
            createTime,
            member: person(memberId),
            rewardMember: person(toMemberId),
          }
        },
      ),
      call.query,
    )
  },
  'POST api/v1/system/reward/front/insert': (call) => {
    const { businessId, integral, requestId } = call.body as Given
    const given = call.state('community rewards', makeRewards)
    // Answered as done, without a second payment or a second reward.
    if (requestId && given.some((one) => one.requestId === requestId)) return { result: 1 }
    const post = bookOf(call).postOf(businessId)
    if (post.memberId === call.member.id) refuse(70122, say('不能打赏自己', "You can't reward yourself"))
    // Fractions, zero and negative amounts stop here. A negative one would add points in `pay`:
    // 200 less -5 makes 205.
    if (!Number.isSafeInteger(integral) || integral < 1) refuse(400, 'points', 400)
    // Stands before the push, so a reward that can't be paid is neither stored nor counted.
    pay(call, integral)
    given.push({
      businessId,
      integral,
      requestId,
      memberId: call.member.id,
      toMemberId: post.memberId,
      createTime: Date.now(),
    })
    // Raised together with the stored rewards, which keeps the number of lent faces for this post
    // unchanged.
    post.rewardCount++
    tellAuthor(call, post.memberId, 'post', post, ['打赏了您发布的内容', 'rewarded your post'])
    return { result: 1 }
  },
} satisfies SiteAnswers

/**
 * The amounts are the same in both languages; only `rewardText` has a wording for each.
 */
export const rules = {
  REWARD_RULE_CONFIG: bilingual(
    { reward1: 5, reward2: 10, reward3: 20, rewardCustom: 1 },
    { rewardText: ['好内容值得鼓励', 'Good posts deserve a reward'] },
  ),
}
