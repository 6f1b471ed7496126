import { readText } from '@/common/stored'
import type { Condition, ConditionGroup, Formula } from '@/contracts/lowCode'
import { getFormulaValue } from './formulas'
import { string2number } from './values/dates'
import { getValueByPath, isEmptyValue, isRecord, type ValueContext } from './values/paths'

/** A group also has the fields of a list's search. */
type Rules = ConditionGroup & { subCriteria?: (ConditionGroup | Condition)[] }

const listOf = (value: unknown): string[] =>
  (Array.isArray(value) ? value : String(value ?? '').split(',')).map((one) => String(one).trim()).filter(Boolean)
const isNumber = (value: unknown) => value !== '' && typeof value !== 'boolean' && Number.isFinite(Number(value))

const isTime = (dataType?: string) => dataType === 'DATE' || dataType === 'TIME'
const dayOf = (time: number) => new Date(time).setHours(0, 0, 0, 0)
/** What was picked yesterday is the same time of day. */
const clockOf = (time: number) => time - dayOf(time)
/** A day that was picked is today all day long, not only at midnight. */
function compareTimes(left: number, right: number, dataType?: string): number {
  if (dataType === 'TIME') return clockOf(left) - clockOf(right)
  const isDay = [left, right].some((time) => time === dayOf(time))
  return isDay ? dayOf(left) - dayOf(right) : left - right
}

/** Less than 0, 0 or more, as in a sort; NaN where the two can't be compared. */
function compare(left: unknown, right: unknown, dataType?: string): number {
  if (isEmptyValue(left) || isEmptyValue(right)) return isEmptyValue(left) && isEmptyValue(right) ? 0 : NaN
  if (isTime(dataType)) return compareTimes(string2number(left), string2number(right), dataType)
  if (isNumber(left) && isNumber(right)) return Number(left) - Number(right)
  const [one, other] = [left, right].map((value) => (Array.isArray(value) ? value.join(',') : String(value)))
  return one! < other! ? -1 : Number(one! > other!)
}
/** A switch that nobody has touched stands off; some services write 0 for it. */
export const isOn = (value: unknown) => !['', 'false', '0', 'undefined', 'null'].includes(String(value))
/** Of these "007" is another one than "7". */
const TEXTS = ['SHORT_TEXT', 'LONG_TEXT', 'RADIO', 'CHECK', 'ASSOCIATION']
/** Ticked options and references stand joined by commas, in whatever order they were chosen: 10 doesn't hold 1. */
const isSeveral = (value: unknown, dataType = '') => Array.isArray(value) || ['CHECK', 'ASSOCIATION'].includes(dataType)
const inOrder = (value: unknown, dataType?: string) =>
  isSeveral(value, dataType) ? listOf(value).sort().join() : listOf(value).join()
/** Ids of 18 digits are no numbers: as those, neighbours would be equal. */
const isSame = (left: unknown, right: unknown, dataType = '') =>
  dataType === 'LOGICAL'
    ? isOn(left) === isOn(right)
    : inOrder(left, dataType) === inOrder(right, dataType) ||
      (!TEXTS.includes(dataType) &&
        (isTime(dataType) || String(left).length < 16) &&
        compare(left, right, dataType) === 0)
const holds = (left: unknown, right: unknown, dataType?: string) =>
  isSeveral(left, dataType)
    ? listOf(right).every((one) => listOf(left).includes(one))
    : String(left ?? '').includes(String(right ?? ''))

/** A place that nobody has chosen; new rows hold it as text. */
function isNowhere(value: unknown): boolean {
  const place = readText<unknown>(value, value)
  return isRecord(place) && 'latitude' in place && isEmptyValue(place.latitude)
}

type Test = (left: unknown, right: unknown, dataType?: string) => boolean
const TESTS: Record<string, Test> = {
  isnull: (left) => isEmptyValue(left) || isNowhere(left),
  eq: isSame,
  gt: (left, right, dataType) => compare(left, right, dataType) > 0,
  ge: (left, right, dataType) => compare(left, right, dataType) >= 0,
  lt: (left, right, dataType) => compare(left, right, dataType) < 0,
  le: (left, right, dataType) => compare(left, right, dataType) <= 0,
  contain: holds,
  in: (left, right, dataType) =>
    listOf(left).length > 0 && listOf(left).every((one) => listOf(right).some((other) => isSame(one, other, dataType))),
  startwith: (left, right) => String(left ?? '').startsWith(String(right ?? '')),
  endwith: (left, right) => String(left ?? '').endsWith(String(right ?? '')),
  between(left, right, dataType) {
    const [from, to] = Array.isArray(right) ? right : String(right ?? '').split(',')
    return TESTS.ge!(left, from, dataType) && TESTS.le!(left, to, dataType)
  },
}
/** Other spellings, and what is the opposite of another test. */
const ALIASES: Record<string, string> = {
  '=': 'eq',
  '==': 'eq',
  equal: 'eq',
  equals: 'eq',
  '>': 'gt',
  '>=': 'ge',
  gte: 'ge',
  '<': 'lt',
  '<=': 'le',
  lte: 'le',
  like: 'contain',
  contains: 'contain',
  include: 'contain',
  notnull: '!isnull',
  isnotnull: '!isnull',
  ne: '!eq',
  neq: '!eq',
  '!=': '!eq',
  '<>': '!eq',
  notequal: '!eq',
  notcontain: '!contain',
  notcontains: '!contain',
  notlike: '!contain',
  notin: '!in',
}

const OF_REFERENCES = ['detail', 'ids', 'showDefault']
/** People, departments and records count by their ids; a field that was cleared holds none. */
function idsIn(value: unknown): unknown {
  if (!isRecord(value) || Object.keys(value).some((key) => !OF_REFERENCES.includes(key))) return value
  const details = [value.detail].flat().filter(isRecord)
  const ids = listOf(value.ids ?? details.map(({ id }) => id ?? ''))
  // Rich text, and pictures that are known by their path, have none.
  const isOther = !ids.length && details.some((detail) => Object.values(detail).some((part) => !isEmptyValue(part)))
  return isOther ? value : ids
}

function rightOf({ rightType, rightValue, rightFieldPath }: Condition, context: ValueContext): unknown {
  if (rightType === 3) return getFormulaValue((rightFieldPath ?? rightValue) as Formula, context)
  if (rightType === 2) return getValueByPath(context, (rightFieldPath ?? rightValue) as never)
  return rightValue
}

function checkOne(condition: Condition, context: ValueContext): boolean {
  const name = (condition.dataOperator ?? condition.operator ?? 'eq').toLowerCase().replace(/_/g, '')
  const known = ALIASES[name] ?? name
  const test = TESTS[known.replace('!', '')]
  if (!test) {
    console.warn(`condition "${name}" is unknown`)
    return false
  }
  const left = idsIn(getValueByPath(context, condition.leftField))
  return test(left, idsIn(rightOf(condition, context)), condition.leftFieldAttr?.dataType) !== known.startsWith('!')
}

const itemsOf = ({ items, subCriteria }: Rules) => items ?? subCriteria

/** Whether a group of conditions holds for the given values; one without conditions does. */
export function checkShowRules({ rules, ...context }: ValueContext & { rules?: ConditionGroup | null }): boolean {
  const items = (rules && itemsOf(rules)) ?? []
  if (!items.length) return true
  const check = (item: ConditionGroup | Condition) =>
    itemsOf(item as Rules) ? checkShowRules({ ...context, rules: item as Rules }) : checkOne(item as Condition, context)
  return rules?.operator?.toLowerCase() === 'or' ? items.some(check) : items.every(check)
}
