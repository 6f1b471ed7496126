/*
 * Answers the board's requests from entries kept in the call's state. Posts, comments and replies
 * share one array and differ only by `parentId`. `find` gets an entry or refuses, and `record`
 * turns it into what a member is sent, counting likes and comments afresh each time. `add` and the
 * delete handler change that same array.
 */
import { makeCommentBook } from '@/components/social/Comments/site/commentBook'
import { makeId, open, page, refuse, say, type GuestCall, type SiteAnswers, type SiteCall } from '~/local/site/types'
import { makeBoard, type BoardEntry } from './boardBook'

/**
 * The ampersand has to go first: replaced last, it would turn a fresh `&lt;` into `&amp;lt;`.
 */
const escape = (text: string) => text.replace(/&/g, '&amp;').replace(/</g, '&lt;').replace(/>/g, '&gt;')
const bookOf = ({ state }: Pick<GuestCall, 'state'>) => state('board', makeBoard)
const find = (call: GuestCall, id?: string): BoardEntry =>
  bookOf(call).find((entry) => entry.id === id) ??
  refuse(30511, say('内容不存在或已被删除', 'This does not exist any more'))

/** As members are sent it: with its markup written as entities. */
function record(call: GuestCall, { memberId, toMemberId, praised, requestId: _, ...entry }: BoardEntry) {
  const person = (own?: string) => call.company.members.find(({ id }) => id === own)
  // Likes given by members lie in the book of the comments, keyed by their own ids. `praised` is
  // only the number that an entry began with: 24 there and two likes here show as 26.
  const praises = [...call.state('comments', makeCommentBook).praises].filter(
    ([, { objectId }]) => objectId === entry.id,
  )
  // The author has to be among the company's members, or reading the name below throws.
  const author = person(memberId)!
  return {
    ...entry,
    content: escape(entry.content),
    memberId,
    memberName: author.fullName,
    avatarId: author.headPortraitPath,
    toMemberName: person(toMemberId)?.fullName,
    praiseId: praises.find(([, praise]) => praise.memberId === call.member?.id)?.[0] ?? '',
    praiseCount: praised + praises.length,
    commentCount: bookOf(call).filter(({ parentId }) => parentId === entry.id).length,
  }
}
/** The posts of the board, as its page and the homes show them. */
export function boardPosts(call: GuestCall) {
  // An entry without a `businessId` takes on the one asked for, through the default, and so shows
  // on each board; one that has its own shows only there.
  const rows = bookOf(call)
    .filter(({ parentId, businessId = call.query.businessId }) => !parentId && businessId === call.query.businessId)
    .map((entry) => record(call, entry))
  const isByLikes = Number(call.query.orderBy) === 2
  // Pinned posts lead in either order. Likes count only when `orderBy` is 2, and between equals
  // the newer post goes first.
  rows.sort(
    (a, b) =>
      b.topStatus - a.topStatus || (isByLikes ? b.praiseCount - a.praiseCount : 0) || b.createTime - a.createTime,
  )
  return page(rows, call.query)
}
function add(call: SiteCall, parentId?: string) {
  const { businessId, content = '', commentImage = [], toMemberId, requestId } = call.body as Partial<BoardEntry>
  const book = bookOf(call)
  // The same request sent again by the same member updates the stored entry instead of adding a
  // second one. Without a `requestId` nothing is matched.
  const known = requestId && book.find((entry) => entry.requestId === requestId && entry.memberId === call.member.id)
  if (known) return record(call, Object.assign(known, { content, commentImage }))
  if (!content.trim()) refuse(30512, say('请输入内容', 'Write something first'))
  if (commentImage.length > 3) refuse(30513, say('最多添加3张图片', 'Three pictures at most'))
  const entry: BoardEntry = {
    id: makeId('board entry', book.length + (Date.now() % 1e6)),
    businessId,
    parentId,
    toMemberId,
    memberId: call.member.id,
    content,
    commentImage,
    createTime: Date.now(),
    topStatus: 0,
    essenceStatus: 0,
    praised: 0,
    requestId,
  }
  book.unshift(entry)
  return record(call, entry)
}

export default {
  'GET api/v1/system/comment/front': open(boardPosts),
  'GET api/v1/system/comment/front/:id': (call) => record(call, find(call, call.params.id)),
  'GET api/v1/system/comment/front/:id/answers': (call) =>
    page(
      bookOf(call)
        .filter(({ parentId }) => parentId === call.params.id)
        .sort((a, b) => b.createTime - a.createTime)
        .map((entry) => record(call, entry)),
      call.query,
    ),
  'POST api/v1/system/comment/front': (call) => add(call),
  'POST api/v1/system/comment/front/:id/answers': (call) => add(call, find(call, call.params.id).id),
  'DELETE api/v1/system/comment/front/:id': (call) => {
    const entry = find(call, call.params.id)
    // Being signed in isn't enough here: only the author gets past this line.
    if (entry.memberId !== call.member.id)
      refuse(30514, say('只能删除自己发布的内容', 'You can delete only what you wrote'), 403)
    const book = bookOf(call)
    // Cut out of the array itself, because that array is the state; a filtered copy would leave
    // the entry on the board.
    book.splice(book.indexOf(entry), 1)
  },
} satisfies SiteAnswers
