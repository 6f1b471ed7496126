import { type Company, type GuestCall, makeId, refuse, say } from '~/local/site/types'
import type { EnjoyType } from '../shared/knowledge.types'
import { makeSamples } from './samples'

/** Under which members publish. */
export interface Account {
  id: string
  enjoyType: EnjoyType
  name: string
  desc: string
  headPortraitPath: string
  topicIds: string[]
  memberIds: string[]
  inviteCode: string
  /** 0 waits, 1 approved, 2 refused. */
  auditStatus: 0 | 1 | 2
  /** The member has been told. */
  isSeen: boolean
  requestId?: string
}
export interface Column {
  id: string
  title: string
  introduce: string
  coverPath: string
  accountId: string
  /** Hundredths of a coin. */
  subscriptionPrice: number
  read: number
}
/** What an author decides of an article. */
export interface ArticleInput {
  type: 0 | 1 | 2
  title: string
  introduction: string
  content: string
  coverId: string
  coverPath: string
  attachmentId: string
  shareId: string
  columnId: string
  /** Open to everybody, though it stands in a paid column. */
  isFree: boolean
  topicIds: string[]
  /** The communities that it is shared into. */
  communityIds: string[]
}
export interface StoredArticle extends ArticleInput {
  id: string
  memberId: string
  partContent: string
  partAttachmentId: string
  /** 0 waits, 1 is out, 2 refused, 3 closed. */
  status: number
  isRecommend: 0 | 1
  isSetTop: 0 | 1
  createTime: number
  readNum: number
  praised: number
  rewarded: number
  requestId?: string
}
export interface StoredComment {
  id: string
  articleId: string
  /** Of a reply: the comment. */
  discussId?: string
  memberId: string
  toMemberId: string
  content: string
  createTime: number
  praised: number
  /** Somebody looks at it first. */
  isPending?: boolean
  requestId?: string
}
const DAY = 24 * 3_600_000
const FIRST_FOLLOWER = 6
type Mark = 'like' | 'collect' | 'follow' | 'report' | 'bored'

