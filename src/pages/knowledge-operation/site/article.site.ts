/*
 * Answers the calls about one article: its record, its file, the comments and rewards it gets, and
 * the communities it is shared to. The file routes run `guarded` first, then the answer taken over
 * from `files`. Where a handler calls `readable`, that comes before any change, and since `refuse`
 * never returns, a refused call leaves the state as it was. Articles, comments, rewards and
 * settings live in shared state, and the functions from `articleRecords` shape them for the member
 * who asks.
 */
import files from '~/local/site/answers/files'
import { bookPoints } from '~/local/site/points'
import { tellAuthor } from '~/local/site/tell'
import {
  open,
  page,
  refuse,
  say,
  type GuestCall,
  type SiteAnswer,
  type SiteAnswers,
  type SiteCall,
} from '~/local/site/types'
import { areaSettings } from './areaSettings'
import { articleRecord, commentRecord, communityRecord, rewardsOf } from './articleRecords'
import { checkWords } from './checkWords'
import { communitiesOf } from './communityBook'
import { bookOf, type StoredArticle } from './knowledgeBook'
import { fileStoreOf } from './lockedFiles'

const root = 'api/v1/knowledge-operation'

/** What isn't out yet is there for those who publish under its account alone. */
function readable(call: SiteCall, id: string | undefined): StoredArticle {
  // Status 1 is out for everybody; with any other status the member must be among the account's
  // `memberIds`. Others get the answer for an article that is gone, so they don't learn of the
  // draft.
  const { articleOf, accountOf } = bookOf(call)
  const article = articleOf(id!)
  return article.status === 1 || accountOf(article.shareId).memberIds.includes(call.member.id)
    ? article
    : refuse(700411, say('内容不存在或已被删除', 'This article does not exist any more'))
}
/** The files of a locked article open for nobody who hasn't subscribed, by whatever road they are asked for. */
const guarded =
  (answer: SiteAnswer) =>
  (call: GuestCall): unknown => {
    fileStoreOf(call)
    const wanted = call.query.id ?? call.query.attachmentId ?? call.params.id
    const book = bookOf(call)
    // Only the full file is looked up. A trial part goes by `partAttachmentId`, so it matches no
    // article here and passes on to the wrapped answer.
    const article = book.articles.find(({ attachmentId }) => attachmentId === wanted)
    // Whoever has one was asked before.
    const hasPlayToken = !call.member && Boolean(call.query.access_token)
    // An article without a column is never held back here.
    if (article?.columnId && !book.accessOf(call.member?.id, article) && !hasPlayToken)
      refuse(700431, say('订阅专栏后可查看全部内容', 'Subscribe to the column to see all of it'), 403)
    return answer(call as SiteCall)
  }

