/*
 * Answers the requests about sharers, the accounts under which articles are published: finding and
 * following them, applying for one, editing it, joining it by code and reading its figures.
 * Handlers take the state from bookOf(call) and change the accounts and articles there in place,
 * so an application made by one request is what the certification requests work on later. What
 * other readers may see is drawn from openAccounts and openArticles, while editing, figures and
 * the full article list go through the book's checks for the member's own things. Lists that can
 * grow are cut by paged.
 */
import { page, refuse, say, type SiteAnswers, type SiteCall } from '~/local/site/types'
import { fileOf } from '~/local/site/store'
import type { EnjoyType } from '../shared/knowledge.types'
import { articleRecord, columnRecord, openAccounts, openArticles, sharerRecord } from './articleRecords'
import { bookOf, type Account } from './knowledgeBook'

const root = 'api/v1/knowledge-operation'
/**
 * 604,800,000 milliseconds, to be compared with mark times on the scale of Date.now().
 */
const WEEK = 7 * 24 * 3_600_000
/**
 * Cuts the page first and converts just its rows, so the work done in record doesn't grow with the
 * whole list.
 */
const paged = <Row, Record>(call: SiteCall, rows: Row[], record: (row: Row) => Record) => {
  const { items, recordCount } = page(rows, call.query)
  return { items: items.map(record), recordCount }
}
const isFollowed = (call: SiteCall, { id }: Account) => bookOf(call).hasMark('follow', call.member.id, id)
/**
 * Searches the whole of memberIds, so a shared account is left out for everybody who belongs to
 * it, not just for its founder.
 */
const others = (call: SiteCall) => openAccounts(call).filter(({ memberIds }) => !memberIds.includes(call.member.id))

/** What its readers have done with an account's articles. */
function figures(call: SiteCall, id: string, isWeek = false) {
  const { markedBy, columns } = bookOf(call)
  // An article that openArticles leaves out adds nothing here, even if its owner still finds it
  // under come-enjoy/questions.
  const articles = openArticles(call).filter(({ shareId }) => shareId === id)
  const sum = (count: (article: (typeof articles)[number]) => number) =>
    articles.reduce((total, article) => total + count(article), 0)
  const own = columns.filter(({ accountId }) => accountId === id)
  // For the week, reads and stored praise are estimated as a tenth: 250 reads give 25. Follow
  // marks are really filtered by time, and likes and collections are counted in full either way.
  const part = isWeek ? 0.1 : 1
  return {
    attentionNum: markedBy('follow', id).filter(({ time }) => !isWeek || time > Date.now() - WEEK).length,
    popularity: Math.round(sum(({ readNum }) => readNum) * part),
    collectNum: sum((article) => markedBy('collect', article.id).length),
    praiseNum:
      Math.round(sum((article) => article.praised) * part) + sum(({ id: one }) => markedBy('like', one).length),
    subscribeNum: own.reduce((total, column) => total + (columnRecord(call, column).subscribeNum ?? 0), 0),
  }
}

/**
 * The new name is trimmed but otherwise compared exactly, so "Ann " clashes with "Ann" and "ann"
 * does not. An account with auditStatus 2 gives its name free, and the id in but exempts the
 * account being edited, which would otherwise clash with itself.
 */
const isTaken = (call: SiteCall, name: string, but?: string) =>
  bookOf(call).accounts.some((one) => one.name === name.trim() && one.id !== but && one.auditStatus !== 2)
/**
 * Relies on refuse ending the call. The returned name is trimmed, so what gets stored has the same
 * form that isTaken compares.
 */
function checkName(call: SiteCall, name = '', but?: string): string {
  if (!name.trim()) refuse(700450, say('请填写名称', 'A name is missing'))
  if (isTaken(call, name, but)) refuse(700451, say('名称已被使用', 'This name is taken'))
  return name.trim()
}