/** Articles, columns and sharers of the company, newest first. Read it with `bookOf(call)`. */
export function makeKnowledgeBook(company: Company) {
  const { accounts, columns, articles, comments } = makeSamples(company)
  /** What members have marked, and when. */
  const marks = new Map<string, number>()
  /** Those whom nobody signs in as follow some sharers already. */
  accounts.forEach(({ id, memberIds }, n) =>
    company.members.forEach((member, k) => {
      if (k >= FIRST_FOLLOWER && (k + n) % 4 && !memberIds.includes(member.id))
        marks.set(`follow ${member.id} ${id}`, Date.now() - (company.members.length - k) * DAY)
    }),
  )
  /** Until when a member reads a column. */
  const subscriptions = new Map<string, number>()
  const drafts = new Map<string, Record<string, string> & { id: string }>()
  let count = 0

  const key = (mark: Mark, memberId: string, id: string) => `${mark} ${memberId} ${id}`
  const hasMark = (mark: Mark, memberId: string, id: string) => marks.has(key(mark, memberId, id))
  function setMark(mark: Mark, memberId: string, id: string, isSet: boolean): void {
    if (!isSet) marks.delete(key(mark, memberId, id))
    else if (!hasMark(mark, memberId, id)) marks.set(key(mark, memberId, id), Date.now())
  }
  /** Who has marked it, with the time. */
  const markedBy = (mark: Mark, id: string) =>
    [...marks].flatMap(([own, time]) => {
      const [kind, memberId = '', marked] = own.split(' ')
      return kind === mark && marked === id ? [{ memberId, time }] : []
    })

  const articleOf = (id: string): StoredArticle =>
    articles.find((one) => one.id === id) ??
    refuse(700411, say('内容不存在或已被删除', 'This article does not exist any more'))
  const accountOf = (id: string): Account =>
    accounts.find((one) => one.id === id) ?? refuse(700409, say('分享者不存在', 'This sharer does not exist any more'))
  const columnOf = (id: string): Column =>
    columns.find((one) => one.id === id) ?? refuse(700410, say('专栏不存在', 'This column does not exist any more'))

  const accountsOf = (memberId: string) =>
    accounts.filter(({ auditStatus, memberIds }) => auditStatus === 1 && memberIds.includes(memberId))
  /** The accounts that the member belongs to are the rights to write. */
  function ownAccount(memberId: string, id: string): Account {
    const account = accountOf(id)
    return accountsOf(memberId).includes(account)
      ? account
      : refuse(403, say('您不是该分享者的成员', "You don't belong to this sharer"), 403)
  }
  const ownArticle = (memberId: string, id: string): StoredArticle => {
    const article = articleOf(id)
    ownAccount(memberId, article.shareId)
    return article
  }

  const subscribedUntil = (memberId: string, columnId: string) => subscriptions.get(`${memberId} ${columnId}`) ?? 0
  /** What the member may read of an article: 0 its trial part, 1 and 2 all of it. */
  function accessOf(memberId: string | undefined, { shareId, columnId, isFree }: StoredArticle): 0 | 1 | 2 {
    const column = columns.find(({ id }) => id === columnId)
    if (!column?.subscriptionPrice || isFree) return 2
    if (!memberId) return 0
    if (accountOf(shareId).memberIds.includes(memberId)) return 2
    return subscribedUntil(memberId, columnId) > Date.now() ? 1 : 0
  }

  /** What was sent twice, because its answer got lost, is stored once. */
  const known = <T extends { requestId?: string }>(list: T[], requestId?: string) =>
    requestId ? list.find((one) => one.requestId === requestId) : undefined

  function publish(memberId: string, input: ArticleInput, requestId?: string): StoredArticle {
    ownAccount(memberId, input.shareId)
    const before = known(articles, requestId)
    if (before) return Object.assign(before, input)
    const article: StoredArticle = {
      ...input,
      id: makeId('new article', count++),
      memberId,
      partContent: '',
      partAttachmentId: '',
      status: 1,
      isRecommend: 0,
      isSetTop: 0,
      createTime: Date.now(),
      readNum: 0,
      praised: 0,
      rewarded: 0,
      requestId,
    }
    articles.unshift(article)
    return article
  }

  function addComment(comment: Omit<StoredComment, 'id' | 'createTime' | 'praised'>): StoredComment {
    const before = known(comments, comment.requestId)
    if (before) return Object.assign(before, comment)
    const stored = { ...comment, id: makeId('new article comment', count++), createTime: Date.now(), praised: 0 }
    comments.unshift(stored)
    return stored
  }
  function addAccount(account: Omit<Account, 'id' | 'inviteCode' | 'auditStatus' | 'isSeen'>): Account {
    const before = known(accounts, account.requestId)
    if (before) return Object.assign(before, account)
    const stored: Account = {
      ...account,
      id: makeId('new sharer', count++),
      inviteCode: String(500_000 + count),
      auditStatus: 0,
      isSeen: false,
    }
    accounts.push(stored)
    return stored
  }

  return {
    accounts,
    columns,
    articles,
    comments,
    /** By member and account. */
    drafts,
    subscriptions,
    hasMark,
    setMark,
    markedBy,
    articleOf,
    accountOf,
    columnOf,
    accountsOf,
    ownAccount,
    ownArticle,
    accessOf,
    subscribedUntil,
    publish,
    save: (memberId: string, id: string, input: Partial<ArticleInput>): StoredArticle => {
      const article = ownArticle(memberId, id)
      if (input.shareId) ownAccount(memberId, input.shareId)
      return Object.assign(article, input)
    },
    addComment,
    addAccount,
  }
}
export type KnowledgeBook = ReturnType<typeof makeKnowledgeBook>
type Call = Pick<GuestCall, 'state'>
export const bookOf = ({ state }: Call): KnowledgeBook => state('knowledge operation', makeKnowledgeBook)
