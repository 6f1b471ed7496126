import { t } from '@/common/i18n/i18n'
import type { LotteryPrizeRecord } from '../shared/lottery.api'

/** What a prize's state reads, and the look of its mark. */
export const PRIZE_STATES: Record<number, [text: string, look: string] | undefined> = {
  0: ['mrl.mall.prizeKind.open', 'warn'],
  1: ['mrl.mall.prizeKind.sent', 'theme'],
  2: ['mrl.mall.prizeKind.done', 'success'],
}
/** What the list can be asked for; empty: all. */
export const PRIZE_FILTERS = [
  ['', 'mrl.mall.prizeKind.all'],
  ...[0, 1, 2].map((state) => [String(state), PRIZE_STATES[state]![0]]),
] as [id: string, text: string][]

const SOURCES = ['mrl.mall.sourceMall', 'mrl.mall.sourceHome']
export const sourceOf = ({ sourceName, source = 0 }: LotteryPrizeRecord): string =>
  sourceName || t(SOURCES[source] ?? 'mrl.105048')
