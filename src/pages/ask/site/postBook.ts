/*
 * Builds the community's store in memory and returns the functions that read and change it. Sample
 * posts are made first, then replies timed after them, then answers to the first reply; new posts
 * and replies later go to the front of the same two arrays. Lookups return the stored objects
 * themselves, so callers change the book by setting fields on them. Deletion is not known here:
 * `postRecords.ts` filters it.
 */
import { picturePath } from '~/local/site/pictures'
import type { PostTag } from '@/contracts/ask'
import { fromNow, bilingual, type Company, makeId, refuse, say } from '~/local/site/types'
import { ARTICLE, QUESTION, SHARE, type AuditStatus, type PostForm, type PostType } from '../shared/posts.types'
import { answerTexts, moreTexts, ownTexts, type SaidText } from './postTexts'

const HOUR = 3_600_000

export interface Post extends PostForm {
  id: string
  memberId: string
  createTime: number
  /**
   * With 1 a post is shown to other members; with another value `postsFor` leaves it to its author
   * alone.
   */
  auditStatus: AuditStatus
  essenceStatus: 0 | 1
  /** Likes and rewards that it began with. */
  praised: number
  rewardCount: number
  /**
   * Comes from the sender and marks a repeated send. It stays in the book: the records for members
   * leave it out.
   */
  requestId?: string
}
export interface Reply {
  id: string
  postId: string
  /** The reply that it answers, and whose. */
  discussId?: string
  toMemberId?: string
  memberId: string
  content: string
  createTime: number
  auditStatus: AuditStatus
  topStatus: 0 | 1
  essenceStatus: 0 | 1
  praised: number
  requestId?: string
}

