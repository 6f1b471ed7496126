import { memberId } from '@/common/identity/memberId'
import { keepStored, readStored } from '@/common/stored'
import type { HandIn } from '../exam.api'
import type { AnswerPicture, ExamQuestion, ServerAnswer } from '../exam.types'
import { isAnswered } from './counts'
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

export interface NotedAttempt {
  examRecordId: string
  examId: string
  /** Of the exam. */
  name?: string
  /** By the server's clock; missing where nobody waits for the end. */
  endTime?: number
  /** What the server's clock is ahead of the phone's. */
  offset?: number
}
interface Cache extends NotedAttempt {
  memberId: string
  records: CachedAnswer[]
}

export const me = memberId

/** Damaged notes count as none. */
function readNotes(key: string): Cache | undefined {
  const { examRecordId, records, ...attempt } = readStored<Partial<Cache>>(key, {})
  if (!examRecordId || !Array.isArray(records)) return undefined
  const sound = records
    .filter((record) => record?.questionId)
    .map((record) => ({
      ...record,
      answer: String(record.answer ?? ''),
      answerImageList: record.answerImageList ?? [],
    }))
  return { examId: '', memberId: '', ...attempt, examRecordId, records: sound }
}

const parked = (key: string, examRecordId: string) => `${key}-${examRecordId}`
/** A record with nothing in it counts as none: a computer may leave one for each question. */
const writeDown = (answer: string, answerImageList: AnswerPicture[]) =>
  isAnswered({ answer, answerImageList }) ? JSON.stringify([answer, answerImageList.map(({ path }) => path)]) : ''
const ofServer = (given?: ServerAnswer) => writeDown(given?.answer ?? '', given?.answerImageList ?? [])

/** Puts an attempt's answers under the key on screen, and those of another attempt aside. */
function bringForward(key: string, examRecordId: string): Cache | undefined {
  const front = readNotes(key)
  if (front?.examRecordId === examRecordId) return front
  const own = readNotes(parked(key, examRecordId))
  // What is moved goes first: a full phone has no room for it twice.
  localStorage.removeItem(key)
  if (front?.examRecordId) keepStored(parked(key, front.examRecordId), front)
  localStorage.removeItem(parked(key, examRecordId))
  if (own) keepStored(key, own)
  return own
}

/** The attempt that was opened last, under each key. A picture may still arrive for one that was left. */
const inFront = new Map<string, string>()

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
  /** Writes down what stands on the questions; false when the phone has no room. */
  save: () => boolean
  answers: () => HandIn['answers']
  /** Takes the answers out of questions that have changed. A composite stands for those inside it. */
  empty: (questionIds: readonly string[]) => void
  /** The attempt is over: nothing of it stays on the phone. */
  clear: () => void
}

const textOf = ({ answer, answerImageList, isCheck, markpaper }: CachedAnswer) =>
  JSON.stringify([writeDown(answer, answerImageList), isCheck, markpaper])

/**
 * Opens the phone's notes of one attempt and lays its answers on the questions. For each question the newer answer counts:
 * the phone's, unless the server has got another one since (from a second device). Without `answers` the server couldn't be
 * asked for its own.
 */
