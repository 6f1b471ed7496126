import { toast, showFailure } from '@/common/feedback/feedback'
import { t } from '@/common/i18n/i18n'
import { codeOf } from '@/common/request/failure'
import type { HttpFailure } from '@/common/request/http.types'
import { whenFirstData } from '@/common/session/session'
import { keepStored, readStored } from '@/common/stored'
import { getExamBasicAction, type HandIn, submitAnswers } from './exam.api'
import { ANSWERS, attemptsOnPhone, clearAnswers, isOver, me, neverOver } from './paper/answerCache'

type Taken = Awaited<ReturnType<typeof submitAnswers>>
interface Waiting { memberId: string; handIn: HandIn }

const KEY = 'exam_hand_ins'
const AGAIN = 5000
const IN_PROGRESS = 1

/** For a phone without room: what couldn't be written down. */
let unwritten: Waiting[] = []
const without = (list: Waiting[], examRecordId: string) => list.filter(({ handIn }) => handIn.examRecordId !== examRecordId)
const list = (): Waiting[] => [...readStored<Waiting[]>(KEY, []), ...unwritten]
/** What the member who is signed in still owes. */
const owed = () => list().filter(({ memberId }) => memberId === me()).map(({ handIn }) => handIn)

/** No answer, a server in trouble, or a sign-in that has run out: the same hand-in may be accepted later. */
export const isOutage = (failure: unknown): boolean => {
  const { status = 0 } = (failure ?? {}) as Partial<HttpFailure>
  return [401, 408, 429].includes(status) || (!codeOf(failure) && (status === 0 || status >= 500))
}

/** Once the time is over the answers are final: they are written down, and sent until the server has them. */
export function keepHandIn(handIn: HandIn): void {
  const own = { memberId: me(), handIn }
  unwritten = without(unwritten, handIn.examRecordId)
  if (!keepStored(KEY, [...without(readStored<Waiting[]>(KEY, []), handIn.examRecordId), own])) unwritten.push(own)
}
function forget(examRecordId: string): void {
  unwritten = without(unwritten, examRecordId)
  keepStored(KEY, without(readStored<Waiting[]>(KEY, []), examRecordId))
}

/** Settles when the server has taken or refused it. */
export async function sendHandIn(handIn: HandIn): Promise<Taken> {
  const { examRecordId } = handIn
  try {
    const taken = await submitAnswers(handIn)
    if (taken.status !== 3) clearAnswers(ANSWERS, examRecordId)
    forget(examRecordId)
    return taken
  } catch (failure) {
    if (!isOutage(failure)) {
      forget(examRecordId)
      // The answers stay, but nobody sends them again by himself.
      neverOver(examRecordId)
    }
    throw failure
  }
}

const hasNotes = () => Object.keys(localStorage).some((key) => key === KEY || key.startsWith(ANSWERS))
/** After a new start the app may not know yet who is signed in. */
const whenKnown = async () => void (me() || !hasNotes() || await whenFirstData().catch((failure: unknown) => console.warn('member', failure)))

/** Attempts whose time ran out while the app was closed: their answers are on this phone only. */
async function collectOverdue(examId?: string): Promise<void> {
  await whenKnown()
  const known = new Set(owed().map(({ examRecordId }) => examRecordId))
  for (const attempt of attemptsOnPhone()) {
    if (known.has(attempt.examRecordId) || (examId && attempt.examId !== examId) || !isOver(attempt)) continue
    // The end may have been moved while this phone wasn't listening.
    const { examRecord } = await getExamBasicAction(attempt.examId).catch((failure: unknown) => {
      if (isOutage(failure)) throw failure
      // The exam may be closed to the member by now; the paper may still be taken.
      return { examRecord: undefined }
    })
    if (examRecord?.id === attempt.examRecordId && examRecord.status === IN_PROGRESS && !isOver({ ...attempt, endTime: examRecord.endTime })) continue
    const answered = attempt.records.filter(({ answer, answerImageList }) => answer || answerImageList.length)
    keepHandIn({
      examRecordId: attempt.examRecordId, examId: attempt.examId, submitType: 'Auto', submitDetailType: 3, answeredCount: answered.length, noAnswerCount: attempt.records.length - answered.length,
      answers: attempt.records.filter((record) => answered.includes(record) || record.isCheck).map(({ questionId, answer, answerImageList, isCheck }) => ({ questionId, answer, answerImageList, isCheck })),
    })
  }
}

/**
 * A paper of this exam whose time is over goes first: to open the exam again would begin another attempt. Gives the
 * record that was handed in, if there was one; fails while the server can't be reached.
 */
export async function settleExam(examId: string): Promise<string | undefined> {
  await collectOverdue(examId)
  const handIn = owed().find((one) => one.examId === examId)
  if (!handIn) return undefined
  await sendHandIn(handIn)
  return handIn.examRecordId
}

/** Pages that show how their late paper fares; without one a notice tells it. */
const watchers = new Map<string, { resolve: (taken: Taken) => void; reject: (failure: unknown) => void }>()
export function whenTaken(examRecordId: string): Promise<Taken> {
  const taken = new Promise<Taken>((resolve, reject) => watchers.set(examRecordId, { resolve, reject }))
  void sendWaitingHandIns()
  return taken
}
export const stopWatching = (examRecordId: string): void => void watchers.delete(examRecordId)

async function sendOwed(): Promise<void> {
  await collectOverdue().catch((failure: unknown) => console.warn('overdue papers', failure))
  for (const handIn of owed()) {
    const { examRecordId } = handIn
    try {
      const taken = await sendHandIn(handIn)
      const watcher = watchers.get(examRecordId)
      if (watcher) watcher.resolve(taken)
      else toast(t('mrl.1074244'))
    } catch (failure) {
      if (isOutage(failure)) console.warn('hand-in', failure)
      else (watchers.get(examRecordId)?.reject ?? showFailure)(failure)
    }
  }
}

let timer: ReturnType<typeof setTimeout> | undefined
let sending: Promise<void> | undefined
/** Goes on by itself as long as the app runs and something is owed. */
export async function sendWaitingHandIns(): Promise<void> {
  clearTimeout(timer)
  await (sending ??= sendOwed().finally(() => (sending = undefined)))
  clearTimeout(timer)
  if (owed().length) timer = setTimeout(() => void sendWaitingHandIns(), AGAIN)
}
