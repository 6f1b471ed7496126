import { idPath, servicePath } from '@/common/api/paths'
import type { ListPage } from '@/common/format/paging'
import { http } from '@/common/request/http'
import { sendOnce } from '@/common/request/sendOnce.api'
import type { Post } from '~/packages/saas-components/api/discussion.api'

export interface BoardPicture {
  imageId: string
  imagePath: string
}
/** A post, a comment on it, or a reply to that. */
export interface DiscussionRecord extends Omit<Post, 'commentImage'> {
  memberId: string
  /** Of a reply: whom it answers. */
  toMemberName?: string
  commentImage?: BoardPicture[]
  /** The member's own like, or empty. */
  praiseId?: string
}
interface Paging {
  page: number
  pageSize: number
}
const board = (path = '') => servicePath(`system/comment/front${path}`)
const one = (id: string, rest = '') => board(`/${idPath(id)}${rest}`)
type Records = Promise<ListPage<DiscussionRecord> | null>

/** `orderBy`: 0 by time, 2 by likes. */
export const getBoard = (params: Paging & { businessId: string; orderBy: 0 | 2 }): Records =>
  http.get(board(), { params: { ...params, order: 2 } })
export const getDiscussion = (id: string): Promise<DiscussionRecord> => http.get(one(id))
/** Comments on a post, or replies to a comment. */
export const getAnswers = (id: string, params: Paging): Records => http.get(one(id, '/answers'), { params })
/** `from`: the form that it is written in. Changed after a lost answer and sent again, it is still the same post. */
export const publish = (
  post: {
    businessId: string
    content: string
    commentImage: BoardPicture[]
  },
  from: object,
): Promise<DiscussionRecord> => sendOnce(board(), post, undefined, from)
export const answer = (
  id: string,
  said: { content: string; toMemberId?: string },
  from: object,
): Promise<DiscussionRecord> => sendOnce(one(id, '/answers'), said, undefined, from)
export const remove = (id: string): Promise<unknown> => http.delete(one(id))
