/** The kinds of chat, as requests and addresses number them. */
export const ASSISTANT = 1
export const COURSE_TUTOR = 2
export const CLASS_TUTOR = 3
export const EXAM_ANALYSIS = 4
export const CREATION = 5
export const EXPERTS = 6
export const AI_SEARCH = 11
export type ChatType = 1 | 2 | 3 | 4 | 5 | 6 | 11

/** Whom the member talks to: a scene of the home, a writing assistant or an expert. */
export interface Assistant {
  id: string
  name: string
  description?: string
  greetings?: string
  /** 0 to 100. */
  avgScore?: number
}

/** A question of an exam that the member has handed in; scores in hundredths of a point. */
export interface ExamQuestion {
  questionCopyId: string
  type: number
  score: number
  /** Rich text. */
  content: string
  questionAttrCopys?: { name: string; value: string }[]
  rightAnswer?: string
  answerRecordInfo?: { answer?: string; score?: number }
}

export interface AiChatQuestionInfo {
  questionId: string
  subType: number
  /** Points. */
  totalScore: number
  memberScore: number
  memberAnswer: string
  /** From 1. */
  questionNo: number
  question?: string
}

export interface AiChatRequest {
  businessType: number
  businessName: string
  question: string
  history: { role: 'user' | 'assistant'; content: string }[]
  sessionId: string
  resourceId?: string
  knowledgeId?: string
  businessId?: string
  questionInfo?: AiChatQuestionInfo
  chatId?: string
}

/** A file that an answer was drawn from. */
export interface SourceFile {
  attachmentId: string
  name: string
}
export interface AnswerSource {
  /** Where the answer comes from, in a few words. */
  label?: string
  /** Addresses. */
  pictures?: string[]
  files?: SourceFile[]
  /** The member may open the files. */
  canOpen?: boolean
}

export interface AiChatStreamMessage {
  /** 200 for a piece of the answer. */
  code?: number | string
  event?: 'error'
  msg?: string
  message?: string
  errorCode?: number | string
  data?: {
    delta?: string
    finished?: boolean
    source?: AnswerSource
    chatId?: string
    sessionId?: string
    orderNo?: number
    publicDomain?: boolean
    /** Of the tutor's judgement, in hundredths of a point. */
    score?: number
  }
}

/** What goes on from an answer. Without `keyword` it is still being fetched. */
export interface AnswerExtension {
  keyword?: string
  relationQuestions?: string[]
  resourceTypes?: string
}

export interface UploadedChatFile {
  name: string
  /** Bytes. */
  size: number
  fileStatus: 'loading' | 'add' | 'success' | 'error'
  /** What the store answered. */
  response?: unknown
}

export interface AiChatMessage extends Partial<UploadedChatFile> {
  role: 'user' | 'assistant'
  content: string
  /** The question as it stood in the box, with the exam question that it is about. */
  contentHtml?: string
  type?: 'file'
  chatId?: string
  orderNo?: number
  publicDomain?: boolean
  source?: AnswerSource
  finished?: boolean
  /** Its stream ended early: by itself, or by the member. */
  ended?: 'broken' | 'stopped'
  extension?: AnswerExtension
  /** 1 liked, 2 disliked. */
  likeStatus?: number
  favorite?: boolean
}

/** A past conversation that the member has picked. */
export interface StoredChat {
  list: AiChatMessage[]
  /** `detailType`: 1 from the history, 2 from the favourites. */
  data: { id?: string; chatId?: string; detailType: 1 | 2 }
}

/** What the assistant can be asked about: a course, a class or an exam with its collected knowledge. */
export interface ChatResource {
  id?: string
  knowledgeId: string
  businessId: string
  businessName: string
  businessType: number
}

declare module '@/common/bus' {
  interface BusEvents {
    /** An expert has been rated elsewhere. */
    squareScore: [expert: { id: string; avgScore?: number }]
  }
}
