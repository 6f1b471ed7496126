import { now } from '@/common/clock'
import { readTime, twoDigits, writeTime, type TimeValue } from '@/common/format/time'

export interface PickOption {
  text: string
  value: string | number
  disabled?: boolean
  /** The choices of the next column. */
  children?: PickOption[]
}
export type PickKind = 'date' | 'dateTime' | 'time' | 'list'
/** What a wheel counts. */
export type Unit = 'year' | 'month' | 'day' | 'hour' | 'minute'
type Picked = (string | number)[]

const UNITS: Record<Exclude<PickKind, 'list'>, Unit[]> = {
  date: ['year', 'month', 'day'],
  dateTime: ['year', 'month', 'day', 'hour', 'minute'],
  time: ['hour', 'minute'],
}
export const unitsOf = (kind: PickKind): Unit[] => (kind === 'list' ? [] : UNITS[kind])

const PARTS: Record<Unit, (date: Date) => number> = {
  year: (date) => date.getFullYear(),
  month: (date) => date.getMonth() + 1,
  day: (date) => date.getDate(),
  hour: (date) => date.getHours(),
  minute: (date) => date.getMinutes(),
}
/** A time of day ("08:30") stands on any day. */
const momentOf = (value: TimeValue) =>
  readTime(typeof value === 'string' && /^\d{1,2}:\d{2}/.test(value) ? `2000/01/01 ${value}` : value)
const partsOf = (units: Unit[], date: Date) => units.map((unit) => PARTS[unit](date))

const YEARS = 10
const range = (first: number, last: number) =>
  Array.from({ length: Math.max(0, last - first) + 1 }, (_, at) => first + at)

/** The numbers on each wheel, and what is chosen on them: the nearest that there is to what was asked for. */
export function timeWheels(
  kind: Exclude<PickKind, 'list'>,
  asked: readonly number[],
  earliest?: TimeValue,
  latest?: TimeValue,
): { wheels: number[][]; picked: number[] } {
  const units = UNITS[kind]
  const [from, to] = [momentOf(earliest), momentOf(latest)]
  const [low, high] = [from && partsOf(units, from), to && partsOf(units, to)]
  // An old date stays, however far from today.
  const thisYear = new Date().getFullYear()
  const first: Record<Unit, number> = {
    year: Math.min(thisYear - YEARS, asked[0]!),
    month: 1,
    day: 1,
    hour: 0,
    minute: 0,
  }
  const last = (unit: Unit, [year = 0, month = 0]: number[]) =>
    ({
      year: Math.max(thisYear + YEARS, asked[0]!),
      month: 12,
      day: new Date(year, month, 0).getDate(),
      hour: 23,
      minute: 59,
    })[unit]

  const wheels: number[][] = []
  const picked: number[] = []
  let [isAtLow, isAtHigh] = [Boolean(low), Boolean(high)]
  units.forEach((unit, at) => {
    const start = isAtLow ? low![at]! : first[unit]
    const wheel = range(start, isAtHigh ? high![at]! : last(unit, picked))
    const number = Math.min(Math.max(asked[at]!, start), wheel[wheel.length - 1]!)
    wheels.push(wheel)
    picked.push(number)
    isAtLow = isAtLow && number === low![at]
    isAtHigh = isAtHigh && number === high![at]
  })
  return { wheels, picked }
}

/** What the wheels show at first: the value, or now. */
export const timeParts = (kind: Exclude<PickKind, 'list'>, value: TimeValue): number[] =>
  partsOf(UNITS[kind], momentOf(value) ?? new Date(now()))

/** The picked time as the page wants it: in a form, else in milliseconds; a time of day is always "08:30". */
export function writePicked(kind: Exclude<PickKind, 'list'>, picked: readonly number[], format = ''): string | number {
  if (kind === 'time') return picked.map(twoDigits).join(':')
  const [year = 0, month = 1, day = 1, hour = 0, minute = 0] = picked
  const date = new Date(year, month - 1, day, hour, minute)
  return format ? writeTime(date, format) : date.getTime()
}

const FORMS = { date: 'YYYY-MM-DD', dateTime: 'YYYY-MM-DD hh:mm', time: 'hh:mm' }
/** For the field that opened the sheet. */
export function timeText(kind: Exclude<PickKind, 'list'>, value: TimeValue): string {
  const date = momentOf(value)
  return date ? writeTime(date, FORMS[kind]) : ''
}

type Options = readonly PickOption[] | readonly PickOption[][]
const areLists = (options: Options): options is readonly PickOption[][] => Array.isArray(options[0])
/** Then the value is a list too. */
export const isSeveral = (options: Options): boolean =>
  areLists(options) || (options as readonly PickOption[]).some(({ children }) => children)

/** The columns of a list, of several lists, or of a tree along what is chosen in it. */
export function columnsOf(options: Options, picked: Picked): PickOption[][] {
  if (areLists(options)) return [...options]
  const columns: PickOption[][] = []
  for (
    let column: readonly PickOption[] | undefined = options;
    column?.length;
    column = chosenIn(column, picked[columns.length - 1])?.children
  )
    columns.push([...column])
  return columns
}
const firstOf = (column: readonly PickOption[]) => column.find(({ disabled }) => !disabled) ?? column[0]
const chosenIn = (column: readonly PickOption[], value?: string | number) =>
  column.find((option) => option.value === value) ?? firstOf(column)

/** What stands on the wheels: where nothing fits, the first that can be chosen. */
export const settle = (columns: PickOption[][], picked: Picked): Picked =>
  columns.map((column, at) => chosenIn(column, picked[at])?.value ?? '')

export const readChoice = (value: unknown): Picked =>
  Array.isArray(value) ? (value as Picked) : value === null || value === undefined ? [] : [value as string | number]

/** The texts of what was chosen; nothing is chosen before the member did. */
export const pickedTexts = (columns: PickOption[][], picked: Picked): string =>
  picked
    .map((value, at) => columns[at]?.find((option) => option.value === value)?.text ?? '')
    .filter(Boolean)
    .join(' ')
