/*
 * Gathers the assistant's requests, with all paths built by `ai`. The two streaming calls return
 * an `AbortController` at once and deliver through the handlers in `ChatStream`; the others return
 * promises. Many results may be null or lack fields, and nothing here fills them in, so that is
 * left to the caller.
 */
import { servicePath } from '@/common/api/paths'
import { fetchEvent, type StreamOptions } from '@/common/request/eventStream'
import { http } from '@/common/request/http'
import { sendOnce } from '@/common/request/sendOnce.api'
import type {
  AiChatRequest,
  AiChatStreamMessage,
  AnswerExtension,
  ChatResource,
  ExamQuestion,
} from '../shared/chat.types'

const ai = (name: string) => servicePath(`ai/${name}`)
/**
 * Callers give the parameters and two handlers. The stream is spread after `url` and `method`, so
 * a field of that name would win; picking just these keys keeps them out.
 */
export type ChatStream<P> = Pick<StreamOptions<AiChatStreamMessage>, 'onMessage' | 'onErrorOrClose'> & { params: P }

/** Streams an answer; aborting what it returns ends it. */
export const chat = (stream: ChatStream<AiChatRequest>): AbortController =>
  fetchEvent({ url: ai('chat'), method: 'POST', ...stream })
/** The tutor judges an answer to one of its own questions. */
export const getTutorGuideAnswerApi = (stream: ChatStream<{ id: string; answer: string }>): AbortController =>
  fetchEvent({ url: ai('tutor/guide-answer'), method: 'POST', ...stream })

/** Whether the member may use the assistant. */
export const getAiConfig = (): Promise<unknown> => http.get(ai('config'))

export interface Audience {
  aiExpertStatus: number
  assistantStatus: number
  domainExpertStatus: number
}
/**
 * Null is a possible answer, so the three states can't be read without a check.
 */
export const getAigcAppConfig = (params: { memberId?: string }): Promise<Audience | null> =>
  http.get(ai('app/config'), { params })
export const getSourceConfig = (): Promise<{ key: string; isShowSource?: boolean }[] | null> =>
  http.get(ai('source/config'))
/**
 * Posted, because the whole text of the answer goes along. `data` may be missing when there is
 * nothing to extend.
 */
export const getExtensionQestion = (about: {
  question: string
  businessType: number
  answer: string
  orderNo?: number
}): Promise<{ data?: AnswerExtension }> => http.post(ai('chat/extension'), about)

/**
 * Asks for one page at a time: `page` and `pageSize` are required, while the other filters besides
 * `type` may be left out.
 */
export const getResourceList = (params: {
  type: number
  memberId?: string
  companyId?: string
  page: number
  pageSize: number
  name?: string
  knowledgeId?: string
}): Promise<ChatResource[] | null> => http.get(ai('tutor/resource'), { params })

/** The questions of an exam with the member's own answers. */
export const getExamAnswerApi = (params: { id: string }): Promise<{ questions: ExamQuestion[] } | null> =>
  http.get(ai('tutor/exam-answer'), { params })

export interface GuideQuestion {
  id: string
  content: string
  /** Not answered yet. */
  red: boolean
  /** The best mark, in hundredths of a point. */
  score?: number
}
export interface GuideGroup {
  name?: string
  children: GuideQuestion[]
}
/**
 * `red` beside the list speaks for the whole, apart from the `red` of a single question.
 */
export const geGuideQuestionListApi = (params: {
  id: string
}): Promise<{ guideQuestionList?: GuideGroup[]; red?: boolean } | null> =>
  http.get(ai('tutor/guide-question'), { params })
export const getGuideAnswerListApi = (params: {
  id: string
}): Promise<{ answer: string; evaluation: string; score?: number }[] | null> =>
  http.get(ai('tutor/guide-answer'), { params })

/** `attachmentJson`: what the file store answered. */
export const fileUpload = (file: { id: string; attachmentJson: string }): Promise<unknown> =>
  http.post(ai('assistant/file'), file)

export const coreInfo = (params: { id: string; memberId?: string }): Promise<{ score?: number } | null> =>
  http.get(ai('expert/score'), { params })
/** `score`: out of 10; both answers are out of 100. */
export const markScore = (mark: {
  id: string
  memberId?: string
  companyId?: string
  score: number
}): Promise<{ score?: number; avgScore?: number }> => http.post(ai('expert/score'), mark)

/** 1 liked, 2 disliked, 0 neither. */
export const likeAnswer = (like: { chatId: string; likeStatus: number }): Promise<unknown> =>
  http.post(ai('chat/like'), like)
/**
 * Goes through `sendOnce` and not `http.post`: when a reply is lost and the member sends again,
 * the feedback must count once. `from` is handed on beside the feedback, not as a part of it.
 */
export const sendFeedback = (
  feedback: { chatId: string; type: number; content: string },
  from: object,
): Promise<unknown> => sendOnce(ai('chat/feedback'), feedback, undefined, from)

/**
 * Needs the answer's id as well as the file's, because the pages belong to that citation. A source
 * may come without a page.
 */
export const getSourceFile = (params: {
  attachmentId: string
  chatId: string
}): Promise<{ name: string; chatSourceVos?: { page?: number }[] }> => http.get(ai('chat/source-file'), { params })

export interface AiSearchResult {
  id: string
  resourceType: number
  name?: string
  nameArabic?: string
  author?: string
  knowledgeType?: number
  coverPath?: string
}
/**
 * `resourceTypes` is a single string and not a list, and the type admits no `clientType` but 2.
 */
export const getSearchList = (query: {
  keywords?: string
  resourceTypes?: string
  clientType: 2
}): Promise<AiSearchResult[] | null> => http.post(ai('search/resource'), query)
