import { readStored, keepStored } from '@/common/stored'
import { codeOf } from '@/common/request/failure'
import type { HttpFailure } from '@/common/request/http.types'
import { root } from '@/common/root'
import { ANSWERS, clearAnswers } from './paper/answerCache'
import { type HandIn, submitAnswers } from './exam.api'

const KEY = 'exam_hand_ins'
const AGAIN = 5000
const me = () => root.global.currentUser?.id ?? ''

interface Waiting { memberId: string; handIn: HandIn }
const list = () => readStored<Waiting[]>(KEY, [])
const without = (examRecordId: string) => list().filter(({ handIn }) => handIn.examRecordId !== examRecordId)

/** No answer, or a server in trouble: the same hand-in may be accepted a moment later. */
export const isOutage = (failure: unknown): boolean => {
  const { status = 0 } = (failure ?? {}) as Partial<HttpFailure>
  return !codeOf(failure) && (status === 0 || status >= 500)
}

/** Once the time is over the answers are final: they are written down, and sent until the server has them. */
export function keepHandIn(handIn: HandIn): void {
  keepStored(KEY, [...without(handIn.examRecordId), { memberId: me(), handIn }])
}
export const isWaiting = (examRecordId: string): boolean => list().some(({ handIn }) => handIn.examRecordId === examRecordId)

/** Settles when the server has taken or refused it. */
export async function sendHandIn(handIn: HandIn): Promise<Awaited<ReturnType<typeof submitAnswers>>> {
  try {
    const answer = await submitAnswers(handIn)
    if ([1, 2].includes(answer.status)) clearAnswers(ANSWERS, handIn.examRecordId)
    keepStored(KEY, without(handIn.examRecordId))
    return answer
  } catch (failure) {
    if (!isOutage(failure)) keepStored(KEY, without(handIn.examRecordId))
    throw failure
  }
}

let timer: ReturnType<typeof setTimeout> | undefined
/** What this member still owes; goes on by itself as long as the app runs. */
export async function sendWaitingHandIns(): Promise<void> {
  clearTimeout(timer)
  for (const { handIn } of list().filter(({ memberId }) => memberId === me())) await sendHandIn(handIn).catch((failure: unknown) => console.warn('hand-in', failure))
  if (list().some(({ memberId }) => memberId === me())) timer = setTimeout(() => void sendWaitingHandIns(), AGAIN)
}
