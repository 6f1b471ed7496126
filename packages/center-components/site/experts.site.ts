import { makeCommentBook } from '@/components/social/Comments/site/commentBook'
import { bilingual, makeId, page, refuse, say, type SiteAnswers, type SiteCall } from '~/local/site/types'
import { followsOf, makeFollows } from './follows'

const DAY = 86_400_000
const TOPIC = 2
const all = Object.values

const followOf = (call: SiteCall, businessId: string) => followsOf(call, businessId)[0]

/** How a post begins. */
const openings = () => [
  say(
    '第一周我们只做了一件事：把每次停线的原因写在白板上。',
    'In the first week we did one thing only: write on the board why the line had stopped.',
  ),
  say(
    '新人最怕的不是做错，而是没人告诉他错在哪里。',
    'Newcomers don’t fear mistakes, but that nobody tells them what went wrong.',
  ),
]
const posts = ({ company, member }: SiteCall) =>
  [
    ...all(company.articles).map(({ id, name }, n) => ({
      id,
      title: name,
      contentText: `<p>${openings()[n % 2]}</p>`,
      subjectType: 1,
    })),
    ...all(company.questions).map(({ id, name }) => ({
      id,
      title: '',
      question: { id, title: name, createMember: { fullName: company.members[0].fullName } },
      contentText: say(
        '<p>先停线复测，再查工具校准记录。</p>',
        '<p>Stop and measure again, then look at the tool’s calibration.</p>',
      ),
      subjectType: 2,
    })),
  ].map((row, n) => ({
    ...row,
    content: '1',
    auditStatus: n === 1 ? 0 : 1,
    businessStatus: n === 1 ? 0 : 1,
    status: 0,
    isManager: n === 0,
    createMember: { id: member.id, fullName: member.fullName },
    rewardCount: 6 - n,
    praiseNum: 38 - n * 9,
    discussNum: 12 - n,
    replyNum: 3 + n,
    createTime: Date.now() - n * 3 * DAY - 3_600_000,
    questionTopics: all(company.topics)
      .slice(n, n + 3)
      .map(({ id, name }) => ({ topic: { id, name, group: 1 } })),
  }))
/** What was done with them. */
const marks = ({ state }: SiteCall) =>
  state('expert posts', () => ({ gone: new Set<string>(), closed: new Set<string>() }))
const contents = (call: SiteCall) => {
  const likes = [...call.state('comments', makeCommentBook).praises]
  return posts(call)
    .filter(({ id }) => !marks(call).gone.has(id))
    .map((post) => {
      const own = likes.find(([, { objectId, memberId }]) => objectId === post.id && memberId === call.member.id)
      return {
        ...post,
        status: Number(marks(call).closed.has(post.id)),
        praise: own && { id: own[0] },
        praiseNum: post.praiseNum + Number(Boolean(own)),
      }
    })
}
const remove = (call: SiteCall) => {
  marks(call).gone.add(call.params.id!)
  return { result: 1 }
}
const topics =
  (isNested: boolean) =>
  ({ company, query }: SiteCall) => {
    const items = all(company.topics).map(({ id, name, cover }, n) => ({
      id,
      name,
      attachmentIdPath: cover,
      watchedCount: 320 - n * 41,
      expertCount: 9 - n,
      articleCount: 64 - n * 7,
    }))
    return {
      items: isNested
        ? items.slice(0, 2).map(({ id, ...topic }, n) => ({ id: makeId('managed topic', n), topicId: id, topic }))
        : items.slice(0, Number(query.pageSize) || 10),
    }
  }
const people =
  (days: 'attentionDays' | 'subscriptionDays', isExpert: boolean) =>
  ({ company, member, query }: SiteCall) => ({
    items: company.members
      .filter(
        ({ id, roles }) => id !== member.id && (!isExpert || roles.includes('lecturer') || roles.includes('teacher')),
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
  'DELETE api/v1/mix-biz/question/:id': remove,
  'DELETE api/v1/mix-biz/discuss/:id': remove,
  'POST api/v1/mix-biz/question/close': (call) => {
    marks(call).closed.add(call.body.id)
    return { result: 1 }
  },
  'POST api/v1/mix-biz/question/activate': (call) => ({ result: Number(marks(call).closed.delete(call.body.id)) }),
  'GET api/v1/mix-biz/attention/topic': topics(false),
  'GET api/v1/mix-biz/expert-topic/find-topics': topics(true),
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
    const { businessId, businessType } = call.body as { businessId: string; businessType?: number | string }
    const isTopic = Number(businessType) === TOPIC
    if (
      !isTopic &&
      !call.company.members.some(
        ({ id, roles }) => id === businessId && (roles.includes('expert') || roles.includes('lecturer')),
      )
    )
      refuse(70304, say('关注的用户身份已变更', 'No expert any more'))
    const follows = call.state('follows', makeFollows)
    const id = followOf(call, businessId) ?? makeId('follow', follows.size)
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
