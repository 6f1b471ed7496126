import type { ApiInfo, ConditionGroup, I18nText, PageAction, ParamsConfig, ValuePath } from '@/contracts/lowCode'
import type { CriteriaConfig, FilterCriterion } from '../../core/lists/query'
import type { ListRow, ListSource } from '../../core/lists/useListSource'
import type { FieldDescriptor } from '../../core/values/display'

/** One thing that members search by. */
export interface SearchCriterion {
  id: string
  /** Under which a page interface takes it; both ends of a range of dates. */
  queryCode?: string
  queryLeftCode?: string
  queryRightCode?: string
  /** "drop": one of the options; "dateRange". */
  currentType?: string
  fieldAttr?: FieldDescriptor
  label?: string
  labelI18n?: I18nText
  default?: unknown
  objectList?: SearchOption[]
  dynamicShow?: boolean | number
  dynamicShowRules?: ConditionGroup
  /** The operator. */
  queryRelation?: string
  allI18n?: I18nText
  /** Options show how many records they have: the answer holds the numbers under `countQuery`. */
  isCount?: boolean | number
  interfaceInfo?: ApiInfo
  paramsConfig?: ParamsConfig
  countQuery?: string
}
export interface SearchOption {
  label?: string
  labelI18n?: I18nText
  value?: unknown
  default?: boolean | number
  rules?: CriteriaConfig
}

interface ClusterTab {
  id: string
  label?: string
  labelI18n?: I18nText
  customFileterConfig?: CriteriaConfig
  searchCriteria?: FilterCriterion[]
  paramsConfig?: ParamsConfig
  isCount?: boolean | number
}

export interface StageConfig {
  interfaceInfo: ApiInfo
  /** The stages' fields are named "<code>-id" and so on. */
  gradeObjectCode: string
  stageNameFieldItem: { code: string }
  /** The field of a record that holds its stage. */
  stageNameCode: string
  learnByStage?: boolean | number
  learnByStageValue?: unknown
  stageGradeConfig?: {
    interfaceInfo: ApiInfo
    businessFieldItem: { code: string }
    studentFieldItem: { code: string }
    businessRelateField: ValuePath
    studentRelateField: ValuePath
    stageFieldCode: string
    gradeFieldCode: string
  }
}

/** A text, state, progress or range of dates on a card. */
export interface CardField extends FieldDescriptor {
  id?: string
  type?: 'TEXT' | 'STATE' | 'PROGRESS_BAR' | 'DATE_RANGE'
  /** The field of the record; of a range the second one too. */
  code: string
  endCode?: string
  color?: string
  width?: number | string
  showTitle?: boolean | number
  label?: string
  labelI18n?: I18nText
  statusStyle?: string
  unitI18n?: I18nText
  clickAction?: { eventType: string; actions?: PageAction[] }[]
}
export interface CardLook {
  image?: { imgSwitch?: boolean | number; imgCode?: string; subText?: CardField }
  titleConfig?: CardField[]
  extConfig?: { key: string; value: CardField[] }[]
  /** At the right edge. */
  status?: CardField
}

export interface ActivityListSettings extends ListSource {
  searchCriteria?: SearchCriterion[]
  /** 1: tabs, 2: stages. */
  isDataClustering?: number
  dataClustering?: ClusterTab[]
  groupByStage?: StageConfig
  dataObjectConfig?: { customFileterConfig?: CriteriaConfig; useCustomFilter?: boolean }
  showPagination?: boolean | number
  pageSize?: number
  /** 2: more at the bottom; else turned page by page. */
  paginationType?: number
  sortConfig?: { key: string; label?: string; labelI18n?: I18nText; up?: unknown; down?: unknown }[]
  textView?: CardLook
}

export interface ActivityRow extends ListRow {
  /** Address of its picture. */
  imgSrc?: string
  /** Of the page that it came with. */
  currentIndex?: number
  stage_id_static?: string | number
}
