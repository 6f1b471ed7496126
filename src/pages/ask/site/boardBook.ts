/*
 * Makes the entries that a board starts with, as one flat array: four posts, two comments on the
 * first post and a reply to the first comment. `entry` derives the common fields from a running
 * number, and its last argument overrides them where an entry differs.
 */
import { fromNow, bilingual, makeId, type Company } from '~/local/site/types'

const HOUR = 3_600_000
type Words = [zh: string, en: string]
const POSTS: Words[] = [
  ['<p>夜班交接时，量具要不要重新点检？</p>', '<p>Do gauges need another check when the night shift takes over?</p>'],
  ['<div>周五的安全演练改到 3 号集合点。</div>', "<div>Friday's drill meets at point 3 instead.</div>"],
  ['<p>谁有新版的换型视频？</p>', '<p>Does anybody have the new changeover video?</p>'],
  ['<p>食堂三楼开了轻食窗口，推荐。</p>', '<p>The canteen has a salad bar on the third floor. Try it.</p>'],
]
/**
 * Used by position: the first two are comments, the third is the reply.
 */
const ANSWERS: Words[] = [
  ['要的，点检表在工具柜门上。', 'Yes. The list is on the door of the tool cabinet.'],
  ['我们班组每次都做，三分钟就够。', 'We do it each time. It takes three minutes.'],
  ['收到，谢谢！', 'Got it, thanks!'],
]

/** A post of the board, a comment on it, or a reply to that. */
export interface BoardEntry {
  id: string
  /** The home on whose board it stands; the first ones stand on each. */
  businessId?: string
  /** What it answers. */
  parentId?: string
  /**
   * The member whom a reply addresses.
   */
  toMemberId?: string
  memberId: string
  content: string
  commentImage: { imageId: string; imagePath: string }[]
  createTime: number
  topStatus: number
  essenceStatus: number
  /**
   * Likes it starts with; later ones are counted apart.
   */
  praised: number
  requestId?: string
}

/** All that was said on the board, newest first. */
export function makeBoard({ members, files }: Company): BoardEntry[] {
  // Taken once, so that the distances between entries are exact.
  const start = fromNow(0)
  // The number sets age, likes and author: 2 gives 11 hours before the start and 14 likes. The
  // author is picked with a remainder, so a short list of members is gone through again.
  const entry = (kind: string, n: number, text: Words, more: Partial<BoardEntry> = {}) =>
    bilingual(
      {
        id: makeId(kind, n),
        memberId: members[n % members.length]!.id,
        commentImage: [],
        createTime: start - (n * 5 + 1) * HOUR,
        topStatus: 0,
        essenceStatus: 0,
        praised: 24 - n * 5,
        ...more,
      },
      { content: text },
    ) as BoardEntry
  // The first post is pinned, the second marked as worth reading, and the third carries a picture.
  const posts = POSTS.map((text, n) =>
    entry('post', n, text, {
      topStatus: Number(n === 0),
      essenceStatus: Number(n === 1),
      commentImage: n === 2 ? [{ imageId: files.picture.id, imagePath: files.picture.path }] : [],
    }),
  )
  const parentId = posts[0]!.id
  // Numbered on from the posts, which gives them other authors where there are enough members.
  // They are 10 and 20 minutes old.
  const comments = ANSWERS.slice(0, 2).map((text, n) =>
    entry('board comment', n + 4, text, { parentId, praised: n, createTime: start - (n + 1) * 600_000 }),
  )
  const reply = entry('board comment', 9, ANSWERS[2]!, {
    parentId: comments[0]!.id,
    toMemberId: comments[0]!.memberId,
    praised: 0,
    createTime: start - 300_000,
  })
  return [...posts, ...comments, reply]
}
