import { makeMessages } from '@/pages/messages/site/messages.site'
import type { Text } from './texts'
import type { GuestCall } from './types'

/** A member finds it among their notices at once. `businessType` and `businessId`: what it is about, and opens. */
export function tell(
  { company, state }: Pick<GuestCall, 'company' | 'state'>,
  memberId: string,
  businessType: number,
  businessId: string,
  subject: Text,
  text: Text,
  link?: string,
): void {
  const { boxOf, message } = state('messages', makeMessages)
  const member = company.members.find(({ id }) => id === memberId)
  if (member)
    boxOf(member).notices.unshift(message(0, 0, businessType, businessId, subject, text, link ? { link } : {}))
}
