import { now as currentTime } from '@/common/clock'
import { type ClassInfo, STUDENT } from '../shared/class.types'

const WAITING = 1
const REFUSED = [3, 4]

/** Whether the button signs up, and what it says. A class without a window can't be joined from here. */
export function signupState(
  { registerStartTime, registerEndTime, registerTime, serverTime }: ClassInfo,
  status?: number,
  now = currentTime(),
) {
  const isWithin = Boolean(registerStartTime && registerEndTime && registerStartTime <= now && now < registerEndTime)
  // An open window counts, whatever else the record says.
  const isEarly =
    !isWithin &&
    (Boolean(registerStartTime && now < registerStartTime) ||
      Boolean(registerTime && serverTime && serverTime < registerTime))
  const isRefused = REFUSED.includes(status ?? 0)
  const text =
    status === STUDENT
      ? 'mrl.113639'
      : status === WAITING
        ? 'mrl.classes.waiting'
        : isEarly
          ? 'mrl.105157'
          : !isWithin
            ? 'mrl.1065684'
            : isRefused
              ? 'mrl.104349'
              : 'mrl.105139'
  return { isOpen: isWithin && status !== STUDENT && status !== WAITING, isRefused, text }
}
