import { t } from '@/common/i18n/i18n'

const range = (from: number, count: number) => Array.from({ length: count }, (_, index) => `mrl.${from + index}`)

/** Ordinal words before the parts of a questionnaire, from the first. */
export const researchChineseNum = (): string[] =>
  [...range(105271, 6), ...range(203007, 4), ...range(203030, 10)].map((key) => t(key))

/** Ordinal words before the groups of a talent test, counted from 1. */
export const chineseNumber = (): Record<number, string> =>
  Object.fromEntries([...range(124817, 9), 'mrl.113771', ...range(124826, 10)].map((key, index) => [index + 1, t(key)]))
