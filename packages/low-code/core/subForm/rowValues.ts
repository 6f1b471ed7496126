import { toRaw } from 'vue'
import { plainText } from '@/common/html/markupText'
import { randomId } from '@/common/randomId'
import { readText } from '@/common/stored'
import type { PageComponent } from '@/contracts/lowCode'
import { isAttachmentTable, readAttachments, toAttachmentTableValue } from '../field/attachments'
import { getI18nText } from '../texts'
import { dateForm, number2string, string2number } from '../values/dates'
import { settingsOf } from '../values/display'
import { LONGEST } from '../values/params'
import { isEmptyValue, isRecord } from '../values/paths'
import type { ObjectField, SubTableRow } from './subForm.types'

/* The service keeps a row by plain values. The page holds its references as records, and gives back what it hasn't touched. */

type StoredRow = Record<string, unknown>
/** A picture's path stands beside its id. */
export const pathCode = (code: string) => code.replace(/Id$/, 'Path')
export const inner = (value: unknown): Record<string, unknown> =>
  isRecord(value) && isRecord(value.detail) ? value.detail : {}
const asFileField = (field: ObjectField) => ({ compAttr: { fieldDetail: field } }) as unknown as PageComponent

const isPicture = ({ dataType }: ObjectField) => dataType === 'PICTURE'
/** Whether the value holds several references. */
export function isSeveral(field: ObjectField): boolean {
  const { picNum, associatedType } = settingsOf(field)
  if (isPicture(field)) return Number(picNum) !== 1
  return field.dataType === 'FILE' || (field.dataType === 'ASSOCIATION' && associatedType !== 'ONE_TO_ONE')
}
const isReference = ({ dataType }: ObjectField) => ['FILE', 'PICTURE', 'ASSOCIATION'].includes(dataType ?? '')

const nowhere = () => ({ latitude: null, longitude: null, text: '', extra: '' })
function placeOf(value: unknown) {
  const place = typeof value === 'string' ? readText<unknown>(value, null) : value
  if (!isRecord(place)) return nowhere()
  return {
    ...place,
    extra: typeof place.extra === 'string' ? readText<unknown>(place.extra, place.extra) : place.extra,
  }
}
/** With all its places, but never fewer than are stored. */
function decimalOf(value: unknown, field: ObjectField): unknown {
  const fixed = Number(value).toFixed(Number(settingsOf(field).precision ?? 2))
  return Number(fixed) === Number(value) ? fixed : String(value)
}

/** One value as the page holds it. What is in that form already stays. */
export function toRowValue(field: ObjectField, value: unknown, row: StoredRow = {}): unknown {
  const { code, dataType } = field
  if (isRecord(value) && ('detail' in value || 'ids' in value)) return value
  if (isReference(field)) {
    if (dataType !== 'ASSOCIATION' && isAttachmentTable(asFileField(field))) return readAttachments(value)
    if (isSeveral(field)) return { detail: [], ids: value }
    if (isPicture(field) && code.endsWith('Path')) return { detail: { path: value } }
    return {
      detail: { id: value, ...(isPicture(field) && code.endsWith('Id') && { path: row[pathCode(code)] ?? '' }) },
    }
  }
  switch (dataType) {
    case 'RICH_TEXT': {
      const html = String(value ?? '')
      return { detail: { html, text: row[`${code}Text`] || (html && plainText(html)) } }
    }
    case 'CHECK':
      return typeof value === 'string' && value ? value.split(',') : value
    case 'LOGICAL':
      return typeof value === 'boolean' ? String(value) : value
    case 'DECIMAL':
      return isEmptyValue(value) ? '' : decimalOf(value, field)
    case 'GEOGRAPHIC_LOCATION':
      return placeOf(value)
    default:
      return value
  }
}

/** Rows that have neither an id nor a key get one for as long as they stand. */
const ownKeys = new WeakMap<object, string>()
function keyOf(row: StoredRow): string {
  const key = ownKeys.get(toRaw(row)) ?? randomId()
  ownKeys.set(toRaw(row), key)
  return key
}

/** A row keeps what no field shows, such as its id. */
function toRow(row: StoredRow, fields: ObjectField[]): SubTableRow {
  const own = Object.fromEntries(
    fields.filter(({ code }) => code in row).map((field) => [field.code, toRowValue(field, row[field.code], row)]),
  )
  return { ...row, ...own, customId: String(row.id || row.customId || keyOf(row)) }
}
export const toRows = (rows: unknown, fields: ObjectField[]): SubTableRow[] =>
  (Array.isArray(rows) ? (rows as unknown[]) : []).filter(isRecord).map((row) => toRow(row, fields))

