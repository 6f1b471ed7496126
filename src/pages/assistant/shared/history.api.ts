/*
 * Fetches the lists of past and favourite conversations, and turns the records of one conversation
 * into the messages that a chat shows. The list getters hand their paging straight to the service
 * and return what it answers. `loadChat` adds who is asking, then splits each record into a
 * question and, where there is one, its answer.
 */
import { servicePath } from '@/common/api/paths'
import type { ListPage } from '@/common/format/paging'
import { http } from '@/common/request/http'
import { parseJson } from '@/common/request/json'
import { readText } from '@/common/stored'
import type { AiChatMessage, AnswerSource } from './chat.types'
import { memberInfo } from './memberInfo'

const history = (name: string) => servicePath(`ai/history/${name}`)

export interface ChatSession {
  id: string
  /** Of a favourite: the answer that was kept. */
  chatId?: string
  /** The first question. */
  name?: string
  createTime?: number
}
/**
 * One exchange: a question with its answer, if it has one.
 */
interface ChatRecord {
  id: string
  question: string
  answer?: string
  /** JSON text. */
  source?: string
  likeStatus?: number
  favorite?: boolean
}

/** The latest first. */
export const getHistoryListByKnowledgeIdApi = (params: {
  knowledgeId: string
  page: number
  pageSize: number
}): Promise<ChatSession[] | null> => http.get(history('by-knowledge'), { params })
export const getHistoryList = (params: { page: number; pageSize: number }): Promise<ListPage<ChatSession>> =>
  http.get(history('list'), { params })
export const getFavoriteList = (params: { page: number; pageSize: number }): Promise<ListPage<ChatSession>> =>
  http.get(history('favorite'), { params })
const getHistoryDetail = (params: {
  memberId?: string
  companyId?: string
  page: number
  pageSize: number
  sessionId?: string
}): Promise<ChatRecord[] | null> => http.get(history('detail'), { params })

/** A past conversation as the page shows it, from its beginning. */
export async function loadChat(sessionId?: string): Promise<AiChatMessage[]> {
  // One request for the first 50 records. An empty or absent `sessionId` is left out of the
  // parameters altogether.
  const records = await getHistoryDetail({
    ...memberInfo(),
    page: 1,
    pageSize: 50,
    ...(sessionId && { sessionId }),
  })
  // The records are turned round to run from the beginning, on a copy because `reverse` works in
  // place; null counts as no records. Two answered records [B, A] become question A, answer A,
  // question B, answer B.
  return [...(records ?? [])].reverse().flatMap(({ id, question, answer, source, likeStatus, favorite }) => {
    const asked: AiChatMessage = { role: 'user', content: question }
    // An absent or empty answer leaves the question alone, without a blank message after it.
    if (!answer) return [asked]
    // The record's `id` becomes the message's `chatId`.
    const said: AiChatMessage = {
      role: 'assistant',
      content: answer,
      source: readText<AnswerSource | undefined>(source, undefined, parseJson),
      likeStatus,
      chatId: id,
      favorite,
      finished: true,
    }
    return [asked, said]
  })
}
