import { idPath, servicePath } from '@/common/api/paths'
import { http } from '@/common/request/http'
import { sendOnce } from '@/common/request/sendOnce.api'
import type { PostTag } from '@/contracts/ask'
import type { AuditStatus, CommunityQuestion, PostForm } from './posts.types'

export interface Stored {
  id: string
  /** 0: it shows once somebody has looked at it. */
  auditStatus: AuditStatus
}

const posts = (id = '') => servicePath(`mix-biz/question${id && `/${idPath(id)}`}`)
const replies = (id = '') => servicePath(`mix-biz/discuss${id && `/${idPath(id)}`}`)

/** A post with all that its page shows. */
export const getQuestionDetailsUrl = ({ id }: { id: string }): Promise<CommunityQuestion> =>
  http.get(servicePath(`mix-biz/question/front/${idPath(id)}`))

/** `from`, here and below: the form that it is written in. Changed after a lost answer and sent again, it is still the same post. */
export const publishPost = (post: PostForm, from: object): Promise<Stored> => sendOnce(posts(), post, undefined, from)
export const savePost = (id: string, post: PostForm): Promise<Stored> => http.put(posts(id), post)
/** Of a share its author changes only the words, the cover and the topics (ids joined with ","). */
export const updateShare = ({
  id,
  ...share
}: { id: string; topicIds: string; title: string; content: string; img?: string } & Pick<
  PostForm,
  'shareObjectId' | 'shareTitle' | 'shareType'
>): Promise<Stored> => http.put(`${posts(id)}/share`, share)

export const publishReply = (reply: { questionId: string; content: string }, from: object): Promise<Stored> =>
  sendOnce(replies(), reply, undefined, from)
export const saveReply = (id: string, content: string): Promise<Stored> => http.put(replies(id), { content })

/** A topic of the member's own; one that exists already is answered as it is. */
export const addTag = (tag: { name: string; typeName: string; rootOrganizationId: string }): Promise<PostTag> =>
  http.post(servicePath('mix-biz/topic/member-tag'), tag)
