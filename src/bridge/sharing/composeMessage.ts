import { shareType } from '@/common/format/business'
import { cut } from '@/common/format/cut'
import { plainText } from '@/common/html/markupText'
import { isHttpsUrl, isHttpUrl } from '@/common/platform/platform'
import { getModuleCoverUrl } from '@/common/settings/addresses'
import type { ShareMessage } from '@/contracts/sharing'

/** What each business type is called elsewhere: in behaviour reports, among the default covers, and by the community. */
interface Names {
  report: string
  cover: string
  ask?: number
}
const NAMES: Partial<Record<number | string, Names>> = {
  1: { report: 'course', cover: 'course', ask: 1 },
  2: { report: 'subject', cover: 'subject', ask: 8 },
  3: { report: 'knowledge', cover: 'knowledge', ask: 3 },
  4: { report: 'live', cover: 'gensee', ask: 9 },
  5: { report: 'community', cover: 'topic' },
  6: { report: 'survey', cover: 'activity', ask: 5 },
  7: { report: '', cover: 'gensee', ask: 10 },
  14: { report: 'knowledge-operation', cover: 'topic' },
}
export const namesOf = ({ businessType = '' }: ShareMessage): Partial<Names> => NAMES[businessType] ?? {}

const defaults: ShareMessage = {
  title: '',
  description: '',
  thumb: '',
  businessType: '',
  mediaTagName: '',
  messageExt: '',
  messageAction: '',
}

/** The page's message as the channels take it: short texts without markup, and a picture that people outside can load. */
export function composeMessage(message?: ShareMessage): ShareMessage {
  const shared = { ...defaults, ...message }
  const { title = '', description = '', thumb = '' } = shared
  return {
    ...shared,
    title: cut((shareType()[Number(shared.businessType)] ?? '') + title, 30),
    description: cut(plainText(description).trim(), 100),
    thumb: isHttpUrl(thumb) || isHttpsUrl(thumb) ? thumb : getModuleCoverUrl(thumb, namesOf(shared).cover, true),
  }
}
