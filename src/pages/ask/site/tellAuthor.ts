import { makeMessages } from '@/pages/messages/site/messages.site'
import type { SiteCall } from '~/local/site/types'
import { bookOf } from './postRecords'

type Words = readonly [zh: string, en: string]
/** As the message service numbers the community. */
const POST = 7

/** Authors hear of what others say to them, or give them. */
export function tellAuthor(call: SiteCall, memberId: string, postId: string, [zh, en]: Words): void {
  const author = call.company.members.find(({ id }) => id === memberId)
  if (!author || author.id === call.member.id) return
  const { title } = bookOf(call).postOf(postId)
  const { boxOf, message } = call.state('messages', makeMessages)
  const subject = [`${call.member.fullName}${zh}`, `${call.member.fullName} ${en}`] as const
  boxOf(author).notices.unshift(message(0, 0, POST, postId, subject, [title, title]))
}
