import { toast } from '@/common/feedback/feedback'
import { t } from '@/common/i18n/i18n'
import { openPage } from '@/common/navigation/navigation'
import { openThing } from '@/common/navigation/openThing'
import { quietly } from '@/common/quietly'
import { REPLY, type CommunityFeedItem, type CommunityQuestion } from '../posts.types'
import { getJFPower } from '../posts.api'
import { reportPost } from './useLike'

export async function openPost({ id, type }: Pick<CommunityQuestion, 'id' | 'type'>): Promise<void> {
  await openPage({ name: 'qDetails', params: { id, type } })
  quietly('points', getJFPower({ id }))
}
/** `questionId`: the post that it belongs to, which not every reply names. */
export const openReply = (id: string, type: number, questionId?: string): Promise<void> =>
  openPage({ name: 'dDetails', params: { id, type }, query: { questionId } })

/** Of an entry in a feed: a reply shows with the post that it belongs to. */
export function openEntry({ businessId, businessType, question }: CommunityFeedItem): Promise<void> {
  reportPost('view', businessId, businessType)
  return openPost(businessType === REPLY ? question : { id: businessId, type: businessType })
}
/** Where the entry is answered. */
export const answerEntry = ({ businessId, businessType, discuss, question }: CommunityFeedItem): Promise<void> =>
  businessType === REPLY
    ? openReply(discuss?.discussId || discuss?.id || businessId, REPLY, question?.id)
    : openPost({ id: businessId, type: question?.type ?? businessType })

/** What a share names, by the numbers of the community. */
const SOURCES: Partial<Record<number, (id: string) => Promise<boolean>>> = {
  1: (id) => openThing('course', id),
  3: (id) => openThing('knowledge', id),
  4: (id) => openThing('class', id),
  5: (id) => openThing('survey', id),
  7: (id) => openThing('exam', id),
  8: (id) => openThing('subject', id),
  9: (id) => openThing('live', id, { newliveType: 9 }),
  10: (id) => openThing('live', id, { newliveType: 10 }),
}
export async function openShared({ shareType = 0, shareObjectId = '' }: CommunityQuestion): Promise<void> {
  const open = SOURCES[shareType]
  if (open) await open(shareObjectId)
  else toast(t('mrl.104704'))
}
