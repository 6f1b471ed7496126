import { onActivated, watch } from 'vue'
import { useLeft } from '@/common/navigation/useLeft'
import type { StoredChat } from '../shared/chat.types'
import { loadChat } from '../shared/history.api'
import type { Conversation } from './useConversation'

interface OwnState {
  params?: { sessionId?: string }
}
const stateOf = () => history.state as OwnState | null

/**
 * Browsers let pages in the background go, and load them anew: the page's place in the history remembers which
 * conversation stood there. `show` is called with it.
 */
export function useKeptSession(conversation: Conversation, show: (chat: StoredChat) => void) {
  const isLeft = useLeft()
  let run = 0

  function keep(sessionId?: string): void {
    const state = stateOf()
    if (isLeft() || state?.params?.sessionId === sessionId) return
    history.replaceState({ ...state, params: { ...state?.params, sessionId } }, '')
  }
  const keepOwn = () => conversation.sessionId && keep(conversation.sessionId)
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
  function forget(): void {
    run++
    keep()
  }
  return { resume, forget }
}
