/*
 * Serves the lists of articles that a member reads and records how the member reacts to them. The
 * feeds start from openArticles, are filtered or sorted here, cut into pages where needed and
 * turned into answers by articleRecord. Likes, follows, collections and reports end as marks in
 * the book, keyed by kind, member and target, so sending the same one twice changes nothing.
 * Joining and leaving a community goes through communitiesOf instead. The attention feed reads
 * both back: follow marks and joined communities.
 */
import { page, refuse, type SiteAnswers, type SiteCall } from '~/local/site/types'
import { areaSettings } from './areaSettings'
import { articleRecord, openAccounts, openArticles, sharerRecord } from './articleRecords'
import { communitiesOf } from './communityBook'
import { bookOf, type StoredArticle } from './knowledgeBook'

const root = 'api/v1/knowledge-operation'
/** These answer bare lists. */
const rows = (call: SiteCall, articles: StoredArticle[]) =>
  page(articles, call.query).items.map((article) => articleRecord(call, article))
/**
 * Flags come as booleans or as text. Whatever else arrives, a missing value included, counts as
 * false.
 */
const isTrue = (value: unknown) => value === true || value === 'true' || value === '1'

const columnsOf = (call: SiteCall, isRunning: boolean) =>
  bookOf(call).columns.filter(({ id }) => {
    const until = bookOf(call).subscribedUntil(call.member.id, id)
    // The > binds tighter than ===, so this compares (until > now) with isRunning: a subscription
    // that ended yesterday fits isRunning false. A column without a subscription has until 0 and
    // falls out of both cases.
    return until && until > Date.now() === isRunning
  })
function followed(call: SiteCall) {
  const { communities, roleOf } = communitiesOf(call)
  // Comparing with undefined lets a role of 0 count as joined.
  const joined = communities.filter((one) => roleOf(one, call.member.id) !== undefined).map(({ id }) => id)
  return openArticles(call).filter(
    ({ shareId, communityIds }) =>
      bookOf(call).hasMark('follow', call.member.id, shareId) || communityIds.some((id) => joined.includes(id)),
  )
}
/**
 * Sorting works in place, so it is done on a copy and the caller's list keeps its order.
 */
const popular = (articles: StoredArticle[]) => [...articles].sort((a, b) => b.readNum - a.readNum)
const isSeen = (call: SiteCall, businessId: string) => bookOf(call).hasMark('report', call.member.id, businessId)

