import type { ConditionGroup, EventBinding, I18nText, PageComponent } from '@/contracts/lowCode'
import type { CardListFilterItem } from '../../core/lists/filterFields'
import type { CriteriaConfig } from '../../core/lists/query'
import type { ListSource } from '../../core/lists/useListSource'
import type { FieldDescriptor } from '../../core/values/display'
import type { ColumnSettings } from '../../core/view/columns'
import type { ValuePath } from '@/contracts/lowCode'

/** Which component of the card shows which field of the data object. */
interface FieldBinding extends FieldDescriptor {
  code: string
  /** Uid of the component. */
  rightValue?: string
}

/** A button that a card shows when it is swiped to the left. */
export interface SwipeOperation {
  id?: string
  label?: string
  labelI18n?: I18nText
  type?: string
  authType?: number | string
  isShowByRule?: boolean | number
  rules?: ConditionGroup
  /** Asks first. */
  required?: boolean | number
  requiredText?: string
  requiredTextI18n?: I18nText
  bindingInfo?: EventBinding[]
}
interface ListGroup {
  id?: string
  label?: string
  labelI18n?: I18nText
  customFileterConfig?: CriteriaConfig
}
export interface SortOption {
  key: string
  label?: string
  labelI18n?: I18nText
  /** What is sent for either direction. */
  up?: unknown
  down?: unknown
}

export interface CardListSettings extends ListSource, ColumnSettings {
  dataObjectConfig?: {
    mainCode?: string
    useCustomFilter?: boolean
    customFileterConfig?: CriteriaConfig
    useLinkTable?: boolean
    linkTableConfig?: { customCriterion?: LinkCriterion[] }[]
  }
  openInterfaceBind?: boolean
  fieldList?: FieldBinding[]
  childList?: PageComponent[][]
  rowLength?: number
  colLength?: number
  /** 3: everything at once. */
  paginationType?: number
  pageSize?: number
  /** 1: turned page by page, 2: more at the bottom. */
  pageStyle?: number
  setGroup?: boolean | number
  groupList?: ListGroup[]
  filterConfig?: CardListFilterItem[]
  sortConfig?: SortOption[]
  isOpenCheckMode?: boolean | number
  checkType?: 'single' | 'multiple'
  /** "2": the mark stands behind the card. */
  checkStyle?: string
  showSerialNumber?: boolean | number
  itemSwipeLeftOperatorConfig?: SwipeOperation[]
  cardTitleI18n?: I18nText
  hasViewMore?: boolean | number
  viewMoreTagName?: string
  viewMoreTagNameI18n?: I18nText
  xMargin?: number
  yMargin?: number
}
interface LinkCriterion {
  leftType?: number
  leftFieldId?: ValuePath
  leftFieldCode: string
  operator?: string
}

/** A record by the uids of the card's components. */
export interface CardRecord {
  /** Of a row that the page holds maybe a number, as it came. */
  id: string | number
  [uid: string]: unknown
}
/** What a card list tells the rest of the page. */
export interface CardListValue {
  data?: CardRecord[]
  /** Joined by commas. */
  selectedRowKeys?: string
  selectedRows?: (CardRecord | { id: string })[]
  totalDataLength?: number
  loadedDataLength?: number
  selectedDataLength?: number
}
