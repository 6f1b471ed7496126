import type { I18nText } from '@/contracts/lowCode'
import { dateForm, string2number } from '../values/dates'
import { settingsOf, type FieldDescriptor } from '../values/display'
import { isEmptyValue } from '../values/paths'
import { getI18nText } from '../texts'

export type FilterValues = Record<string, unknown>
export interface FilterOption {
  value: string
  text: string
  /** What else the choice asks for, by code. */
  sets?: FilterValues
}
/** One thing that members filter a list by. */
export interface FilterField {
  /** Under which its value is sent. */
  key: string
  label: string
  kind: 'text' | 'number' | 'time' | 'choice'
  /** From one value to another: a list of two. */
  isRange?: boolean
  options?: FilterOption[]
  /** What stands for all of them, in the author's words. */
  all?: string
  format?: string
  min?: number
  max?: number
  precision?: number
}

const KINDS: Record<string, FilterField['kind'] | undefined> = {
  INTEGER: 'number',
  DECIMAL: 'number',
  DATE: 'time',
  TIME: 'time',
  RADIO: 'choice',
  CHECK: 'choice',
  LOGICAL: 'choice',
}
const number = (value: unknown) => (isEmptyValue(value) || Number.isNaN(Number(value)) ? undefined : Number(value))

/** Choices, bounds and form of a data object's field. */
export function fieldSettings(field: FieldDescriptor): Omit<FilterField, 'key' | 'label'> {
  const kind = KINDS[field.dataType ?? ''] ?? 'text'
  const { format, min, max, precision, options } = settingsOf(field)
  const bound = kind === 'time' ? (value: unknown) => (isEmptyValue(value) ? undefined : string2number(value)) : number
  return {
    kind,
    min: bound(min),
    max: bound(max),
    precision: field.dataType === 'INTEGER' ? 0 : (number(precision) ?? 0),
    format: kind === 'time' ? dateForm(format, field.dataType === 'TIME' ? 'HH:mm:ss' : 'YYYY-MM-DD') : undefined,
    options: options?.map(({ key, code, value, label, i18nConfig, i18nTrueConfig, i18nFalseConfig }) => ({
      value: String(value ?? code ?? key ?? label ?? ''),
      text: getI18nText(i18nConfig ?? i18nTrueConfig ?? i18nFalseConfig, label ?? String(value ?? code ?? '')),
    })),
  }
}

/** As card lists name what they are filtered by. */
export interface CardListFilterItem {
  fieldDetail: FieldDescriptor & { id?: string; code: string }
  operator?: string
  condition?: string
  conditionI18n?: I18nText
}
export function filterFieldOf({ fieldDetail, operator, condition, conditionI18n }: CardListFilterItem): FilterField {
  const settings = fieldSettings(fieldDetail)
  return {
    ...settings,
    key: fieldDetail.code,
    label: getI18nText(conditionI18n, condition),
    isRange: operator === 'between' && (settings.kind === 'number' || settings.kind === 'time'),
  }
}

const ends = (value: unknown): [string, string] => {
  const [from, to] = Array.isArray(value) ? (value as unknown[]) : []
  return [String(from ?? ''), String(to ?? '')]
}
export const rangeOf = ends

/** A number as it may be sent: whole or with its places, and inside its bounds; "" is none. */
export function readBound(typed: unknown, { min = -Infinity, max = Infinity, precision = 0 }: FilterField): string {
  const value = Number.parseFloat(String(typed ?? ''))
  if (Number.isNaN(value)) return ''
  const places = precision ? Number(value.toFixed(precision)) : Math.trunc(value)
  return Math.min(Math.max(places, min), max).toFixed(precision)
}
/** What the member has left: the end that was typed last gives way to the other one. */
export function settledRange(field: FilterField, value: unknown, at: 0 | 1): [string, string] {
  const range = ends(value)
  range[at] = readBound(range[at], field)
  if (range[0] && range[1] && Number(range[0]) > Number(range[1])) range[at] = range[1 - at]!
  return range
}

/** Ranges of which one end is missing. */
export const unfinished = (fields: FilterField[], values: FilterValues): string[] =>
  fields.filter(({ key, isRange }) => isRange && ends(values[key]).filter(Boolean).length === 1).map(({ key }) => key)

/** What is sent: nothing that stands empty, a range emptied again included. */
export const givenValues = (values: FilterValues): FilterValues =>
  Object.fromEntries(
    Object.entries(values).filter(
      ([, value]) => !isEmptyValue(value) && !(Array.isArray(value) && value.every((end) => isEmptyValue(end))),
    ),
  )

/** One choice at most: what another one asked for goes. */
export function choose(field: FilterField, values: FilterValues, value: string): FilterValues {
  const next = { ...values }
  for (const { sets = {} } of field.options ?? []) for (const code of Object.keys(sets)) delete next[code]
  const option = field.options?.find((one) => one.value === value)
  return { ...next, ...option?.sets, [field.key]: option?.value ?? '' }
}