export default {
  [`GET ${root}/question/feed/recommend`]: (call) =>
    rows(call, call.query.orderType === '2' ? openArticles(call) : popular(openArticles(call))),
  [`GET ${root}/question/feed/top`]: (call) =>
    openArticles(call)
      .filter(({ isSetTop }) => isSetTop)
      .map((article) => articleRecord(call, article)),
  [`GET ${root}/question/feed/attention`]: (call) => rows(call, followed(call)),
  [`GET ${root}/question/feed/subscription`]: (call) => {
    const own = columnsOf(call, true).map(({ id }) => id)
    return rows(
      call,
      openArticles(call).filter(({ columnId }) => own.includes(columnId)),
    )
  },
  // The cut comes before paging: all pages together hold twelve articles at most.
  [`GET ${root}/question/feed/hot`]: (call) => rows(call, popular(openArticles(call)).slice(0, 12)),
  [`GET ${root}/question/feed/chosen`]: (call) => {
    const ids = (call.query.ids ?? '').split(',')
    // The answer keeps the order of openArticles, not that of the ids asked for, and ids without
    // an open article are left out silently.
    return openArticles(call)
      .filter(({ id }) => ids.includes(id))
      .map((article) => articleRecord(call, article))
  },
  [`GET ${root}/question/topic`]: (call) => {
    const articles = openArticles(call).filter(({ topicIds }) => topicIds.includes(call.query.id!))
    return { items: rows(call, articles), recordCount: articles.length }
  },
  [`GET ${root}/recommend/personal/flag`]: (call) => ({ result: areaSettings(call).isPersonal }),
  // What the outside service picks for a member: others each time.
  [`GET ${root}/recommend/personal`]: (call) => {
    const turn = call.state('personal articles', () => ({ n: 0 }))
    const articles = openArticles(call)
    // With 25 articles, successive calls start at 0, 10, 20 and 30 % 25 = 5, and the one from 20
    // returns just the five that are left. Without articles the remainder is NaN and slice gives
    // an empty list.
    const first = (turn.n++ * 10) % articles.length
    return { data: articles.slice(first, first + 10).map(({ id: itemid }) => ({ itemid })) }
  },

  [`GET ${root}/sharing-config`]: (call) => {
    const { isOpen, showsCommunities } = areaSettings(call)
    const switches = { knowledgeOpenStatus: Number(isOpen), knowledgeCircleShowSwitch: Number(showsCommunities) }
    return { data: { value: JSON.stringify(switches) } }
  },
  [`GET ${root}/attention/count`]: (call) => ({
    shareCount: openAccounts(call).filter(({ id }) => bookOf(call).hasMark('follow', call.member.id, id)).length,
    circleNum: communitiesOf(call).communities.filter(
      (one) => communitiesOf(call).roleOf(one, call.member.id) !== undefined,
    ).length,
  }),
  [`GET ${root}/come-enjoy/recommend/random`]: (call) => {
    const others = openAccounts(call).filter(({ memberIds }) => !memberIds.includes(call.member.id))
    // The page number picks a single account, counted from 1, among those the member doesn't
    // belong to. Past the end, or without a page, the answer is null.
    const account = others[Number(call.query.page) - 1]
    return account ? sharerRecord(call, account) : null
  },

  /** 0: the member may report it; nobody does so twice. */
  [`GET ${root}/accuse/status/:id`]: (call) => ({ status: isSeen(call, call.params.id!) ? 1 : 0 }),
  [`POST ${root}/accuse`]: (call) => {
    const { businessId, accuseType } = call.body as Record<string, string>
    bookOf(call).articleOf(businessId!)
    if (!accuseType) refuse(700430, 'a reason is missing')
    bookOf(call).setMark('report', call.member.id, businessId!, true)
  },
  [`POST ${root}/action`]: (call) => {
    const { businessId, actionType, businessType, buryPointPraised } = call.body as Record<string, string>
    const book = bookOf(call)
    if (businessType === '0') book.articleOf(businessId!)
    // This mark is set and not taken back here, whereas a like is removed when buryPointPraised
    // isn't true.
    if (actionType === '1') return book.setMark('bored', call.member.id, businessId!, true)
    return book.setMark('like', call.member.id, businessId!, isTrue(buryPointPraised))
  },
  /** The wanted state, or the one that the sharer's card shows now. */
  [`POST ${root}/attention`]: (call) => {
    const { businessId, businessType, attentionFlag, isAttention } = call.body as Record<string, string>
    // Without attentionFlag the body tells the present state, so it is turned round: isAttention
    // true becomes a wish to unfollow.
    const isWanted = attentionFlag === undefined ? !isTrue(isAttention) : isTrue(attentionFlag)
    const book = bookOf(call)
    // Type 0 is an article and gets collected. Otherwise the id is that of a sharer account, which
    // its own members can't follow.
    if (businessType === '0') return book.setMark('collect', call.member.id, book.articleOf(businessId!).id, isWanted)
    if (book.accountOf(businessId!).memberIds.includes(call.member.id)) refuse(700519, 'their own')
    return book.setMark('follow', call.member.id, businessId!, isWanted)
  },
  [`POST ${root}/attention/circle`]: (call) => {
    const { businessId, isAttention } = call.body as Record<string, string>
    const { join, leave } = communitiesOf(call)
    // Here isAttention is the wish itself, not the present state as for sharers: true joins, a
    // missing value leaves.
    return { joinStatus: (isTrue(isAttention) ? join : leave)(businessId!, call.member.id) }
  },
  [`POST ${root}/share-action`]: (call) => {
    bookOf(call).articleOf(call.body.businessId)
  },
} satisfies SiteAnswers
