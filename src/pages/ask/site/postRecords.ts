/*
 * Turns the stored posts and replies into what one member is sent. The filters drop what is
 * deleted or not yet open to that member; the record functions then add what depends on the
 * caller, such as their own praise and follow, and on other stores, such as closed posts and
 * counts. `feedItem` builds on both record functions. Records are new objects, so setting a field
 * on one does not change the book.
 */
import { makeCommentBook } from '@/components/social/Comments/site/commentBook'
import type { SiteCall } from '~/local/site/types'
import { followsOf } from '~/packages/center-components/site/follows'
import {
  REPLY,
  type CommunityFeedItem,
  type CommunityQuestion,
  type CommunityReply,
  type PostAuthor,
} from '../shared/posts.types'
import { makePostBook, type Post, type Reply } from './postBook'

/**
 * One key and one factory for all who use the book, so that they share the same posts.
 */
export const bookOf = ({ state }: Pick<SiteCall, 'state'>) => state('community', makePostBook)

/** What was deleted and closed; the experts' pages tell it too. */
const marksOf = ({ state }: SiteCall) =>
  state('expert posts', () => ({ gone: new Set<string>(), closed: new Set<string>() }))
/**
 * One set of ids serves posts and replies alike. Deleted ones stay in the book and are only passed
 * over here, so a direct lookup by id still finds them. Filtering also makes a new array, which
 * `repliesFor` can sort without disturbing the book.
 */
const isThere =
  (call: SiteCall) =>
  ({ id }: { id: string }) =>
    !marksOf(call).gone.has(id)

/** The posts that the member may see, newest first. */
export const postsFor = (call: SiteCall): Post[] =>
  bookOf(call)
    .posts.filter(isThere(call))
    .filter(({ auditStatus, memberId }) => auditStatus === 1 || memberId === call.member.id)
/** The replies to a post, or to one of its replies, newest first; what is pinned leads. */
export const repliesFor = (call: SiteCall, postId: string, discussId?: string): Reply[] =>
  bookOf(call)
    .repliesTo(postId, discussId)
    .filter(isThere(call))
    .sort((a, b) => b.topStatus - a.topStatus || b.createTime - a.createTime)

function authorOf({ company }: SiteCall, memberId: string): PostAuthor | null {
  const author = company.members.find((member) => member.id === memberId)
  // Whoever is no longer a member leaves posts without an author; they are still shown.
  if (!author) return null
  const { id, fullName, headPortraitPath, roles } = author
  return { id, fullName, headPortraitPath, isExpert: roles.includes('expert') }
}
/** Experts look after the first two topics. */
export const managedTopics = ({ company, member }: SiteCall): string[] =>
  member.roles.includes('expert')
    ? Object.values(company.topics)
        .slice(0, 2)
        .map(({ id }) => id)
    : []

function marksOn(call: SiteCall, { id, praised }: { id: string; praised: number }) {
  // Each entry is a praise's id with what it praises and who gave it. `praise.id` is the caller's
  // own, or null if they gave none. A post that began with 17 likes and has 2 stored praises shows
  // 19.
  const praises = [...call.state('comments', makeCommentBook).praises].filter(([, { objectId }]) => objectId === id)
  return {
    praise: { id: praises.find(([, { memberId }]) => memberId === call.member.id)?.[0] ?? null },
    praiseNum: praised + praises.length,
    attention: { id: followsOf(call, id)[0] ?? null },
  }
}

/** Text without markup; emoji stay as codes. */
const plain = (html: string) =>
  html
    .replace(/<\/(?:p|li|h\d|div)>/g, ' ')
    .replace(/<[^>]*>/g, '')
    .replace(/&nbsp;/g, ' ')
    .trim()

export function questionRecord(call: SiteCall, post: Post): CommunityQuestion {
  const { memberId, topicIds, praised, requestId: _, ...told } = post
  const { company, member } = call
  // Members' tags are joined to the company's topics because a post's `topicIds` may name either;
  // an id found in neither is left out.
  const topics = [
    ...Object.values(company.topics).map(({ id, name, cover }) => ({ id, name, attachmentIdPath: cover })),
    ...bookOf(call).tags,
  ]
  const expertId = company.members.find(({ id, roles }) => id === memberId && roles.includes('expert'))?.expertId
  // `told` comes first, so the fields below win. `discussNum` counts direct replies only: a post
  // with five replies, one of them answered twice, shows 5. `isManager` is also what the feed's
  // calls go by when they let somebody pin or mark a post.
  return {
    ...told,
    title: post.title,
    content: post.content,
    contentTxt: plain(post.content).slice(0, 120),
    status: marksOf(call).closed.has(post.id) ? 1 : 0,
    isCreator: memberId === member.id,
    isManager: managedTopics(call).some((id) => topicIds.includes(id)),
    createMember: authorOf(call, memberId),
    ...marksOn(call, { id: post.id, praised }),
    discussNum: repliesFor(call, post.id).length,
    questionTopics: topicIds.flatMap((id) => topics.filter((topic) => topic.id === id).map((topic) => ({ topic }))),
    expert: expertId ? { id: expertId, subscriptionIntegral: 20 } : null,
  }
}

export function replyRecord(call: SiteCall, reply: Reply): CommunityReply {
  const { memberId, toMemberId, praised, postId, requestId: _, ...told } = reply
  const { members } = call.company
  const to = members.find(({ id }) => id === toMemberId)
  // The post's id is sent as `questionId`. `toMember` is left out when the reply answers nobody or
  // that member is not found.
  return {
    ...told,
    questionId: postId,
    content: reply.content,
    contentText: plain(reply.content),
    isCreator: memberId === call.member.id,
    createMember: authorOf(call, memberId),
    ...(to && { toMember: { id: to.id, fullName: to.fullName } }),
    ...marksOn(call, { id: reply.id, praised }),
    replyNum: repliesFor(call, postId, reply.id).length,
  }
}

/** A post, or a reply with its post, as it stands in a feed. */
export function feedItem(call: SiteCall, post: Post, reply?: Reply): CommunityFeedItem {
  const question = questionRecord(call, post)
  const discuss = reply && replyRecord(call, reply)
  // With a reply, the row is about the reply: id, author, time and marks are the reply's, while
  // `questionId` and `question` still name the post. `toMember` is then the author of the post,
  // even though the reply's own record may name somebody else.
  const { id, createMember, createTime, attention, praise, auditStatus } = discuss ?? question
  return {
    id,
    businessId: id,
    businessType: discuss ? REPLY : question.type,
    questionId: post.id,
    createMember,
    createTime,
    attention,
    praise,
    question,
    ...(discuss && { discuss, toMember: question.createMember ?? undefined }),
    ...(auditStatus === 2 && { audit: { auditNote: '' } }),
  }
}
