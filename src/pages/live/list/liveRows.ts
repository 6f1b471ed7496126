import { t } from '@/common/i18n/i18n'
import { ENDED, LIVE, type LiveRoom } from '../shared/live.types'

/** What runs comes first, then what comes, then what can be watched again. */
const rank = ({ status, courseNumber }: LiveRoom) => (status === LIVE ? 0 : status !== ENDED ? 1 : courseNumber ? 2 : 3)
export const liveFirst = (rooms: readonly LiveRoom[]): LiveRoom[] => [...rooms].sort((a, b) => rank(a) - rank(b))

/** Minutes as "1 小时 30 分钟". */
export function durationOf(minutes = 0): string {
  const parts = [
    [Math.floor(minutes / 60), 'mrl.105241'],
    [minutes % 60, 'mrl.105080'],
  ] as const
  return parts.flatMap(([number, unit]) => (number ? [`${number} ${t(unit).trim()}`] : [])).join(' ')
}
