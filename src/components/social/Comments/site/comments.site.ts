/*
 * Answers the local site's requests for comments, replies and praise out of one comment book.
 * Comments and replies share an array, so handlers choose by commentId which of the two they mean.
 * Lists are filtered, sorted and cut to a page, and then show adds the author and the counts to
 * each row. Both posts end in put, which also recognises a repeated request. Reading is open to
 * guests, so there the member may be absent.
 */
import { wornBy } from '~/local/site/answers/medals'
import { type GuestCall, makeId, open, page, refuse, say, type SiteAnswers, type SiteCall } from '~/local/site/types'
import { type CommentBook, makeCommentBook, type Said } from './commentBook'

/**
 * The book lives under this name in the state of the call; handlers share their data only because
 * they all ask for it here.
 */
const bookOf = (call: Pick<GuestCall, 'state'>): CommentBook => call.state('comments', makeCommentBook)
/**
 * The ampersand has to go first: replaced last, it would turn the &lt; just made from < into
 * &amp;lt;.
 */
const escape = (text: string) =>
  text.replace(/&/g, '&amp;').replace(/</g, '&lt;').replace(/>/g, '&gt;').replace(/"/g, '&quot;')
const gone = () => refuse(30501, say('该评论已被删除', 'This comment has been deleted'))
/**
 * Finds only comments at the head. The id of a reply gets the same refusal as one that is gone.
 */
const find = (call: GuestCall, id: string) => bookOf(call).said.find((one) => one.id === id && !one.commentId) ?? gone()

function show(call: GuestCall, one: Said) {
  const { said, praises } = bookOf(call)
  const author = call.company.members.find(({ id }) => id === one.memberId)!
  // Pairs of praise id and praise, for this record alone; their number is the praiseCount.
  const own = [...praises].filter(([, { objectId }]) => objectId === one.id)
  // The mark of the request serves put alone and is kept out of what readers get.
  const { requestId: _, ...record } = one
  // Replies are counted by their commentId, which always names a head comment, so a reply itself
  // shows 0. The praiseId is empty when the reader hasn't praised the record or is a guest.
  return {
    ...record,
    content: escape(one.content),
    memberName: author.fullName,
    avatarId: author.headPortraitPath,
    medalInfo: wornBy(call, author),
    commentCount: said.filter(({ commentId }) => commentId === one.id).length,
    praiseCount: own.length,
    praiseId: own.find(([, { memberId }]) => memberId === call.member?.id)?.[0] ?? '',
  }
}

/** The same request once more, for its answer got lost: what it said stands once, as it came last. */
function put(call: SiteCall, one: Omit<Said, 'id' | 'memberId' | 'createTime' | 'content' | 'requestId'>): void {
  const { content, requestId } = call.body as { content?: string; requestId?: string }
  if (!content?.trim()) refuse(30502, say('请输入评论内容', 'Write something first'))
  const book = bookOf(call)
  // The mark must be there to count: samples have none, and two missing marks would otherwise pass
  // for the same request.
  const earlier = book.said.find(
    (other) => requestId && other.requestId === requestId && other.memberId === call.member.id,
  )
  // A repeat changes the text in place and keeps id and createTime, so the record doesn't move in
  // the list.
  const said = { ...one, content }
  if (earlier) Object.assign(earlier, said)
  else book.add({ ...said, requestId, memberId: call.member.id, createTime: Date.now() })
}

/**
 * A pinned record stands first however old it is; the time decides only among equals.
 */
const newestFirst = (one: Said, other: Said) =>
  (other.topStatus ?? 0) - (one.topStatus ?? 0) || other.createTime - one.createTime

export default {
  'GET api/v1/operation-center/comment': open((call) => {
    // The page is cut before show runs, so authors and counts are looked up only for the rows that
    // are sent.
    const { items, recordCount } = page(
      bookOf(call)
        .said.filter(({ businessId, commentId }) => businessId === call.query.businessId && !commentId)
        .sort(newestFirst),
      call.query,
    )
    return { items: items.map((one) => show(call, one)), recordCount }
  }),
  'GET api/v1/operation-center/comment/:id': open((call) => show(call, find(call, call.params.id))),
  'GET api/v1/operation-center/comment/:id/replies': open((call) => {
    const { items, recordCount } = page(
      bookOf(call)
        .said.filter(({ commentId }) => commentId === call.params.id)
        .sort(newestFirst),
      call.query,
    )
    return { items: items.map((one) => show(call, one)), recordCount }
  }),
  'POST api/v1/operation-center/comment': (call) => {
    const { businessId, businessType, title } = call.body
    put(call, { businessId, businessType, title })
  },
  'POST api/v1/operation-center/comment/:id/replies': (call) => {
    // What a reply is about comes from its comment and not from the body, so the two can't differ.
    const { businessId, businessType, title, id: commentId } = find(call, call.params.id)
    put(call, {
      businessId,
      businessType,
      title,
      commentId,
      ...(call.body.parentId && { toMemberName: call.body.toMemberName }),
    })
  },
  'DELETE api/v1/operation-center/comment/:id': (call) => {
    const { said } = bookOf(call)
    const at = said.findIndex(({ id }) => id === call.params.id)
    // Deleting what is already gone succeeds quietly, so a repeated request does no harm.
    if (at < 0) return
    if (said[at]!.memberId !== call.member.id)
      refuse(30503, say('只能删除自己的评论', 'You can delete only what you wrote'), 403)
    said.splice(at, 1)
  },
  'POST api/v1/operation-center/praise': (call) => {
    const { praises } = bookOf(call)
    const { objectId } = call.body
    // Praising twice gives back the first id and leaves the count as it is.
    const earlier = [...praises].find(
      ([, praise]) => praise.objectId === objectId && praise.memberId === call.member.id,
    )
    // The size alone would repeat a number: of praises 0 and 1 take back the first, and the size
    // is 1 again. So a part of the clock is added.
    const id = earlier?.[0] ?? makeId('praise', praises.size + (Date.now() % 1e6))
    praises.set(id, { objectId, memberId: call.member.id })
    return { id }
  },
  'DELETE api/v1/operation-center/praise/:id': (call) => {
    const { praises } = bookOf(call)
    // The id of somebody else's praise, or an unknown one, is passed over without a refusal.
    if (praises.get(call.params.id)?.memberId === call.member.id) praises.delete(call.params.id)
  },
} satisfies SiteAnswers
