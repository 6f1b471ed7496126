/*
 * Turns a ranking's type number into its translated label; a missing or unlisted number gets the
 * general title.
 */
import { t } from '@/common/i18n/i18n'

/** What an exam's ranking counts. */
const KEYS: Record<number, string> = {
  1: 'mrl.exam.rank.shortest',
  2: 'mrl.exam.rank.sum',
  4: 'mrl.exam.rank.latest',
  8: 'mrl.104063',
}
export const rankTypeText = (type = 0): string => t(KEYS[type] ?? 'mrl.exam.rank.title')
