/*
 * Answers the community's calls for posts, replies and topics made up by members. A post's body
 * passes through read, which keeps the known fields and refuses forbidden words, before addPost
 * stores it or save lays it over the stored post. Lookups of posts go through seen, so an id that
 * the member may not see ends in the same refusal as a missing one. Posts, replies and tags live
 * in the book that bookOf gives for the call.
 */
import { tellAuthor } from '~/local/site/tell'
import { makeId, refuse, say, type SiteAnswers, type SiteCall } from '~/local/site/types'
import type { PostForm } from '../shared/posts.types'
import type { Post } from './postBook'
import { bookOf, postsFor, questionRecord } from './postRecords'

/** What nobody may write here. */
const FORBIDDEN = /代打卡|clock in for you/i

/**
 * Title and content are joined before the test, and a missing one counts as empty, so a reply can
 * be checked by its content alone.
 */
function check({ title = '', content = '' }: { title?: string; content?: string }): void {
  if (FORBIDDEN.test(title + content))
    refuse(70103, say('内容包含敏感词，请修改后再发布', 'Some of your words are not allowed here. Please change them'))
}
/** What a member may say of a post; its author and its marks aren't theirs to send. */
const FIELDS = ['type', 'title', 'content', 'topicIds', 'img', 'shareType', 'shareObjectId', 'shareTitle']
const VIDEO = ['videoId', 'videoPath', 'videoCoverPath', 'videoSize']
function read({ body }: SiteCall): PostForm {
  // Names that weren't sent stay absent rather than undefined, so Object.assign in save leaves
  // those stored values alone.
  const post = Object.fromEntries(
    Object.entries(body).filter(([name]) => [...FIELDS, ...VIDEO].includes(name)),
  ) as unknown as PostForm
  if (!post.title?.trim()) refuse(70104, say('请填写标题', 'A title is missing'))
  check(post)
  return post
}
/** A post that the member may see. */
function seen(call: SiteCall, id: string): Post {
  const post = postsFor(call).find((one) => one.id === id)
  return post ?? refuse(70101, say('内容不存在或已被删除', 'This post does not exist any more'))
}
/** Its author changes a post, and whoever looks after one of its topics. */
function save(call: SiteCall, input: Partial<PostForm>): Post {
  const post = seen(call, call.params.id!)
  const { isCreator, isManager } = questionRecord(call, post)
  if (!isCreator && !isManager) refuse(403, say('只有作者可以修改', 'Only its author can change it'), 403)
  // The stored object is changed in place, so the book holds the edit at once.
  return Object.assign(post, input)
}
const stored = ({ id, auditStatus }: { id: string; auditStatus: number }) => ({ id, auditStatus })

export default {
  'GET api/v1/mix-biz/question/front/:id': (call) => questionRecord(call, seen(call, call.params.id!)),
  'POST api/v1/mix-biz/question': (call) =>
    stored(bookOf(call).addPost(call.member.id, read(call), call.body.requestId)),
  'PUT api/v1/mix-biz/question/:id': (call) => stored(save(call, read(call))),
  'PUT api/v1/mix-biz/question/:id/share': (call) => {
    const { topicIds, ...share } = read(call)
    // The ids come as one string here: '5,8' becomes ['5', '8'], and an empty text becomes an
    // empty list.
    const ids = String(topicIds).split(',').filter(Boolean)
    return stored(save(call, { ...share, topicIds: ids }))
  },

  'POST api/v1/mix-biz/discuss': (call) => {
    const { questionId: postId, content, requestId } = call.body as Record<string, string>
    const about = seen(call, postId!)
    if (questionRecord(call, about).status) refuse(70105, say('该内容已经关闭，不能参与讨论', 'This post is closed'))
    check({ content })
    const reply = bookOf(call).addReply(call.member.id, { postId: postId!, content: content! }, requestId)
    // Told after the reply is stored, so a refusal above sends no notice.
    tellAuthor(call, about.memberId, 'post', bookOf(call).postOf(postId!), [
      '回复了您发布的内容',
      'replied to your post',
    ])
    return stored(reply)
  },
  'PUT api/v1/mix-biz/discuss/:id': (call) => {
    check(call.body)
    return stored(bookOf(call).saveReply(call.member.id, call.params.id!, call.body.content))
  },

  'POST api/v1/mix-biz/topic/member-tag': (call) => {
    const name = String(call.body.name).trim()
    const { tags } = bookOf(call)
    const known = [...Object.values(call.company.topics), ...tags].find((tag) => tag.name === name)
    if (known) return { id: known.id, name: known.name }
    // The number of tags so far makes the id, so the list may grow but not shrink, or ids would
    // repeat.
    const tag = { id: makeId('member tag', tags.length), name }
    tags.push(tag)
    return tag
  },
} satisfies SiteAnswers
