import type { ApiInfo, CompAttr, I18nText, ParamsConfig, ValuePath } from '@/contracts/lowCode'
import type { CardListFilterItem } from '../lists/filterFields'
import type { CriteriaConfig } from '../lists/query'

/** Where records of a data object are chosen from, and found again by their ids. */
export interface ModalTableConfig {
  dataSource?: 'dataObject' | 'interface'
  /** The list that members choose from. */
  interfaceInfo?: ApiInfo
  /** Records of given ids; without it the list is asked. */
  searchInterfaceInfo?: ApiInfo
  paramsConfig?: ParamsConfig
  /** Where the records stand in an answer; the first key means the answer itself. */
  tableColSet?: { key?: string[] }
  dataObjectConfig?: { useCustomFilter?: boolean; customFileterConfig?: CriteriaConfig }
  filterConfig?: CardListFilterItem[]
}

/** "MEMBER": people, "ORG": departments, anything else: records of a data object. */
export type Template = 'MEMBER' | 'ORG' | (string & {})

/** What a field that points at other things is set to. */
export interface SelectorSettings {
  template?: Template
  associatedType?: string
  /** 1: several. */
  type?: number
  isAuth?: number | boolean
  rootOrganization?: ValuePath
  showDisabledPersonnel?: number | boolean
  showDisabledApartment?: number | boolean
  /** The field by which a record is called. */
  showField?: string
  modalTableConfig?: ModalTableConfig
  limitCount?: number
  label?: string
  labelI18n?: I18nText
}
export type SelectorAttr = Partial<CompAttr> & SelectorSettings
