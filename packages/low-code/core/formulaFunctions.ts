/*
 * A table of functions for the formulas of page authors. evaluateFormula hands its keys to the
 * compiled function as parameter names and its values as arguments in the same order, so a renamed
 * key breaks formulas that call it. They run as bare functions, so none may rely on `this`.
 * ObjSet, ObjRemove and the list changers alter what they are given and return that same object.
 */
import { now } from '@/common/clock'
import { dateAsText, number2string, string2number } from './values/dates'
import { withoutRest } from './values/numbers'
import { stepInto } from './values/paths'

const DAY = 86_400_000
const HOUR = 3_600_000

type Fields = Record<string, unknown>
/**
 * 0 and false are values here, not blanks.
 */
const isBlank = (value: unknown) => value === '' || value === null || value === undefined
const asText = (value: unknown) =>
  isBlank(value) || Number.isNaN(value)
    ? ''
    : String(typeof value === 'number' ? withoutRest(value) : dateAsText(value))

/** By these names formulas and scripts of page authors call them. */
export const formulaFunctions = {
  ObjSet: (record: Fields, key: string, value: unknown) => Object.assign(record, { [key]: value }),
  ObjRemove(record: Fields, key: string) {
    delete record[key]
    return record
  },
  ObjGet: (record: Fields, key: string) => stepInto(record, key),
  Systime: () => new Date(now()),
  DateMinus(date: unknown, days: number) {
    if (!date) return ''
    const day = new Date(string2number(date))
    // setDate carries over the end of a month: 30 January and 3 days give 2 February.
    day.setDate(day.getDate() + Number(days))
    return day
  },
  // Cut toward zero: 36 hours apart give 1 or -1, depending on the order.
  TimeToCompare: (one: unknown, other: unknown) =>
    one && other ? Math.trunc((string2number(one) - string2number(other)) / DAY) : '',
  IsEmpty: (value: unknown) => asText(value) === '',
  Concat: (...values: unknown[]) => values.map(asText).join(''),
  Split: (text: string, separator: string) => text.split(separator),
  ToLength: (value: unknown) => asText(value).length,
  ToLong: (value: unknown) => Math.trunc(withoutRest(Number(value))),
  ToPercent(part: unknown, whole: unknown, digits: number) {
    if (isBlank(whole) || Number(whole) === 0) {
      console.error('公式计算 ToPercent - 除数 num2 是 0 或空值')
      return ''
    }
    const scale = 10 ** digits
    // For 1 of 3 with 2 digits, 3333.33 is rounded to 3333, divided by 100 and returned as the
    // text "33.33", without a percent sign.
    return (Math.round(withoutRest(((Number(part) || 0) * scale * 100) / Number(whole))) / scale).toFixed(digits)
  },
  Hours(end: unknown, start: unknown) {
    if (isBlank(end) || isBlank(start)) return 0
    // A begun hour counts in full: 61 minutes give 2.
    const hours = Math.ceil((string2number(end) - string2number(start)) / HOUR)
    if (!Number.isNaN(hours)) return hours
    console.error(`公式 Hours 计算异常: ${String(end)} ${String(start)}`, new Error('计算结果是 NaN'))
    return 0
  },
  Add: (...values: unknown[]) => withoutRest(values.reduce<number>((sum, value) => sum + (Number(value) || 0), 0)),
  ListAdd(list: unknown[], item: unknown) {
    list.push(item)
    return list
  },
  ListGet: (list: unknown[], index: number) => list[index],
  ListRemove(list: unknown[], item: unknown) {
    // Equal content matches as well as the same object, but the keys must stand in the same order;
    // only the first match goes.
    const at = list.findIndex((one) => one === item || JSON.stringify(one) === JSON.stringify(item))
    if (at >= 0) list.splice(at, 1)
    return list
  },
  ListRemoveByIndex(list: unknown[], index: number) {
    list.splice(index, 1)
    return list
  },
  ListToString: (list: unknown[] | undefined, key: string) =>
    (list ?? [])
      .map((record) => stepInto(record, key))
      .filter(Boolean)
      .join(','),
  StringToNumber: string2number,
  /** Fields hold a date as its moment or, once it was stored, as a text. */
  NumberToString: (time: unknown, form?: string) => number2string(string2number(time), form),
}
