import type { QuestionMedium } from '@/components/questions/media/questionMedia'
import type { ExamInfo, ExamRecord } from '@/contracts/exam'

/** 1 single choice, 2 and 10 multiple choice, 3 true or false, 4 blanks, 5 short answer, 6 composite, 8 ordering. */
export type QuestionType = 1 | 2 | 3 | 4 | 5 | 6 | 8 | 10

/** A picture of a short answer. */
export interface AnswerPicture {
  id?: string
  path: string
}

/** An option as the server sends it. */
export interface ServerOption {
  id: string
  /** Key that answers name. */
  name: number | string
  /** Text; the reference answer of types 3, 4, 5 and 8. */
  value: string
  /** "0": a right one. */
  type?: number | string
  order?: number | string
}

export interface ServerAnswer {
  id?: string
  questionId?: string
  answer?: string | null
  answerImageList?: AnswerPicture[] | null
  isCheck?: boolean
  isRight?: number | null
  /** Hundredths; null: not scored yet. */
  score?: number | null
  aiParsingText?: string
  answerRecordExtendId?: string
  questionCopy?: { type: number }
}

export interface ServerQuestion {
  id: string
  type: QuestionType
  /** Hundredths. */
  score: number
  content: string
  parsing?: string
  order?: number
  parentId?: string
  questionAttrCopys?: ServerOption[]
  answerRecord?: ServerAnswer | null
  subs?: ServerQuestion[]
}

export interface QuestionOption {
  id: string
  name: number
  value: string
  type: string
  /** Place, from 0: its letter. */
  order: number
}

/** What the member answered, and what it brought. */
export interface AnswerRecord {
  /** A list for the multiple choices, else a text. */
  answer: string | string[]
  answerImageList: AnswerPicture[]
  isCheck: boolean
  /** 1 right, 0 wrong. */
  isRight?: number | null
  /** Hundredths; null: waits for a marker. Missing: never answered. */
  score?: number | null
  /** What a marker gave, in points, as typed. */
  markpaper: string
  aiParsingText?: string
}

export interface ExamQuestion extends QuestionMedium {
  id: string
  type: QuestionType
  score: number
  /** The number on the paper, from 1; of a question inside a composite "3_1". */
  keyIndex: number
  content: string
  parsing: string
  questionAttrCopys: QuestionOption[]
  answerRecord: AnswerRecord
  subs: ExamQuestion[]
}

/** The order in which one attempt sees questions and options. */
export interface OrderEntry {
  questionId: string
  order: number
  attrOrder?: { attrId: string; order: number }[]
  subsOrder?: OrderEntry[]
}

export interface ExamPaper {
  id: string
  name?: string
  totalScore?: number
  questions: ServerQuestion[]
}

/** The exam with its paper, as the answer page and the marking page load it. */
export interface ExamWithPaper extends ExamInfo {
  paper: ExamPaper
  examRecord: ExamRecord
  /** The server's clock, milliseconds. */
  currentTime?: number
  /** Asked for when the attempt is taken up again. */
  personalCode?: string
}

/** What a paper shows, and whether it can be answered. */
export interface PaperMode {
  kind: 'answer' | 'result' | 'mark'
  /** -1 nothing, 3 only the score, 1 and 2 also the right options, 10 nothing but that it was answered. */
  showAnswerRule: number
  isShowParsing: boolean
  /** One question fills the screen. */
  isOnePage: boolean
  /** 1: no pictures in short answers. */
  allowUploadPic?: number
}
