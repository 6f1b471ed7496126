import { bookOf, managedTopics, postsFor, questionRecord, repliesFor, replyRecord } from '@/pages/ask/site/postRecords'
import { topicRecord } from '@/pages/ask/site/topics.site'
import { bilingual, makeId, page, refuse, say, type SiteAnswers, type SiteCall } from '~/local/site/types'
import { followsOf, makeFollows } from './follows'

const [EXPERT, TOPIC, VISIT] = [1, 2, 6]

const followOf = (call: SiteCall, businessId: string) => followsOf(call, businessId)[0]
const isExpert = ({ roles }: { roles: string[] }) => roles.includes('expert') || roles.includes('lecturer')

/** What the member has written in the community, and said to others. */
const contents = (call: SiteCall) => {
  const own = ({ memberId }: { memberId: string }) => memberId === call.member.id
  const posts = postsFor(call)
  return [
    ...posts.filter(own).map((post) => {
      const record = questionRecord(call, post)
      return { ...record, subjectType: 1, contentText: record.content }
    }),
    ...posts.flatMap((post) =>
      repliesFor(call, post.id)
        .filter(own)
        .map((reply) => ({
          ...replyRecord(call, reply),
          subjectType: 2,
          title: '',
          question: questionRecord(call, post),
          status: 0,
        })),
    ),
  ]
    .map((row) => ({ ...row, content: '1', businessStatus: row.auditStatus }))
    .sort((a, b) => b.createTime - a.createTime)
}
/** What was done with posts. */
const marks = ({ state }: SiteCall) =>
  state('expert posts', () => ({ gone: new Set<string>(), closed: new Set<string>() }))
/** Authors may, and who looks after a topic of the post. */
function checkRight(call: SiteCall, { memberId, topicIds }: { memberId: string; topicIds: string[] }): void {
  if (memberId !== call.member.id && !managedTopics(call).some((id) => topicIds.includes(id)))
    refuse(403, say('您没有权限', 'You may not do this'), 403)
}
const removePost = (call: SiteCall) => {
  const { id } = call.params
  checkRight(call, bookOf(call).postOf(id!))
  marks(call).gone.add(id!)
  return { result: 1 }
}
const removeReply = (call: SiteCall) => {
  const { postOf, replyOf } = bookOf(call)
  const { id, postId, memberId } = replyOf(call.params.id!)
  checkRight(call, { memberId, topicIds: postOf(postId).topicIds })
  marks(call).gone.add(id)
  return { result: 1 }
}
const managed = (call: SiteCall) => ({
  items: managedTopics(call).map((topicId, n) => ({
    id: makeId('managed topic', n),
    topicId,
    topic: topicRecord(call, topicId),
  })),
})
const people =
  (days: 'attentionDays' | 'subscriptionDays', isTeaching: boolean) =>
  ({ company, member, query }: SiteCall) => ({
    items: company.members
      .filter(
        ({ id, roles }) => id !== member.id && (!isTeaching || roles.includes('lecturer') || roles.includes('teacher')),
      )
      .slice(0, Number(query.pageSize) || 10)
      .map(({ id, fullName, headPortraitPath }, n) => ({
        id,
        fullName,
        headPortraitPath,
        discussNum: 14 - n * 2,
        articleCount: 6 + n,
        [days]: 210 - n * 37,
      })),
  })

