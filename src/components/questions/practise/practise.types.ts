import type { QuestionMedium } from '../media/questionMedia'

export interface PractiseOption {
  id: string
  /** Key that answers name. */
  name: string
  value: string
  isRight: boolean
}

/** A question as practices, question banks and games ask it: answered and judged on the phone at once. */
export interface PractiseItem extends QuestionMedium {
  id: string
  /** 1 single choice, 2 and 10 multiple choice, 3 true or false, 8 ordering. */
  type: number
  content: string
  parsing: string
  options: PractiseOption[]
  /** The right order of an ordering question, as letters. */
  order?: string
}

export interface Judgement {
  isCorrect: boolean
  /** Letters, or the words of true and false. */
  right: string
  own: string
}

/** How others fared with the question. */
export interface AnswerAnalysis {
  answerTimes?: number
  /** Millionths. */
  rightRate?: number
  /** Place, from 0, of the option that most people get wrong. */
  errorOptional?: number | string
}
