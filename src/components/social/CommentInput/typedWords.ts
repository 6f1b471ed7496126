import { reactive } from 'vue'
import { onSessionChange } from '@/common/identity/forget'
import { memberId } from '@/common/identity/memberId'
import { randomId } from '@/common/randomId'
import { keepStored, readStored } from '@/common/stored'

interface Typed {
  text: string
  /** What the server had then. */
  over: string
  /** Changed after a lost answer and sent again, it is one thing. */
  mark: string
}

/**
 * What was typed about something and not sent: it stays on the phone under the member's own name. For fields that go on
 * to something else while they stand; a form takes `useDraft`.
 */
const typed = reactive<Record<string, Typed | undefined>>({})
onSessionChange(() => Object.keys(typed).forEach((key) => delete typed[key]))

const keyOf = (about: string) => `typed_${memberId()}_${about}`

export const typedWords = (about: string): Typed | undefined =>
  typed[keyOf(about)] ?? readStored<Typed | undefined>(keyOf(about), undefined)

/** No text at all: it was sent, or taken back. */
export function keepWords(about: string, text?: string, over = ''): void {
  const key = keyOf(about)
  typed[key] = text === undefined ? undefined : { text, over, mark: typedWords(about)?.mark ?? randomId() }
  if (typed[key]) keepStored(key, typed[key])
  else localStorage.removeItem(key)
}
