/*
 * Turns calls about comments, replies and praise into requests to the operation-center service.
 * Reads and deletions go straight through http, while the two posts that store text go through
 * sendOnce. None of the fetchers decodes the content it returns; that step is left to decoded, one
 * record at a time.
 */
import { idPath, servicePath } from '@/common/api/paths'
import type { ListPage } from '@/common/format/paging'
import { decodeMarkup } from '@/common/html/decode'
import { http } from '@/common/request/http'
import { sendOnce } from '@/common/request/sendOnce.api'
import type { CommentRecord, PraiseRequest, ReplyRecord, ReplyRequest, SaidRecord } from '@/contracts/comments'

const comments = (rest = '') => servicePath(`operation-center/comment${rest}`)
/**
 * The slash belongs to this part, so it can be put right behind a path that ends without one, be
 * it that of comments or of praise.
 */
const one = (id: string) => `/${idPath(id)}`

/** The comment at the head of a reply page, with what it is about. */
export interface CommentDetail extends CommentRecord {
  businessId: string
  businessType: number
  title: string
}

/** The service sends markup as entities. */
export const decoded = <T extends SaidRecord>(said: T): T => ({ ...said, content: decodeMarkup(said.content ?? '') })

export const findComments = (params: {
  businessId: string
  page: number
  pageSize: number
}): Promise<ListPage<CommentRecord>> => http.get(comments(), { params })
export const findComment = (id: string): Promise<CommentDetail> => http.get(comments(one(id)))
/** The newest first. */
export const findReplies = (
  commentId: string,
  params: { page: number; pageSize: number },
): Promise<ListPage<ReplyRecord>> => http.get(comments(`${one(commentId)}/replies`), { params })
/**
 * The answer is typed unknown: nothing about the new comment, its id included, can be read from
 * it.
 */
export const postComment = (
  comment: {
    businessId: string
    businessType: number
    title: string
    content: string
  },
  from?: object,
): Promise<unknown> => sendOnce(comments(), comment, undefined, from)
export const postReply = (reply: ReplyRequest, from?: object): Promise<void> =>
  sendOnce(comments(`${one(reply.commentId)}/replies`), reply, undefined, from)
export const deleteComment = (id: string): Promise<void> => http.delete(comments(one(id)))
export const postPraise = (praise: PraiseRequest): Promise<{ id: string }> =>
  http.post(servicePath('operation-center/praise'), praise)
/**
 * Takes the id of the praise, as postPraise returns it, not that of the praised comment.
 */
export const deletePraise = (id: string): Promise<void> => http.delete(servicePath(`operation-center/praise${one(id)}`))
