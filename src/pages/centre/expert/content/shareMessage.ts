import { isHttpsUrl, isHttpUrl } from '@/common/platform/platform'
import { convertShareUrlURL, getModuleCoverUrl } from '@/common/settings/addresses'
import type { ShareMessage } from '@/contracts/sharing'
import type { ExpertContentRecord } from '../expert.api'

/** How links to the community number what they lead to. */
const [QUESTION, ANSWER] = [9, 8]

/** What messengers are given of a record; nothing where the phone has none to share with. */
export function shareMessageOf(record: ExpertContentRecord): ShareMessage | undefined {
  const kind = window.Wechat?.Type.WEBPAGE
  if (kind === undefined) return undefined
  const { subjectType, title, question, contentTxt, contentText, img = '' } = record
  const [businessType, path] = subjectType === 1 ? [QUESTION, 1] : [ANSWER, 2]
  // An answer stands on the page of its question.
  const id = encodeURIComponent(question?.id ?? record.id)
  return {
    title: title || (question?.title ?? ''),
    description: contentTxt || contentText || '',
    thumb: isHttpUrl(img) || isHttpsUrl(img) ? img : getModuleCoverUrl(img, 'topic', true),
    businessType,
    id: record.id,
    media: { type: kind, webpageUrl: convertShareUrlURL(`#/qDetails/${id}/${path}?id=${id}&type=${businessType}`) },
  }
}
