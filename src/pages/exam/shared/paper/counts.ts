import { now } from '@/common/clock'
import { STATUS_TEXTS } from '@/components/study/examRecords/statusTexts'
import type { ExamInfo } from '@/contracts/exam'
import type { AnswerRecord, ExamQuestion } from '../exam.types'
import { answerable, joinAnswer } from './readPaper'

export const isAnswered = ({ answer, answerImageList }: Pick<AnswerRecord, 'answer' | 'answerImageList'>): boolean =>
  joinAnswer(answer)
    .replace(/@answer@/g, '')
    .trim() !== '' || answerImageList.length > 0

export interface Counts {
  questionNum: number
  answerNum: number
  unAnswerNum: number
  /** Flagged by the member, to look at again. */
  checkNum: number
}

export function countAnswers(questions: readonly ExamQuestion[]): Counts {
  const all = answerable(questions)
  const answerNum = all.filter(({ answerRecord }) => isAnswered(answerRecord)).length
  return {
    questionNum: all.length,
    answerNum,
    unAnswerNum: all.length - answerNum,
    checkNum: all.filter(({ answerRecord }) => answerRecord.isCheck).length,
  }
}

export type Verdict = 'right' | 'wrong' | 'waiting' | 'unanswered' | 'answered'

/** How an answered question turned out. */
export function verdictOf({ type, answerRecord, subs }: ExamQuestion): Verdict {
  if (type === 6) {
    const verdicts = subs.map(verdictOf)
    if (verdicts.every((verdict) => verdict === 'unanswered')) return 'unanswered'
    if (verdicts.includes('waiting')) return 'waiting'
    return verdicts.includes('right') ? 'right' : verdicts.includes('wrong') ? 'wrong' : 'answered'
  }
  if (!isAnswered(answerRecord)) return 'unanswered'
  const { score, isRight } = answerRecord
  // A marker's verdict comes with the score; until then the record may already say "not right".
  if (score == null && (type === 4 || type === 5)) return 'waiting'
  // Markers give points, and the service may leave it at that.
  const verdict = isRight ?? (score == null ? undefined : Number(score > 0))
  if (verdict === 1) return 'right'
  return verdict === 0 ? 'wrong' : 'answered'
}

export interface Results {
  correctNum: number
  errorNum: number
  noEvaluatesNum: number
  unAnswerNum: number
}

export function countResults(questions: readonly ExamQuestion[]): Results {
  const verdicts = answerable(questions).map(verdictOf)
  const count = (wanted: Verdict) => verdicts.filter((verdict) => verdict === wanted).length
  return {
    correctNum: count('right'),
    errorNum: count('wrong'),
    noEvaluatesNum: count('waiting'),
    unAnswerNum: count('unanswered'),
  }
}

/** The awarded points together, in hundredths; the record's own score counts as soon as there is one. */
export const countTotal = (questions: readonly ExamQuestion[]): number =>
  answerable(questions).reduce((sum, { answerRecord }) => sum + (answerRecord.score ?? 0), 0)

/** Points may be kept back for good, or until the company releases them. */
export const isHeldBack = ({
  paperViewRule,
  scoreSendStatus,
}: Pick<ExamInfo, 'paperViewRule' | 'scoreSendStatus'>): boolean => paperViewRule === 4 && scoreSendStatus !== 1
export const hidesScore = (exam: ExamInfo): boolean =>
  isHeldBack(exam) || exam.showAnswerRule === -1 || exam.showAnswerRule === 10

type Attempt = { id?: string; status?: number; endTime?: number } | null | undefined
/** Only how an attempt ended has numbers that everybody knows: a service may have any for one that is open, or none. */
export const isEnded = (attempt: Attempt): boolean => Boolean(STATUS_TEXTS[attempt?.status ?? 0])
/** One whose time is over doesn't go on, though nobody has handed it in: to open it would begin another. */
export const isRunning = (attempt: Attempt, time = now()): boolean =>
  Boolean(attempt?.id) && !isEnded(attempt) && (attempt?.endTime || Infinity) > time

/** Not every service says so itself: a form, an approval or a sign-up that stands tell it as well. */
export const needsSignUp = ({ needSignUp, signUp, needFillOutInfo, applicantNeedAudit }: ExamInfo): boolean =>
  needSignUp ?? Boolean(signUp?.id || needFillOutInfo || applicantNeedAudit)

const HANDED_IN = 5
/** Answers of the attempt wait for a marker: what it has so far is no result. Without a pass mark "handed in" is all that an attempt ever gets. */
export const isUnmarked = ({ passScore }: ExamInfo, attempt: Attempt): boolean =>
  Boolean(passScore) && attempt?.status === HANDED_IN

/** Hundredths as points. */
export const toPoints = (score: number | string | null | undefined): string =>
  score === null || score === undefined || Number.isNaN(Number(score)) ? '-' : String(Number(score) / 100)
