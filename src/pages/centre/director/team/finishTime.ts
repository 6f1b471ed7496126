import { now } from '@/common/clock'
import { formatTime } from '~/packages/center-components/base/formatTime'

/** Of today the time, of this year the day too, else all of it. */
export function finishTime(time?: number): string {
  if (!time) return '-'
  const [day, today] = [new Date(time), new Date(now())]
  if (day.toDateString() === today.toDateString()) return formatTime(time, 'hh:mm')
  return formatTime(time, day.getFullYear() === today.getFullYear() ? 'MM.DD hh:mm' : 'YYYY.MM.DD hh:mm')
}
