import { now } from '@/common/clock'
import { counted, timeUntil } from '@/common/format/shownTimes'
import { t } from '@/common/i18n/i18n'
import './ownTexts'

/** A class as those who look after it find it in their lists. */
export interface ManagedClass {
  id: string
  /** From preparation to the end, 2 to 7. */
  status: number
  name?: string
  className?: string
  coverPath?: string
  startTime?: number
  endTime?: number
  registerEndTime?: number
  studentNum?: number
  /** Enrolments that wait for a word. */
  enlistNum?: number
  /** Requests for leave that do. */
  unAuditNum?: number
}
/** What is open in a class, and the tab of its details where that is done. */
export interface BacklogEntry {
  text: string
  tabName: 'enlists' | 'sign'
}

/** Keys of what the states are called. */
export const CLASS_STATES: Readonly<Record<number, string | undefined>> = {
  2: 'mrl.train.practice.state1',
  3: 'mrl.train.practice.state2',
  4: 'mrl.train.practice.state3',
  5: 'mrl.train.practice.state4',
  6: 'mrl.train.practice.state5',
  7: 'mrl.train.practice.state6',
}

export const getClassMessageView = ({ studentNum }: ManagedClass): string =>
  studentNum === undefined ? '' : counted(t('mrl.managedClass.trainees', [studentNum]))

const SIGNING_UP = 3
const ENDED = 7
/** What comes next in the class, and how soon. */
export function getClassTimeTips({ status, registerEndTime, startTime, endTime }: ManagedClass): string {
  if (status >= ENDED) return ''
  const next = (
    [
      [status === SIGNING_UP && registerEndTime, 'signUpEnds'],
      [startTime, 'begins'],
      [endTime, 'ends'],
    ] as const
  ).find(([time]) => time && time > now())
  if (!next) return ''
  const { count, unit } = timeUntil(Number(next[0]))
  return counted(t(`mrl.managedClass.${next[1]}`, [`${count} ${t(unit).trim()}`]))
}

export const getClassBacklogEntery = ({ enlistNum, unAuditNum }: ManagedClass): BacklogEntry[] =>
  (
    [
      [enlistNum, 'enlists', 'enlists'],
      [unAuditNum, 'leaves', 'sign'],
    ] as const
  ).flatMap(([count, name, tabName]) =>
    count ? [{ text: counted(t(`mrl.managedClass.${name}`, [count])), tabName }] : [],
  )
