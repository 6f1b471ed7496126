/*
 * Answers the calls for topics: lists, details and recommendations. topicsOf puts company topics
 * before those of members, and topicRecord adds counts and the member's follow. The place of a
 * topic in that order matters twice: ofType assigns types by it, and topicRecord derives sample
 * counts from it. The records are worked out anew on each call.
 */
import { followsOf, makeFollows } from '~/packages/center-components/site/follows'
import { makeId, page, refuse, say, type SiteAnswers, type SiteCall } from '~/local/site/types'
import { ARTICLE, QUESTION, type PostType } from '../shared/posts.types'
import { bookOf, postsFor } from './postRecords'

/** Those that members have made up come last, without a cover. */
export const topicsOf = (call: SiteCall): { id: string; name: string; cover?: string }[] => [
  ...Object.values(call.company.topics),
  ...bookOf(call).tags,
]

/** A topic with its counts, and the member's follow. */
export function topicRecord(call: SiteCall, topicId: string) {
  const { state, member } = call
  const topics = topicsOf(call)
  // An unknown id gives -1, and topics[-1] is undefined, which leads to the refusal. For a topic
  // with a cover the place also sets numbers: n = 2 gives 320 - 82 = 238 watchers before real
  // follows, and 7 experts.
  const n = topics.findIndex(({ id }) => id === topicId)
  const topic = topics[n] ?? refuse(70110, say('话题不存在或已被删除', 'This topic does not exist any more'))
  const posts = (type: PostType) =>
    postsFor(call).filter((post) => post.type === type && post.topicIds.includes(topicId)).length
  const [followId] = followsOf(call, topicId)
  // Includes the member's own follow.
  const others = [...state('follows', makeFollows).values()].filter(({ businessId }) => businessId === topicId).length
  return {
    id: topic.id,
    name: topic.name,
    attachmentIdPath: topic.cover,
    description: say(
      `关于${topic.name}的问题、经验和好做法，都可以写在这里。遇到问题先搜一搜，很多同事已经给出了答案；解决之后也请回来补上结果，下一个人会感谢您。`,
      `Questions, lessons and good practice around “${topic.name}”. Have a look first: a colleague may have the answer already.`,
    ),
    watchedCount: (topic.cover ? 320 - n * 41 : 0) + others,
    expertCount: topic.cover ? 9 - n : 0,
    questionCount: posts(QUESTION),
    articleCount: posts(ARTICLE),
    attention: followId ? { id: followId, createMemberId: member.id } : null,
  }
}
const records = (call: SiteCall) => topicsOf(call).map(({ id }) => topicRecord(call, id))
/** Each type holds a part of the topics. */
const ofType = ({ query: { id } }: SiteCall, n: number) => !id || id === makeId('topicType', n < 3 ? 0 : 1)
/**
 * With start 10 and pageSize 5 it cuts rows 10 to 14; without sizes it gives up to 10 rows.
 * recordCount is the full number, not that of the cut.
 */
export const from = <T>(rows: readonly T[], { start, pageSize, size }: Record<string, string>) => ({
  items: rows.slice(Number(start) || 0, (Number(start) || 0) + (Number(pageSize ?? size) || 10)),
  recordCount: rows.length,
})

export default {
  'GET api/v1/mix-biz/topic/square': (call) =>
    from(
      records(call)
        .filter((_, n) => ofType(call, n))
        .map(({ attention, ...topic }) => ({ ...topic, isAttention: Boolean(attention) })),
      call.query,
    ),
  'GET api/v1/mix-biz/attention/topic': (call) => {
    // Both conditions sit in one filter, because n must be the place among all topics; a second
    // filter would count anew.
    const followed = records(call).filter((topic, n) => topic.attention && ofType(call, n))
    return call.query.page ? page(followed, call.query) : from(followed, call.query)
  },
  'GET api/v1/mix-biz/topic/detail/:id': (call) => topicRecord(call, call.params.id!),
  'GET api/v1/mix-biz/topic/groom': (call) => {
    const open = records(call).filter(({ attention }) => !attention)
    // Others each time: the first goes to the end.
    const turns = call.state('recommended topics', () => ({ n: 0 }))
    // With three open topics, random calls start at 0, 1, 2 and then 0 again. The check of the
    // length avoids a remainder by zero.
    const first = call.query.random && open.length ? turns.n++ % open.length : 0
    return page([...open.slice(first), ...open.slice(0, first)], call.query)
  },
} satisfies SiteAnswers
