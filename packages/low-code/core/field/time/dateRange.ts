/*
 * Works out the earliest and latest day that a date field accepts, in milliseconds. dateRangeOf
 * chooses between two sources: start and end bounds with an operator, which boundOf turns into a
 * time, or the plain min and max of the field's settings. Either side that gives no time falls
 * back to a far day counted from now, so both ends are filled in.
 */
import type { CompAttr, ValuePath } from '@/contracts/lowCode'
import type { ValueContext } from '../../values/paths'
import { getAssignedValue } from '../../values/paths'
import { settingsOf } from '../../values/display'
import { isCustomRule } from '../rules'
import { timeOf, type TimeRange } from './timeForms'

interface DateBound {
  valueType?: 'fixed' | 'dynamic' | (string & {})
  fixedDate?: unknown
  dynamicDate?: ValuePath
  /** How the base date becomes the bound: itself, or the day beside it. */
  operator?: string
}
interface DateRangeConfig {
  dateType?: string
  startDate?: DateBound
  endDate?: DateBound
}

const DAY = 86_400_000
/** "After" and "before" leave the day itself out. */
const SHIFTS: Record<string, number> = { gt: DAY, '>': DAY, after: DAY, lt: -DAY, '<': -DAY, before: -DAY }
const RANGE_YEARS = 50
const firstDay = (now: number) => new Date(new Date(now).getFullYear() - RANGE_YEARS, 0, 1).getTime()
const lastDay = (now: number) => new Date(new Date(now).getFullYear() + RANGE_YEARS, 11, 30).getTime()

function boundOf(bound: DateBound | undefined, context: ValueContext): number | undefined {
  const { valueType, fixedDate, dynamicDate, operator = '' } = bound ?? {}
  const base =
    valueType === 'dynamic'
      ? getAssignedValue({ assignType: 2, rightValue: dynamicDate }, { ...context.VarMap, ...context })
      : fixedDate
  const time = timeOf(base)
  // A base of 10 May with "gt" gives 11 May, with "lt" 9 May; an operator that SHIFTS lacks leaves
  // 10 May itself.
  return time === undefined ? undefined : time + (SHIFTS[operator.toLowerCase()] ?? 0)
}

/** Between which days a date field may be picked; what the settings leave open is far away. */
export function dateRangeOf(attr: CompAttr, context: ValueContext, now = Date.now()): Required<TimeRange> {
  const isCustom = isCustomRule(attr)
  const range = ((isCustom ? attr.customDetail.dateRange : attr.dateRange) ?? {}) as DateRangeConfig
  // The sources don't mix: with bounds of its own, a missing start leads to firstDay, even if the
  // field's settings have a min.
  const isOwn = isCustom || range.dateType === 'custom'
  const field = settingsOf(attr.fieldDetail ?? {})
  return {
    min: (isOwn ? boundOf(range.startDate, context) : timeOf(field.min)) ?? firstDay(now),
    max: (isOwn ? boundOf(range.endDate, context) : timeOf(field.max)) ?? lastDay(now),
  }
}
