import { showFailure, toast } from '@/common/feedback/feedback'
import { t } from '@/common/i18n/i18n'
import { isRefused, RequestFailure } from '@/common/request/failure'
import { getExamAttempts, getExamBasicAction, type HandIn, REASON, type Reason, submitAnswers } from './exam.api'
import { attemptsOnPhone, clearAnswers, findNotes, noteEnd, type Notes, restOf, toSend } from './paper/answerCache'
import { isAnswered, isEnded } from './paper/counts'

type Taken = Awaited<ReturnType<typeof submitAnswers>>

export const AGAIN = 5000
/** At the end of an exam all phones ask at once, and a service may refuse what comes late: no longer waits the paper for this. */
const PATIENCE = 5000
/** The member may have gone on with it on another device: those answers are newer, and go first. */
const OTHERS = 2 * 60_000

/** The attempt on the screen: its page takes the paper itself. */
let onScreen = ''
export function attend(examRecordId: string): void {
  onScreen = examRecordId
}
/** The member has left the page: from here on the paper is sent when its time is over. */
export function leaveAlone(examRecordId: string): void {
  if (onScreen === examRecordId) onScreen = ''
  void sendWaitingHandIns()
}

function toHandIn({ examRecordId, examId, records }: Notes, reason: Reason): HandIn {
  const answeredCount = records.filter(isAnswered).length
  return {
    examRecordId,
    examId,
    submitType: reason === REASON.timeIsOver || reason === REASON.overdue ? 'Auto' : 'Hand',
    submitDetailType: reason,
    answeredCount,
    noAnswerCount: records.length - answeredCount,
    answers: toSend(records),
  }
}

async function isHandedIn({ examId, examRecordId }: HandIn): Promise<boolean> {
  const attempts = await getExamAttempts(examId).catch(() => [])
  return attempts.some((attempt) => attempt.id === examRecordId && (attempt.submitTime || isEnded(attempt)))
}

async function send(handIn: HandIn): Promise<Taken> {
  let failure: unknown = new RequestFailure(500, {}, 'nobody knows whether the paper was taken')
  const answer = await submitAnswers(handIn).catch((reason: unknown) => void (failure = reason))
  if ([1, 2, 3].includes(Number(answer?.status))) return answer!
  const isHeard = answer !== undefined || isRefused(failure)
  // It may have come though its answer got lost, now or at an earlier try. What is changed from then on wouldn't count; what
  // is final simply goes again.
  if ((isHeard || handIn.submitDetailType === REASON.byMember) && (await isHandedIn(handIn))) return { status: 1 }
  throw failure
}

async function settleOnce(examRecordId: string, wanted?: Reason): Promise<Taken | undefined> {
  const notes = findNotes(examRecordId)
  // Somebody else has signed in meanwhile.
  if (!notes) return undefined
  const { examId, reason = wanted } = notes
  if (!reason || reason === REASON.timeIsOver) {
    // The end may have been moved, or the paper handed in on another device, while this phone wasn't listening.
    const { examRecord } = await getExamBasicAction(examId, undefined, { timeout: PATIENCE }).catch(() => ({
      examRecord: undefined,
    }))
    const known = examRecord?.id === examRecordId ? examRecord : undefined
    // What is final here goes all the same: a service may have ended the attempt by itself, without these answers.
    if (isEnded(known) && !reason) {
      clearAnswers(examRecordId)
      return undefined
    }
    const endTime = known?.endTime ?? notes.endTime
    // Where the company has ended it early the page has heard of it, and its notes haven't.
    if ((known?.endTime || !reason) && restOf({ ...notes, endTime }) > AGAIN) {
      noteEnd(examRecordId, endTime)
      return undefined
    }
  }
  try {
    const taken = await send(toHandIn(notes, reason ?? REASON.overdue))
    if (taken.status !== 3 || reason === REASON.ordered) {
      clearAnswers(examRecordId)
      return { status: 1 }
    }
    // Questions have changed. Who never comes back to answer them has handed in the others, once.
    if (examRecordId !== onScreen) noteEnd(examRecordId)
    return taken
  } catch (failure) {
    // The answers stay, and nobody sends them again by himself. Who was only too early hands in at the end.
    if (isRefused(failure) && reason !== REASON.byMember) noteEnd(examRecordId)
    throw failure
  }
}

const settling = new Map<string, Promise<Taken | undefined>>()
/**
 * Settles when the server has taken or refused the paper; gives nothing where none was to be sent. The app's start and
 * several pages may find the same one: it goes once.
 */
export function settle(examRecordId: string, reason?: Reason): Promise<Taken | undefined> {
  const outcome =
    settling.get(examRecordId) ?? settleOnce(examRecordId, reason).finally(() => void settling.delete(examRecordId))
  settling.set(examRecordId, outcome)
  return outcome
}

/**
 * What this phone still holds of the exam is settled first: to open the exam again would begin another attempt. Gives the
 * record that was handed in, if there was one; fails while a paper whose time is over can't be sent.
 */
export async function settleExam(examId: string): Promise<string | undefined> {
  const notes = attemptsOnPhone().find((one) => one.examId === examId && one.examRecordId !== onScreen)
  if (!notes || waitOf(notes) === Infinity) return undefined
  const isOnItsWay = settling.has(notes.examRecordId)
  if ((await settle(notes.examRecordId))?.status !== 1) return undefined
  // Whoever has sent it tells that.
  if (!isOnItsWay) toast(t('mrl.1074244'))
  return notes.examRecordId
}

const LONGEST = 2 ** 31 - 1
/** Milliseconds until a paper that nobody has open is sent. */
const waitOf = (notes: Notes) => (notes.reason ? 0 : restOf(notes) + OTHERS)
const left = () => attemptsOnPhone().filter(({ examRecordId }) => examRecordId !== onScreen)

let timer: ReturnType<typeof setTimeout> | undefined
/** Goes on by itself as long as the app runs and the phone holds a paper that was left. */
export async function sendWaitingHandIns(): Promise<void> {
  for (const notes of left()) {
    if (waitOf(notes) > 0 || settling.has(notes.examRecordId)) continue
    try {
      const taken = await settle(notes.examRecordId)
      // The member may be in the middle of another exam.
      if (taken) toast([notes.name, t('mrl.1074244')].filter(Boolean).join(t('mrl.colon')))
    } catch (failure) {
      if (isRefused(failure)) showFailure(failure)
      else console.warn('hand-in', failure)
    }
  }
  clearTimeout(timer)
  const wait = Math.min(...left().map(waitOf))
  if (wait < Infinity) timer = setTimeout(sendWaitingHandIns, Math.min(LONGEST, Math.max(AGAIN, wait)))
}
