/*
 * Answers the calls of the community's feeds and discussions. Lists start from `postsFor` and
 * `repliesFor`, which have already dropped what is deleted, become records for the calling member,
 * and are cut to a piece by `from`. Calls that write look the post or reply up in the shared book,
 * refuse what may not be done, and only then change the stored object, so the next read shows the
 * change.
 */
import { followsOf } from '~/packages/center-components/site/follows'
import { tellAuthor } from '~/local/site/tell'
import { refuse, say, type SiteAnswers, type SiteCall } from '~/local/site/types'
import { QUESTION, REPLY } from '../shared/posts.types'
import { bookOf, feedItem, postsFor, questionRecord, repliesFor, replyRecord } from './postRecords'
import type { Post, Reply } from './postBook'
import { from } from './topics.site'

/** What nobody may write here. */
const FORBIDDEN = /代打卡|clock in for you/i

const follows = (call: SiteCall, id: string) => followsOf(call, id).length > 0
const entries = (call: SiteCall, posts: Post[]) =>
  from(
    posts.map((post) => feedItem(call, post)),
    call.query,
  )
/** Posts that the member follows, with those under their topics, and whatever their experts write and say. */
function followed(call: SiteCall) {
  const posts = postsFor(call)
  // One match is enough and each post is tested once, so a post whose author and topic are both
  // followed still yields a single row here.
  const wanted = posts.filter(({ id, memberId, topicIds }) =>
    [id, memberId, ...topicIds].some((one) => follows(call, one)),
  )
  // Goes through the posts in sight, not just the wanted ones, so a followed expert's reply under
  // a stranger's post counts as well. Without a `discussId`, `repliesFor` finds direct replies
  // only, not answers to replies.
  const said = posts.flatMap((post) =>
    repliesFor(call, post.id)
      .filter(({ memberId }) => follows(call, memberId))
      .map((reply) => feedItem(call, post, reply)),
  )
  return [...wanted.map((post) => feedItem(call, post)), ...said].sort((a, b) => b.createTime - a.createTime)
}
const under = (call: SiteCall) => postsFor(call).filter(({ topicIds }) => topicIds.includes(call.query.topicId!))

function managed(call: SiteCall, postId: string): Post {
  const post = bookOf(call).postOf(postId)
  return questionRecord(call, post).isManager ? post : refuse(403, say('您没有权限', 'You may not do this'), 403)
}
function mark(call: SiteCall, { id, type }: { id: string; type: string }, essenceStatus: 0 | 1) {
  const { replyOf } = bookOf(call)
  const reply: Reply | undefined = type === 'reply' ? replyOf(id) : undefined
  // A reply is judged by the topics of its post, so `managed` gets that post's id. It has to run
  // before the status is set, because its refusal is what stops other members.
  const post = managed(call, reply?.postId ?? id)
  Object.assign(reply ?? post, { essenceStatus })
}
/**
 * A missing text counts as empty. The pattern has no `g` flag, so `test` carries no position over
 * from one call to the next.
 */
function check(text = ''): void {
  if (FORBIDDEN.test(text))
    refuse(70103, say('内容包含敏感词，请修改后再发布', 'Some of your words are not allowed here. Please change them'))
}
export const makeReports = () => [] as { memberId: string; businessId: string; type: string; accuseNote: string }[]

export default {
  'GET api/v1/mix-biz/feed/all': (call) => entries(call, postsFor(call)),
  'GET api/v1/mix-biz/feed/followed': (call) => from(followed(call), call.query),
  'GET api/v1/mix-biz/feed/topic': (call) => entries(call, under(call)),
  'GET api/v1/mix-biz/feed/unanswered': (call) =>
    entries(
      call,
      under(call).filter(({ id, type }) => type === QUESTION && !repliesFor(call, id).length),
    ),

  'GET api/v1/mix-biz/discuss/replies': (call) => {
    const { id = '', page = '1', pageSize = '10' } = call.query
    const rows = repliesFor(call, id).map((reply) => replyRecord(call, reply))
    // Pages count from 1 while `from` takes a starting row: page 3 with 10 rows a page starts at
    // (3 - 1) * 10 = 20.
    return from(rows, { start: String((Number(page) - 1) * Number(pageSize)), pageSize })
  },
  'GET api/v1/mix-biz/discuss/front/:id': (call) => {
    const reply = bookOf(call).replyOf(call.params.id!)
    // `replyOf` still finds deleted replies, since the book keeps them; the filtered list tells
    // whether this one is there. `includes` compares objects by identity, which works because
    // `repliesFor` hands out the stored ones.
    return repliesFor(call, reply.postId, reply.discussId).includes(reply)
      ? replyRecord(call, reply)
      : refuse(70102, say('回复不存在或已被删除', 'This reply does not exist any more'))
  },
  'GET api/v1/mix-biz/discuss/answers': (call) => {
    const { id, postId } = bookOf(call).replyOf(call.query.discussId!)
    return from(
      repliesFor(call, postId, id).map((reply) => replyRecord(call, reply)),
      call.query,
    )
  },
  'POST api/v1/mix-biz/discuss/check': ({ body }) => {
    check(body.text)
    return { result: 1 }
  },
  'POST api/v1/mix-biz/discuss/answers': (call) => {
    const { contentText, discussId, requestId } = call.body as Record<string, string>
    check(contentText)
    const { replyOf, addReply, postOf } = bookOf(call)
    const to = replyOf(discussId!)
    if (questionRecord(call, postOf(to.postId)).status)
      refuse(70105, say('该内容已经关闭，不能参与讨论', 'This post is closed'))
    // Discussions stay two levels deep. If B answers reply A and somebody answers B, the new one
    // gets A's id as `discussId` and B's author as `toMemberId`. With B's id it would be missing
    // from the list under A.
    const about = { postId: to.postId, discussId: to.discussId ?? to.id, toMemberId: to.memberId }
    const { id, auditStatus } = addReply(call.member.id, { ...about, content: contentText! }, requestId)
    tellAuthor(call, to.memberId, 'post', bookOf(call).postOf(to.postId), ['回复了您的讨论', 'replied to you'])
    return { id, auditStatus }
  },
  'POST api/v1/mix-biz/discuss/top': (call) => {
    const reply = bookOf(call).replyOf(call.body.id)
    managed(call, reply.postId)
    reply.topStatus = call.body.type === 'top' ? 1 : 0
  },
  'POST api/v1/mix-biz/essence': (call) => mark(call, call.body, 1),
  'DELETE api/v1/mix-biz/essence/:id': (call) => mark(call, { id: call.params.id!, type: call.query.type! }, 0),
  'POST api/v1/mix-biz/accuse': ({ body, member, state }) => {
    if (Number(body.businessType) > REPLY) refuse(70106, say('不能举报该内容', "This can't be reported"))
    // `memberId` follows the spread, so the caller's own id replaces one sent in the body.
    state('community reports', makeReports).push({ ...body, memberId: member.id })
  },
  'POST api/v1/mix-biz/question/visit': (call) => {
    bookOf(call).postOf(call.body.id)
  },
} satisfies SiteAnswers
