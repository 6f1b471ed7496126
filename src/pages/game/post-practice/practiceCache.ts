import { now } from '@/common/clock'
import { memberId } from '@/common/identity/memberId'
import { keepStored, readStored } from '@/common/stored'
import type { Answered, PostAnswerResult } from './paper'
import type { PostPracticeRecord } from './postPractice.api'

/** An attempt as it stands on this phone: what a reload or the end of the app doesn't take away. */
export interface CachedRecord extends PostPracticeRecord {
  practiceType: number
  curIdx: number
  /** When it was written, in milliseconds. */
  cacheSysTime: number
  paper: { questionNum: number; questionCopies: Answered[] }
}

/** Each member has their own: nobody's answers are shown, sent or overwritten by the next one on the phone. */
const keyOf = (name: 'cacheAnswerRecord' | 'answerResult') => `${name} ${memberId()}`

export const readRecord = (): CachedRecord | undefined => {
  const record = readStored<CachedRecord | undefined>(keyOf('cacheAnswerRecord'), undefined)
  return record?.paper?.questionCopies ? record : undefined
}
export const keepRecord = (record: Omit<CachedRecord, 'cacheSysTime'>): void =>
  void keepStored(keyOf('cacheAnswerRecord'), { ...record, cacheSysTime: now() } satisfies CachedRecord)

/** Stands once the attempt is handed in. */
export const readResult = (): PostAnswerResult | undefined => readStored(keyOf('answerResult'), undefined)
export const keepResult = (result: PostAnswerResult): void => void keepStored(keyOf('answerResult'), result)

export function clearPractice(): void {
  localStorage.removeItem(keyOf('cacheAnswerRecord'))
  localStorage.removeItem(keyOf('answerResult'))
}

/** The attempt at this practice that isn't handed in yet. */
export const openRecord = (practiceId: string, practiceType: number): CachedRecord | undefined => {
  const record = readRecord()
  return record && !readResult() && record.practiceId === practiceId && record.practiceType === practiceType
    ? record
    : undefined
}
/** Seconds that are left of those it was written with. */
export const secondsLeft = ({ cacheTime, cacheSysTime }: CachedRecord): number =>
  Math.max(0, (cacheTime ?? 0) - Math.round((now() - cacheSysTime) / 1000))
