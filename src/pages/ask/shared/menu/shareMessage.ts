import { convertShareUrlURL, getModuleCoverUrl } from '@/common/settings/addresses'
import { indexApi } from '@/common/api/sysPaths'
import { isHttpsUrl, isHttpUrl } from '@/common/platform/platform'
import type { ShareMessage } from '@/contracts/sharing'
import type { CommunityQuestion, CommunityReply } from '../posts.types'

/** How links to the community number what they lead to: a reply, then question, article and share. */
const [REPLY, QUESTION] = [8, 9]

/** What messengers are given of a post, or of a reply to it; nothing where the phone has none to share with. */
export function shareMessageOf(post: CommunityQuestion, reply?: CommunityReply): ShareMessage | undefined {
  const kind = window.Wechat?.Type.WEBPAGE
  if (kind === undefined) return undefined
  const businessType = reply ? REPLY : QUESTION + post.type - 1
  const id = encodeURIComponent(post.id)
  const { img = '' } = reply ?? post
  return {
    title: post.title,
    description: (reply ? reply.contentText : post.contentTxt) ?? '',
    thumb: isHttpUrl(img) || isHttpsUrl(img) ? img : getModuleCoverUrl(img, 'topic', true),
    businessType,
    id: post.id,
    media: {
      type: kind,
      webpageUrl: convertShareUrlURL(`${indexApi().shareOutSideUrl}/${id}/${post.type}?id=${id}&type=${businessType}`),
    },
  }
}
