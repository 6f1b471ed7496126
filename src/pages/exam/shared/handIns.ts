import { now } from '@/common/clock'
import { toast, showFailure } from '@/common/feedback/feedback'
import { t } from '@/common/i18n/i18n'
import { memberId as me } from '@/common/identity/memberId'
import { isRefused, RequestFailure } from '@/common/request/failure'
import type { RequestOptions } from '@/common/request/http'
import type { HttpFailure } from '@/common/request/http.types'
import { whenFirstData } from '@/common/session/session'
import { keepStored, readStored } from '@/common/stored'
import { getExamAttempts, getExamBasicAction, type HandIn, REASON, submitAnswers } from './exam.api'
import { ANSWERS, attemptsOnPhone, clearAnswers, type NotedAttempt, noteEnd, restOf, toSend } from './paper/answerCache'
import { isAnswered, isEnded } from './paper/counts'

export type Taken = Awaited<ReturnType<typeof submitAnswers>> & {
  /** An earlier paper may have arrived: what was changed since may not count. */
  isOutdated?: boolean
}
/** Nothing: the end was moved meanwhile, and the attempt goes on. */
type Outcome = Taken | undefined
interface Waiting {
  memberId: string
  handIn: HandIn
}

const KEY = 'exam_hand_ins'
const AGAIN = 5000
const isTaken = (answer?: Partial<Taken> | null): answer is Taken => [1, 2, 3].includes(Number(answer?.status))
/** The member may have gone on with it on another device: those answers are newer, and go first. */
const OTHERS = 2 * 60_000

/** For a phone without room: what couldn't be written down. */
let unwritten: Waiting[] = []
function written(): Waiting[] {
  const waiting = readStored<Waiting[]>(KEY, [])
  return Array.isArray(waiting) ? waiting.filter((one) => one?.handIn) : []
}
const without = (list: Waiting[], examRecordId: string) =>
  list.filter(({ handIn }) => handIn.examRecordId !== examRecordId)
const list = (): Waiting[] => [...written(), ...unwritten]
/** What the member who is signed in still owes. */
const owed = () =>
  list()
    .filter(({ memberId }) => memberId === me())
    .map(({ handIn }) => handIn)

/** Once the time is over the answers are final: they are written down, and sent until the server has them. */
export function keepHandIn(handIn: HandIn): void {
  const own = { memberId: me(), handIn }
  unwritten = without(unwritten, handIn.examRecordId)
  if (!keepStored(KEY, [...without(written(), handIn.examRecordId), own])) unwritten.push(own)
}
function forget(examRecordId: string): void {
  unwritten = without(unwritten, examRecordId)
  keepStored(KEY, without(written(), examRecordId))
}

/** The app's start and the page that opens first may both find the same paper: until it is on the screen again it goes once. */
const sent = new Map<string, Promise<Taken>>()
/** The answers that were sent first, until the server has said anything: it may have them, and keeps what it has. */
const unheard = new Map<string, string>()

/** Settles when the server has taken or refused it. */
export async function sendHandIn(handIn: HandIn): Promise<Taken> {
  const { examRecordId } = handIn
  const member = me()
  try {
    const answers = JSON.stringify(handIn.answers)
    const first = unheard.get(examRecordId) ?? answers
    unheard.set(examRecordId, first)
    const isOutdated = first !== answers && (await isHandedIn(handIn, { timeout: PATIENCE }).catch(() => true))
    const answer = sent.get(examRecordId) ?? submitAnswers(handIn)
    sent.set(examRecordId, answer)
    let refusal: unknown = new RequestFailure(500, {}, 'nobody knows whether the paper was taken')
    let taken = await answer.catch((failure: unknown): undefined => {
      if (!isRefused(failure)) throw failure
      refusal = failure
    })
    // A paper whose first answer got lost may be refused for having come; and any other answer says nothing.
    if (!isTaken(taken)) {
      if (!(await isHandedIn(handIn))) throw refusal
      taken = { status: 1 }
    }
    unheard.delete(examRecordId)
    if (taken.status === 3) {
      sent.delete(examRecordId)
      // Who doesn't get to answer again hands in the others at the end; once.
      if (handIn.submitDetailType === REASON.overdue) noteEnd(examRecordId)
    } else clearAnswers(examRecordId)
    forget(examRecordId)
    return isOutdated ? { ...taken, isOutdated } : taken
  } catch (failure) {
    sent.delete(examRecordId)
    // A refusal of somebody else's sign-in says nothing about the paper.
    if (isRefused(failure) && me() === member) {
      unheard.delete(examRecordId)
      forget(examRecordId)
      // The answers stay. Nobody sends them again by himself, unless the member was only too early.
      if (handIn.submitDetailType !== REASON.byMember) noteEnd(examRecordId)
    }
    throw failure
  }
}