export default {
  'GET api/v1/mix-biz/expert/center-expert-info': ({
    member: { id, fullName, name, headPortraitPath, organization },
  }) => ({
    id: makeId('expert', 0),
    member: { id, fullName, name, headPortraitPath, organization },
    hireDays: 412,
    introduce: say('<p>质量改进与测量系统分析，欢迎提问。</p>', '<p>Quality and measuring: ask me anything.</p>'),
  }),
  'GET api/v1/mix-biz/expert/mine-statistic-data': ({ query }) => ({
    articleNum: 24,
    discussNum: Number(query.discussRange) ? 31 : 86,
    attentionNum: 152,
    rewardNum: 0,
  }),
  'GET api/v1/bigdata/system/expert/integral/summary': () => ({ rewardScore: 460, subscriptionScore: 820 }),
  'GET api/v1/mix-biz/expert/my-content-and-discuss-record': (call) => page(contents(call), call.query),
  'DELETE api/v1/mix-biz/question/:id': removePost,
  'DELETE api/v1/mix-biz/discuss/:id': removeReply,
  'POST api/v1/mix-biz/question/close': (call) => {
    checkRight(call, bookOf(call).postOf(call.body.id))
    marks(call).closed.add(call.body.id)
    return { result: 1 }
  },
  'POST api/v1/mix-biz/question/activate': (call) => {
    checkRight(call, bookOf(call).postOf(call.body.id))
    return { result: Number(marks(call).closed.delete(call.body.id)) }
  },
  'GET api/v1/mix-biz/expert-topic/find-topics': managed,
  'GET api/v1/mix-biz/subscription/expert-subscription': people('subscriptionDays', true),
  'GET api/v1/mix-biz/attention/attention-members': people('attentionDays', false),

  'GET api/v1/mix-biz/attention/love-me-people': (call) =>
    page(
      call.company.members
        .filter(({ id }) => id !== call.member.id)
        .map(({ id, fullName, headPortraitPath, organization, roles }, n) => {
          const attentionId = followOf(call, id)
          return {
            member: { id, fullName, headPortraitPath, organization: { name: organization.name } },
            businessType: n % 3 ? 1 : 6,
            updateTime: Date.now() - n * 7 * 3_600_000,
            sameAttentionExpertCount: n % 4,
            expert: roles.includes('expert') || roles.includes('lecturer') ? { id } : null,
            attentionStatus: Number(Boolean(attentionId)),
            attentionId,
          }
        }),
      call.query,
    ),
  'POST api/v1/mix-biz/attention': (call) => {
    const { businessId, businessType } = { ...call.query, ...call.body } as {
      businessId: string
      businessType?: number | string
    }
    const kind = Number(businessType) || EXPERT
    const expert = call.company.members.find(({ id }) => id === businessId)
    if (kind === VISIT) return { id: '' }
    if (kind === EXPERT && !(expert && isExpert(expert)))
      refuse(70304, say('关注的用户身份已变更', 'No expert any more'))
    if (kind > TOPIC) bookOf(call).postOf(businessId)
    const follows = call.state('follows', makeFollows)
    const id = followOf(call, businessId) ?? makeId('member follow', call.state('follow ids', () => ({ n: 0 })).n++)
    follows.set(id, { memberId: call.member.id, businessId })
    return { id }
  },
  'DELETE api/v1/mix-biz/attention/:id': ({ params, state }) => ({
    result: Number(state('follows', makeFollows).delete(params.id!)),
  }),

  // Nobody asks for these yet.
  'GET api/v1/mix-biz/attention/:id': ({ params, state }) => {
    state('follows', makeFollows).delete(params.id!)
  },
  'GET api/v1/mix-biz/expert/topic-delete': () => ({ result: 1 }),
  'GET api/v1/mix-biz/qualifications/get-by-organization': () =>
    bilingual({ id: makeId('qualification', 0) }, { name: ['质量专家', 'Quality expert'] }),
  'GET api/v1/mix-biz/discuss/my-discuss': (call) =>
    page(
      contents(call).filter(({ subjectType }) => subjectType === 2),
      call.query,
    ),
  'GET api/v1/mix-biz/question/my-content-list': (call) =>
    page(
      contents(call).filter(({ subjectType }) => subjectType === 1),
      call.query,
    ),
  'GET api/v1/mix-biz/question/wait-discuss': (call) => page(contents(call).slice(-1), call.query),
  'GET api/v1/bigdata/summary/await-count': () => ({ count: 2 }),
} satisfies SiteAnswers
