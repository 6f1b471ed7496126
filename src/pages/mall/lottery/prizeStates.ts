/*
 * Turns the numbers in a prize record into what the lists show. States and filters hold text keys
 * still to be translated, while `sourceOf` returns finished text.
 */
import { type Mark, TONES } from '@/common/format/marks'
import { t } from '@/common/i18n/i18n'
import type { LotteryPrizeRecord } from '../shared/lottery.api'

/** By a prize's state. */
export const PRIZE_STATES: Readonly<Record<number, Mark>> = {
  0: { text: 'mrl.mall.prizeKind.open', tone: TONES.waiting },
  1: { text: 'mrl.mall.prizeKind.sent', tone: TONES.waiting },
  2: { text: 'mrl.mall.prizeKind.done', tone: TONES.over },
}
/** What the list can be asked for; empty: all. */
export const PRIZE_FILTERS = [
  ['', 'mrl.mall.prizeKind.all'],
  ...[0, 1, 2].map((state) => [String(state), PRIZE_STATES[state]!.text]),
] as [id: string, text: string][]

const SOURCES = ['mrl.mall.sourceMall', 'mrl.mall.sourceHome']
/**
 * A record's own `sourceName` wins; otherwise `source` is a position in `SOURCES`. A missing one
 * counts as 0, and 2 falls back to the last key.
 */
export const sourceOf = ({ sourceName, source = 0 }: LotteryPrizeRecord): string =>
  sourceName || t(SOURCES[source] ?? 'mrl.105048')