const hasNotes = () => [KEY, ANSWERS].some((key) => localStorage.getItem(key))
/** After a new start the app may not know yet who is signed in. */
const whenKnown = async () =>
  void (me() || !hasNotes() || (await whenFirstData().catch((failure: unknown) => console.warn('member', failure))))

/** The attempt on the screen: its page takes the paper itself. */
let onScreen = ''
export function attend(examRecordId: string): void {
  onScreen = examRecordId
  sent.delete(examRecordId)
}
/** The member has left the page: from here on the paper is sent when its time is over. */
export function leaveAlone(examRecordId: string): void {
  if (onScreen === examRecordId) onScreen = ''
  void sendWaitingHandIns()
}

async function isHandedIn(
  { examId, examRecordId }: Pick<NotedAttempt, 'examId' | 'examRecordId'>,
  options?: RequestOptions,
): Promise<boolean> {
  const attempts = await getExamAttempts(examId, false, options).catch((failure: unknown) => {
    if (!isRefused(failure)) throw failure
    return []
  })
  return attempts.some((attempt) => attempt.id === examRecordId && (attempt.submitTime || isEnded(attempt)))
}

/** Attempts whose time ran out after they were left, or while the app was closed: their answers are on this phone only. */
async function collectOverdue(examId?: string): Promise<void> {
  await whenKnown()
  const isOver = (attempt: NotedAttempt) => restOf(attempt) + (examId ? 0 : OTHERS) <= 0
  const known = new Set(owed().map(({ examRecordId }) => examRecordId))
  for (const attempt of attemptsOnPhone()) {
    if (
      known.has(attempt.examRecordId) ||
      attempt.examRecordId === onScreen ||
      (examId && attempt.examId !== examId) ||
      !isOver(attempt)
    )
      continue
    // The end may have been moved while this phone wasn't listening, or the paper handed in on another device.
    const { examRecord } = await getExamBasicAction(attempt.examId).catch((failure: unknown) => {
      if (!isRefused(failure)) throw failure
      // The exam may be closed to the member by now; the paper may still be taken.
      return { examRecord: undefined }
    })
    if (examRecord?.id === attempt.examRecordId) {
      if (isEnded(examRecord)) {
        // Whoever opens the exam is told which attempt that was.
        if (!examId) clearAnswers(attempt.examRecordId)
        continue
      }
      const endTime = examRecord.endTime ?? attempt.endTime
      if (!isOver({ ...attempt, endTime })) {
        noteEnd(attempt.examRecordId, endTime)
        continue
      }
    } else if (examRecord && (await isHandedIn(attempt))) {
      // A later attempt was begun on another device: this one was handed in there, and isn't sent over it.
      clearAnswers(attempt.examRecordId)
      continue
    }
    const answeredCount = attempt.records.filter(isAnswered).length
    keepHandIn({
      examRecordId: attempt.examRecordId,
      examId: attempt.examId,
      submitType: 'Auto',
      submitDetailType: REASON.overdue,
      answeredCount,
      noAnswerCount: attempt.records.length - answeredCount,
      answers: toSend(attempt.records),
    })
  }
}

/** The member's own hand-in may have arrived though its answer got lost, or come from another device. */
async function findArrived(examId: string): Promise<string | undefined> {
  const noted = attemptsOnPhone().filter(
    (attempt) => attempt.examId === examId && attempt.endTime && attempt.examRecordId !== onScreen,
  )
  if (!noted.length) return undefined
  const { examRecord } = await getExamBasicAction(examId).catch(() => ({ examRecord: undefined }))
  const own = noted.find(({ examRecordId }) => examRecordId === examRecord?.id)
  if (!examRecord || !own) return undefined
  if (isEnded(examRecord)) {
    clearAnswers(examRecord.id)
    return examRecord.id
  }
  // The company may have cut its time short while this phone wasn't listening.
  if (restOf({ ...own, endTime: examRecord.endTime }) > 0) return undefined
  noteEnd(examRecord.id, examRecord.endTime)
  await collectOverdue(examId)
}

