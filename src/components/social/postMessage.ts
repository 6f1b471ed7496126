import { isHttpsUrl, isHttpUrl } from '@/common/platform/platform'
import { getModuleCoverUrl } from '@/common/settings/addresses'
import { convertShareUrlURL } from '@/common/settings/shareLinks'
import type { ShareMessage } from '@/contracts/sharing'

/** How links to the community number what they lead to: an answer, then question, article and share. */
const [ANSWER, QUESTION] = [8, 9]

interface SharedPost {
  /** Of the post, also where an answer to it is shared: that stands on its page. */
  id: string
  /** 1 question, 2 article, 3 share. */
  type?: number
  title?: string
  text?: string
  img?: string
  isAnswer?: boolean
}

/** What messengers are given of a post or an answer; nothing where the phone has none to share with. */
export function postMessage({ type = 1, title = '', text, img = '', isAnswer, ...post }: SharedPost) {
  const kind = window.Wechat?.Type.WEBPAGE
  if (kind === undefined) return undefined
  const businessType = isAnswer ? ANSWER : QUESTION + type - 1
  const id = encodeURIComponent(post.id)
  return {
    title,
    description: text ?? '',
    thumb: isHttpUrl(img) || isHttpsUrl(img) ? img : getModuleCoverUrl(img, 'topic', true),
    businessType,
    id: post.id,
    media: { type: kind, webpageUrl: convertShareUrlURL(`#/qDetails/${id}/${type}?id=${id}&type=${businessType}`) },
  } satisfies ShareMessage
}

interface ExpertSaid {
  id: string
  /** 1: a post, else an answer. */
  subjectType: number
  /** Of a post. */
  type?: number
  title?: string
  question?: { id?: string; title?: string } | null
  contentTxt?: string
  contentText?: string
  img?: string
}

/** The same of a record in the lists of what an expert has written. */
export function expertMessage({ question, contentTxt, contentText, ...record }: ExpertSaid) {
  const { id, type, img } = record
  const title = record.title || question?.title
  const text = contentTxt || contentText
  return record.subjectType === 1
    ? postMessage({ id, type, title, text, img })
    : postMessage({ id: question?.id ?? id, title, text, img, isAnswer: true })
}
