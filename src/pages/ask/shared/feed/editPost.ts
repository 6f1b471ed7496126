import { openPage } from '@/common/navigation/navigation'
import { ARTICLE, SHARE, type CommunityQuestion, type CommunityReply } from '../posts.types'

/** Opens the page that a post, or a reply to it, is changed on. */
export async function editPost(post: CommunityQuestion, reply?: CommunityReply): Promise<void> {
  if (!reply && post.type === SHARE) return openPage(`/share/edit/${encodeURIComponent(post.id)}/${SHARE}`)
  const typeFlag = reply ? 'discuss' : post.type === ARTICLE ? 'article' : 'question'
  const params = { handleFlag: 'edit', typeFlag, id: (reply ?? post).id, questionId: post.id }
  await openPage({ name: 'writeArticl', params })
}