/** Built-in portraits come as a number, the member's own as the id of a stored picture. */
const portraitOf = (call: SiteCall, id: string, path: string) =>
  /^\d{1,2}$/.test(id) && /^images\/knowledge-operation\/\w+\.png$/.test(path) ? path : fileOf(call, id).path

/**
 * Keys are method and path; a segment such as :id arrives in call.params.
 */
export default {
  [`GET ${root}/come-enjoy/recommend/shares`]: (call) => others(call).map((one) => sharerRecord(call, one)),
  [`GET ${root}/come-enjoy/recommend/list`]: (call) =>
    others(call)
      .filter((one) => !isFollowed(call, one))
      .map((one) => sharerRecord(call, one)),
  [`GET ${root}/come-enjoy/identity`]: (call) => ({
    hasIdentity: bookOf(call).accountsOf(call.member.id).length > 0,
  }),
  // Nobody sits at the other end: what was applied for is approved by the time the member asks.
  [`GET ${root}/come-enjoy/certification`]: (call) => {
    // memberIds[0] is whoever applied, as joining appends to the end. Those who came in by code
    // are not told about the approval.
    const own = bookOf(call).accounts.filter(({ memberIds, isSeen }) => memberIds[0] === call.member.id && !isSeen)
    // Touches a status of 0 only; one that is already 1 or 2 stays as it is.
    for (const account of own) account.auditStatus ||= 1
    return own.map(({ id, auditStatus, enjoyType, name }) => ({ id, auditStatus, enjoyType, name }))
  },
  [`POST ${root}/come-enjoy/certification/seen`]: (call) => {
    const account = bookOf(call).accountOf(call.body.id)
    // A call from someone outside the account changes nothing and gets no error. Once isSeen is
    // set, the certification request leaves the account out.
    if (account.memberIds.includes(call.member.id)) account.isSeen = true
  },
  [`GET ${root}/come-enjoy/name-repeat`]: (call) => ({ exist: isTaken(call, call.query.name ?? '') }),

  [`POST ${root}/come-enjoy`]: (call) => {
    const { enjoyType, name, topicIds = '', headPortrait, headPortraitPath, desc = '', requestId } = call.body
    // When an application is sent again with the same requestId, the account from the first try is
    // exempt from the name check; otherwise the repeat would be refused because of its own name.
    const known = bookOf(call).accounts.find((one) => requestId && one.requestId === requestId)
    // topicIds comes as one string: "3,7" becomes two ids, and a missing list becomes an empty one
    // because filter drops the blank piece.
    bookOf(call).addAccount({
      enjoyType: Number(enjoyType) as EnjoyType,
      name: checkName(call, name, known?.id),
      desc,
      headPortraitPath: portraitOf(call, headPortrait, headPortraitPath),
      topicIds: topicIds.split(',').filter(Boolean),
      memberIds: [call.member.id],
      requestId,
    })
  },
  [`PUT ${root}/come-enjoy/:id`]: (call) => {
    const account = bookOf(call).ownAccount(call.member.id, call.params.id!)
    const { name, topicIds = '', headPortrait, headPortraitPath, desc } = call.body as Record<string, string>
    // The new values are worked out before Object.assign runs, so a refused name leaves the
    // account untouched. A missing desc or portrait keeps the old one, but missing topicIds empty
    // the list.
    Object.assign(account, {
      name: checkName(call, name, account.id),
      ...(desc !== undefined && { desc }),
      topicIds: topicIds.split(',').filter(Boolean),
      ...(headPortrait && { headPortraitPath: portraitOf(call, headPortrait, headPortraitPath!) }),
    })
  },
  /** 0: the member belongs to it now, 1: did so before, 2: it takes nobody, a person's account. */
  [`POST ${root}/come-enjoy/join`]: (call) => {
    const account = openAccounts(call).find(({ inviteCode }) => inviteCode === call.body.inviteCode)
    if (!account) return refuse(700303, say('邀请码不存在', 'There is no such code'))
    const { enjoyType, name, memberIds } = account
    // Asked before enjoyType, so the owner of a person's account gets 1 and not 2, and nobody is
    // pushed into memberIds twice.
    if (memberIds.includes(call.member.id)) return { enjoyType, name, result: 1 }
    if (enjoyType === 0) return { enjoyType, name, result: 2 }
    memberIds.push(call.member.id)
    return { enjoyType, name, result: 0 }
  },

  [`GET ${root}/come-enjoy/mine`]: (call) =>
    bookOf(call)
      .accountsOf(call.member.id)
      .map((one) => sharerRecord(call, one)),
  [`GET ${root}/come-enjoy/front/:id`]: (call) => {
    const account = bookOf(call).accountOf(call.params.id!)
    const isOwn = account.memberIds.includes(call.member.id)
    // Members can open their own account's page whatever its status; for others it has to be 1.
    if (account.auditStatus !== 1 && !isOwn) refuse(700409, say('分享者不存在', 'This sharer does not exist any more'))
    // Topics and members are filtered from the company's lists, so they come in the company's
    // order and unknown ids drop out. With enjoyType 0 the last spread adds nothing, so a person's
    // account has no inviteCode key at all.
    return {
      ...sharerRecord(call, account),
      lstRelationTopic: Object.values(call.company.topics)
        .filter(({ id }) => account.topicIds.includes(id))
        .map(({ id, name }) => ({ id, name })),
      lstEnjoyMember: call.company.members
        .filter(({ id }) => account.memberIds.includes(id))
        .map(({ id: memberId, fullName, headPortraitPath }) => ({ memberId, fullName, headPortraitPath })),
      businessTrend: figures(call, account.id),
      // Whoever knows the code can publish under the account.
      ...(isOwn && account.enjoyType && { inviteCode: account.inviteCode }),
    }
  },
  [`GET ${root}/come-enjoy/figures`]: (call) => {
    const { id } = bookOf(call).ownAccount(call.member.id, call.query.id!)
    return figures(call, id, call.query.type === '1')
  },
  [`GET ${root}/come-enjoy/articles`]: (call) =>
    paged(
      call,
      openArticles(call).filter(({ shareId }) => shareId === call.query.id),
      (article) => articleRecord(call, article),
    ),
  /** All that an account has published, also what nobody else sees. */
  [`GET ${root}/come-enjoy/questions`]: (call) => {
    const { id } = bookOf(call).ownAccount(call.member.id, call.query.sharerId!)
    // A negative status asks for all articles. A missing one becomes NaN, which matches none.
    const status = Number(call.query.status)
    return paged(
      call,
      bookOf(call).articles.filter((one) => one.shareId === id && (status < 0 || one.status === status)),
      (article) => ({
        ...articleRecord(call, article),
        status: article.status,
        isRecommend: article.isRecommend,
      }),
    )
  },
  [`POST ${root}/come-enjoy/recommend`]: (call) => {
    const { questionId, action } = call.body as Record<string, string>
    bookOf(call).ownArticle(call.member.id, questionId!).isRecommend = action === '1' ? 1 : 0
    return { status: 1 }
  },

  [`GET ${root}/attention/sharers`]: (call) =>
    paged(
      call,
      openAccounts(call).filter((one) => isFollowed(call, one)),
      (one) => sharerRecord(call, one),
    ),
  // The latest follower comes first. As reverse works in place, markedBy has to hand out an array
  // that may be reordered.
  [`GET ${root}/attention/followers`]: (call) =>
    paged(call, bookOf(call).markedBy('follow', call.query.id!).reverse(), ({ memberId, time }) => {
      // Each mark must belong to a member the company still lists, or reading fullName would
      // throw.
      const member = call.company.members.find(({ id }) => id === memberId)!
      return {
        id: memberId,
        fullName: member.fullName,
        headPortraitPath: member.headPortraitPath,
        enjoyType: 0,
        createTime: time,
      }
    }),
} satisfies SiteAnswers
