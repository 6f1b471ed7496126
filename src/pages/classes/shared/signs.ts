/*
 * Orders a class's sign-ins and works out for each its mark and what the member can still do. Both
 * take the server's time unless given another, so a wrong clock on the phone doesn't shift the
 * result.
 */
import { now as serverTime } from '@/common/clock'
import { type Mark, TONES } from '@/common/format/marks'
import type { ClassSign } from './class.types'

/** What is over, what is open, what comes; each by its time. */
export function inOrder(signs: readonly ClassSign[], now = serverTime()): ClassSign[] {
  // Both ends belong to the open time: at exactly endTime a sign-in is still open.
  const place = ({ startTime, endTime }: ClassSign) => (endTime < now ? 0 : startTime > now ? 2 : 1)
  // Sorts a copy, as sort would reorder the caller's list.
  return [...signs].sort((a, b) => place(a) - place(b) || a.startTime - b.startTime || a.endTime - b.endTime)
}

const SIGNED = 1
const LATE = 2
const ON_LEAVE = 3
/** Of a request for leave. */
const ASKED = 1
const GRANTED = 2
const REFUSED = 3
const MARKS = {
  signed: { text: 'mrl.classes.signed', tone: TONES.passed },
  late: { text: 'mrl.classes.late', tone: TONES.passed },
  leave: { text: 'mrl.classes.leave', tone: TONES.special },
  asked: { text: 'mrl.105078', tone: TONES.waiting },
  missed: { text: 'mrl.classes.missed', tone: TONES.refused },
  toCome: { text: 'mrl.105058', tone: TONES.toCome },
  open: { text: 'mrl.105061', tone: TONES.running },
} satisfies Record<string, Mark>
export function signState({ startTime, endTime, signState: state, ...sign }: ClassSign, now = serverTime()) {
  // Who is on leave may have no request of their own.
  const leaveStatus = sign.leaveStatus || (state === ON_LEAVE ? GRANTED : 0)
  // Having signed outranks any leave: it decides the mark and ends both scanning and asking.
  const isDone = state === SIGNED || state === LATE
  const isOver = endTime < now
  const mark = isDone
    ? MARKS[state === LATE ? 'late' : 'signed']
    : leaveStatus === GRANTED
      ? MARKS.leave
      : leaveStatus === ASKED
        ? MARKS.asked
        : MARKS[isOver ? 'missed' : startTime > now ? 'toCome' : 'open']
  // Leave doesn't stop scanning while the sign-in is open. A refused request can be repeated even
  // after the end; a first one only until then.
  return {
    ...mark,
    canScan: !isDone && !isOver && startTime <= now,
    isRefused: leaveStatus === REFUSED,
    canAsk: !isDone && (leaveStatus === REFUSED || (!isOver && !leaveStatus)),
  }
}
