import { xssFilter } from '@/common/html/xssFilter'
import { t } from '@/common/i18n/i18n'
import {
  AI_SEARCH,
  ASSISTANT,
  CLASS_TUTOR,
  COURSE_TUTOR,
  CREATION,
  EXAM_ANALYSIS,
  EXPERTS,
  type AiChatMessage,
  type AiChatQuestionInfo,
  type AiChatRequest,
  type Assistant,
  type ChatType,
  type ExamQuestion,
} from '../shared/chat.types'

/** What a conversation is about. */
export interface ChatSubject {
  chatType: ChatType
  assistant?: Assistant
  knowledgeId?: string
  businessId?: string
  businessName?: string
  /** Opened from a course. */
  fromCourseGuide?: boolean
}

const WINDOW = 6
/** What was said before the last entry, as far back as the service reads. */
const historyOf = (list: readonly AiChatMessage[]): AiChatRequest['history'] =>
  list
    .filter(({ type, content }) => type !== 'file' && content)
    .map(({ role, content }) => ({ role, content }))
    .slice(-WINDOW - 1, -1)

/** `list` ends with the question. */
export function makeRequest(
  question: string,
  list: readonly AiChatMessage[],
  { chatType, assistant, knowledgeId = '', businessId = '', businessName = '', fromCourseGuide }: ChatSubject,
  {
    sessionId = '',
    chatId,
    questionInfo,
  }: { sessionId?: string; chatId?: string; questionInfo?: AiChatQuestionInfo } = {},
): AiChatRequest {
  const isWithAssistant = chatType === CREATION || chatType === EXPERTS
  return {
    businessType: fromCourseGuide && !knowledgeId ? ASSISTANT : chatType,
    businessName: isWithAssistant ? (assistant?.name ?? '') : businessName,
    question,
    history: chatType === CREATION || questionInfo ? [] : historyOf(list),
    sessionId,
    ...(chatType === CREATION && { resourceId: assistant?.id }),
    ...(chatType === EXPERTS && { knowledgeId: assistant?.id }),
    ...([COURSE_TUTOR, CLASS_TUTOR, EXAM_ANALYSIS].includes(chatType) && { knowledgeId }),
    ...(chatType === EXAM_ANALYSIS && { businessId }),
    ...(questionInfo && { questionInfo }),
    ...(chatId && { chatId }),
  }
}

/** The first question of a search says what it is. */
export const asSearch = (question: string, { chatType }: ChatSubject, list: readonly AiChatMessage[]): string =>
  chatType === AI_SEARCH && !list.length ? `搜索一下：${question}` : question

/** Kinds of chat that go on with further questions. */
export const hasFollowUps = ({ chatType }: ChatSubject): boolean => chatType !== EXAM_ANALYSIS && chatType !== CREATION

const SINGLE_CHOICE = 1
/** Answers of several parts are stored joined. */
export const answerText = (answer?: string): string =>
  answer ? xssFilter(answer.replace(/@answer@/g, ' | ').replace(/@or\//g, '/')) : ''

/** An exam question that shall be explained; `index` is its place in the paper. */
export function questionInfoOf(
  { questionCopyId, type, score, questionAttrCopys, answerRecordInfo }: ExamQuestion,
  index: number,
  toText: (answer: string) => string = (answer) => answer,
): AiChatQuestionInfo {
  const answer = answerRecordInfo?.answer ?? ''
  const chosen = type === SINGLE_CHOICE ? questionAttrCopys?.find(({ name }) => name === answer) : undefined
  return {
    questionId: questionCopyId,
    subType: type,
    totalScore: score / 100,
    memberScore: (answerRecordInfo?.score ?? 0) / 100,
    memberAnswer: chosen ? `${chosen.name}.${chosen.value}` : toText(answer),
    questionNo: index + 1,
  }
}

const TYPES: Record<number, string | undefined> = {
  1: 'mrl.203022',
  2: 'mrl.203023',
  3: 'mrl.203024',
  4: 'mrl.203025',
  5: 'mrl.203026',
  6: 'mrl.203027',
  8: 'mrl.203028',
  10: 'mrl.203029',
}
export const questionTypeName = (type: number): string => (TYPES[type] ? t(TYPES[type]) : '')
