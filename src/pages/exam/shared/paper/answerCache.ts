import { memberId as me } from '@/common/identity/memberId'
import { keepStored, readText } from '@/common/stored'
import type { HandIn } from '../exam.api'
import type { AnswerPicture, AnswerRecord, ExamQuestion, ServerAnswer } from '../exam.types'
import { isAnswered } from './counts'
import { answerable, joinAnswer, splitAnswer } from './readPaper'

/** The attempt that was answered last, and the others behind it. */
export const ANSWERS = 'answer_records'

interface CachedAnswer {
  questionId: string
  type: number
  /** Several options are joined with ",". */
  answer: string
  answerImageList: AnswerPicture[]
  isCheck: boolean
  /** What the server may have: what the phone has last heard of, and what it has handed in since. */
  known: string[]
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

/** What the phone has no room for lasts as long as the app runs, unless another tab has written since. */
let unwritten: { over: string | null; text: string } | undefined
const stored = () => localStorage.getItem(ANSWERS)
const latest = () => (unwritten?.over === stored() ? unwritten.text : stored())

/** Damaged notes count as none. */
function readNotes(text = latest()): Cache[] {
  const { others = [], ...first } = readText<Partial<Cache> & { others?: Partial<Cache>[] }>(text, {})
  return [first].concat(others).flatMap((notes) => {
    const { examRecordId, records, ...attempt } = notes ?? {}
    if (!examRecordId || !Array.isArray(records)) return []
    const sound = records
      .filter((record) => record?.questionId)
      .map((record) => ({
        ...record,
        answer: String(record.answer ?? ''),
        answerImageList: record.answerImageList ?? [],
        known: record.known ?? [''],
      }))
    return [{ examId: '', memberId: '', ...attempt, examRecordId, records: sound }]
  })
}
function writeNotes([first, ...others]: Cache[]): boolean {
  unwritten = undefined
  if (!first) localStorage.removeItem(ANSWERS)
  else if (!keepStored(ANSWERS, { ...first, others }))
    unwritten = { over: stored(), text: JSON.stringify({ ...first, others }) }
  return !unwritten
}

/** As `known` holds it. A record with nothing in it counts as none: a computer may leave one for each question. */
const asKnown = ({ answer, answerImageList }: Pick<AnswerRecord, 'answer' | 'answerImageList'>) =>
  isAnswered({ answer, answerImageList })
    ? JSON.stringify([joinAnswer(answer), answerImageList.map(({ path }) => path)])
    : ''

/** What is handed in: what was answered or flagged, and what was taken out again though the server may have it. */
export const toSend = (records: readonly CachedAnswer[]): HandIn['answers'] =>
  records
    .filter((record) => isAnswered(record) || record.isCheck || record.known.some(Boolean))
    .map((record) => ({
      questionId: record.questionId,
      answer: isAnswered(record) ? record.answer : '',
      answerImageList: record.answerImageList,
      isCheck: record.isCheck,
    }))

export interface AnswerBook {
  /** Something was answered on another device since this phone last asked. */
  hasNews: boolean
  /** Makes the change, and writes down what stands on the questions; false when the phone has no room. */
  save: (change?: () => void) => boolean
  /** For the hand-in: from here on the server may have them. */
  answers: () => HandIn['answers']
  /** Takes the answers out of questions that have changed. A composite stands for those inside it. */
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
 * Opens the phone's notes of one attempt. On the questions, or in `answers`, stands what the server has; where the phone
 * knows of that, its own answer is the newer one, and is laid on the question.
 */
export function openAnswerBook(
  attempt: NotedAttempt,
  questions: readonly ExamQuestion[],
  answers: readonly ServerAnswer[] = [],
): AnswerBook {
  const all = answerable(questions)
  const isOwn = ({ examRecordId }: Cache) => examRecordId === attempt.examRecordId
  const recordsIn = (text: string | null) =>
    new Map(
      readNotes(text)
        .find(isOwn)
        ?.records.map((record) => [record.questionId, record]),
    )
  const known = new Map<string, string[]>()
  /** Each question as page and storage last had it in common: what stands there otherwise comes from another tab. */
  const common = new Map<string, string>()
  const toRecord = ({ id, type, answerRecord }: ExamQuestion): CachedAnswer => {
    const { answer, answerImageList, isCheck } = answerRecord
    return { questionId: id, type, answer: joinAnswer(answer), answerImageList, isCheck, known: known.get(id)! }
  }

  const [noted, inStorage] = [recordsIn(latest()), recordsIn(stored())]
  const given = new Map(answers.map((answer) => [String(answer.questionId), answer]))
  let hasNews = false
  for (const question of all) {
    const { id, answerRecord } = question
    const [own, theirs] = [noted.get(id), given.get(id)]
    if (theirs) lay(question, { ...theirs, isCheck: own?.isCheck })
    const text = asKnown(answerRecord)
    // Without a record the server has taken nothing out: it may not even have been asked.
    const isHeard = Boolean(text || theirs)
    const before = own?.known ?? ['']
    if (isHeard && !before.includes(text)) hasNews ||= text !== (own ? asKnown(own) : '')
    else if (own) lay(question, own)
    known.set(id, isHeard ? [text] : before)
    common.set(id, JSON.stringify(inStorage.get(id) ?? toRecord(question)))
  }

  /** The next member on the phone doesn't take over what still arrives here. Right after a start the app may not know whose it is. */
  let owner = ''
  function save(change?: () => void): boolean {
    owner ||= me()
    const others = recordsIn(stored())
    for (const question of all) {
      const other = others.get(question.id)
      if (!other || JSON.stringify(other) === common.get(question.id)) continue
      lay(question, other)
      known.set(question.id, other.known)
      common.set(question.id, JSON.stringify(other))
    }
    change?.()
    const records = all.map(toRecord)
    const isKept = writeNotes([{ ...attempt, memberId: owner, records }, ...readNotes().filter((one) => !isOwn(one))])
    if (isKept) for (const record of records) common.set(record.questionId, JSON.stringify(record))
    return isKept
  }
  save()

  return {
    hasNews,
    save,
    answers() {
      save(() => {
        for (const { id, answerRecord } of all) known.set(id, [...new Set([...known.get(id)!, asKnown(answerRecord)])])
      })
      return toSend(all.map(toRecord))
    },
    empty: (questionIds) =>
      void save(() => {
        for (const one of questions)
          for (const { id, answerRecord } of answerable([one]))
            if ([one.id, id].some((own) => questionIds.includes(own)))
              answerRecord.answer = Array.isArray(answerRecord.answer) ? [] : ''
      }),
  }
}

export const clearAnswers = (examRecordId: string): void =>
  void writeNotes(readNotes().filter((one) => one.examRecordId !== examRecordId))

const isMine = ({ memberId: owner }: Cache) => owner === me()
/** All attempts of this member that the phone holds answers of. */
export const attemptsOnPhone = (): Cache[] => readNotes().filter(isMine)

/** Milliseconds until the time is over; endless where nobody waits for the end. */
export const restOf = ({ endTime, offset = 0 }: NotedAttempt): number =>
  endTime ? endTime - offset - Date.now() : Infinity

/** The end has moved. Without one nothing of this attempt is sent by itself any more; its answers stay. */
export const noteEnd = (examRecordId: string, endTime?: number): void =>
  void writeNotes(
    readNotes().map((one) => (isMine(one) && one.examRecordId === examRecordId ? { ...one, endTime } : one)),
  )

/** Once the server has opened a new attempt, earlier ones at this exam are over. Those at other exams, and of other members, stay. */
export const forgetEarlier = ({ examId, examRecordId }: NotedAttempt): void =>
  void writeNotes(
    readNotes().filter((one) => !isMine(one) || one.examId !== examId || one.examRecordId === examRecordId),
  )
