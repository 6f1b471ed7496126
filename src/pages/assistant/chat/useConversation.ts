import { onScopeDispose, reactive } from 'vue'
import { errorCodeStrings } from '@/common/feedback/errorCodes'
import { t } from '@/common/i18n/i18n'
import type { AiChatMessage, AiChatRequest, AiChatStreamMessage, StoredChat } from '../shared/chat.types'
import { chat, getExtensionQestion } from './chat.api'

export interface Conversation {
  chatList: AiChatMessage[]
  sessionId: string
  /** Of a favourite, until the first answer has come. */
  chatId: string
  /** An answer is on its way. */
  loading: boolean
}

export const isFailure = ({ code, event }: AiChatStreamMessage): boolean => event === 'error' || Number(code) !== 200
/** A refused question has its words where all refusals have them. */
export const failureText = ({ code, msg, message }: AiChatStreamMessage): string => {
  const key = errorCodeStrings[code ?? '']
  return key ? t(key) : msg || message || t('mrl.assistant.systemError')
}

/** A piece of the answer goes onto its own entry. */
export function takePiece(
  entry: AiChatMessage,
  { delta = '', chatId, orderNo, source, ...data }: NonNullable<AiChatStreamMessage['data']>,
): void {
  entry.content += delta
  if (chatId) entry.chatId = chatId
  if (orderNo) entry.orderNo = orderNo
  if (source) entry.source = source
  if ('publicDomain' in data) entry.publicDomain = data.publicDomain
}

interface Hooks {
  /** Tells why the service refused. */
  tell: (text: string) => void
  /** Whether this answer gets further questions. */
  goesOn: (request: AiChatRequest) => boolean
}

/**
 * One conversation. Each question has an answer entry of its own, and only the stream that was opened last counts: an
 * answer never lands elsewhere, however late it comes. Another conversation is another list.
 */
export function useConversation({ tell, goesOn }: Hooks) {
  const conversation = reactive<Conversation>({ chatList: [], sessionId: '', chatId: '', loading: false })
  let handle: AbortController | undefined
  let answering: AiChatMessage | undefined
  let last: { request: AiChatRequest; entry: AiChatMessage } | undefined

  function end(ended?: AiChatMessage['ended']): void {
    const open = handle
    handle = undefined
    if (answering && ended) answering.ended = ended
    answering = undefined
    conversation.loading = false
    open?.abort()
  }
  /** Ends the answer that is on its way; what has come of it stays. */
  const pauseChat = (): void => end('stopped')

  function begin({ list = [], data }: Partial<StoredChat> = {}): void {
    pauseChat()
    last = undefined
    conversation.chatList = list
    conversation.sessionId = data?.id ?? ''
    conversation.chatId = (data?.detailType === 2 && data.chatId) || ''
  }

  /** The last entry of a list that is drawn. */
  const push = (entry: AiChatMessage): AiChatMessage => conversation.chatList[conversation.chatList.push(entry) - 1]!

  function sendChat(request: AiChatRequest, entry = push({ role: 'assistant', content: '' })): void {
    pauseChat()
    last = { request, entry }
    answering = entry
    conversation.loading = true
    const own: AbortController = chat({
      params: request,
      onMessage(message) {
        if (own !== handle) return
        conversation.chatId = ''
        if (isFailure(message)) {
          tell(failureText(message))
          return end('broken')
        }
        const { data = {} } = message
        if (data.sessionId) conversation.sessionId = data.sessionId
        takePiece(entry, data)
        if (!data.finished) return
        entry.finished = true
        const isFollowed = goesOn(request)
        // Without a key it is waited for.
        entry.extension = isFollowed ? {} : { keyword: '' }
        end()
        if (isFollowed) void getExtensionQes(request, entry)
      },
      onErrorOrClose(failure) {
        if (own !== handle) return
        if (failure) console.info('answer', failure)
        // An event that can't be read: the rest of the answer still comes.
        if (!(failure instanceof SyntaxError)) end('broken')
      },
    })
    handle = own
  }

  /** The last question once more, in the place of the answer that broke off. */
  function askAgain(): void {
    if (!last || conversation.loading) return
    const { request, entry } = last
    Object.assign(entry, { content: '', ended: undefined, source: undefined })
    sendChat({ ...request, sessionId: conversation.sessionId }, entry)
  }

  async function getExtensionQes({ question, businessType }: AiChatRequest, entry: AiChatMessage): Promise<void> {
    const { content: answer, orderNo } = entry
    const found = await getExtensionQestion({ question, businessType, answer, orderNo }).catch((failure: unknown) =>
      console.info('further questions', failure),
    )
    const { keyword = '', relationQuestions, resourceTypes } = found?.data ?? {}
    entry.extension = { keyword, relationQuestions, resourceTypes }
  }

  onScopeDispose(() => end())
  return { conversation, begin, push, sendChat, askAgain, pauseChat }
}
