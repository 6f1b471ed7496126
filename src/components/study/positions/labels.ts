import { COURSE, EXAM, HOMEWORK, SUBJECT, type PositionThing } from './order'

/** Message keys of what a position asks for. */
export const kinds: Readonly<Record<number, string | undefined>> = {
  [COURSE]: 'mrl.105055',
  [SUBJECT]: 'mrl.105075',
  [HOMEWORK]: 'mrl.202417',
  [EXAM]: 'mrl.105054',
}

interface State {
  text: string
  look: string
}
const [WAITS, BEGUN, DONE] = [
  { text: 'mrl.105058', look: '' },
  { text: 'mrl.105143', look: 'theme' },
  { text: 'mrl.105094', look: 'success' },
]
const STUDY: (State | undefined)[] = [WAITS, BEGUN, DONE, undefined, DONE]
const STATES: Record<number, (State | undefined)[]> = {
  [COURSE]: STUDY,
  [SUBJECT]: STUDY,
  [HOMEWORK]: [WAITS, DONE, undefined, { text: 'mrl.105078', look: 'warn' }, { text: 'mrl.202405', look: 'danger' }],
  [EXAM]: [{ text: 'mrl.105136', look: '' }, DONE],
}
/** Each kind numbers its states in its own way. */
export const stateOf = ({ businessType, finishStatus }: PositionThing): State | undefined =>
  STATES[businessType]?.[finishStatus ?? 0]
