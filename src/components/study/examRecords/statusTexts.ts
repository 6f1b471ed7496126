import type { Mark } from '@/common/format/marks'
import { studyMark } from '../rules/studyMark'

/** How an attempt ended, by the status of its record. */
export const STATUS_TEXTS: Partial<Record<number, Mark>> = {
  5: studyMark('mrl.124713'),
  6: studyMark('mrl.203118'),
  7: studyMark('mrl.290758409572192256'),
  9: studyMark('mrl.203075'),
  10: studyMark('mrl.203076'),
}
