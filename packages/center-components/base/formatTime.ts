import { readTime, twoDigits, type TimeValue } from '@/common/format/time'

// No page needs this yet.
/** A time in a form of the supervisors' pages; each part is filled in once. */
export function formatTime(time: TimeValue, form = 'YYYY-MM-DD hh:mm:ss'): string {
  const date = time ? readTime(time) : undefined
  if (!date) return '-'
  const parts = {
    YYYY: date.getFullYear(),
    MM: date.getMonth() + 1,
    DD: date.getDate(),
    hh: date.getHours(),
    mm: date.getMinutes(),
    ss: date.getSeconds(),
  }
  return Object.entries(parts).reduce((text, [place, value]) => text.replace(place, twoDigits(value)), form)
}
