import { idPath, servicePath } from '@/common/api/paths'
import type { ListPage } from '@/common/format/paging'
import { http } from '@/common/request/http'
import { sendOnce } from '@/common/request/sendOnce.api'
import type { PostTag } from '@/contracts/ask'
import type { AuditStatus, CommunityQuestion, CommunityReply, PostForm } from './posts.types'

export interface Stored {
  id: string
  /** 0: it shows once somebody has looked at it. */
  auditStatus: AuditStatus
}

type Replies = Promise<ListPage<CommunityReply> | null>

const service = (path: string) => servicePath(`mix-biz/${path}`)
const one = (path: string, id: string) => service(`${path}/${idPath(id)}`)

/** A post with all that its page shows. */
export const getQuestionDetailsUrl = ({ id }: { id: string }): Promise<CommunityQuestion> =>
  http.get(one('question/front', id))

/** The member opens a post: that may earn points. */
export const getJFPower = ({ id }: { id: string }): Promise<unknown> => http.post(service('question/visit'), { id })

/** `from`, here and below: the form that it is written in. Changed after a lost answer and sent again, it is still the same post. */
export const publishPost = (post: PostForm, from: object): Promise<Stored> =>
  sendOnce(service('question'), post, undefined, from)
export const savePost = (id: string, post: PostForm): Promise<Stored> => http.put(one('question', id), post)
/** Of a share its author changes only the words, the cover and the topics (ids joined with ","). */
export const updateShare = ({
  id,
  ...share
}: { id: string; topicIds: string; title: string; content: string; img?: string } & Pick<
  PostForm,
  'shareObjectId' | 'shareTitle' | 'shareType'
>): Promise<Stored> => http.put(`${one('question', id)}/share`, share)

export const publishReply = (reply: { questionId: string; content: string }, from: object): Promise<Stored> =>
  sendOnce(service('discuss'), reply, undefined, from)
export const saveReply = (id: string, content: string): Promise<Stored> => http.put(one('discuss', id), { content })

/** Replies to a post. */
export const getQuestionReplyUrl = (params: { id: string; page: number; pageSize: number }): Replies =>
  http.get(service('discuss/replies'), { params })
export const getReplyDatas = ({ id }: { id: string }): Promise<CommunityReply> => http.get(one('discuss/front', id))
/** What was said to a reply. */
export const getDiscussDatasUrl = (params: { discussId: string; start: number; pageSize: number }): Replies =>
  http.get(service('discuss/answers'), { params })
/** Refuses words that nobody may write here. */
export const testMinGanCi = (text: { text: string }): Promise<unknown> => http.post(service('discuss/check'), text)
export const askSendDiscussDatasUrl = (
  answer: { contentText: string; discussId: string },
  from: object,
): Promise<{ auditStatus: AuditStatus }> => sendOnce(service('discuss/answers'), answer, undefined, from)

export type Chosen = { id: string; type: 'self' | 'reply' }
export const topReply = (reply: { id: string; type: 'top' | 'untop' }): Promise<unknown> =>
  http.post(service('discuss/top'), reply)
/** Marks a post ("self") or a reply as worth reading, or takes the mark away. */
export const addBoutiqueQuesetionSelfOrReply = (chosen: Chosen): Promise<unknown> =>
  http.post(service('essence'), chosen)
export const deleteBoutiqueQuesetionSelfOrReply = ({ id, type }: Chosen): Promise<unknown> =>
  http.delete(one('essence', id), { params: { type } })

/** A topic of the member's own; one that exists already is answered as it is. */
export const addTag = (tag: { name: string; typeName: string; rootOrganizationId: string }): Promise<PostTag> =>
  http.post(service('topic/member-tag'), tag)

/** The member's own record as an expert, or nothing. */
export const isExpertFn = (): Promise<{ auditStatus?: number; activeStatus?: number } | null> =>
  http.get(service('expert/own-status'))
