import type { ExamQuestion } from '../exam.types'
import { answerable } from './readPaper'

/** Points from 0 to what the question is worth. They travel as hundredths, so two decimals are the most. */
export const isMarkValid = ({ score, answerRecord: { markpaper } }: ExamQuestion): boolean =>
  /^\d+(\.\d{1,2})?$/.test(markpaper) && Math.round(Number(markpaper) * 100) <= score

/** What a person scores: blanks and short answers, also inside a composite. */
export const toMark = (questions: readonly ExamQuestion[]): ExamQuestion[] =>
  answerable(questions).filter(({ type }) => type === 4 || type === 5)

export interface Marks {
  /** A composite counts once, when all inside it have their points. */
  markedNum: number
  unMarkNum: number
  /** Points, one decimal. */
  markedScore: number
}

/** A faulty entry counts as none, so the hand-in waits for it. */
export function countMarks(questions: readonly ExamQuestion[]): Marks {
  const markedNum = questions.filter((question) => toMark([question]).every(isMarkValid)).length
  const points = toMark(questions)
    .filter(isMarkValid)
    .reduce((sum, { answerRecord }) => sum + Number(answerRecord.markpaper), 0)
  return { markedNum, unMarkNum: questions.length - markedNum, markedScore: Math.round(points * 100) / 100 }
}
