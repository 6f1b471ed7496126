import { toast } from '@/common/feedback/feedback'
import { t } from '@/common/i18n/i18n'
import { openPage } from '@/common/navigation/navigation'
import { useAskStore } from '@/common/stores/ask/ask.store'
import { ARTICLE, SHARE, type CommunityQuestion, type CommunityReply } from '../posts.types'

/** Hands a post, or a reply to it, to the page that it is changed on. */
export async function editPost(post: CommunityQuestion, reply?: CommunityReply, isForbidden = false): Promise<void> {
  if (isForbidden) return toast(t('mrl.105252'))
  if (!reply && post.type === SHARE) return openPage(`/share/edit/${encodeURIComponent(post.id)}/${SHARE}`)
  const { id, content, img, auditStatus, videoId, videoPath, videoCoverPath } = reply ?? post
  const ask = useAskStore()
  ask.SET_ARTICLE_ITEM({
    id,
    ...(reply && { questionId: post.id }),
    title: post.title ?? '',
    content: content ?? '',
    text: (reply ? reply.contentText : post.contentTxt) ?? '',
    img,
    status: auditStatus,
    videoId,
    videoPath,
    videoCoverPath,
  })
  // Tags of a post that was edited before must not join this one.
  ask.CLEAR_TABEL_ITEMS()
  for (const { topic } of post.questionTopics ?? []) if (topic) ask.SET_TABEL_ITEMS({ id: topic.id, name: topic.name })
  const typeFlag = reply ? 'discuss' : post.type === ARTICLE ? 'article' : 'question'
  await openPage({ name: 'writeArticl', params: { handleFlag: 'edit', typeFlag } })
}
