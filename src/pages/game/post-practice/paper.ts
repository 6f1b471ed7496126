import { decrypt } from '@/common/platform/cipher'
import { judge, readItem } from '@/components/questions/practise/judge'
import type { PractiseItem } from '@/components/questions/practise/practise.types'
import type { AnswerEntry, PostQuestion, PostSubmitResult } from './postPractice.api'

/** A question with what the member made of it. */
export interface Answered extends PostQuestion {
  /** Names of options. */
  chosen?: string[]
  isConfirm?: boolean
  isCorrect?: boolean
  /** For the book of wrong questions. */
  isFavorite?: boolean
}
export interface PostAnswerSheet {
  correctNum: number
  wrongNum: number
  unAnswerNum: number
}

/** As it is drawn. What is right is deciphered only once the question is answered. */
export const itemOf = (question: Answered, isOpen = question.isConfirm): PractiseItem =>
  readItem({
    ...question,
    questionAttrCopies: question.questionAttrCopies.map(({ isRightAes, ...option }) => ({
      ...option,
      isRight: isOpen && Number(decrypt(isRightAes)) === 1 ? 1 : 0,
    })),
  })

/** Partly right counts as wrong, and so does nothing at all. */
export const confirmed = (question: Answered): Answered => {
  const chosen = question.chosen ?? []
  const isCorrect = chosen.length > 0 && judge(itemOf(question, true), chosen).isCorrect
  return { ...question, chosen, isConfirm: true, isCorrect, isFavorite: question.isFavorite || !isCorrect }
}

export function countSheet(questions: readonly Answered[]): PostAnswerSheet {
  const correctNum = questions.filter(({ isConfirm, isCorrect }) => isConfirm && isCorrect).length
  const wrongNum = questions.filter(({ isConfirm, isCorrect }) => isConfirm && !isCorrect).length
  return { correctNum, wrongNum, unAnswerNum: questions.length - correctNum - wrongNum }
}

export const handleAnswerRecords = (questions: readonly Answered[]): AnswerEntry[] =>
  questions
    .filter(({ isConfirm, isFavorite }) => isConfirm || isFavorite)
    .map(({ id, questionId, chosen = [], isCorrect, isFavorite }) => ({
      questionCopyId: id,
      originalQuestionId: questionId,
      answer: chosen.join(','),
      isRight: isCorrect ? 1 : 0,
      errorRule: isFavorite ? 1 : 0,
    }))

/** So much for each right answer, until the period has brought all that it may. */
const won = (right: number, each: number | null, most?: number | null, before = 0): number => {
  const all = right * (each ?? 0)
  // Three times 0.1 is 0.3.
  return Number((most && before + all > most ? Math.max(0, most - before) : all).toFixed(2))
}

export interface PostAnswerResult extends Pick<PostSubmitResult, 'time' | 'practiceEndTime'> {
  integral: number
  experience: number
  jf: number | null
  jy: number | null
  num: number | null
  residueNum?: number
}
export const getMemberRule = (
  { time, practiceEndTime, rule, ruleRecord }: PostSubmitResult,
  correctNum: number,
): PostAnswerResult => ({
  time,
  practiceEndTime,
  integral: won(correctNum, rule.jf, rule.jfM, ruleRecord?.periodIntegral),
  experience: won(correctNum, rule.jy, rule.jyM, ruleRecord?.periodExperience),
  jf: rule.jf,
  jy: rule.jy,
  num: rule.num,
  residueNum: rule.residueNum,
})
