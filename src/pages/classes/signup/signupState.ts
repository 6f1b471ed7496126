import { now as currentTime } from '@/common/clock'
import { type ClassInfo, STUDENT } from '../shared/class.types'
import { isReadOnly } from '../shared/readOnly'

const WAITING = 1
const REFUSED = [3, 4]

/** Whether the button signs up, and what it says. A class without a window can't be joined from here. */
export function signupState(
  { registerStartTime, registerEndTime, registerTime, serverTime, status: classStatus }: ClassInfo,
  status?: number,
  now = currentTime(),
) {
  // A class may end before its window does.
  const isOver = isReadOnly(classStatus)
  const isWithin =
    !isOver && Boolean(registerStartTime && registerEndTime && registerStartTime <= now && now < registerEndTime)
  // An open window counts, whatever else the record says.
  const isEarly =
    !isOver &&
    !isWithin &&
    (Boolean(registerStartTime && now < registerStartTime) ||
      Boolean(registerTime && serverTime && serverTime < registerTime))
  const isIn = status === STUDENT
  const hasAsked = isIn || status === WAITING
  /** Why there is no way in. Whoever has signed up needs no window any more. */
  const closed = isWithin || (hasAsked && !isOver) ? '' : isEarly ? 'mrl.105157' : 'mrl.1065684'
  const isOpen = !closed && !hasAsked
  const isRefused = REFUSED.includes(status ?? 0)
  const text =
    closed || (isIn ? 'mrl.113639' : hasAsked ? 'mrl.classes.waiting' : isRefused ? 'mrl.104349' : 'mrl.105139')
  return {
    isOpen,
    /** A class is bought before anybody signs up for it, also by those whom a manager has let in already. */
    isForSale: isOpen || (isIn && !closed),
    closed,
    isRefused,
    text,
  }
}
