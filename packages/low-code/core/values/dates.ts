import { readTime, writeTime } from '@/common/format/time'

/** Forms that data objects name by a code. */
const FORMS: Record<string, string> = {
  YEAR: 'YYYY',
  YEAR_MONTH: 'YYYY-MM',
  YEAR_MONTH_DAY: 'YYYY-MM-DD',
  YEAR_MONTH_DAY_HOUR_MINUTE: 'YYYY-MM-DD HH:mm',
  DATE_FORMAT: 'YYYY-MM-DD HH:mm:ss',
  HOUR_MINUTE: 'HH:mm',
  HOUR_MINUTE_SECOND: 'HH:mm:ss',
}
export const dateForm = (format: unknown, otherwise = 'YYYY-MM-DD HH:mm:ss'): string =>
  typeof format === 'string' && format ? (FORMS[format] ?? format) : otherwise

/** Milliseconds of a date text or timestamp; a time alone is today's, a month its first day. NaN when it is neither. */
export function string2number(time: unknown): number {
  if (time instanceof Date) return time.getTime()
  const text = String(time ?? '').trim()
  const clock = /^(\d{1,2}):(\d{2})(?::(\d{2}))?$/.exec(text)
  if (clock) return new Date().setHours(Number(clock[1]), Number(clock[2]), Number(clock[3] ?? 0), 0)
  const [, year, month] = /^(\d{4})(?:[-/](\d{1,2}))?$/.exec(text) ?? []
  if (year) return new Date(Number(year), Number(month ?? 1) - 1, 1).getTime()
  return readTime(/^-?\d+$/.test(text) ? Number(text) : text)?.getTime() ?? NaN
}

export function number2string(time: unknown, format?: unknown): string {
  const date = new Date(Number(time))
  return Number.isNaN(date.getTime()) ? '' : writeTime(date, dateForm(format))
}

/** The dates that formulas give read as any other, in the member's own zone; all else stays as it is. */
export const dateAsText = (value: unknown): unknown => (value instanceof Date ? number2string(value) : value)
