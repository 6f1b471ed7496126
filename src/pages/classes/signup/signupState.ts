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
  /** Why nobody can sign up now. */
  const closed = isWithin ? '' : isEarly ? 'mrl.105157' : 'mrl.1065684'
  const isRefused = REFUSED.includes(status ?? 0)
  const text =
    status === STUDENT
      ? 'mrl.113639'
      : status === WAITING
        ? 'mrl.classes.waiting'
        : closed || (isRefused ? 'mrl.104349' : 'mrl.105139')
  return { isOpen: isWithin && status !== STUDENT && status !== WAITING, closed, isRefused, text }
}