/** Options by their codes; the rows of a table in the row stay rows. */
const textOfList = (value: unknown) => (Array.isArray(value) && !value.some(isRecord) ? value.join(',') : value)
/** One value of a row as the service takes it, under its code and what belongs to that. */
function toStoredValue(field: ObjectField, value: unknown): StoredRow {
  const { code, dataType } = field
  if (Array.isArray(value) && !value.length && dataType !== 'CHECK') return { [code]: value }
  if (!isRecord(value)) return { [code]: textOfList(value) }
  if (dataType === 'GEOGRAPHIC_LOCATION') return { [code]: JSON.stringify(value) }
  if (dataType === 'RICH_TEXT') return { [code]: inner(value).html ?? '', [`${code}Text`]: inner(value).text ?? '' }
  if (dataType !== 'ASSOCIATION' && isReference(field) && isAttachmentTable(asFileField(field)))
    return { [code]: toAttachmentTableValue(value) }
  if ('ids' in value) return { [code]: value.ids ?? null }
  if (!('detail' in value)) return { [code]: value }
  const { id = null, path = null } = inner(value)
  if (isPicture(field) && code.endsWith('Path')) return { [code]: path }
  return { [code]: id, ...(isPicture(field) && code.endsWith('Id') && { [pathCode(code)]: path }) }
}
/** Rows as the service takes them. A value that still reads as it did when it came (`before`) goes back as it came. */
export function toStoredRows(rows: unknown, fields: ObjectField[], before?: unknown): unknown {
  if (!Array.isArray(rows)) return rows
  const known = new Map(
    (Array.isArray(before) ? (before as unknown[]) : []).filter(isRecord).map((row) => [row.id, row]),
  )
  return (rows as SubTableRow[]).map(({ customId: _key, ...row }) => {
    const old = row.id ? known.get(row.id) : undefined
    const isUntouched = (field: ObjectField) =>
      old && JSON.stringify(toRowValue(field, old[field.code], old)) === JSON.stringify(row[field.code])
    const store = (field: ObjectField) =>
      isUntouched(field) ? { [field.code]: old![field.code] ?? null } : toStoredValue(field, row[field.code])
    // A copy of the row has lost the names of what is empty: the service would keep what was there.
    const empty = Object.fromEntries(Object.keys(old ?? {}).map((code) => [code, null]))
    return Object.assign(empty, row, ...fields.filter(({ code }) => code in row).map(store)) as StoredRow
  })
}

/** A new row, with what its fields begin with. */
export function emptyRow(fields: ObjectField[]): SubTableRow {
  const first = (field: ObjectField): unknown => {
    const { dataType, defaultValue, defaultValueI18n: i18nKey, valueI18n, customCompAttr } = field
    if (dataType === 'SHORT_TEXT' || dataType === 'LONG_TEXT')
      return getI18nText(valueI18n ?? { i18nKey, zhCn: String(defaultValue ?? '') })
    if (dataType === 'FILE') return { detail: [], ids: '' }
    if (dataType === 'ASSOCIATION') {
      const isShown = ['MEMBER', 'ORG'].includes(settingsOf(field).template ?? '') && customCompAttr?.showDefault
      return { ...(isSeveral(field) ? { detail: [], ids: '' } : { detail: {} }), ...(isShown && { showDefault: true }) }
    }
    if (['REFERENCE', 'STATISTICS', 'AUTO_NUMBER'].includes(dataType ?? '')) return ''
    return toRowValue(field, defaultValue)
  }
  return { customId: randomId(), ...Object.fromEntries(fields.map((field) => [field.code, first(field)])) }
}

/** What a record points at, or says. */
export function pointedAt(value: unknown): unknown {
  if (isRecord(value) && 'ids' in value) return value.ids
  const { id, html, path } = inner(value)
  return id ?? html ?? path
}

/** What the page of a row is given of one value. */
export function plainValue(value: unknown): unknown {
  if (!isRecord(value)) return textOfList(value)
  if ('ids' in value || 'detail' in value) return pointedAt(value)
  if ('latitude' in value) return { ...value, extra: JSON.stringify(value.extra ?? '') }
  return value
}

/** A plain value that comes back from that page, as the row holds it. */
export function fromPlainValue(field: ObjectField, value: unknown): unknown {
  const { dataType = '' } = field
  const { format } = settingsOf(field)
  if (Array.isArray(value) && value.some(isRecord)) return value
  if (isReference(field) && isSeveral(field)) {
    const ids = Array.isArray(value)
      ? value.map(String)
      : String(value ?? '')
          .split(',')
          .filter(Boolean)
    return { detail: ids.map((id) => ({ id })), ids: ids.join(',') }
  }
  if (dataType === 'DATE' || dataType === 'TIME') {
    if (isEmptyValue(value) || Number.isNaN(string2number(value))) return value
    return number2string(string2number(value), dateForm(format, dataType === 'DATE' ? undefined : 'HH:mm:ss'))
  }
  const most = LONGEST[dataType]
  if (most) return isEmptyValue(value) ? value : [...String(value)].slice(0, most).join('')
  if (dataType === 'INTEGER') return isEmptyValue(value) ? null : Number(value)
  return toRowValue(field, value)
}
