/*
 * Describes what a card list holds as a tree of labelled, typed entries for whoever picks a value.
 * `partCompData` takes the first list of `childList` as the card's template, turns its components
 * into fields through `fieldOf`, and hangs them below one row entry, which stands under both the
 * full data and the ticked rows. A nested card list contributes its own `definedSaaSData`, so that
 * has to be set before the outer list is described.
 */
import { collectDataComponents } from '../../core/components'
import type { PageComponent } from '@/contracts/lowCode'
import type { CardListSettings } from './cardList.types'

/** One entry of what a component says it holds, for whoever picks a value path. */
export interface ValueShape {
  label: string
  code: string
  dataType: string
  attrVals?: unknown
  rules?: unknown
  isRequired?: number
  children?: ValueShape[]
}

function fieldOf({ compName, compAttr }: PageComponent, list: CardListSettings): ValueShape | undefined {
  const { uid, labelI18n, label, ruleType, customDetail, fieldDetail, rules } = compAttr
  const named = { label: labelI18n?.zhCn || label || '<未命名>', code: uid }
  if (compName === 'card-list')
    return { ...named, dataType: 'OBJECT', children: compAttr.definedSaaSData as ValueShape[] | undefined }
  const binding =
    list.dataSource === 'dataObject' ? list.fieldList?.find(({ rightValue }) => rightValue === uid) : undefined
  // A binding of the data object wins over the component's own detail. In the last case
  // `fieldDetail` is spread last, so its `rules`, if it has any, replace those of the component.
  const own = binding ?? (ruleType === 'customDetail' ? customDetail : { rules, ...fieldDetail })
  // Without a data type there is no entry: `partCompData` turns the undefined into an empty list,
  // and the component drops out.
  return own?.dataType
    ? { ...named, dataType: own.dataType, attrVals: own.attrVals ?? {}, rules: own.rules }
    : undefined
}

/** `definedSaaSData` of a card list: its records by the components of the card, what is ticked, and how many there are. */
export function partCompData(list: CardListSettings): ValueShape[] {
  const template = (list.childList?.[0] ?? []).filter(({ compName }) => compName !== 'position-container')
  const fields = collectDataComponents(template, undefined, 2).flatMap((component) => fieldOf(component, list) ?? [])
  const rows = (): ValueShape[] => [
    {
      label: '每行数据',
      code: 'item',
      dataType: 'OBJECT',
      attrVals: {},
      children: [{ dataType: 'SHORT_TEXT', code: 'id', label: '当前项id', isRequired: 1 }, ...fields],
    },
  ]
  return [
    { label: '全部数据', code: 'data', dataType: 'ARRAY', children: rows() },
    { label: '勾选项的id集合', code: 'selectedRowKeys', dataType: 'SHORT_TEXT' },
    { label: '已选数据', code: 'selectedRows', dataType: 'ARRAY', children: rows() },
    { label: '数据总条数', code: 'totalDataLength', dataType: 'INTEGER' },
    { label: '已加载数据条数', code: 'loadedDataLength', dataType: 'INTEGER' },
    { label: '已选条数', code: 'selectedDataLength', dataType: 'INTEGER' },
  ]
}
