import { currentLanguage } from '@/common/i18n/i18n'

type Figure = number | string | null | undefined

const read = (figure: Figure): number => (figure === '' || figure === null || figure === undefined ? 0 : Number(figure))

/** A count in few characters: 1.2万 in Chinese, 12K in English. Texts that are no numbers stay as they are. */
export function numberWithUnit(figure: Figure): string {
  const value = read(figure)
  if (Number.isNaN(value)) return String(figure)
  // A cheap phone needs a tenth of a second for its first formatter, which most counts can do without.
  if (Math.abs(value) < 10_000) return String(Number(value.toFixed(2)))
  const language = currentLanguage().startsWith('zh') ? 'zh-CN' : 'en'
  // Cut, not rounded: a count never says more than there is.
  const units = language === 'en' ? [1e9, 1e6, 1e3] : [1e8, 1e4]
  const tenth = units.find((unit) => Math.abs(value) >= unit)! / 10
  // iOS before 14.5 doesn't know the short form and writes the whole number.
  return new Intl.NumberFormat(language, { notation: 'compact', maximumFractionDigits: 1 }).format(
    Math.trunc(value / tenth) * tenth,
  )
}

/** The same under the names by which works and role panels know it. */
export const formatNum = numberWithUnit
export const getThousandW = numberWithUnit

/** Average ratings arrive in tenths of a point: 85 is 8.5. */
export const formatScore = (score: Figure): string => ((Number(score) || 0) / 10).toFixed(1)

const SIZES = ['B', 'KB', 'MB', 'GB', 'TB']

export function bytesToSize(bytes: Figure): string {
  const value = Math.max(0, Number(bytes) || 0)
  const step = value < 1 ? 0 : Math.min(Math.floor(Math.log(value) / Math.log(1024)), SIZES.length - 1)
  return `${Number((value / 1024 ** step).toFixed(step ? 1 : 0))} ${SIZES[step]}`
}

/** For badges. */
export const upTo99 = (count: number): number | string => (count > 99 ? '99+' : count)

// No page needs these yet.

export const formatSum = numberWithUnit

/** Two decimal places; 0 for what can't be worked out. */
export function clac(operator: string, one: number, other: number): number {
  const results: Partial<Record<string, number>> = {
    '*': one * other,
    '-': one - other,
    '+': one + other,
    '/': one / other,
  }
  const result = results[operator] ?? 0
  return Number.isFinite(result) ? Math.round(result * 100) / 100 : 0
}

/** Figures behind the point. */
function places(value: number): number {
  const [, fraction = '', power = 0] = /(?:\.(\d+))?(?:e([+-]\d+))?$/.exec(String(value))!
  return Math.max(0, fraction.length - Number(power))
}
/** Both in the smallest unit that either of them has, so that 0.1 and 0.2 are 0.3. */
function inUnits(one: number, other: number): [one: number, other: number, unit: number] {
  const unit = 10 ** Math.max(places(one), places(other))
  return [Math.round(one * unit), Math.round(other * unit), unit]
}
export function add(one: number, other: number): number {
  const [first, second, unit] = inUnits(one, other)
  return (first + second) / unit
}
export const subtract = (one: number, other: number): number => add(one, -other)
export function multiply(one: number, other: number): number {
  const [first, second, unit] = inUnits(one, other)
  return (first * second) / unit ** 2
}
export function divide(one: number, other: number): number {
  const [first, second] = inUnits(one, other)
  return first / second
}

const NUMERALS = '零一二三四五六七八九'
const UNITS = ['', '十', '百', '千', '万', '十', '百', '千', '亿', '十']
/** What stands together once the places without a figure are written. */
const EMPTY_PLACES: [RegExp, string][] = [
  [/零+亿/, '亿'],
  [/零+万/, '万'],
  [/亿万/, '亿'],
  [/零+/g, '零'],
]

/** A whole number up to ten digits as Chinese writes it: 110 is 一百一十. Nothing for what is no number. */
export function arabia_to_chinese(figure: number | string): string | undefined {
  const [, digits] = /^(\d+)(\.\d*)?$/.exec(String(figure).replace(/[,\s]/g, '')) ?? []
  if (!digits || digits.length > UNITS.length) return digits && ''
  const written = [...digits].map((digit, at) => {
    const place = digits.length - 1 - at
    return NUMERALS[Number(digit)]! + (digit !== '0' || place % 4 === 0 ? UNITS[place]! : '')
  })
  return EMPTY_PLACES.reduce((text, [places, word]) => text.replace(places, word), written.join(''))
    .replace(/^一十/, '十')
    .replace(/零$/, '')
}
