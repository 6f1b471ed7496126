import type { VideoProgressAnswer } from '@/contracts/studyProgress'

/** What becomes of a section whose progress was refused: the video plays from the start, the time counts from 0, the page leaves. */
export type Refusal = 'replay' | 'recount' | 'otherDevice'
const REFUSALS: Readonly<Record<number, Refusal>> = {
  40907: 'replay',
  40911: 'replay',
  40909: 'recount',
  40910: 'recount',
  40913: 'recount',
  40920: 'otherDevice',
}
/** Nothing for a code that only says no. */
export const readRefusal = (errorCode: unknown): Refusal | undefined => REFUSALS[Number(errorCode)]

/** Finished, as far as face checks are concerned. */
export const countsAsFinished = (finishStatus = 0): boolean => [2, 4, 6].includes(finishStatus)

/** The limit of the day is reached: what is watched no longer shows. */
export const isDayLimit = (type = 0): boolean => type === 2 || type === 4

export interface LimitTip {
  text: 'errorTips1' | 'errorTips2'
  /** What to remember, so that it isn't shown again. */
  marks: Record<string, number>
}
/** The notice about a limit of study time: once for each section, and once a day for the day's limit. */
export function limitTip(
  { courseTimeOverflowType: type = 0, courseId = '', resourceId = '' }: VideoProgressAnswer,
  memberId: string,
  seen: Readonly<Record<string, number>>,
  now = Date.now(),
): LimitTip | undefined {
  if (isDayLimit(type)) {
    const isToday = (seen[memberId] ?? 0) >= new Date(now).setHours(0, 0, 0, 0)
    return isToday ? undefined : { text: 'errorTips2', marks: { [memberId]: now } }
  }
  const key = memberId + courseId + resourceId
  return (type !== 1 && type !== 3) || seen[key] ? undefined : { text: 'errorTips1', marks: { [key]: 1 } }
}
