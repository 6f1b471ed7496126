import { keepStored, readStored } from '@/common/stored'
import type { AnswerPicture, ExamQuestion, ServerAnswer } from '../exam.types'
import { answerable, joinAnswer, splitAnswer } from './readPaper'

/** The attempt on screen; others wait under the key with their id behind it. */
export const ANSWERS = 'answer_records'
export const MARKS = 'exam_markpaper_records'

interface CachedAnswer {
  questionId: string
  type: number
  /** Several options are joined with ",". */
  answer: string
  answerImageList: AnswerPicture[]
  isCheck: boolean
  markpaper: string
  /** What the server had when this phone last asked: an answer that it has got since is newer than this one. */
  known: string
}

interface Cache {
  examRecordId: string
  examId: string
  records: CachedAnswer[]
}

const parked = (key: string, examRecordId: string) => `${key}-${examRecordId}`
const writeDown = (answer: string, pictures: readonly AnswerPicture[]) => JSON.stringify([answer, pictures.map(({ path }) => path)])
const ofServer = (given?: ServerAnswer) => (given ? writeDown(given.answer ?? '', given.answerImageList ?? []) : '')

/** Puts an attempt's answers under the key on screen, and those of another attempt aside. */
function bringForward(key: string, examRecordId: string): Cache | undefined {
  const front = readStored<Cache | undefined>(key, undefined)
  if (front?.examRecordId === examRecordId) return front
  if (front?.examRecordId) keepStored(parked(key, front.examRecordId), front)
  const own = readStored<Cache | undefined>(parked(key, examRecordId), undefined)
  localStorage.removeItem(parked(key, examRecordId))
  if (own) keepStored(key, own)
  else localStorage.removeItem(key)
  return own
}

export interface AnswerBook {
  /** Writes down what stands on the questions; false when the phone has no room. */
  save: () => boolean
  /** The attempt is over: nothing of it stays on the phone. */
  clear: () => void
}

/**
 * Opens the phone's notes of one attempt and lays its answers on the questions. For each question the newer answer counts:
 * the phone's, unless the server has got another one since (from a second device).
 */
export function openAnswerBook(key: string, { examRecordId, examId }: Pick<Cache, 'examRecordId' | 'examId'>, questions: readonly ExamQuestion[], answers: readonly ServerAnswer[] = []): AnswerBook {
  const cached = new Map(bringForward(key, examRecordId)?.records.map((record) => [record.questionId, record]))
  const known = new Map(answers.map((answer) => [String(answer.questionId), answer]))
  for (const question of questions.flatMap((one) => [one, ...one.subs])) {
    const [own, given] = [cached.get(question.id), known.get(question.id)]
    const { answerRecord } = question
    if (own) Object.assign(answerRecord, { isCheck: own.isCheck, markpaper: own.markpaper || answerRecord.markpaper })
    if (own && (!given || own.known === ofServer(given))) Object.assign(answerRecord, { answer: splitAnswer(question.type, own.answer), answerImageList: own.answerImageList })
    else if (given) Object.assign(answerRecord, { answer: splitAnswer(question.type, given.answer ?? ''), answerImageList: given.answerImageList ?? [] })
  }
  const save = () => {
    const records = answerable(questions).map(({ id, type, answerRecord }): CachedAnswer => {
      const { answer, answerImageList, isCheck, markpaper } = answerRecord
      return { questionId: id, type, answer: joinAnswer(answer), answerImageList, isCheck, markpaper, known: ofServer(known.get(id)) }
    })
    return keepStored(key, { examRecordId, examId, records } satisfies Cache)
  }
  save()
  return { save, clear: () => clearAnswers(key, examRecordId) }
}

export function clearAnswers(key: string, examRecordId: string): void {
  if (readStored<Partial<Cache>>(key, {}).examRecordId === examRecordId) localStorage.removeItem(key)
  localStorage.removeItem(parked(key, examRecordId))
}

/** A retake begins empty; answers to other exams stay. */
export function forgetExam(examId: string): void {
  for (const key of Object.keys(localStorage).filter((name) => name.startsWith(ANSWERS))) {
    if (readStored<Partial<Cache>>(key, {}).examId === examId) localStorage.removeItem(key)
  }
}

/** What the phone still holds of an attempt, for a hand-in that comes late. */
export function answersOf(examRecordId: string): CachedAnswer[] {
  const [front, aside] = [ANSWERS, parked(ANSWERS, examRecordId)].map((key) => readStored<Partial<Cache>>(key, {}))
  return [front, aside].find((cache) => cache?.examRecordId === examRecordId)?.records ?? []
}
