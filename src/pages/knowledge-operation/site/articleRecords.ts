/*
 * Turns stored articles, comments, columns, accounts and communities into the records that are
 * sent out. Each is worked out afresh for the member who asks: flags such as `isPraise` and totals
 * such as `praise` come from the marks, comments and rewards of the moment. Building a record
 * changes no state. Guests may ask for all but comments, whose record needs a member; a guest's
 * own flags come out as 0 or false.
 */
import type { Member, SiteCall } from '~/local/site/types'
import type { Article, ArticleComment, ColumnInfo, KnowledgeCommunity } from '../shared/knowledge.types'
import { communitiesOf, type Community } from './communityBook'
import { bookOf, type Account, type Column, type StoredArticle, type StoredComment } from './knowledgeBook'
import { fileStoreOf } from './lockedFiles'

/** The communities show theirs to guests as well. */
type Call = Pick<SiteCall, 'company' | 'state'> & { member?: Member }

/**
 * The topics come in the company's order, not that of `ids`, and ids the company doesn't know drop
 * out.
 */
const ofTopics = ({ company }: Call, ids: string[]) =>
  Object.values(company.topics)
    .filter(({ id }) => ids.includes(id))
    .map(({ id, name }) => ({ id, name }))

/** An article as this member is sent it: of a locked one only the trial part, and no way to its file. */
export function articleRecord(call: Call, article: StoredArticle): Article {
  const { member } = call
  const book = bookOf(call)
  const { id, type, shareId, columnId, attachmentId, partAttachmentId } = article
  const account = book.accountOf(shareId)
  // Undefined for an article outside any column; the record then has no column fields at all.
  const column = book.columns.find((one) => one.id === columnId)
  const isSubscribed = book.accessOf(member?.id, article)
  const { records } = fileStoreOf(call)
  const file = records.get(attachmentId)
  const trial = records.get(partAttachmentId)
  const has = (mark: 'like' | 'collect') => (member && book.hasMark(mark, member.id, id) ? 1 : 0)
  // The file has three outcomes. With access the record carries its path, name and size. Without
  // access it carries the name and a path such as `locked.pdf`, which still tells the kind of file
  // but leads nowhere. With no file stored, nothing is spread in. Totals add what was there before
  // to what was done since: `praised` 12 and two marks give `praise` 14, and `reward` works the
  // same way.
  return {
    id,
    type,
    title: article.title,
    introduction: article.introduction,
    ...(isSubscribed ? { content: article.content } : { partContent: article.partContent }),
    coverPath: article.coverPath,
    ...(file && isSubscribed
      ? {
          attachmentId,
          attachmentPath: file.path,
          attachmentName: file.filename,
          sourcePath: file.path,
          fileName: file.filename,
          fileSize: file.size,
        }
      : file && { sourcePath: `locked.${file.extention}`, fileName: file.filename }),
    ...(!isSubscribed && trial && { partAttachmentId, partAttachmentPath: trial.path }),
    headPortrait: account.headPortraitPath,
    shareName: account.name,
    shareId,
    enjoyType: account.enjoyType,
    memberId: article.memberId,
    ...(column && {
      columnId,
      columnTitle: column.title,
      subscriptionPrice: column.subscriptionPrice,
    }),
    isSubscribed,
    isSetTop: article.isSetTop,
    readNum: article.readNum,
    discuss: book.comments.filter(({ articleId, isPending }) => articleId === id && !isPending).length,
    discussId: id,
    topics: ofTopics(call, article.topicIds),
    isAttention: member && book.hasMark('follow', member.id, shareId) ? 1 : 0,
    praise: article.praised + book.markedBy('like', id).length,
    isPraise: has('like'),
    isCollect: has('collect'),
    isReward: member && rewardsOf(call).some((one) => one.businessId === id && one.memberId === member.id) ? 1 : 0,
    reward: article.rewarded + rewardsOf(call).filter(({ businessId }) => businessId === id).length,
  }
}
/** What everybody may find, newest first. */
export const openArticles = (call: Call): StoredArticle[] => bookOf(call).articles.filter(({ status }) => status === 1)

export const makeArticleRewards = () =>
  [] as { businessId: string; memberId: string; amount: number; requestId?: string }[]
/**
 * Callers push into what they get here, so it has to be the stored list itself and not a copy.
 */
