/*
 * Gives the message keys for the kind of a position's thing and for how far it is done. The status
 * serves as index into the list of its kind.
 */
import type { Mark } from '@/common/format/marks'
import { studyMark } from '../rules/studyMark'
import { COURSE, EXAM, HOMEWORK, SUBJECT, type PositionThing } from './order'

/** Message keys of what a position asks for. */
export const kinds: Readonly<Record<number, string | undefined>> = {
  [COURSE]: 'mrl.105055',
  [SUBJECT]: 'mrl.105075',
  [HOMEWORK]: 'mrl.202417',
  [EXAM]: 'mrl.105054',
}

const STUDY = ['mrl.105058', 'mrl.105143', 'mrl.105094', undefined, 'mrl.105094']
const STATES: Partial<Record<number, (string | undefined)[]>> = {
  [COURSE]: STUDY,
  [SUBJECT]: STUDY,
  [HOMEWORK]: ['mrl.105058', 'mrl.105094', undefined, 'mrl.105078', 'mrl.202405'],
  [EXAM]: ['mrl.105136', 'mrl.105094'],
}
/** Each kind numbers its states in its own way. */
export function stateOf({ businessType, finishStatus }: PositionThing): Mark | undefined {
  // A missing status counts as 0. Status 3 marks homework with 'mrl.105078' but leaves a course,
  // an unknown kind or a number beyond the list without a mark.
  const text = STATES[businessType]?.[finishStatus ?? 0]
  return text ? studyMark(text) : undefined
}
