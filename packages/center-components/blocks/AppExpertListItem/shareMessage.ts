import { convertShareUrlURL, getModuleCoverUrl } from '@/common/settings/addresses'
import type { ShareMessage } from '@/contracts/sharing'
import { DISCUSSION, type ContentRow } from './contentRow'

/** As the shared link and the community number them. */
const [QUESTION, ANSWER] = [9, 8]

/** What messengers are given of a post; nothing where the phone has none to share with. */
export function shareMessageOf({
  id,
  subjectType,
  title,
  question,
  contentText = '',
  img,
}: ContentRow): ShareMessage | undefined {
  const type = window.Wechat?.Type.WEBPAGE
  if (type === undefined) return undefined
  const [businessType, path] = subjectType === DISCUSSION ? [ANSWER, 2] : [QUESTION, 1]
  return {
    title: title || (question?.title ?? ''),
    id,
    description: contentText,
    thumb: getModuleCoverUrl(img, 'topic', true),
    businessType,
    media: {
      type,
      webpageUrl: convertShareUrlURL(
        `#/qDetails/${encodeURIComponent(id)}/${path}?id=${encodeURIComponent(id)}&type=${businessType}`,
      ),
    },
  }
}