export const rewardsOf = ({ state }: Call) => state('article rewards', makeArticleRewards)

export function commentRecord(call: SiteCall, comment: StoredComment): ArticleComment {
  const book = bookOf(call)
  // May find nobody, for a comment can outlast its author's place in the company; the name then
  // falls back to an empty string.
  const person = (memberId: string) => call.company.members.find(({ id }) => id === memberId)
  const { id, articleId, discussId, memberId, toMemberId, content, createTime, praised } = comment
  const author = person(memberId)
  // Replies still waiting for a look stay out. Calling `commentRecord` for each reply ends after
  // one step, because a record with a `discussId` lists no replies of its own.
  const replies = book.comments.filter((one) => one.articleId === articleId && one.discussId === id && !one.isPending)
  return {
    id,
    memberId,
    memberName: author?.fullName ?? '',
    headPortrait: author?.headPortraitPath,
    content,
    createTime,
    praise: praised + book.markedBy('like', id).length,
    isPraise: book.hasMark('like', call.member.id, id) ? 1 : 0,
    isSelf: memberId === call.member.id,
    discussType: discussId ? 2 : 1,
    ...(discussId
      ? { discussId, toMemberName: person(toMemberId)?.fullName }
      : { replies: replies.map((reply) => commentRecord(call, reply)) }),
  }
}

export function columnRecord(call: Call, { id, accountId, ...column }: Column): ColumnInfo {
  const book = bookOf(call)
  const account = book.accountOf(accountId)
  const isOwn = Boolean(call.member && account.memberIds.includes(call.member.id))
  // Keys read "member column", as the subscribe call writes them, so the ending tells the column.
  // No column id may therefore be the tail of another. Subscriptions that have run out still
  // count.
  const readers = [...book.subscriptions.keys()].filter((key) => key.endsWith(id)).length
  // `subscribeNum` is a twelfth of the reads plus the subscriptions stored: 1200 reads and 2 keys
  // give 102. `contentNum` leaves out articles that aren't published.
  return {
    id,
    title: column.title,
    introduce: column.introduce,
    coverPath: column.coverPath,
    subscriptionPrice: column.subscriptionPrice,
    read: column.read,
    subscribeNum: Math.round(column.read / 12) + readers,
    contentNum: openArticles(call).filter(({ columnId }) => columnId === id).length,
    headPortraitPath: account.headPortraitPath,
    comeEnjoyId: accountId,
    comeEnjoyType: account.enjoyType,
    comeEnjoyName: account.name,
    // Of the others the member's list of subscriptions tells.
    ...(isOwn && { isSubscribed: 2 }),
  }
}

/** An account as lists show it. */
export function sharerRecord(call: Call, account: Account) {
  const book = bookOf(call)
  const { id, name, headPortraitPath, enjoyType, desc } = account
  // Always false for a guest, who then gets no `attentionId` either.
  const isFollowed = Boolean(call.member && book.hasMark('follow', call.member.id, id))
  return {
    id,
    name,
    headPortraitPath,
    enjoyType,
    desc,
    isAttention: isFollowed ? 1 : 0,
    ...(isFollowed && { attentionId: `follow-${id}` }),
    attentionNum: book.markedBy('follow', id).length,
    contentNum: openArticles(call).filter(({ shareId }) => shareId === id).length,
    columnNum: book.columns.filter(({ accountId }) => accountId === id).length,
  }
}
export const openAccounts = (call: Call): Account[] =>
  bookOf(call).accounts.filter(({ auditStatus }) => auditStatus === 1)

export function communityRecord(call: Call, community: Community): KnowledgeCommunity {
  const { id, name, desc, coverPath, read, members } = community
  // 2 belongs to it, 0 has asked to join, 1 neither. Only 2 sets `attention`.
  const joinStatus = communitiesOf(call).joinStatusOf(community, call.member?.id)
  const articles = openArticles(call).filter(({ communityIds }) => communityIds.includes(id))
  // `popluarNum` is reckoned, not stored: 10 members and 4 published articles give 70 + 12 = 82.
  return {
    id,
    name,
    desc,
    coverPath,
    read,
    contentNum: articles.length,
    popluarNum: members.length * 7 + articles.length * 3,
    attentionNum: members.length,
    attention: joinStatus === 2 ? 1 : 0,
    joinStatus,
  }
}