export default {
  'GET api/v1/file-agent/file/preview': guarded(files['GET api/v1/file-agent/file/preview']),
  'GET api/v1/system/file-cloud/attachment/:id': guarded(files['GET api/v1/system/file-cloud/attachment/:id']),
  'GET api/v1/system/file-cloud/download/:id': guarded(files['GET api/v1/system/file-cloud/download/:id']),
  'GET api/v1/system/file-cloud/m3u8-token': open(guarded(files['GET api/v1/system/file-cloud/m3u8-token'])),
  'GET api/v1/file-agent/file/cloud/index.m3u8': open(guarded(files['GET api/v1/file-agent/file/cloud/index.m3u8'])),

  [`GET ${root}/question/front/:id`]: (call) => articleRecord(call, readable(call, call.params.id)),
  [`GET ${root}/question/circles/:id`]: (call) => {
    const { communityIds } = readable(call, call.params.id)
    return communitiesOf(call)
      .communities.filter(({ id }) => communityIds.includes(id))
      .map((one) => communityRecord(call, one))
  },
  [`POST ${root}/read`]: open((call) => {
    const article = bookOf(call).articles.find(({ id }) => id === call.body.businessId)
    if (article) article.readNum++
  }),

  // Replies are left out of the pages, as `commentRecord` puts them inside the comment they belong
  // to. Comments waiting for a look are left out too.
  [`GET ${root}/discuss/pages`]: (call) =>
    page(
      bookOf(call)
        .comments.filter(
          ({ articleId, discussId, isPending }) => articleId === call.query.questionId && !discussId && !isPending,
        )
        .map((comment) => commentRecord(call, comment)),
      call.query,
    ),
  [`GET ${root}/discuss/front/:id`]: (call) => {
    const comment = bookOf(call).comments.find(({ id }) => id === call.params.id)
    return comment
      ? commentRecord(call, comment)
      : refuse(700432, say('评论不存在或已被删除', 'This comment does not exist any more'))
  },
  [`GET ${root}/discuss/audit-status`]: (call) => ({ status: areaSettings(call).isAudited ? 1 : 0 }),
  [`POST ${root}/discuss`]: (call) => {
    const { questionId, discussId, discussType, content = '', requestId } = call.body as Record<string, string>
    checkWords(content)
    const article = readable(call, questionId)
    const { comments, addComment } = bookOf(call)
    const to = discussType === '2' ? comments.find(({ id }) => id === discussId) : undefined
    if (discussType === '2' && !to) refuse(700432, say('评论不存在或已被删除', 'This comment does not exist any more'))
    const toMemberId = to?.memberId ?? article.memberId
    // Threads are one level deep. A reply to comment A stores A's id; a reply to that reply stores
    // A's id again, through `to.discussId`, while `toMemberId` still names the person really
    // answered. `commentRecord` lists replies under top comments alone, so a deeper link would
    // never show.
    const { id } = addComment({
      articleId: article.id,
      ...(to && { discussId: to.discussId ?? to.id }),
      memberId: call.member.id,
      toMemberId,
      content,
      isPending: areaSettings(call).isAudited,
      requestId,
    })
    tellAuthor(call, toMemberId, 'article', article, ['回复了您', 'replied to you'])
    return { id }
  },
  [`DELETE ${root}/discuss/:id`]: (call) => {
    const { comments } = bookOf(call)
    const comment = comments.find(({ id }) => id === call.params.id)
    if (!comment) return
    if (comment.memberId !== call.member.id) refuse(403, say('只能删除自己的评论', "This comment isn't yours"), 403)
    // Takes a comment's replies along with it. `filter` makes a list of its own, so the `splice`
    // in the loop skips nothing.
    for (const one of comments.filter(({ id, discussId }) => id === comment.id || discussId === comment.id))
      comments.splice(comments.indexOf(one), 1)
  },

  [`GET ${root}/reward/config`]: (call) => areaSettings(call).rewards,
  [`GET ${root}/reward/members/:id`]: (call) => {
    const given = rewardsOf(call).filter(({ businessId }) => businessId === call.params.id)
    // `rewarded` counts rewards from before, of which no giver is stored, so members from index 4
    // on lend their faces: with 3 it takes indexes 4, 5 and 6. In a small company the slice, and
    // so `recordCount`, comes out shorter.
    const before = call.company.members.slice(4, 4 + bookOf(call).articleOf(call.params.id!).rewarded)
    const faces = given.map(({ memberId }) => call.company.members.find(({ id }) => id === memberId)!)
    const items = [...faces, ...before].map(({ headPortraitPath }) => ({ headPortraitPath }))
    return { items, recordCount: items.length }
  },
  [`POST ${root}/reward`]: (call) => {
    const { businessId, amount, requestId } = call.body as Record<string, string>
    const article = readable(call, businessId)
    const rewards = rewardsOf(call)
    // One reward per member and article. A repeat with a `requestId` already stored ends quietly
    // without paying twice; any other second try is refused.
    if (rewards.some((one) => one.businessId === businessId && one.memberId === call.member.id))
      return requestId && rewards.some((one) => one.requestId === requestId)
        ? undefined
        : refuse(700434, say('您已经打赏过了', 'You have rewarded it already'))
    // Written as "not above zero" so that a missing or unreadable amount, which becomes NaN, is
    // refused along with 0 and negatives.
    const points = Number(amount)
    if (!(points > 0)) refuse(400, 'amount', 400)
    if (bookOf(call).accountOf(article.shareId).memberIds.includes(call.member.id))
      refuse(700435, say('不能打赏自己', "You can't reward yourself"))
    // The giver pays first: should this throw, the author gets nothing and no reward is recorded.
    bookPoints(call, call.member.id, {
      key: `article reward ${article.id}`,
      score: -points,
      reason: ['打赏文章', 'Rewarded an article'],
    })
    // Many may reward the same article, so the author's key names the giver as well.
    bookPoints(call, article.memberId, {
      key: `article reward ${article.id} by ${call.member.id}`,
      score: points,
      reason: ['文章获得打赏', 'Reward for an article'],
    })
    // From here on the reward counts in `articleRecord` and stops a second one.
    rewards.push({ businessId: article.id, memberId: call.member.id, amount: points, requestId })
    tellAuthor(call, article.memberId, 'article', article, ['打赏了您的文章', 'rewarded your article'])
    return undefined
  },

  [`GET ${root}/knowledge-circle/share-pages`]: (call) => {
    const { communityIds } = readable(call, call.query.questionId)
    const { communities, roleOf } = communitiesOf(call)
    return page(
      communities
        .filter((one) => roleOf(one, call.member.id) !== undefined)
        .map((one) => {
          const isIn = communityIds.includes(one.id)
          return { ...communityRecord(call, one), checkFlag: isIn ? 1 : 0, othersCheckFlag: 0 }
        }),
      call.query,
    )
  },
  [`POST ${root}/knowledge-circle/share-question`]: (call) => {
    const { questionId, addCircleIds = '' } = call.body as Record<string, string>
    const article = readable(call, questionId)
    const wanted = addCircleIds.split(',').filter(Boolean)
    // All or nothing: one community the member isn't in refuses the call before the article is
    // touched.
    for (const id of wanted) communitiesOf(call).asMember(id, call.member.id)
    // Adds and never removes. The Set drops doubles: a, b with b, c added gives a, b, c.
    article.communityIds = [...new Set([...article.communityIds, ...wanted])]
  },
} satisfies SiteAnswers
