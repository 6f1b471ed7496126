import { makeMessages } from '@/pages/messages/site/messages.site'
import type { Text } from './texts'
import type { GuestCall, SiteCall } from './types'

/** As messages number what they are about, and open; an address is told as their link. */
const ABOUT = { course: 0, exam: 2, gensee: 3, class: 5, post: 7, article: 10, vhall: 13, address: 27 }
export type About = keyof typeof ABOUT

/** A member finds it among their notices at once. */
export function tell(
  { company, state }: Pick<GuestCall, 'company' | 'state'>,
  memberId: string,
  about: About,
  businessId: string,
  subject: Text,
  text: Text,
  link?: string,
): void {
  const { boxOf, message } = state('messages', makeMessages)
  const member = company.members.find(({ id }) => id === memberId)
  if (member)
    boxOf(member).notices.unshift(message(0, 0, ABOUT[about], businessId, subject, text, link ? { link } : {}))
}

/** Authors hear of what others say to them, or give them. */
export function tellAuthor(
  call: SiteCall,
  authorId: string,
  about: About,
  { id, title }: { id: string; title: string },
  [zh, en]: Text,
): void {
  const { id: memberId, fullName } = call.member
  if (authorId !== memberId) tell(call, authorId, about, id, [`${fullName}${zh}`, `${fullName} ${en}`], [title, title])
}