/** All posts and replies of the company, newest first. Read it with `site.state('community', makePostBook)`; `postRecords.ts` makes of them what members are sent. */
export function makePostBook(company: Company) {
  const { members, topics, courses } = company
  const start = fromNow(0)
  const tags: PostTag[] = []
  // Shared by sample replies, new posts and new replies, and only ever raised, so no number is
  // used twice.
  let count = 0

  // Replaces the first placeholder of each kind, so a text can hold one picture and one film; a
  // second would stay as it is.
  const fill = (text: string) =>
    text
      .replace(/<picture (\w+)>/, (_, name: string) => `<img src="${picturePath(name)}">`)
      .replace('<film>', `<div class="ql-video"><iframe src="/${company.files.video.path}"></iframe></div>`)
  const sample = (
    n: number,
    { id = makeId('post', n), type, topicIds }: { id?: string; type: PostType; topicIds: string[] },
    title: readonly [string, string],
    content: readonly [string, string],
  ): Post => {
    // Looks at the Chinese text before `fill` runs, as the placeholder is gone afterwards. Without
    // a match `picture` is undefined and the post gets no image.
    const [, picture] = /<picture (\w+)>/.exec(content[0]) ?? []
    // The place `n` settles the figures, so they can be foretold. For n = 2 the post is (4 + 1) *
    // 3 = 15 hours old, has (14 + 3) % 19 = 17 likes and 2 rewards. Age grows with `n`, which
    // keeps the samples newest first. For a share the later spread replaces `img` with the
    // course's cover.
    return bilingual(
      {
        id,
        type,
        topicIds,
        img: picture ? picturePath(picture) : '',
        memberId: members[(n * 5 + 1) % members.length]!.id,
        createTime: start - (n * n + 1) * 3 * HOUR,
        auditStatus: 1 as const,
        essenceStatus: n === 2 ? (1 as const) : (0 as const),
        praised: (n * 7 + 3) % 19,
        rewardCount: n % 3,
        ...(type === SHARE && {
          img: courses.lean.cover,
          shareType: 1,
          shareObjectId: courses.lean.id,
          shareTitle: courses.lean.name,
        }),
      },
      { title, content: [fill(content[0]), fill(content[1])] },
    )
  }
  const namesOf = (thing: object) => thing as { id: string; name: string }
  const own = [...Object.values(company.questions), ...Object.values(company.articles)].map((thing, n) => {
    const { id } = namesOf(thing)
    // Goes by place: the company's questions are listed before its articles and must be exactly
    // two for the types to fit.
    const type = n < 2 ? QUESTION : ARTICLE
    const post = sample(
      n,
      { id, type, topicIds: [n % 2 ? topics.leadership.id : topics.quality.id] },
      ['', ''],
      ownTexts[n]!.content,
    )
    // The title is read from the company's own record each time, so it follows that name. The
    // first assignment, by `Object.assign` too, turns it into a plain value of the post; that
    // needs `configurable`, and without a setter the assignment would throw.
    return Object.defineProperty(post, 'title', {
      get: () => namesOf(thing).name,
      set: (value: string) => Object.defineProperty(post, 'title', { value, writable: true, enumerable: true }),
      enumerable: true,
      configurable: true,
    })
  })
  const posts: Post[] = [
    ...own,
    ...moreTexts.map(({ type, title, content, topics: keys }, n) =>
      sample(n + own.length, { type, topicIds: keys.map((key) => topics[key].id) }, title, content),
    ),
  ]

  /** One after the other, soon after what they are about. */
  const said = (
    texts: readonly SaidText[],
    { createTime }: { createTime: number },
    about: Pick<Reply, 'postId' | 'discussId' | 'toMemberId'>,
  ) =>
    texts.map(
      ([by, zh, en], n) =>
        bilingual(
          {
            id: makeId('post reply', count++),
            ...about,
            memberId: members.find(({ name }) => name === by)?.id ?? '',
            createTime: createTime + ((n + 1) * HOUR) / 3,
            auditStatus: 1 as const,
            topStatus: 0 as const,
            essenceStatus: 0 as const,
            praised: (count * 5) % 7,
          },
          { content: [fill(zh), fill(en)] },
        ) as Reply,
    )
  // Has to keep the order of `posts`, since the next line pairs them by index.
  const texts = [...ownTexts, ...moreTexts]
  // Replies follow their post at steps of 20 minutes. The first post is 3 hours old, so its five
  // replies, the last after 100 minutes, still lie in the past.
  const replies = posts.flatMap((post, n) => said(texts[n]!.replies, post, { postId: post.id }))
  const [first] = replies
  // These are added at the end, out of order by time; `repliesFor` sorts whatever it returns.
  if (first)
    replies.push(...said(answerTexts, first, { postId: first.postId, discussId: first.id, toMemberId: first.memberId }))

  const postOf = (id: string): Post =>
    posts.find((post) => post.id === id) ??
    refuse(70101, say('内容不存在或已被删除', 'This post does not exist any more'))
  const replyOf = (id: string): Reply =>
    replies.find((reply) => reply.id === id) ??
    refuse(70102, say('回复不存在或已被删除', 'This reply does not exist any more'))
  /** What was sent twice, because its answer got lost, is stored once, as it came last. */
  const known = <T extends { requestId?: string; memberId: string }>(list: T[], memberId: string, requestId?: string) =>
    requestId ? list.find((one) => one.requestId === requestId && one.memberId === memberId) : undefined

  return {
    posts,
    replies,
    /** Tags that members have made up. */
    tags,
    postOf,
    replyOf,
    /** Replies to the post itself, or to one of its replies. */
    repliesTo: (postId: string, discussId?: string) =>
      replies.filter((reply) => reply.postId === postId && reply.discussId === discussId),

    addPost(memberId: string, input: PostForm, requestId?: string): Post {
      const before = known(posts, memberId, requestId)
      // A repeat overwrites only what was sent; id, time and likes stay. Without a `requestId`
      // each call stores a new post.
      if (before) return Object.assign(before, input)
      const post: Post = {
        ...input,
        id: makeId('new post', count++),
        memberId,
        createTime: Date.now(),
        // Videos are looked at first.
        auditStatus: input.videoPath ? 0 : 1,
        essenceStatus: 0,
        praised: 0,
        rewardCount: 0,
        requestId,
      }
      // `postsFor` does not sort, so new posts must go in front to keep the newest first.
      posts.unshift(post)
      return post
    },
    addReply(
      memberId: string,
      input: Pick<Reply, 'postId' | 'discussId' | 'toMemberId' | 'content'>,
      requestId?: string,
    ): Reply {
      const before = known(replies, memberId, requestId)
      if (before) return Object.assign(before, input)
      const reply: Reply = {
        ...input,
        id: makeId('new post reply', count++),
        memberId,
        createTime: Date.now(),
        auditStatus: 1,
        topStatus: 0,
        essenceStatus: 0,
        praised: 0,
        requestId,
      }
      replies.unshift(reply)
      return reply
    },
    saveReply(memberId: string, id: string, content: string): Reply {
      const reply = replyOf(id)
      // The reply is looked up first, so an unknown id is refused as missing and not as forbidden.
      if (reply.memberId !== memberId) refuse(403, say('只有作者可以修改', 'Only its author can change it'), 403)
      return Object.assign(reply, { content })
    },
  }
}
export type PostBook = ReturnType<typeof makePostBook>
