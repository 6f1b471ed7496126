import { ENDED, LIVE, type LiveRoom } from '../shared/live.types'

/** What runs comes first, then what comes, then what can be watched again. */
const rank = ({ status, courseNumber }: LiveRoom) => (status === LIVE ? 0 : status !== ENDED ? 1 : courseNumber ? 2 : 3)
export const liveFirst = (rooms: readonly LiveRoom[]): LiveRoom[] => [...rooms].sort((a, b) => rank(a) - rank(b))

/** Minutes as "1h30min". */
export function durationOf(minutes = 0): string {
  const hours = Math.floor(minutes / 60)
  return `${hours ? `${hours}h` : ''}${minutes % 60 ? `${minutes % 60}min` : ''}`
}
