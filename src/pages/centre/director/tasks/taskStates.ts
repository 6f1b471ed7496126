/*
 * Turns the bare numbers of a task record into texts and colours that a page can show. A table
 * keyed by businessType holds a name for each kind and two maps of states, one for the task and
 * one for the member, and statesOf reads all three at once. Texts stay message keys, so whoever
 * shows them has to translate them. teamKindName first maps the numbers that team tasks use, while
 * statesOf takes businessType as it stands.
 */
import { type Tone, TONES } from '@/common/format/marks'
import type { TeamTaskRecord } from '../team.api'

/**
 * The colour string is also the key into `tones`, so a state with any colour but these three finds
 * no tone there.
 */
export const GREY = '#999'
export const ORANGE = '#ff9b06'
export const GREEN = 'rgb(83, 210, 173)'
/** The same as the app's marks have them. */
export const tones: Readonly<Record<string, Tone | undefined>> = {
  [GREY]: TONES.over,
  [ORANGE]: TONES.waiting,
  [GREEN]: TONES.running,
}

/** A code with its text and colour. */
export interface TaskState {
  code: number
  /** Message key. */
  text: string
  color: string
}
/**
 * `undefined` belongs to the type because a record can bring a number that its kind doesn't list.
 */
type States = Record<number, readonly [text: string, color: string] | undefined>

const WAITS = ['mrl.105058', ORANGE] as const
const RUNS = ['mrl.105143', GREEN] as const
const DONE = ['mrl.118645', GREEN] as const
const OVER = ['mrl.director.over', GREY] as const
const [FAILED, MARKED] = [
  ['mrl.director.failed', ORANGE],
  ['mrl.director.marked', ORANGE],
] as const

interface Kind {
  /** Message key. */
  name: string
  task: States
  member: States
}
/**
 * Shared by STUDY, PLAN and LIVE: a change here reaches the task states of all kinds built from
 * them.
 */
const PLAIN = { 0: WAITS, 1: RUNS, 2: OVER }
const STUDY = { task: PLAIN, member: { 0: WAITS, 1: RUNS, 2: DONE, 4: DONE } }
const PLAN = { task: PLAIN, member: { 0: WAITS, 1: WAITS, 2: RUNS, 3: DONE } }
const EXAM = {
  task: { 1: WAITS, 5: RUNS, 6: OVER },
  member: { 1: WAITS, 2: WAITS, 3: RUNS, 4: MARKED, 5: DONE, 6: DONE, 7: FAILED },
}
const LIVE = { task: PLAIN, member: { 1: WAITS, 2: RUNS, 3: DONE, 4: RUNS } }

/** What can be a task, by its code. Each kind numbers the states of the task and of its member in its own way. */
const KINDS: Record<number, Kind | undefined> = {
  1: { name: 'mrl.105055', ...STUDY },
  2: { name: 'mrl.105075', ...STUDY },
  3: { name: 'mrl.105054', ...EXAM },
  4: { name: 'mrl.105051', task: { 2: WAITS, 3: RUNS, 4: OVER }, member: { 0: WAITS, 1: DONE } },
  5: {
    name: 'mrl.subject.110610',
    task: { 4: WAITS, 5: RUNS, 7: OVER },
    member: { 0: WAITS, 1: RUNS, 2: RUNS, 3: DONE },
  },
  6: { name: 'mrl.common.property.resourcetype.06', ...LIVE },
  7: { name: 'mrl.common.property.resourcetype.12', ...EXAM },
  8: { name: 'mrl.1065688', ...PLAN },
  9: { name: 'mrl.203050', ...PLAN },
  12: { name: 'mrl.common.property.resourcetype.06', ...LIVE },
  13: { name: 'mrl.1065688', ...PLAN },
  14: { name: 'mrl.director.kind.licence', ...PLAN },
  15: { name: 'mrl.director.kind.ojt', ...PLAN },
  16: { name: 'mrl.director.kind.position', ...PLAN },
  17: { name: 'mrl.director.kind.hours', ...PLAN },
  18: { name: 'mrl.subject.110610', ...PLAN },
  19: { name: 'mrl.director.kind.duty', ...PLAN },
  20: { name: 'mrl.director.kind.group', ...PLAN },
}
/** Team tasks name position, duty and group study by other numbers. */
const OTHER_NUMBERS: Record<number, number | undefined> = { 9: 16, 105: 16, 10: 19, 106: 19, 11: 20, 107: 20 }
/**
 * 9 becomes 16 and 106 becomes 19, while 3 isn't listed and stays 3. Since 9 also has a name of
 * its own in KINDS, kindName(9) and teamKindName(9) differ.
 */
export const urgeTypeOf = (businessType: number): number => OTHER_NUMBERS[businessType] ?? businessType

export const kindName = (businessType: number): string => KINDS[businessType]?.name ?? ''
export const teamKindName = (businessType: number): string => kindName(urgeTypeOf(businessType))

/**
 * The defaults catch an unlisted kind and a record without a status. Code -1 matches no entry,
 * which gives { code: -1, text: '', color: GREY } instead of an error.
 */
function stateOf(states: States = {}, code = -1): TaskState {
  const [text, color] = states[code] ?? ['', GREY]
  return { code, text, color }
}
export const statesOf = ({ businessType, taskStatus, finishStatus }: TeamTaskRecord) => ({
  categoryForFE: { code: businessType, text: kindName(businessType) },
  taskStatusForFE: stateOf(KINDS[businessType]?.task, taskStatus),
  studentStatusForFE: stateOf(KINDS[businessType]?.member, finishStatus),
})
