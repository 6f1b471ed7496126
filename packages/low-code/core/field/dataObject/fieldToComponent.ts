/*
 * Makes the component that edits a field of a data object. The field's type of data, or for an
 * association its template, names the kind of component; the matching record is copied, and its
 * attributes are overlaid first with those that all components share and then with those of its
 * converter. A field without a matching kind or record gives undefined, which callers must filter
 * out.
 */
import { randomId } from '@/common/randomId'
import { readText } from '@/common/stored'
import type { CompAttr, PageComponent } from '@/contracts/lowCode'
import { copy } from '../../values/copy'
import { converters, plain, rulesIn, settingsIn, type Converter } from './converters'
import type { ComponentRecord, DataField, Scene } from './dataField.types'
import { objectSelection } from './objectSelection'

/** Which kind of component edits a type of data. */
const KINDS: Record<string, string | undefined> = {
  SHORT_TEXT: 'input',
  AUTO_NUMBER: 'input',
  LONG_TEXT: 'text_area',
  RICH_TEXT: 'quill-editor',
  INTEGER: 'number',
  DECIMAL: 'number',
  LOGICAL: 'switch',
  DATE: 'datetime',
  TIME: 'timeselect',
  RADIO: 'radio',
  CHECK: 'checkbox',
  FILE: 'uploadfile',
  PICTURE: 'uploadimg',
}
/** An association goes by what it names. */
const TEMPLATES: Record<string, string | undefined> = {
  MEMBER: 'personnel',
  ORG: 'apartment',
  CUSTOM: 'object-selection',
  EXT: 'object-selection',
}
const convertersOf: Record<string, Converter> = { ...converters, 'object-selection': objectSelection }

/** What all components take from their field. */
function commonAttributes(field: DataField, { scene }: Scene): CompAttr {
  const rules = rulesIn(field)
  // A REQUIRED rule alone isn't enough: its value must read as 1 or true, as a number, a boolean
  // or text. Any other value gives 0.
  const required = rules.find(({ type }) => type === 'REQUIRED')
  // The uid is new on every call, so converting the same field twice gives two different
  // components.
  return {
    uid: randomId().replace(/-/g, '').slice(0, 8),
    label: field.label,
    labelI18n: field.labelI18n,
    showLabel: true,
    operator: 'show',
    editType: scene === 'view' ? 'showText' : 'edit',
    ruleType: 'fieldDetail',
    field: field.code,
    fieldDetail: { ...field, attrVals: settingsIn(field) },
    rules,
    required: Number(String(required?.value) === '1' || String(required?.value) === 'true'),
    requiredMessage: required?.message,
  }
}

/** The component that edits a field of a data object; undefined where there is none. */
export function fieldToComponent(
  field: DataField,
  components: ComponentRecord[],
  scene: Scene = { scene: 'create' },
): PageComponent | undefined {
  const kind = field.dataType === 'ASSOCIATION' ? TEMPLATES[String(settingsIn(field).template)] : KINDS[field.dataType]
  const found = components.find(({ compName }) => compName === kind)
  if (!found) return undefined
  // The records are shared by all fields, so each component gets a copy that can be changed
  // without touching the others.
  const record = copy(found)
  const compAttr = typeof record.compAttr === 'string' ? readText<object>(record.compAttr, {}) : record.compAttr
  // The converter gets the attributes already parsed, since some converters read apis and events
  // from them.
  const own = (convertersOf[kind!] ?? plain)(field, { ...record, compAttr: compAttr as CompAttr }, scene)
  return { ...record, compAttr: { ...compAttr, ...commonAttributes(field, scene), ...own } }
}
