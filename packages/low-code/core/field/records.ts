import { plainText } from '@/common/html/markupText'
import type { PageComponent } from '@/contracts/lowCode'
import { childrenOf } from '../components'
import { inner, pathCode, toRows, toStoredRows } from '../subForm/rowValues'
import { statisticsOf } from '../subForm/statistics'
import { dateForm, number2string, string2number } from '../values/dates'
import { settingsOf } from '../values/display'
import { isEmptyValue, isRecord } from '../values/paths'
import { isAttachmentTable, readAttachments, toAttachmentTableValue } from './attachments'

/* A record of a data object goes by field codes; a form keeps its values by the uids of its fields. */

export type FormValue = Record<string, unknown>
export type StoredRecord = Record<string, unknown>

const SUB_FORMS = ['sub-form-component', 'sub-form-app']

/** The components of a form at any depth; a sub-form has a record of its own. */
export const fieldsIn = (form: PageComponent): PageComponent[] =>
  childrenOf(form).flatMap((child) => [child, ...(SUB_FORMS.includes(child.compName) ? [] : fieldsIn(child))])

export const fieldCodeOf = ({ compAttr }: PageComponent): string =>
  String(compAttr.fieldDetail?.code ?? compAttr.fieldCode ?? '')

export const uid2fieldCode = (components: PageComponent[]): { uid: string; fieldCode: string }[] =>
  components
    .map((component) => ({ uid: component.compAttr.uid, fieldCode: fieldCodeOf(component) }))
    .filter(({ fieldCode }) => fieldCode)

const hasIds = ({ compAttr }: PageComponent) =>
  Boolean((compAttr.definedSaaSData as { code?: string }[] | undefined)?.some(({ code }) => code === 'ids'))
const isTable = ({ compAttr }: PageComponent) => ['table', 'tag'].includes(compAttr.renderMode)

interface Converter {
  /** What the field shows for what stands in the record under its code. */
  read: (value: unknown, component: PageComponent, code: string, record: StoredRecord) => unknown
  /** Entries of the record for the field's value; `before` is what stood there when it was read. */
  write: (value: unknown, component: PageComponent, code: string, before?: unknown) => StoredRecord
}

/** People, departments, objects, files: the record holds ids. */
const reference: Converter = {
  read(value, component) {
    if (isRecord(value)) return value
    if (isAttachmentTable(component)) {
      const files = readAttachments(value)
      return hasIds(component) ? files : { detail: files.detail[0] ?? {} }
    }
    return hasIds(component) ? { detail: [], ids: value } : { detail: { id: value } }
  },
  write(value, component, code) {
    if (isAttachmentTable(component)) return { [code]: toAttachmentTableValue(value) }
    if (!isRecord(value)) return { [code]: value }
    return { [code]: 'ids' in value ? value.ids : (inner(value).id ?? null) }
  },
}
const picture: Converter = {
  read(value, component, code, record) {
    if (isRecord(value) || hasIds(component)) return reference.read(value, component, code, record)
    if (code.endsWith('Path')) return { detail: { path: value } }
    const detail = inner(reference.read(value, component, code, record))
    return { detail: code.endsWith('Id') ? { ...detail, path: record[pathCode(code)] ?? '' } : detail }
  },
  write(value, component, code) {
    if (hasIds(component) || isAttachmentTable(component)) return reference.write(value, component, code)
    const { id = null, path = null } = inner(value)
    if (code.endsWith('Path')) return { [code]: path }
    return { [code]: id, ...(code.endsWith('Id') && { [pathCode(code)]: path }) }
  },
}
const richText: Converter = {
  read(value, _component, code, record) {
    if (isRecord(value)) return value
    const html = String(value ?? '')
    return { detail: { html, text: record[`${code}Text`] || (html && plainText(html)) } }
  },
  write(value, _component, code) {
    const { html = '', text = '' } = inner(value)
    return { [code]: html, [`${code}Text`]: text }
  },
}
const subForm: Converter = {
  read(value, component) {
    if (!isTable(component)) return saasValue2formValue(value as StoredRecord, component)
    const rows = toRows(value, component.compAttr.showFields ?? [])
    // As after a change: rules and formulas of the page may name the sums.
    return { subForm: rows, ...statisticsOf(component.compAttr.statisticList, rows) }
  },
  write(value, component, code, before) {
    if (isTable(component)) {
      const rows = (value as { subForm?: unknown } | undefined)?.subForm
      return { [code]: toStoredRows(rows, component.compAttr.showFields ?? [], before) }
    }
    const own = formValue2saasValue(value as FormValue, component, before as StoredRecord)
    // Like a row, it stays the record that it was.
    return { [code]: isRecord(before) && before.id ? { id: before.id, ...own } : own }
  },
}
/** The services take dates in the form of their field. */
const time = (otherwise: string): Converter => ({
  read: (value) => value,
  write(value, { compAttr }, code) {
    const at = string2number(value)
    const { format } = settingsOf(compAttr.fieldDetail ?? {})
    return { [code]: isEmptyValue(value) || Number.isNaN(at) ? null : number2string(at, dateForm(format, otherwise)) }
  },
})
const plain: Converter = { read: (value) => value, write: (value, _component, code) => ({ [code]: value }) }

const converters: Record<string, Converter | undefined> = {
  apartment: reference,
  'object-selection': reference,
  'object-selection-single': reference,
  'object-selection-multiple': reference,
  personnel: reference,
  uploadfile: reference,
  uploadimg: picture,
  'quill-editor': richText,
  'sub-form-component': subForm,
  'sub-form-app': subForm,
  datetime: time('YYYY-MM-DD HH:mm:ss'),
  timeselect: time('HH:mm:ss'),
}

/** A stored record as the form shows it; codes that no field binds are left out. */
export function saasValue2formValue(record: StoredRecord | null | undefined, form: PageComponent): FormValue {
  const value: FormValue = {}
  for (const component of record ? fieldsIn(form) : []) {
    const code = fieldCodeOf(component)
    // The request client reads a service's null as undefined: the field is empty, and its default doesn't return.
    if (code && code in record!)
      value[component.compAttr.uid] =
        (converters[component.compName] ?? plain).read(record![code] ?? null, component, code, record!) ?? null
  }
  return value
}

/** A field's value as the record takes it; `before` is the record as it was read. */
function toStored(component: PageComponent, value: unknown, before?: StoredRecord): StoredRecord {
  const code = fieldCodeOf(component)
  if (!code || value === undefined) return {}
  return (converters[component.compName] ?? plain).write(value, component, code, before?.[code])
}
export const formValue2saasValue = (
  value: FormValue | undefined,
  form: PageComponent,
  before?: StoredRecord,
): StoredRecord =>
  Object.assign(
    {},
    ...fieldsIn(form).map((field) => toStored(field, value?.[field.compAttr.uid], before)),
  ) as StoredRecord
