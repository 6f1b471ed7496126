import { t } from '@/common/i18n/i18n'
import type { CompAttr } from '@/contracts/lowCode'
import { isEmptyValue } from '../values/paths'
import { ownSettings } from './rules'

export interface NumberLimits {
  min?: number
  max?: number
  precision: number
}

const limit = (...values: unknown[]) => {
  const given = values.find((value) => !isEmptyValue(value) && Number.isFinite(Number(value)))
  return given === undefined ? undefined : Number(given)
}

/** The bounds of a number field, of which 0 is one, and how many places it has after the point. */
export function numberLimits(attr: CompAttr, limitOf: (type: string) => unknown): NumberLimits {
  const own = ownSettings(attr)
  const isWhole = attr.fieldDetail?.dataType === 'INTEGER'
  return {
    min: limit(limitOf('MIN_VALUE'), attr.min, own.min),
    max: limit(limitOf('MAX_VALUE'), attr.max, own.max),
    precision: limit(attr.precision, own.precision) ?? (isWhole ? 0 : 2),
  }
}

/** What is wrong with a number that no rule has judged. */
export function numberFault(value: unknown, { min, max }: NumberLimits): string | undefined {
  if (isEmptyValue(value)) return undefined
  const number = Number(value)
  if (Number.isNaN(number)) return t('mrl.lowCode.noNumber')
  if (max !== undefined && number > max) return t('mrl.lowCode.most', { limit: max })
  return min !== undefined && number < min ? t('mrl.lowCode.least', { limit: min }) : undefined
}

/** What stays of what is typed where numbers below zero are allowed. */
export function signedText(typed: string, precision: number): string {
  const [, sign = '', whole = '', point = '', places = ''] =
    /^(-?)(\d*)([.．。]?)(\d*)/.exec(typed.replace(/[−－]/g, '-').trim()) ?? []
  return `${sign}${whole}${precision && point ? `.${places.slice(0, precision)}` : ''}`
}
/** The number in it, also while it is being written; a sign alone is a fault that the member has to see. */
export const numberIn = (text: string): number | string | null =>
  /\d/.test(text) ? Number(text) : text.startsWith('-') ? text : null
