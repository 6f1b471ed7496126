import { memberId as me } from '@/common/identity/memberId'
import { keepStored, readText } from '@/common/stored'
import type { HandIn, Reason } from '../exam.api'
import type { AnswerPicture, AnswerRecord, ExamQuestion, ServerAnswer } from '../exam.types'
import { isAnswered } from './counts'
import { answerable, joinAnswer, splitAnswer } from './readPaper'

/** The attempt that was answered last, and those at other exams behind it. */
const ANSWERS = 'answer_records'

interface CachedAnswer {
  questionId: string
  type: number
  /** Several options are joined with ",". */
  answer: string
  answerImageList: AnswerPicture[]
  isCheck: boolean
  /** What the phone has last heard that the server has. */
  known: string
}

interface NotedAttempt {
  examRecordId: string
  examId: string
  /** Of the exam. */
  name?: string
  /** By the exam's clock; missing where nobody waits for the end. */
  endTime?: number
  /** What the exam's clock is ahead of the phone's. */
  offset?: number
  /** Why it is final: from here on it is sent until the server has it. */
  reason?: Reason
}
export interface Notes extends NotedAttempt {
  memberId: string
  records: CachedAnswer[]
}

/** What the phone has no room for lasts as long as the app runs. */
let unwritten = ''

function readNotes(): Notes[] {
  const { others = [], ...first } = readText<Partial<Notes> & { others?: Notes[] }>(
    unwritten || localStorage.getItem(ANSWERS),
    {},
  )
  return first.records ? [first as Notes, ...others] : []
}
function writeNotes([first, ...others]: Notes[]): boolean {
  unwritten = ''
  if (!first) localStorage.removeItem(ANSWERS)
  else if (!keepStored(ANSWERS, { ...first, others })) unwritten = JSON.stringify({ ...first, others })
  return !unwritten
}

/** As `known` holds it. A record with nothing in it counts as none: a computer may leave one for each question. */
const asKnown = ({ answer, answerImageList }: Pick<AnswerRecord, 'answer' | 'answerImageList'>) =>
  isAnswered({ answer, answerImageList })
    ? JSON.stringify([joinAnswer(answer), answerImageList.map(({ path }) => path)])
    : ''

/** What is handed in: what was answered or flagged, and what was taken out again though the server has it. */
export const toSend = (records: readonly CachedAnswer[]): HandIn['answers'] =>
  records
    .filter((record) => isAnswered(record) || record.isCheck || record.known)
    .map((record) => ({
      questionId: record.questionId,
      answer: isAnswered(record) ? record.answer : '',
      answerImageList: record.answerImageList,
      isCheck: record.isCheck,
    }))

export interface AnswerBook {
  /** Something was answered on another device since this phone last asked. */
  hasNews: boolean
  /** Writes down what stands on the questions, and why the paper is final if it is; false when the phone has no room. */
  save: (reason?: Reason) => boolean
  /** Takes the answers out of questions that have changed; the server may have kept them. A composite stands for those inside it. */
  empty: (questionIds: readonly string[]) => void
}

const lay = (
  { type, answerRecord }: ExamQuestion,
  { answer, answerImageList, isCheck }: Pick<ServerAnswer, 'answer' | 'answerImageList' | 'isCheck'>,
) =>
  Object.assign(answerRecord, {
    answer: splitAnswer(type, answer ?? ''),
    answerImageList: answerImageList ?? [],
    isCheck: Boolean(isCheck),
  })

/**
 * Opens the phone's notes of one attempt. In `answers` stands what the server has: what the phone hasn't heard of is newer
 * than its own answer, all else gives way to that.
 */
export function openAnswerBook(
  attempt: NotedAttempt,
  questions: readonly ExamQuestion[],
  answers: readonly ServerAnswer[] = [],
): AnswerBook {
  const all = answerable(questions)
  const noted = new Map(findNotes(attempt.examRecordId)?.records.map((record) => [record.questionId, record]))
  const given = new Map(answers.map((answer) => [String(answer.questionId), answer]))
  const known = new Map<string, string>()
  let hasNews = false
  for (const question of all) {
    const { id, answerRecord } = question
    const [own, theirs] = [noted.get(id), given.get(id)]
    if (theirs) lay(question, { ...theirs, isCheck: own?.isCheck })
    const text = asKnown(answerRecord)
    if (text && text !== own?.known) hasNews ||= !own || text !== asKnown(own)
    else if (own) lay(question, own)
    known.set(id, text || (own?.known ?? ''))
  }

  function save(reason?: Reason): boolean {
    const records = all.map(({ id, type, answerRecord: { answer, answerImageList, isCheck } }) => ({
      questionId: id,
      type,
      answer: joinAnswer(answer),
      answerImageList,
      isCheck,
      known: known.get(id)!,
    }))
    // Earlier attempts at this exam are over.
    const others = readNotes().filter((one) => !isMine(one) || one.examId !== attempt.examId)
    return writeNotes([{ ...attempt, reason, memberId: me(), records }, ...others])
  }
  save()

  return {
    hasNews,
    save,
    empty(questionIds) {
      for (const one of questions)
        for (const { id, answerRecord } of answerable([one])) {
          if (![one.id, id].some((own) => questionIds.includes(own))) continue
          known.set(id, asKnown(answerRecord))
          answerRecord.answer = Array.isArray(answerRecord.answer) ? [] : ''
        }
      save()
    },
  }
}

const isMine = ({ memberId: owner }: Notes) => owner === me()
/** All attempts of this member that the phone holds answers of. */
export const attemptsOnPhone = (): Notes[] => readNotes().filter(isMine)
export const findNotes = (examRecordId: string): Notes | undefined =>
  attemptsOnPhone().find((one) => one.examRecordId === examRecordId)

export const clearAnswers = (examRecordId: string): void =>
  void writeNotes(readNotes().filter((one) => one.examRecordId !== examRecordId))

/** Milliseconds until the time is over; endless where nobody waits for the end. */
export const restOf = ({ endTime, offset = 0 }: NotedAttempt): number =>
  endTime ? endTime - offset - Date.now() : Infinity

/** The end has moved. Without one nothing of this attempt is sent by itself any more; its answers stay. */
export const noteEnd = (examRecordId: string, endTime?: number): void =>
  void writeNotes(
    readNotes().map((one) =>
      isMine(one) && one.examRecordId === examRecordId ? { ...one, endTime, reason: undefined } : one,
    ),
  )
