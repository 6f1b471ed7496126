/*
 * Answers the requests of the expert pages: profile, topics, contents, followers, subscriptions
 * and points. Each key is a method and path, each value a function from the call to the answer,
 * and long lists are cut by page. The figures and lists about an expert come from expertBook,
 * while changes go into the state of the site, where later requests find them. Handlers that need
 * the role pass the call through isExpertHere first; removing, closing and reopening posts depends
 * on checkRight instead.
 */
import { makeSubscriptions } from '@/pages/ask/site/experts.site'
import { bookOf, managedTopics, postsFor, questionRecord, repliesFor, replyRecord } from '@/pages/ask/site/postRecords'
import { topicRecord } from '@/pages/ask/site/topics.site'
import {
  atHour,
  fromNow,
  makeId,
  page,
  refuse,
  say,
  type SiteAnswer,
  type SiteAnswers,
  type SiteCall,
} from '~/local/site/types'
import {
  answersOf,
  contentOf,
  followersOf,
  introductionOf,
  isExpertHere,
  MOST_TOPICS,
  ownExpert,
  paymentsTo,
  waitingFor,
} from './expertBook'
import { endFollow, followsOf, makeFollows } from './follows'

const DAY = 86_400_000
/**
 * Kinds of things to follow. In POST attention, kinds above TOPIC other than VISIT stand for
 * posts.
 */
const [EXPERT, TOPIC, VISIT] = [1, 2, 6]

/**
 * Undefined if the member doesn't follow it; attentionStatus and the reuse of ids in POST
 * attention build on that.
 */
const followOf = (call: SiteCall, businessId: string) => followsOf(call, businessId)[0]

