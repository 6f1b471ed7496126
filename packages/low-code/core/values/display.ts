/*
 * Turns stored values into the text that members read, guided by the type and settings of their
 * field. The public function wraps the one that picks the format, so an error on the way ends as
 * "-" and a warning, not as a broken page. Values whose type has no format here come back
 * unchanged. Beside this stands a check for texts that a service has masked.
 */
import { t } from '@/common/i18n/i18n'
import { readText } from '@/common/stored'
import type { I18nText } from '@/contracts/lowCode'
import { getI18nText } from '../texts'
import { number2string, string2number } from './dates'
import { isRecord } from './paths'

interface Option {
  key?: string | number
  code?: string | number
  value?: string
  label?: string
  i18nConfig?: I18nText
  i18nTrueConfig?: I18nText
  i18nFalseConfig?: I18nText
}
interface FieldSettings {
  format?: string
  precision?: number | string
  options?: Option[]
  template?: string
  statisticsDataType?: string
  subAttrVal?: { precision?: number | string; format?: string }
  [field: string]: unknown
}
/** What the display of a value needs to know of its field. */
export interface FieldDescriptor {
  dataType?: string
  /** "statistics": a column of sums. */
  type?: string
  aggregateFields?: { scale?: number }[]
  attrVals?: FieldSettings | string
}

export const settingsOf = ({ attrVals }: Pick<FieldDescriptor, 'attrVals'>): FieldSettings =>
  typeof attrVals === 'string' ? readText(attrVals, {}) : (attrVals ?? {})

/**
 * A stored 0 counts as no time; otherwise it would read as a date in 1970.
 */
const NO_TIME = ['null', 'undefined', '0', '']
const decimals = (value: unknown, precision: unknown = 2) => Number(value ?? 0).toFixed(Number(precision ?? 2))
const timeText = (value: unknown, format?: string) =>
  NO_TIME.includes(String(value ?? '')) ? '-' : number2string(string2number(value), format) || '-'

/**
 * Takes one code or several joined by commas: with options for "a" and "b", "a,b" becomes both
 * labels. A code without an option stays as it is.
 */
function optionText(value: unknown, options: Option[] | undefined): unknown {
  if (!options?.length || value === null || value === undefined || Number.isNaN(value)) return value
  return String(value)
    .split(',')
    .map((part) => {
      // Compared as texts, so a stored 1 finds the key "1".
      const option = options.find(({ key, code }) => String(key) === part || String(code) === part)
      if (!option) return part
      const text = option.i18nConfig ?? option.i18nTrueConfig ?? option.i18nFalseConfig
      return (text && getI18nText(text)) || option.value || option.label || part
    })
    .join(t('mrl.comma'))
}

function formatted(value: unknown, field: FieldDescriptor): unknown {
  const { dataType, type, aggregateFields } = field
  const { format, precision, options, statisticsDataType, subAttrVal } = settingsOf(field)
  // Comes before the checks of the data type. Without `aggregateFields` this throws, and
  // `formatData` gives "-".
  if (type === 'statistics') return decimals(value, aggregateFields![0]!.scale)
  if ((dataType === 'DATE' || dataType === 'TIME') && field.attrVals) return timeText(value, format)
  if (dataType === 'CHECK' || dataType === 'RADIO' || dataType === 'LOGICAL') return optionText(value, options)
  // A statistic is formatted as the type of its result, but only where `subAttrVal` holds the
  // settings for it.
  const kind = dataType === 'STATISTICS' && subAttrVal ? statisticsDataType : dataType
  // `Number(null)` is 0, so null passes as a number: a decimal shows "0.00", while an integer
  // gives null back. Undefined is NaN and falls through to the end. An integer field that holds
  // 2.5 shows "2.50" rather than hiding the fraction.
  const isNumber = !Number.isNaN(Number(value))
  if (kind === 'INTEGER' && isNumber)
    return value === null || value === undefined || Number.isInteger(Number(value)) ? value : decimals(value)
  if (kind === 'DECIMAL' && isNumber)
    return decimals(value, dataType === 'STATISTICS' ? subAttrVal!.precision : precision)
  if (dataType === 'STATISTICS' && (kind === 'DATE' || kind === 'TIME')) return timeText(value, subAttrVal!.format)
  return value
}

/** A stored value as members read it; "-" where it doesn't fit its field. */
export function formatData(value: unknown, field: FieldDescriptor): unknown {
  try {
    return formatted(value, field)
  } catch (error) {
    console.warn('formatData error', value, error)
    return '-'
  }
}

/**
 * By the field's template; a text whose template has no entry here never counts as masked. The
 * patterns cover the whole text, so a stray "*" alone isn't enough.
 */
const MASKS: Record<string, RegExp> = {
  IDENTITY_SHORT_TEXT: /^\d{2}(\*{10}\d{3}|\*{13}\d{3}|\*{12}\d{2}[\dXx]|\*{13}\d{2}[\dXx])$/,
  MAIL_SHORT_TEXT: /^\w+\*+\w+@\w+([-.]\w+)*\.\w+([-.]\w+)*$/,
  CELL_PHONE_SHORT_TEXT: /^1[3-9]\d\*{4}\d{4}$/,
}
/** Whether a service has put "*" in place of the middle characters: such a text must never be stored. */
export const isMaskedValue = (value: unknown, field: FieldDescriptor | null | undefined): boolean =>
  typeof value === 'string' &&
  isRecord(field) &&
  field.dataType === 'SHORT_TEXT' &&
  Boolean(MASKS[settingsOf(field).template ?? '']?.test(value))
