import { keepStored } from '@/common/stored'

/** When the member left a course of the resource platform, and how long its progress must not be asked for again. */
const KEY = 'leaveCourseTime'

/** Seconds still to wait for this course; what was kept for another one goes. */
export function getRestTime(courseId: string, now = Date.now()): number {
  const [left, rest, id] = (localStorage.getItem(KEY) ?? '').split('__')
  if (!id) return 0
  if (id !== courseId) {
    localStorage.removeItem(KEY)
    return 0
  }
  return Math.max(0, Number(rest) - Math.floor((now - Number(left)) / 1000)) || 0
}

export function setRestTime(courseId: string, restTime: number, now = Date.now()): void {
  keepStored(KEY, [now, restTime, courseId].join('__'))
}
