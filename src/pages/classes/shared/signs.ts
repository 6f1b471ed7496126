import { now as serverTime } from '@/common/clock'
import type { ClassSign } from './class.types'

/** What is over, what is open, what comes; each by its time. */
export function inOrder(signs: readonly ClassSign[], now = serverTime()): ClassSign[] {
  const place = ({ startTime, endTime }: ClassSign) => (endTime < now ? 0 : startTime > now ? 2 : 1)
  return [...signs].sort((a, b) => place(a) - place(b) || a.startTime - b.startTime || a.endTime - b.endTime)
}

const SIGNED = 1
const LATE = 2
/** Of a request for leave. */
const ASKED = 1
const GRANTED = 2
const REFUSED = 3
export function signState({ startTime, endTime, signState: state, leaveStatus }: ClassSign, now = serverTime()) {
  const isDone = state === SIGNED || state === LATE
  const isOver = endTime < now
  const [text, look] = isDone
    ? [state === LATE ? 'mrl.classes.late' : 'mrl.classes.signed', 'success']
    : leaveStatus === GRANTED
      ? ['mrl.classes.leave', 'theme']
      : leaveStatus === ASKED
        ? ['mrl.105078', 'theme']
        : isOver
          ? ['mrl.classes.missed', 'danger']
          : startTime > now
            ? ['mrl.105058', '']
            : ['mrl.105061', 'theme']
  return {
    text: text!,
    look: look!,
    canScan: !isDone && !isOver && startTime <= now,
    isRefused: leaveStatus === REFUSED,
    canAsk: !isDone && (leaveStatus === REFUSED || (!isOver && !leaveStatus)),
  }
}