/** At the end of an exam all phones ask at once, and a service may refuse what comes late: no longer waits the paper for this. */
const PATIENCE = 5000
/** While the phone had no network the company may have given more time: then nothing is handed in. */
export async function goesOn({ examId, examRecordId, submitDetailType }: HandIn): Promise<boolean> {
  if (submitDetailType !== REASON.timeIsOver && submitDetailType !== REASON.overdue) return false
  const since = Date.now()
  const { examRecord } = await getExamBasicAction(examId, undefined, { timeout: PATIENCE }).catch(
    (failure: unknown) => {
      // Without a network the paper can't leave either; a service that is overrun must not hold it up.
      if (!(failure as Partial<HttpFailure>).status && Date.now() - since < PATIENCE) throw failure
      return { examRecord: undefined }
    },
  )
  if (examRecord?.id !== examRecordId || isEnded(examRecord)) return false
  const { endTime = 0 } = examRecord
  if (endTime < now() + AGAIN) return false
  forget(examRecordId)
  noteEnd(examRecordId, endTime)
  return true
}

/**
 * What this phone still holds of the exam is settled first: to open the exam again would begin another attempt. Gives the
 * record that was handed in, if there was one; fails while a paper whose time is over can't be sent.
 */
export async function settleExam(examId: string): Promise<string | undefined> {
  // Who goes back while the paper is on its way finds the exam as it is then.
  const left = attemptsOnPhone().find((attempt) => attempt.examId === examId && sent.has(attempt.examRecordId))
  if (left && (await sent.get(left.examRecordId)!.then(isTaken, () => false))) return left.examRecordId
  await collectOverdue(examId)
  const findOwed = () => owed().find((one) => one.examId === examId)
  const arrived = findOwed() ? undefined : await findArrived(examId)
  const handIn = findOwed()
  if (handIn && (await goesOn(handIn))) return undefined
  if (handIn) await sendHandIn(handIn)
  const examRecordId = handIn?.examRecordId ?? arrived
  if (examRecordId) toast(t(handIn ? 'mrl.1074244' : 'mrl.103874'))
  return examRecordId
}

/** Pages that show how their late paper fares; without one a notice tells it. */
const watchers = new Map<string, { resolve: (outcome: Outcome) => void; reject: (failure: unknown) => void }>()
export function whenTaken(examRecordId: string): Promise<Outcome> {
  const taken = new Promise<Outcome>((resolve, reject) => watchers.set(examRecordId, { resolve, reject }))
  void sendWaitingHandIns()
  return taken
}
export const stopWatching = (examRecordId: string): void => void watchers.delete(examRecordId)

async function sendOwed(): Promise<void> {
  await collectOverdue().catch((failure: unknown) => console.warn('overdue papers', failure))
  const member = me()
  for (const handIn of owed()) {
    const { examRecordId } = handIn
    const name = attemptsOnPhone().find((attempt) => attempt.examRecordId === examRecordId)?.name
    try {
      const isExtended = await goesOn(handIn)
      // Nobody hands in for somebody else: the rest waits until its own member is back.
      if (me() !== member) return
      const taken = isExtended ? undefined : await sendHandIn(handIn)
      const watcher = watchers.get(examRecordId)
      if (watcher) watcher.resolve(taken)
      // The member may be in the middle of another exam.
      else if (taken) toast([name, t('mrl.1074244')].filter(Boolean).join(t('mrl.colon')))
    } catch (failure) {
      if (!isRefused(failure)) console.warn('hand-in', failure)
      else (watchers.get(examRecordId)?.reject ?? showFailure)(failure)
    }
  }
}

const LONGEST = 2 ** 31 - 1
/** Milliseconds until there is something to send: what the server hasn't got, or a paper that was left before its end. */
function untilDue(): number | undefined {
  if (owed().length) return AGAIN
  const rest = Math.min(
    ...attemptsOnPhone()
      .filter(({ examRecordId }) => examRecordId !== onScreen)
      .map(restOf),
  )
  return rest === Infinity ? undefined : Math.min(LONGEST, Math.max(AGAIN, rest + OTHERS))
}

let timer: ReturnType<typeof setTimeout> | undefined
let sending: Promise<void> | undefined
/** Goes on by itself as long as the app runs and something is or will be owed. */
export async function sendWaitingHandIns(): Promise<void> {
  clearTimeout(timer)
  await (sending ??= sendOwed().finally(() => (sending = undefined)))
  clearTimeout(timer)
  const wait = untilDue()
  // After a sign-out the next one asks again.
  if (wait !== undefined) timer = setTimeout(() => void (me() && sendWaitingHandIns()), wait)
}
