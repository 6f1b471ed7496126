import type { ApiInfo, Condition, Formula, ParamConfigItem, ParamsConfig, ValuePath } from '@/contracts/lowCode'
import { getFormulaValue } from '../formulas'
import { getValueByPath, isRecord, KIND, type ValueContext } from '../values/paths'
import { listOf } from '../values/storedList'

/* What lists and pickers ask their services: search values, sort and conditions, each under the code of a parameter. */

/** A condition of a list's query; `rightType` 0 and 1: a fixed value, 2: one of the page, 3: a formula. */
export interface FilterCriterion extends Condition {
  code: string
  paramsConfig?: ParamsConfig
}
/** Groups of criteria, as the designer stores them. */
export interface CriteriaConfig {
  subCriteria?: { subCriteria?: FilterCriterion[] }[]
}
export const criteriaOf = (config?: CriteriaConfig | null): FilterCriterion[] =>
  (config?.subCriteria ?? []).flatMap(({ subCriteria }) => subCriteria ?? [])

const PAGING = ['current', 'size']
/** Every parameter takes its value from the query under its own code; page and size keep theirs. */
export const boundByCode = (items: ParamConfigItem[] | string | null | undefined): ParamConfigItem[] =>
  listOf(items).map((item) =>
    PAGING.includes(String(item.code)) ? item : { ...item, assignType: 2, rightValue: [KIND.item, item.code] },
  )
export const reqConfig = ({ reqBody, reqParams }: Pick<ApiInfo, 'reqBody' | 'reqParams'>): ParamsConfig => ({
  body: boundByCode(reqBody),
  params: listOf(reqParams),
})

/** As many records as one request brings where a list has no pages. */
export const EVERYTHING = 9999

/** Paths that begin so name nothing of the page. */
const NOWHERE = 99
export const isOfPage = (path: unknown): boolean => Array.isArray(path) && Number(path[0]) !== NOWHERE
/** The criteria that take a value of the page. */
export const pageCriteria = (criteria: FilterCriterion[], withFormulas = false): FilterCriterion[] =>
  criteria.filter(
    ({ rightType, rightFieldPath }) =>
      (withFormulas && rightType === 3) || (rightType === 2 && isOfPage(rightFieldPath)),
  )

const parts = (text: string) => text.split(',')
const isOneOf = ({ operator }: FilterCriterion) => operator === 'in' || operator === 'notIn'

/** What the criteria ask for now, by code. */
export function criteriaValues(criteria: FilterCriterion[], context: ValueContext): Record<string, unknown> {
  const valueOf = (criterion: FilterCriterion) => {
    const value =
      criterion.rightType === 3
        ? getFormulaValue(criterion.rightFieldPath as Formula, context)
        : getValueByPath(context, criterion.rightFieldPath as ValuePath)
    return isOneOf(criterion) && typeof value === 'string' && value ? parts(value) : value
  }
  return Object.fromEntries(criteria.map((criterion) => [criterion.code, valueOf(criterion)]))
}

/** Asks for records without a value. */
export const NO_VALUE = 'thereMustUploadNull'
/** What a tab or group of a list is about: its fixed values, and those of the page. */
export const tabValues = (criteria: FilterCriterion[], context: ValueContext): Record<string, unknown> => ({
  ...criteriaValues(pageCriteria(criteria), context),
  ...fixedValues(criteria.filter(({ operator, rightType }) => operator === 'isNull' || Number(rightType ?? 0) < 2)),
})
/** Of the options that members choose from. */
export const fixedValues = (criteria: FilterCriterion[]): Record<string, unknown> =>
  Object.fromEntries(
    criteria.map(({ code, operator, rightValue }) => [code, operator === 'isNull' ? NO_VALUE : rightValue]),
  )

/** Two words joined by a comma ask for either. */
export const searchValues = (filter: Record<string, unknown>): Record<string, unknown> =>
  Object.fromEntries(
    Object.entries(filter).map(([code, value]) => [
      code,
      typeof value === 'string' && value.includes(',') ? parts(value) : value,
    ]),
  )

export interface SortInfo {
  key: string
  value: unknown
}
/** Data objects know their sorts by a longer name. */
export function sortValue({ key, value }: SortInfo, isDataObject: boolean): Record<string, unknown> {
  if (value === '' || value === null || value === undefined) return {}
  const isNumber = typeof value !== 'boolean' && String(value).trim() !== '' && Number.isFinite(Number(value))
  return { [isDataObject ? `sort_${key}` : key]: isNumber ? Number(value) : value }
}

/** The values that are asked with: a later record wins, and what nobody has chosen is left out. */
export const merged = (...values: Record<string, unknown>[]): Record<string, unknown> =>
  Object.fromEntries(
    Object.entries(Object.assign({}, ...values) as Record<string, unknown>).filter(
      ([, value]) => value !== '' && value !== null && value !== undefined,
    ),
  )

interface Asked {
  filter: Record<string, unknown>
  sort: SortInfo
  isDataObject: boolean
  conditions: FilterCriterion[]
  context: ValueContext
  /** Of the tab, group or stage that stands. */
  own?: Record<string, unknown>
}
/** What a list asks for: its conditions count more than what members search for, those of its tab count most. */
export const askedOf = ({
  filter,
  sort,
  isDataObject,
  conditions,
  context,
  own = {},
}: Asked): Record<string, unknown> =>
  merged(
    searchValues(filter),
    sortValue(sort, isDataObject),
    isDataObject ? criteriaValues(conditions, context) : {},
    own,
  )

/** What stands at the end of the keys of an answer; a key may be the record that names it. */
export const atKeys = (answer: unknown, keys: (string | { code?: string })[] | null | undefined): unknown =>
  (keys ?? []).reduce<unknown>((at, key) => {
    const name = typeof key === 'object' ? String(key.code) : key
    return isRecord(at) && Object.prototype.hasOwnProperty.call(at, name) ? at[name] : undefined
  }, answer)
