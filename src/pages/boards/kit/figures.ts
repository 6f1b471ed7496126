import { numberWithUnit } from '@/common/format/numbers'
import type { Figure, LabelValues } from '../boards.types'

/** The figure format of every board: few characters. Texts such as "12.35%" stay as they are. */
export const numberFormatData = (figure: Figure): string => numberWithUnit(figure) || '0'

/** Every digit: what a tap on a chart tells. */
export function exact(value: unknown): string {
  if (value === undefined || value === null || value === '') return '-'
  const [whole = '', rest] = String(value).split('.')
  const grouped = /^-?\d+$/.test(whole) ? whole.replace(/\B(?=(\d{3})+$)/g, ',') : whole
  return rest === undefined ? grouped : `${grouped}.${rest}`
}

/** 0.12345 reads 12.35%. */
export const toPercent = (ratio?: number): string => `${Number(((ratio ?? 0) * 100).toFixed(2))}%`

/** "85.5%" and 90 as numbers to chart. */
export const toNumber = (figure: Figure): number => Number.parseFloat(String(figure).replace('%', '')) || 0

/** Each record has one field: its name is the label. */
export const readLabels = (records: LabelValues = []): { name: string; value: number }[] =>
  records.flatMap((record) => Object.entries(record).map(([name, value]) => ({ name, value: toNumber(value) })))

export const cut = (text = '', length = 5): string => (text.length > length ? `${text.slice(0, length)}...` : text)

/** About how wide a text is in a chart, in px: other scripts than ours take twice the room. */
export const widthOf = (text: string): number => text.replace(/[^\x00-\xff]/g, '__').length * 6

/** A name in what a tap tells: it fits on the smallest phone, and holds none of the chart's own marks. */
export const toldName = (name = ''): string =>
  cut(name.replace(/[{}|]/g, ' '), widthOf(name) > name.length * 9 ? 17 : 32)
