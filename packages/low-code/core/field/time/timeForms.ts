import { readTime, twoDigits } from '@/common/format/time'
import { t } from '@/common/i18n/i18n'
import type { PickKind, PickOption, Unit as WheelUnit } from '@/components/forms/PickerSheet/wheels'
import { wheelTexts } from '@/components/forms/PickerSheet/wheelTexts'
import { dateForm, string2number } from '../../values/dates'

type Unit = 'YYYY' | 'MM' | 'DD' | 'HH' | 'mm' | 'ss'
const UNITS: Unit[] = ['YYYY', 'MM', 'DD', 'HH', 'mm', 'ss']
const unitsIn = (format: string) => UNITS.filter((unit) => format.includes(unit))

/** Forms for which the app's wheels have a kind of their own. */
const KINDS: Record<string, PickKind> = { YYYYMMDD: 'date', YYYYMMDDHHmm: 'dateTime', HHmm: 'time' }
/** "list": the wheels of that form are ours. */
export const kindOf = (format: unknown): PickKind => KINDS[unitsIn(dateForm(format)).join('')] ?? 'list'

export interface TimeRange {
  min?: number
  max?: number
}
const span = (first: number, last: number): number[] => Array.from({ length: last - first + 1 }, (_, at) => first + at)

/** The app's wheels know no seconds. */
const WHEELS: Partial<Record<Unit, WheelUnit>> = { YYYY: 'year', MM: 'month', DD: 'day', HH: 'hour', mm: 'minute' }
const textsOf = (unit: Unit, numbers: number[]): PickOption[] =>
  WHEELS[unit]
    ? wheelTexts([WHEELS[unit]], [numbers])[0]!
    : numbers.map((value) => ({ value, text: t('mrl.lowCode.seconds', { count: twoDigits(value) }) }))

const partsOf = (time: number): Record<Unit, number> => {
  const date = new Date(time)
  return {
    YYYY: date.getFullYear(),
    MM: date.getMonth() + 1,
    DD: date.getDate(),
    HH: date.getHours(),
    mm: date.getMinutes(),
    ss: date.getSeconds(),
  }
}
const YEARS = 10

/** One column for each unit of the form: a month without days, or a time to the second. */
export function timeColumns(format: unknown, { min, max }: TimeRange, now = Date.now()): PickOption[][] {
  const year = (time: number | undefined, offset: number) =>
    time === undefined ? new Date(now).getFullYear() + offset : new Date(time).getFullYear()
  const units = unitsIn(dateForm(format))
  /** A time of day ends with the last hour of its range. */
  const hours = units.includes('YYYY') ? [] : [min, max].map((time) => time && new Date(time).getHours())
  const [first = 0, last = 23] = hours as [number?, number?]
  const columns: Record<Unit, () => number[]> = {
    YYYY: () => span(year(min, -YEARS), year(max, YEARS)),
    MM: () => span(1, 12),
    DD: () => span(1, 31),
    HH: () => (first <= last ? span(first, last) : span(0, 23)),
    mm: () => span(0, 59),
    ss: () => span(0, 59),
  }
  return units.map((unit) => textsOf(unit, columns[unit]()))
}
export const columnParts = (format: unknown, time: number): number[] =>
  unitsIn(dateForm(format)).map((unit) => partsOf(time)[unit])

/** What was picked, as milliseconds inside the range: a day that the month lacks is its last one. */
export function pickedTime(format: unknown, picked: number[], { min = -Infinity, max = Infinity }: TimeRange): number {
  const units = unitsIn(dateForm(format))
  const of = (unit: Unit, otherwise: number) => picked[units.indexOf(unit)] ?? otherwise
  const today = new Date()
  const hasDate = units.includes('YYYY')
  const year = of('YYYY', today.getFullYear())
  const month = of('MM', hasDate ? 1 : today.getMonth() + 1)
  const lastDay = new Date(year, month, 0).getDate()
  const day = Math.min(of('DD', hasDate ? 1 : today.getDate()), lastDay)
  const time = new Date(year, month - 1, day, of('HH', 0), of('mm', 0), of('ss', 0)).getTime()
  return Math.min(Math.max(time, min), max)
}

/** A stored date or time as milliseconds; undefined where there is none. */
export function timeOf(value: unknown): number | undefined {
  const time = string2number(value)
  return Number.isNaN(time) ? undefined : (readTime(time)?.getTime() ?? time)
}
