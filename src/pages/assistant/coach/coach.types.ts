import type { CoachMapNode as GuideNode } from '@/contracts/ai'

/** What a project may belong to; then it shows no times of its own. */
export const SOURCES_TYPE = { course: 4, subject: 6 } as const

export const ENDED = 2
/** Of a verdict. */
export const WRONG = 0
export const RIGHT = 1
export const IN_JUDGEMENT = 2
export type Verdict = typeof WRONG | typeof RIGHT | typeof IN_JUDGEMENT

export interface CoachProject {
  id: string
  name: string
  /** 2: others' project, not joined yet. */
  isMe?: number
  isFinish?: number
  status?: number
  endTime?: number | string
}

export type MasteryDegree = 1 | 2 | 3

/** A project with the member's own figures. */
export interface CoachProjectInfo {
  id: string
  name?: string
  status?: number
  endTime?: number | string
  questionNumber?: number
  answerCount?: number
  errorCount?: number
  answerRightCount?: number
  /** Percent. */
  questionAccuracy?: number
  masteryDegree?: MasteryDegree
}

export interface CoachPracticeRecord {
  recordId: string
  unansweredQuestionNum?: number
  /** Numbers of the questions that are still to be fetched, in their order. */
  unansweredQuestionSequence: number[]
  bankCopyId?: string
}

export interface CoachQuestionOption {
  /** Key, from 0. */
  name: number | string
  value: string
  /** 0: right. */
  type?: number | string
}

export interface CoachQuestion {
  id: string
  /** 1 single choice, 2 multiple choice, 3 true or false, 5 essay. */
  type: number
  content: string
  attrs: CoachQuestionOption[]
  sequence?: number
  answer?: string | string[]
  isSubmit?: boolean
  isRight?: Verdict
  standardAnswer?: string
  myAnswer?: string
  parsing?: string
  /** An explanation that is at hand already. */
  result?: string
  aiParsingText?: string
  aiLoading?: boolean
  loading?: boolean
}

export interface CoachMapNode extends GuideNode {
  masteryDegree?: MasteryDegree
  /** 1: the coach has something to say about it. */
  guidanceFlag?: number
  questionCount?: number
  answerCount?: number
  /** Percent. */
  accuracy?: number
  /** Where it stands in the textbook. */
  pageNo?: number
  textbookCopyId?: string
}

export interface CoachReport {
  /** 0 none, 1 being written, 2 ready. */
  status: number
  /** Markdown. */
  report?: string
}

export interface CoachAnswerRecord {
  /** 0 done, 1 under way, any other: failed. */
  aiStatus: number
  aiParsingText?: string
  isRight?: Verdict
}

export interface CoachRankReply {
  items?: { headPortrait?: string; memberFullName: string; rightCount: number }[]
  current?: { headPortrait?: string; rankNo?: number }
}
