import { type Mark, TONES } from '@/common/format/marks'
import { t } from '@/common/i18n/i18n'
import { EXAM, HOMEWORK } from '@/components/study/positions/order'
import type { PositionProgressItem } from './positions.api'

const KINDS: Record<number, string | undefined> = {
  1: 'mrl.105055',
  2: 'mrl.113625',
  3: 'mrl.202417',
  4: 'mrl.105054',
}
const STATES: readonly Mark[] = [
  { text: 'mrl.105058', tone: TONES.toCome },
  { text: 'mrl.105143', tone: TONES.running },
  { text: 'mrl.118645', tone: TONES.passed },
]
/** Marks come in parts of a point: homework in tenths, exams in hundredths. */
const PARTS: Record<number, number | undefined> = { [HOMEWORK]: 10, [EXAM]: 100 }

/** One thing of a position's plan as its supervisor reads it; what isn't known is "-". */
export function describeItem({ businessType, require, finishStatus = 0, score }: PositionProgressItem) {
  const text = (key?: string) => (key ? t(key) : '-')
  const state = STATES[finishStatus]
  const parts = PARTS[businessType]
  return {
    businessText: text(KINDS[businessType]),
    requireText: text([`mrl.105244`, 'mrl.105106'][require ?? -1]),
    statusText: text(state?.text),
    tone: state?.tone,
    scoreText: parts && typeof score === 'number' ? String(score / parts) : '-',
  }
}
