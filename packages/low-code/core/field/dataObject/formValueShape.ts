/*
 * Describes which parts the value of a form or sub-form has, so that a path can be bound to them.
 * A form lists its components as they are laid out; a table first turns its fields into
 * components. Both then pass through entriesOf, which opens layouts and gives at most one entry
 * for a component. At the end the entries are returned flat, wrapped as one value, or wrapped as
 * rows beside their sums.
 */
import type { CompAttr, PageComponent } from '@/contracts/lowCode'
import type { ComponentRecord, DataField, ValueShape } from './dataField.types'
import { fieldToComponent } from './fieldToComponent'

interface Definition {
  renderMode?: string
  childList?: PageComponent[][]
  /** Of a sub-form that stands as a table. */
  showFields?: DataField[]
  statisticList?: { statisticName?: string; code: string; dataType?: string }[]
}

const LEFT_OUT = ['select-activity', 'activity-list']

function entryOf({ compAttr }: PageComponent, isTable: boolean): ValueShape[] {
  const { fieldDetail, definedSaaSData, customDetail } = compAttr
  // A column of a table goes by the code of its field, a component of a form by its uid.
  const { label, labelI18n, code } = (isTable ? (fieldDetail ?? {}) : { ...compAttr, code: compAttr.uid }) as CompAttr
  const name = { label: labelI18n?.zhCn ?? label, code: String(code) }
  // A location declares one shape rather than a list of parts, so it is taken whole; the name is
  // spread last and replaces its own label and code.
  if (definedSaaSData?.dataType === 'GEOGRAPHIC_LOCATION') return [{ ...definedSaaSData, ...name }]
  if (definedSaaSData) return [{ ...name, dataType: 'OBJECT', children: definedSaaSData as ValueShape[] }]
  // Without a data type from the field or from customDetail, the value can't be described and the
  // component is left out.
  const source = fieldDetail?.dataType ? fieldDetail : customDetail
  if (!source?.dataType) return []
  return [
    {
      ...name,
      attrVals: source.attrVals ?? (source === customDetail ? customDetail : undefined),
      dataType: source.dataType,
    },
  ]
}

const entriesOf = (components: PageComponent[], isTable: boolean): ValueShape[] =>
  components.flatMap((component) => {
    const { type, compName, compAttr } = component
    // A layout holds no value itself, so its children take its place, however deeply layouts are
    // nested.
    if (type === 'layout') return entriesOf((compAttr.childList ?? []).flat(), isTable)
    const isLeftOut = type !== 'form' || compAttr.field === 'bizCompFormInfo' || LEFT_OUT.includes(compName)
    return isLeftOut ? [] : entryOf(component, isTable)
  })

/** What the value of a form or a sub-form consists of, for whoever binds something to it. */
export function formValueShape(
  definition: Definition,
  components: ComponentRecord[],
  component?: PageComponent,
): ValueShape[] {
  const isForm = definition.renderMode === 'form' || component?.compName === 'form-component'
  // The sub-form's own attributes serve as the scene, which is how its dataObjects reach the
  // converters; without a component the default scene applies.
  const parts = isForm
    ? (definition.childList ?? []).flat()
    : (definition.showFields ?? [])
        .map((field) => fieldToComponent(field, components, component?.compAttr))
        .filter((part): part is PageComponent => Boolean(part))
  const entries = entriesOf(parts, !isForm)
  // This stands before the plain form because a form-component counts as a form too, but keeps its
  // entries under 'value'.
  if (component?.compName === 'form-component')
    return [{ label: '数据项', code: 'value', dataType: 'OBJECT', children: entries }]
  if (isForm) return entries
  const id: ValueShape = { label: '唯一标识', code: 'customId', dataType: 'SHORT_TEXT' }
  const row: ValueShape = { label: '数据项', code: 'subFormItem', dataType: 'OBJECT', children: [...entries, id] }
  return [
    { label: '数据表', code: 'subForm', dataType: 'ARRAY', children: [row] },
    ...(definition.statisticList ?? []).map(({ statisticName = '', code, dataType }) => ({
      label: `汇总-${statisticName}`,
      code,
      dataType,
    })),
  ]
}
