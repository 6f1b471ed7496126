/*
 * Carries messages between a course page and its players over two separate channels, one for each
 * direction. Each call makes a bus with its own handlers.
 */
import type { CourseBus } from '@/components/players/VideoPlayer/player.types'
import type { CourseBusMessage } from '@/contracts/players'

type Handler = (message: CourseBusMessage) => void

/** Between one course page and its players. */
export function makeCourseBus(): CourseBus {
  // Sets keep a handler that is added twice from running twice; removing one takes the same
  // function.
  const handlers = { toChildrenEvent: new Set<Handler>(), toParentEvent: new Set<Handler>() }
  return {
    on: (name, handler) => void handlers[name].add(handler),
    off: (name, handler) => void handlers[name].delete(handler),
    // Loops over a copy, so handlers added or removed during a message don't change who receives
    // it.
    emit: (name, message) => [...handlers[name]].forEach((handler) => handler(message)),
  }
}
