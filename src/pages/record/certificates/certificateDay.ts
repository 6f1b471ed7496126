import { serverDay } from '@/common/clock'
import { readTime, type TimeValue } from '@/common/format/time'

/** The day that a certificate bears: the servers' one, wherever the phone is. Days that come as text stay as they are. */
export function certificateDay(time: TimeValue): string {
  const read = readTime(time)
  if (!read) return ''
  return typeof time === 'string' && /\D/.test(time) ? time.slice(0, 10) : serverDay(read.getTime())
}