/** What the member has written in the community, and said to others. */
const contents = (call: SiteCall) => {
  // Serves posts and replies alike, as both carry the memberId of their author.
  const own = ({ memberId }: { memberId: string }) => memberId === call.member.id
  const posts = postsFor(call)
  return [
    ...posts.filter(own).map((post) => {
      const record = questionRecord(call, post)
      // The text has to be copied now, because the last map puts '1' into the content of every
      // row.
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
  // One topic in common is enough. For a reply, the caller passes the topics of its post.
  if (memberId !== call.member.id && !managedTopics(call).some((id) => topicIds.includes(id)))
    refuse(403, say('您没有权限', 'You may not do this'), 403)
}
const removePost = (call: SiteCall) => {
  const { id } = call.params
  checkRight(call, bookOf(call).postOf(id!))
  // The post itself stays where it is; only its id is marked. Removing it twice gives the same
  // result.
  marks(call).gone.add(id!)
  return { result: 1 }
}
const removeReply = (call: SiteCall) => {
  const { postOf, replyOf } = bookOf(call)
  // It is the author of the reply who counts, not that of the post: whoever asked can't remove the
  // answers of others unless they look after one of the topics.
  const { id, postId, memberId } = replyOf(call.params.id!)
  checkRight(call, { memberId, topicIds: postOf(postId).topicIds })
  marks(call).gone.add(id)
  return { result: 1 }
}
/**
 * The ids follow the place in the list, so they can shift when the member's topics change.
 */
const managed = (call: SiteCall) => ({
  items: managedTopics(call).map((topicId, n) => ({
    id: makeId('managed topic', n),
    topicId,
    topic: topicRecord(call, topicId),
  })),
})
/** Experts whom the member subscribes to, since when. */
const subscribedTo = (call: SiteCall) => {
  const { company, member, state, query } = call
  const own = state('community subscriptions', makeSubscriptions).filter(({ memberId }) => memberId === member.id)
  const experts = company.members.filter(({ id, lecturerId }) => id !== member.id && lecturerId)
  // The member's own subscriptions come first, so the filter for duplicates keeps their real date
  // over the sample one. Samples begin 210 days back and move 37 days closer each: 210, 173, 136.
  return [
    ...own.map(({ expertId, createTime }) => ({ id: expertId, createTime })),
    ...experts.map(({ expertId }, n) => ({ id: expertId!, createTime: fromNow(-(210 - n * 37) * DAY) })),
  ]
    .filter(({ id }, n, all) => all.findIndex((one) => one.id === id) === n)
    .map(({ id, createTime }, n) => {
      // The figures below depend on the place n. The search by name comes after this step, so it
      // changes nobody's figures.
      const { fullName, headPortraitPath } = company.members.find(({ expertId }) => expertId === id)!
      return {
        id,
        fullName,
        headPortraitPath,
        discussNum: 14 - n * 2,
        articleCount: 6 + n,
        subscriptionDays: Math.floor((Date.now() - createTime) / DAY),
      }
    })
    .filter(({ fullName }) => fullName.includes(query.memberFullName ?? ''))
}
const subscriptions: SiteAnswer = (call) => page(subscribedTo(call), call.query)
const waiting: SiteAnswer = (call) => page(waitingFor(isExpertHere(call)), call.query)
/**
 * The first three topics belong to category 0, the others to category 1. The typeId must be made
 * just as in topicTypes, since the select handler matches the two.
 */
const choosable = ({ company, query }: SiteCall) =>
  Object.values(company.topics)
    .map(({ id, name }, n) => ({ id, name, typeId: makeId('topicType', n < 3 ? 0 : 1) }))
    .filter(({ name }) => name.includes(query.topicName ?? ''))
/**
 * The categories borrow the names of two topics. Their order decides which one is category 0.
 */
const topicTypes = ({ company: { topics } }: Pick<SiteCall, 'company'>) =>
  [topics.digital, topics.leadership].map(({ name }, n) => ({ id: makeId('topicType', n), name }))

export default {
  'GET api/v1/mix-biz/expert/center-expert-info': (call) => {
    // Open to members who aren't experts too; they get an empty id. What goes out as introduce is
    // the rich text, while expert/mine sends both forms.
    const { id, expertId, fullName, name, headPortraitPath, organization } = call.member
    return {
      id: expertId ?? '',
      member: { id, fullName, name, headPortraitPath, organization },
      hireDays: 412,
      introduce: introductionOf(call).introduceContent,
    }
  },
  // Each figure is counted from the list that it opens; the query names its period.
  'GET api/v1/mix-biz/expert/mine-statistic-data': (call) => {
    // Replaces the whole query, so that each list sees only its own period: articleRange=1 becomes
    // timeType=1 for contentOf and leaves the other three figures alone. Without a range
    // everything is counted.
    const during = (name: string) => ({ ...call, query: { timeType: call.query[`${name}Range`] ?? '' } })
    return {
      articleNum: contentOf(during('article')).length,
      discussNum: answersOf(during('discuss')).length,
      waitNum: waitingFor(during('wait')).length,
      attentionNum: followersOf(during('attention')).length,
    }
  },
  'GET api/v1/bigdata/system/expert/integral/summary': (call) => {
    // The rest of the query is kept, so the sums follow the same range as the list. Without
    // payments the sum is 0.
    const points = (expertBusinessType: string) =>
      paymentsTo({ ...call, query: { ...call.query, expertBusinessType } }).reduce((sum, { score }) => sum + score, 0)
    return { subscriptionScore: points('1'), rewardScore: points('2') }
  },
  'GET api/v1/bigdata/system/expert/integral/list': (call) =>
    page(
      paymentsTo(isExpertHere(call)).filter(({ memberFullName }) => memberFullName.includes(call.query.fullName ?? '')),
      call.query,
    ),

  'GET api/v1/mix-biz/expert/mine': (call) => {
    const { id, expertId, fullName, headPortraitPath } = isExpertHere(call).member
    // The order in which the topics were chosen is kept below; an id that the company doesn't know
    // is left out.
    const { topicIds } = ownExpert(call)
    const { topics } = call.company
    return {
      id: expertId,
      member: { id, fullName, headPortraitPath },
      ...introductionOf(call),
      careNum: followersOf(call).length,
      expertTopics: topicIds.flatMap((topicId) =>
        Object.values(topics).flatMap((topic) =>
          topic.id === topicId ? { topic: { id: topicId, name: topic.name } } : [],
        ),
      ),
    }
  },
  'PUT api/v1/mix-biz/expert/mine': (call) => {
    const { introduce, introduceContent } = isExpertHere(call).body as Record<string, string>
    const MOST = 3000
    // White space is free: 3100 characters with 200 spaces among them count as 2900 and pass. Only
    // the plain text is measured, not the rich one.
    if (introduce!.replace(/\s/g, '').length > MOST)
      refuse(70306, say('简介最多 3000 字', 'No more than 3000 characters'))
    // Writes into the stored object, which is all the saving there is. It comes after the check,
    // so a refused text changes nothing.
    Object.assign(ownExpert(call), { introduce, introduceContent })
  },
  'PUT api/v1/mix-biz/expert/mine/topics': (call) => {
    // The topics arrive as JSON within a string field, and only the topicId of each entry is used.
    const ids = (JSON.parse(isExpertHere(call).body.topics) as { topicId: string }[]).map(({ topicId }) => topicId)
    const known = Object.values(call.company.topics)
    // Six ids are refused even if all are known, and one unknown id refuses the whole list. An
    // empty list passes; waitingFor then finds no questions.
    if (ids.length > MOST_TOPICS || ids.some((own) => !known.some(({ id }) => id === own)))
      refuse(70307, say('话题选择有误', "These topics can't be chosen"))
    // Replaces the earlier choice instead of adding to it. waitingFor and publicExpert use the new
    // topics from the next call on.
    ownExpert(call).topicIds = ids
  },
  'GET api/v1/mix-biz/expert/mine/content': (call) =>
    page(
      contentOf(isExpertHere(call))
        .filter(({ type }) => type === Number(call.query.type))
        // All of them are the member's own: whose they are isn't told.
        .map(({ subjectType: _, isCreator: __, createMember: ___, contentTxt: text, praise, ...post }) => ({
          ...post,
          text,
          praiseId: praise?.id,
        })),
      call.query,
    ),
  'GET api/v1/mix-biz/expert/mine/content-count': (call) => ({
    myContentCount: contentOf(isExpertHere(call)).length + answersOf(call).length,
  }),
  // What can be applied for, by category; and how the expert's own applications stand.
  'GET api/v1/mix-biz/expert-topic/select': (call) => {
    // A search by topicName thins out the topics but keeps both categories; one without a match
    // has total 0 and null for its topics.
    const topics = choosable(isExpertHere(call))
    return (
      topicTypes(call)
        .map((type) => ({ ...type, topics: topics.filter(({ typeId }) => typeId === type.id) }))
        // A category may have none yet.
        .map((type) => ({ ...type, total: type.topics.length, topics: type.topics.length ? type.topics : null }))
    )
  },
  'GET api/v1/mix-biz/expert-topic/find-topic-list': (call) => {
    const { appliedIds } = ownExpert(isExpertHere(call))
    // Status 1 stands for topics that the expert already looks after, 0 for those only applied
    // for.
    const of = (ids: string[], status: number) =>
      ids.map((id) => ({
        id,
        status,
        topic: { name: Object.values(call.company.topics).find((topic) => topic.id === id)!.name },
      }))
    return [...of(managedTopics(call), 1), ...of(appliedIds, 0)]
  },
  'POST api/v1/mix-biz/expert-topic/apply': (call) => {
    const own = ownExpert(isExpertHere(call))
    // String joins an array with commas, so ['a', 'b'] and 'a,b' both end as two ids. Empty parts
    // are dropped, which lets the next line notice an empty choice.
    const wanted = String(call.body.topicIds).split(',').filter(Boolean)
    if (!wanted.length) refuse(70308, say('请选择话题', 'Choose a topic'))
    // Adds to earlier applications without duplicates, then takes out what the expert already
    // looks after. With a applied for, a and b wanted and b managed, only a remains.
    own.appliedIds = [...new Set([...own.appliedIds, ...wanted])].filter((id) => !managedTopics(call).includes(id))
  },

  'GET api/v1/mix-biz/expert/my-content-and-discuss-record': (call) => {
    // 1 asks for posts, 2 for replies. A missing or zero type gives both.
    const kind = Number(call.query.subjectType)
    const rows = contents(isExpertHere(call)).filter(({ subjectType }) => !kind || subjectType === kind)
    // It tells no total.
    return { items: page(rows, call.query).items }
  },
  'DELETE api/v1/mix-biz/question/:id': removePost,
  'DELETE api/v1/mix-biz/discuss/:id': removeReply,
  'POST api/v1/mix-biz/question/close': (call) => {
    // The right is checked before the mark is set, so a refused request leaves the post open.
    checkRight(call, bookOf(call).postOf(call.body.id))
    marks(call).closed.add(call.body.id)
    return { result: 1 }
  },
  'POST api/v1/mix-biz/question/activate': (call) => {
    checkRight(call, bookOf(call).postOf(call.body.id))
    // delete tells whether the post was marked: reopening a closed one gives 1, one that wasn't
    // closed gives 0.
    return { result: Number(marks(call).closed.delete(call.body.id)) }
  },
  'GET api/v1/mix-biz/expert-topic/find-topics': managed,
  'GET api/v1/mix-biz/subscription/expert-subscription': subscriptions,
  'GET api/v1/mix-biz/subscription/expert-subscription-record': subscriptions,
  'GET api/v1/mix-biz/attention/attention-members': (call) => {
    // start is a number of rows, not of pages: 20 with a pageSize of 10 gives the 21st to the
    // 30th.
    const { start = '0', pageSize = '10', fullName: text = '' } = call.query
    const rows = followersOf(call).filter(({ fullName }) => fullName.includes(text))
    // recordCount is taken before cutting, so it covers all matches of the name and not just this
    // part.
    return { items: rows.slice(Number(start), Number(start) + Number(pageSize)), recordCount: rows.length }
  },

  'GET api/v1/mix-biz/attention/love-me-people': (call) =>
    page(
      call.company.members
        .filter(({ id }) => id !== call.member.id)
        .map(({ id, expertId, fullName, headPortraitPath, organization }, n) => {
          // Only members with an expertId can show as followed; for the others the status is 0 and
          // the expert null.
          const attentionId = expertId ? followOf(call, expertId) : undefined
          return {
            member: { id, fullName, headPortraitPath, organization: { name: organization.name } },
            businessType: n % 3 ? 1 : 6,
            updateTime: atHour(-n - 1, 9 + (n % 8)),
            sameAttentionExpertCount: n % 4,
            expert: expertId ? { id: expertId } : null,
            attentionStatus: Number(Boolean(attentionId)),
            attentionId,
          }
        }),
      call.query,
    ),
  'POST api/v1/mix-biz/attention': (call) => {
    // If both name the same field, the body wins over the query.
    const { businessId, businessType } = { ...call.query, ...call.body } as {
      businessId: string
      businessType?: number | string
    }
    // Without a usable type the request is taken as following an expert.
    const kind = Number(businessType) || EXPERT
    const is = (field: 'id' | 'expertId') => call.company.members.some((member) => member[field] === businessId)
    // A visit is only checked, never stored: the answer has an empty id, and there is nothing to
    // end later.
    if (kind === VISIT) return is('id') ? { id: '' } : refuse(404, 'no such member', 404)
    // businessId is compared with expertId here, not with the member's id as for a visit.
    if (kind === EXPERT && !is('expertId')) refuse(70304, say('关注的用户身份已变更', 'No expert any more'))
    if (kind > TOPIC) bookOf(call).postOf(businessId)
    const follows = call.state('follows', makeFollows)
    // Following again finds the existing id and writes over the same entry, so followersOf doesn't
    // count the member twice. The counter moves only for new follows and never goes back, so an
    // ended follow's number isn't given out again.
    const id = followOf(call, businessId) ?? makeId('member follow', call.state('follow ids', () => ({ n: 0 })).n++)
    // The memberId stored here is what endFollow compares before it deletes, so only this member
    // can end the follow.
    follows.set(id, { memberId: call.member.id, businessId })
    return { id }
  },
  'DELETE api/v1/mix-biz/attention/:id': (call) => ({ result: Number(endFollow(call, call.params.id!)) }),

  'GET api/v1/mix-biz/question/my-content-list': (call) => page(contentOf(isExpertHere(call)), call.query),
  'GET api/v1/mix-biz/discuss/my-discuss': (call) => page(answersOf(isExpertHere(call)), call.query),
  'GET api/v1/mix-biz/question/wait-content-discuss': waiting,
  'GET api/v1/mix-biz/question/wait-discuss': waiting,
  'GET api/v1/mix-biz/qualifications/get-by-organization': ({ company }) => ({
    content: say(
      '<h3>谁可以成为专家</h3><p>在一个领域工作满五年，并通过部门推荐的同事。</p><h3>专家做什么</h3><p>一周内回答所选话题下的问题；每季度至少分享一篇文章。</p>',
      '<h3>Who can be an expert</h3><p>Colleagues with five years in a field whom their department recommends.</p><h3>What experts do</h3><p>They answer questions under their topics within a week, and share an article each quarter.</p>',
    ),
    attachId: company.files.pdf.id,
    attachName: company.files.pdf.filename,
    attachType: 1,
  }),

  // Nobody asks for these yet.
  'GET api/v1/mix-biz/attention/:id': (call) => void endFollow(call, call.params.id!),
  'GET api/v1/mix-biz/expert/topic-delete': () => ({ result: 1 }),
  'GET api/v1/bigdata/summary/await-count': () => ({ count: 2 }),
} satisfies SiteAnswers
