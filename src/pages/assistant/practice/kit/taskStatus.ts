import { type Mark, TONES } from '@/common/format/marks'

/** By the service's number; others have no word. */
export const TASK_STATES: Readonly<Record<number, Mark>> = {
  1: { text: 'mrl.practice.notBegun', tone: TONES.toCome },
  2: { text: 'mrl.practice.open', tone: TONES.running },
  5: { text: 'mrl.practice.over', tone: TONES.over },
  6: { text: 'mrl.practice.published', tone: TONES.passed },
}
