import { memberId } from '@/common/identity/memberId'
import { keepStored, readStored } from '@/common/stored'
import type { HandIn } from '../exam.api'
import type { AnswerPicture, AnswerRecord, ExamQuestion, ServerAnswer } from '../exam.types'
import { isAnswered } from './counts'
import { answerable, joinAnswer, splitAnswer } from './readPaper'

/** The attempt that was answered last, and the others behind it. */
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
  /** What the server had when this phone last asked. */
  known: string
  /** What was handed in when questions had changed, until the server says whether it has kept it. */
  sent?: string
  /** On a marker's paper: the points that the server had then. */
  marked?: string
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
function readCache(notes?: Partial<Cache> | null): Cache[] {
  const { examRecordId, records, ...attempt } = notes ?? {}
  if (!examRecordId || !Array.isArray(records)) return []
  const sound = records
    .filter((record) => record?.questionId)
    .map((record) => ({
      ...record,
      answer: String(record.answer ?? ''),
      answerImageList: record.answerImageList ?? [],
    }))
  return [{ examId: '', memberId: '', ...attempt, examRecordId, records: sound }]
}
/** What the phone has no room for lasts as long as the app runs. */
const unwritten = new Map<string, Cache[]>()
function readNotes(key: string): Cache[] {
  const { others = [], ...front } = readStored<Partial<Cache> & { others?: Cache[] }>(key, {})
  const notes = unwritten.get(key) ?? [front].concat(others).flatMap(readCache)
  const old = Object.keys(localStorage).filter((name) => name.startsWith(`${key}-`))
  if (!old.length) return notes
  // Older versions kept each of the others under a key of its own, also papers that a marker had only looked at.
  for (const other of old.flatMap((name) => readCache(readStored(name, {})))) {
    const isUsed = key === ANSWERS || other.records.some(({ markpaper, marked = '' }) => markpaper !== marked)
    if (isUsed && !notes.some(({ examRecordId }) => examRecordId === other.examRecordId)) notes.push(other)
  }
  // What is moved goes first: a full phone has no room for it twice.
  for (const name of old) localStorage.removeItem(name)
  writeNotes(key, notes)
  return notes
}
function writeNotes(key: string, notes: Cache[]): boolean {
  const [front, ...others] = notes
  unwritten.delete(key)
  if (!front) localStorage.removeItem(key)
  else if (!keepStored(key, { ...front, others })) unwritten.set(key, notes)
  return !unwritten.has(key)
}

/** As `known` holds it. A record with nothing in it counts as none: a computer may leave one for each question. */
const asKnown = ({ answer, answerImageList }: AnswerRecord) =>
  isAnswered({ answer, answerImageList })
    ? JSON.stringify([joinAnswer(answer), answerImageList.map(({ path }) => path)])
    : ''
/** All that is noted of a question: another text means that it was touched. */
const textOf = ({ answer, answerImageList, isCheck, markpaper }: AnswerRecord) =>
  JSON.stringify([joinAnswer(answer), answerImageList, isCheck, markpaper])

/** What is handed in: what was answered or flagged, and what was taken out again though the server has it. */
export const toSend = (records: readonly CachedAnswer[]): HandIn['answers'] =>
  records
    .filter((record) => isAnswered(record) || record.isCheck || record.known || record.sent)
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

const lay = (
  { type, answerRecord }: ExamQuestion,
  { answer, answerImageList, isCheck = false, markpaper = '' }: ServerAnswer & { markpaper?: string },
) =>
  Object.assign(answerRecord, {
    answer: splitAnswer(type, answer ?? ''),
    answerImageList: answerImageList ?? [],
    isCheck,
    markpaper,
  })

/**
 * Opens the phone's notes of one attempt. On the questions, or in `answers`, stands what the server has; where that is still
 * what the phone has last heard of, the phone's own answer is the newer one, and is laid on the question.
 */
