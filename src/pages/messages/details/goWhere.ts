import { showFailure, toast } from '@/common/feedback/feedback'
import { t } from '@/common/i18n/i18n'
import { openPage } from '@/common/navigation/navigation'
import { openThing } from '@/common/navigation/openThing'
import type { MessageRecord } from '../messages.api'
import { isApprovalOpen } from '../shared/approvals'

type Subject = Pick<MessageRecord, 'businessType' | 'businessId' | 'link'>

export const TO_DO = 11
const ADDRESS = 27
/** They have no page by their id: the link leads there. */
const WITH_LINK = [19, 20, 23, 25, 29]

/** Whether a message leads on to what it is about. */
export function testType({ businessType = -1, businessId, link }: Subject): boolean {
  if (businessType === TO_DO) return true
  if (businessType === ADDRESS) return Boolean(link)
  return Boolean(businessId) && link !== '' && (businessType in OPENERS || WITH_LINK.includes(businessType))
}

/** As the message service numbers what a message is about; the first six as records of codes do. */
const OPENERS: Partial<Record<number, (id: string) => unknown>> = {
  0: (id) => openThing('course', id),
  1: (id) => openThing('subject', id),
  2: (id) => openThing('exam', id),
  3: (id) => openThing('live', id, { newliveType: 3 }),
  4: (id) => openThing('survey', id),
  5: (id) => openThing('class', id),
  6: (id) => openThing('knowledge', id),
  7: (id) => openThing('question', id, { type: 2 }),
  9: (id) => openThing('question', id, { type: 3 }),
  10: (id) => openThing('article', id),
  12: (id) => openThing('competition', id),
  13: (id) => openThing('live', id, { newliveType: 7 }),
}

const KINDS = { course: 1, gensee: 2, live: 3 } as const

/** An approval opens as one that still waits for this member, or as one that is settled. */
async function approvalHandle(link: string): Promise<void> {
  const id = link.split('preview/')[1]?.split('/')[1]?.split(/[?#]/)[0] ?? ''
  const word = /course|live|gensee/.exec(link)?.[0] as keyof typeof KINDS | undefined
  const isWaiting = await isApprovalOpen(id)
  await openPage({
    name: 'profile-myApproval-detail',
    params: { id },
    query: { flag: 'message', approvalType: word && KINDS[word], type: isWaiting ? undefined : 'approved' },
  })
}

/** An address of this app opens its page, any other the page for outside ones. */
function openLink(link: string): Promise<void> {
  const own = link.startsWith(location.origin) || link.startsWith('#') ? link.split('#')[1] : undefined
  if (own) return openPage(own)
  return openPage(/^\/(?!\/)/.test(link) ? link : `/jumpOut/${encodeURIComponent(link)}`)
}

/** Opens what a message is about, or tells why not. */
export async function goWhere({ businessType = -1, businessId = '', link = '' }: Subject): Promise<void> {
  try {
    if (link.includes('preview/')) await approvalHandle(link)
    else if (businessId && OPENERS[businessType]) await OPENERS[businessType](businessId)
    else if (link) await openLink(link)
    else if (businessType === TO_DO) await openPage('/task/todo')
    else toast(t('mrl.messages.notHere'))
  } catch (failure) {
    showFailure(failure)
  }
}