export function openAnswerBook(
  key: string,
  attempt: NotedAttempt,
  questions: readonly ExamQuestion[],
  answers?: readonly ServerAnswer[],
): AnswerBook {
  const { examRecordId } = attempt
  const front = bringForward(key, examRecordId)
  inFront.set(key, examRecordId)
  // Two markers may share a phone; their points are their own. Who is signed in may not be known yet.
  const isMine = !front?.memberId || !me() || front.memberId === me()
  const cached = new Map(isMine ? front?.records.map((record) => [record.questionId, record]) : [])
  const known = new Map(answers?.map((answer) => [String(answer.questionId), answer]))
  let hasNews = false
  for (const question of questions.flatMap((one) => [one, ...one.subs])) {
    const [own, given] = [cached.get(question.id), known.get(question.id)]
    const { answerRecord } = question
    if (own) Object.assign(answerRecord, { isCheck: own.isCheck, markpaper: own.markpaper || answerRecord.markpaper })
    if (own && (!given || own.known === ofServer(given)))
      Object.assign(answerRecord, {
        answer: splitAnswer(question.type, own.answer),
        answerImageList: own.answerImageList,
      })
    else if (given) {
      hasNews ||= ofServer(given) !== (own ? writeDown(own.answer, own.answerImageList) : '')
      Object.assign(answerRecord, {
        answer: splitAnswer(question.type, given.answer ?? ''),
        answerImageList: given.answerImageList ?? [],
      })
    }
  }
  const noteOf = ({ id, type, answerRecord }: ExamQuestion): CachedAnswer => {
    const { answer, answerImageList, isCheck, markpaper } = answerRecord
    return {
      questionId: id,
      type,
      answer: joinAnswer(answer),
      answerImageList,
      isCheck,
      markpaper,
      known: answers || known.has(id) ? ofServer(known.get(id)) : (cached.get(id)?.known ?? ''),
    }
  }
  /** What this page has written last. */
  const written = new Map<string, string>()
  /** The attempt may stand in another tab as well: what was answered there since is taken over, not written over. */
  function takeOver(place: string): void {
    const notes = readNotes(place)
    if (!written.size || notes?.examRecordId !== examRecordId || notes.memberId !== me()) return
    const others = new Map(notes.records.map((record) => [record.questionId, record]))
    for (const question of answerable(questions)) {
      const [last, other] = [written.get(question.id), others.get(question.id)]
      if (!other || textOf(other) === last || textOf(noteOf(question)) !== last) continue
      const { answer, answerImageList, isCheck, markpaper } = other
      Object.assign(question.answerRecord, {
        answer: splitAnswer(question.type, answer),
        answerImageList,
        isCheck,
        markpaper,
      })
    }
  }
  const save = () => {
    const place = inFront.get(key) === examRecordId ? key : parked(key, examRecordId)
    takeOver(place)
    const records = answerable(questions).map(noteOf)
    for (const record of records) written.set(record.questionId, textOf(record))
    return keepStored(place, {
      ...attempt,
      memberId: me() || front?.memberId || '',
      records,
    } satisfies Cache)
  }
  save()
  function empty(questionIds: readonly string[]): void {
    const changed = questions.flatMap((one) =>
      answerable([one]).filter(({ id }) => [one.id, id].some((own) => questionIds.includes(own))),
    )
    for (const { id, answerRecord } of changed) {
      const { answer, answerImageList } = answerRecord
      // The server may have kept what was handed in: that is no newer answer.
      known.set(id, { answer: joinAnswer(answer), answerImageList })
      answerRecord.answer = Array.isArray(answer) ? [] : ''
    }
    save()
  }
  return {
    hasNews,
    save,
    empty,
    answers: () => toSend(answerable(questions).map(noteOf)),
    clear: () => clearAnswers(key, examRecordId),
  }
}

export function clearAnswers(key: string, examRecordId: string): void {
  if (readNotes(key)?.examRecordId === examRecordId) localStorage.removeItem(key)
  localStorage.removeItem(parked(key, examRecordId))
}

/** All attempts of this member that the phone holds answers of. */
const notesOfMine = () =>
  Object.keys(localStorage)
    .filter((key) => key.startsWith(ANSWERS))
    .flatMap((key) => {
      const cache = readNotes(key)
      return cache?.memberId === me() ? [{ key, cache }] : []
    })
export const attemptsOnPhone = (): Cache[] => notesOfMine().map(({ cache }) => cache)

/** Milliseconds until the time is over; endless where nobody waits for the end. */
export const restOf = ({ endTime, offset = 0 }: NotedAttempt): number =>
  endTime ? endTime - offset - Date.now() : Infinity

/** The end has moved. Without one nothing of this attempt is sent by itself any more; its answers stay. */
export function noteEnd(examRecordId: string, endTime?: number): void {
  for (const { key, cache } of notesOfMine())
    if (cache.examRecordId === examRecordId) keepStored(key, { ...cache, endTime })
}

/** Once the server has opened a new attempt, earlier ones at this exam are over. Those at other exams, and of other members, stay. */
export function forgetEarlier({ examId, examRecordId }: NotedAttempt): void {
  for (const { key, cache } of notesOfMine())
    if (cache.examId === examId && cache.examRecordId !== examRecordId) localStorage.removeItem(key)
}
