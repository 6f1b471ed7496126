/*
 * Lists what belongs to the calling member: posts and replies they wrote, posts they follow,
 * counts of what they follow, and the topics they manage. Rows come from `postsFor` and
 * `repliesFor`, so a member's own post still waiting for its audit is included, while replies
 * under a post that is gone are not. Nothing here changes the book.
 */
import { followsOf } from '~/packages/center-components/site/follows'
import { makeId, page, type SiteAnswers, type SiteCall } from '~/local/site/types'
import { ARTICLE, QUESTION, type PostType } from '../shared/posts.types'
import { feedItem, managedTopics, postsFor, repliesFor } from './postRecords'
import { from, topicRecord, topicsOf } from './topics.site'

const own =
  ({ member }: SiteCall) =>
  ({ memberId }: { memberId: string }) =>
    memberId === member.id
const written = (call: SiteCall, type: PostType) =>
  postsFor(call)
    .filter(own(call))
    .filter((post) => post.type === type)
    .map((post) => feedItem(call, post))
/**
 * Counts only posts followed themselves; the feed of followed posts also takes those whose author
 * or topic is followed.
 */
const followed = (call: SiteCall) => postsFor(call).filter(({ id }) => followsOf(call, id).length)

export default {
  'GET api/v1/mix-biz/mine/questions': (call) => from(written(call, QUESTION), call.query),
  'GET api/v1/mix-biz/mine/articles': (call) => page(written(call, ARTICLE), call.query),
  'GET api/v1/mix-biz/mine/answers': (call) =>
    from(
      postsFor(call)
        .flatMap((post) =>
          repliesFor(call, post.id)
            .filter(own(call))
            .map((reply) => feedItem(call, post, reply)),
        )
        .sort((a, b) => b.createTime - a.createTime),
      call.query,
    ),
  'GET api/v1/mix-biz/mine/followed': (call) =>
    from(
      followed(call).map((post) => feedItem(call, post)),
      call.query,
    ),
  'GET api/v1/mix-biz/attention/all-counts': (call) => {
    // Members who are no experts may have null here, which is dropped before `followsOf` is asked.
    const count = (ids: (string | null)[]) => ids.filter((id) => id && followsOf(call, id).length).length
    return {
      contentCount: followed(call).length,
      topicCount: count(topicsOf(call).map(({ id }) => id)),
      expertCount: count(call.company.members.map(({ expertId }) => expertId)),
    }
  },
  'GET api/v1/mix-biz/expert-topic/count': (call) => ({ result: managedTopics(call).length }),
  'GET api/v1/mix-biz/expert-topic/find-topics-record': (call) => {
    // `id` and `topicId` follow the spread and win over fields of the same name. `id` is made from
    // the row's place, so it names the row, not the topic.
    const rows = managedTopics(call).map((topicId, n) => ({
      ...topicRecord(call, topicId),
      id: makeId('managed topic', n),
      topicId,
    }))
    // It tells no total.
    return { items: page(rows, call.query).items }
  },
} satisfies SiteAnswers