export function openAnswerBook(
  key: string,
  attempt: NotedAttempt,
  questions: readonly ExamQuestion[],
  answers: readonly ServerAnswer[] = [],
): AnswerBook {
  // Two markers may share a phone; their points are their own. Who is signed in may not be known yet.
  const isOwn = ({ examRecordId, memberId: owner }: Cache) =>
    examRecordId === attempt.examRecordId && (!owner || !me() || owner === me())
  const recordsOf = (own?: Cache) => new Map(own?.records.map((record) => [record.questionId, record]))

  const noted = recordsOf(readNotes(key).find(isOwn))
  const known = new Map([...noted].map(([id, record]) => [id, record.known]))
  const sent = new Map([...noted].map(([id, record]) => [id, record.sent]))
  const marked = new Map(answerable(questions).map(({ id, answerRecord }) => [id, answerRecord.markpaper]))
  const given = new Map(answers.map((answer) => [String(answer.questionId), answer]))
  /** What stood on each question when it was last read or written here: all else was answered since. */
  const last = new Map<string, string>()
  let hasNews = false
  for (const question of answerable(questions)) {
    const { id, answerRecord } = question
    const [own, theirs] = [noted.get(id), given.get(id)]
    if (theirs) lay(question, { ...theirs, isCheck: own?.isCheck })
    const text = asKnown(answerRecord)
    // The oldest notes don't say which points the server had: there what was typed counts.
    const points = marked.get(id)
    const isMarked = key === MARKS && points !== (own?.marked ?? (own?.markpaper ? points : ''))
    // Without a record the server has taken nothing out: it may not even have been asked.
    const isHeard = Boolean(text || theirs)
    const isNews = isMarked || (isHeard && ![known.get(id) ?? '', sent.get(id)].includes(text))
    if (isNews) hasNews ||= text !== (own ? asKnown(own) : '')
    if (isHeard) {
      known.set(id, text)
      sent.delete(id)
    }
    if (!isNews || !own) last.set(id, textOf(answerRecord))
  }

  const toRecord = ({ id, type, answerRecord }: ExamQuestion): CachedAnswer => {
    const { answer, answerImageList, isCheck, markpaper } = answerRecord
    const text = joinAnswer(answer)
    const heard = {
      known: known.get(id) ?? '',
      sent: sent.get(id),
      marked: key === MARKS ? marked.get(id) : undefined,
    }
    return { questionId: id, type, answer: text, answerImageList, isCheck, markpaper, ...heard }
  }
  function save(): boolean {
    const notes = readNotes(key)
    const own = notes.find(isOwn)
    const written = recordsOf(own)
    // The attempt may stand in another tab as well: what wasn't touched here is as it was left there.
    for (const question of answerable(questions)) {
      const [before, other] = [last.get(question.id), written.get(question.id)]
      if (other && textOf(other) !== before && textOf(question.answerRecord) === before) lay(question, other)
    }
    const records = answerable(questions).map(toRecord)
    const owner = me() || own?.memberId || ''
    for (const record of records) last.set(record.questionId, textOf(record))
    return writeNotes(key, [{ ...attempt, memberId: owner, records }, ...notes.filter((one) => one !== own)])
  }
  // A marker who only looks at a paper leaves nothing of it on the phone.
  if (key === ANSWERS || noted.size) save()

  function empty(questionIds: readonly string[]): void {
    const changed = questions.flatMap((one) =>
      answerable([one]).filter(({ id }) => [one.id, id].some((own) => questionIds.includes(own))),
    )
    // The server may have kept what was handed in: that is no newer answer.
    for (const { id, answerRecord } of answerable(questions)) sent.set(id, asKnown(answerRecord))
    for (const { answerRecord } of changed) answerRecord.answer = Array.isArray(answerRecord.answer) ? [] : ''
    save()
  }
  return {
    hasNews,
    save,
    empty,
    answers: () => toSend(answerable(questions).map(toRecord)),
    clear: () => clearAnswers(key, attempt.examRecordId),
  }
}

export const clearAnswers = (key: string, examRecordId: string): void =>
  void writeNotes(
    key,
    readNotes(key).filter((one) => one.examRecordId !== examRecordId),
  )

const isMine = ({ memberId: owner }: Cache) => owner === me()
/** All attempts of this member that the phone holds answers of. */
export const attemptsOnPhone = (): Cache[] => readNotes(ANSWERS).filter(isMine)

/** Milliseconds until the time is over; endless where nobody waits for the end. */
export const restOf = ({ endTime, offset = 0 }: NotedAttempt): number =>
  endTime ? endTime - offset - Date.now() : Infinity

/** The end has moved. Without one nothing of this attempt is sent by itself any more; its answers stay. */
export const noteEnd = (examRecordId: string, endTime?: number): void =>
  void writeNotes(
    ANSWERS,
    readNotes(ANSWERS).map((one) => (isMine(one) && one.examRecordId === examRecordId ? { ...one, endTime } : one)),
  )

/** Once the server has opened a new attempt, earlier ones at this exam are over. Those at other exams, and of other members, stay. */
export const forgetEarlier = ({ examId, examRecordId }: NotedAttempt): void =>
  void writeNotes(
    ANSWERS,
    readNotes(ANSWERS).filter((one) => !isMine(one) || one.examId !== examId || one.examRecordId === examRecordId),
  )
