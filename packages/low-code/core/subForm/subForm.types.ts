import type { I18nText, PageComponent, ValuePath } from '@/contracts/lowCode'
import type { SelectorSettings } from '../references/selector.types'
import type { FieldDescriptor } from '../values/display'

/** A field of the detail object: a column, or only a value of each row. */
export interface ObjectField extends FieldDescriptor {
  code: string
  label?: string
  labelI18n?: I18nText
  required?: number
  hide?: boolean | number
  colWidth?: number | string
  lineWrap?: boolean | number
  defaultValue?: unknown
  defaultValueI18n?: string
  valueI18n?: I18nText
  customCompAttr?: { showDefault?: boolean }
  objectSelectorConfig?: Pick<SelectorSettings, 'modalTableConfig' | 'showField'>
}

/** Where the page of a row shows one of its fields. */
export interface SubPageFieldMapping {
  code: string
  from: ValuePath
  rightValue?: ValuePath
}

export interface StatisticDefinition {
  /** "customLineCount": the number of rows. */
  code: string
  showField?: string
  dataType?: string
  attrVals?: { precision?: number } | string
  nameI18n?: I18nText
  unitI18n?: I18nText
  statisticName?: string
}

export interface SubFormSettings {
  renderMode?: 'table' | 'tag' | (string & {})
  showFields?: ObjectField[]
  statisticList?: StatisticDefinition[]
  /** The association whose records the tags are. */
  tagModeShowField?: string
  subPageConfig?: { targetPage?: { id?: string | number }; fields?: SubPageFieldMapping[] }
  maxCount?: number
  maxCountMsgI18n?: I18nText
  requiredMsgI18n?: I18nText
  placeholderI18n?: I18nText
  placeholderTextI18n?: I18nText
  childList?: PageComponent[][]
}

/** A row as the page holds it: references with what is known of them, under `customId` a key of its own. */
export interface SubTableRow {
  customId: string
  [code: string]: unknown
}
/** With one entry for each statistic. */
export interface SubTableValue {
  subForm?: SubTableRow[]
  [statistic: string]: unknown
}
