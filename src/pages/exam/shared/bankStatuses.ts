import { TONES } from '@/common/format/marks'

/** State of a practice, and of an exam: the same words stand for other numbers. */
export const statusMap = [
  ['', 'mrl.104379'],
  [4, 'mrl.105058'],
  [3, 'mrl.105061'],
  [5, 'mrl.105074'],
] as const
export const computerStatusMap = [
  ['', 'mrl.104379'],
  [3, 'mrl.105058'],
  [5, 'mrl.105061'],
  [6, 'mrl.105074'],
] as const
/** Why nobody can practise now; empty while the practice runs. */
export const whyClosed = (status?: number): string =>
  status === 3 ? '' : status === 5 ? 'mrl.397604980778995712' : 'mrl.397604945030942720'
export type StatusMap = typeof statusMap | typeof computerStatusMap

/** Of the states in the same places. */
export const STATUS_TONES = ['', TONES.toCome, TONES.running, TONES.over] as const
