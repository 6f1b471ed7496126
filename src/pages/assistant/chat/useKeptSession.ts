import { onActivated, watch } from 'vue'
import { useLeft } from '@/common/navigation/useLeft'
import type { ChatResource, StoredChat } from '../shared/chat.types'
import { loadChat } from '../shared/history.api'
import type { Conversation } from './useConversation'

interface Kept {
  sessionId?: string
  /** What the member has chosen a tutor for. */
  resource?: ChatResource
}
interface OwnState {
  params?: Kept
}
const stateOf = () => history.state as OwnState | null

/**
 * Browsers let pages in the background go, and load them anew: the page's place in the history remembers which
 * conversation stood there. `show` is called with it.
 */
export function useKeptSession(conversation: Conversation, show: (chat: StoredChat) => void) {
  const isLeft = useLeft()
  let run = 0

  function keep(own: Kept): void {
    const state = stateOf()
    if (!isLeft()) history.replaceState({ ...state, params: { ...state?.params, ...own } }, '')
  }
  const keepOwn = () => conversation.sessionId && keep({ sessionId: conversation.sessionId })
  watch(() => conversation.sessionId, keepOwn, { flush: 'sync' })
  // The first words of an answer may have come while another page was in front.
  onActivated(keepOwn)

  async function resume(): Promise<void> {
    const own = ++run
    const id = stateOf()?.params?.sessionId
    if (!id) return
    const list = await loadChat(id).catch((failure: unknown) => void console.info('conversation', failure))
    if (own === run && list?.length) show({ list, data: { id, detailType: 1 } })
  }
  /** `next`: what another conversation begins with. */
  function forget(next: Kept = {}): void {
    run++
    keep({ sessionId: undefined, ...next })
  }
  return { resume, forget, resource: () => stateOf()?.params?.resource }
}
