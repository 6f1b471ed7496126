/*
 * Turns the configured search criteria into the fields of a filter form, and into the values it
 * starts with. The same switch, isObject, runs through both: a data object is searched by the
 * conditions behind an option, a page interface by the option's plain value. Keys must agree
 * between the two functions, or a default would not find its field.
 */
import { t } from '@/common/i18n/i18n'
import { fieldSettings, type FilterField, type FilterValues } from '../../core/lists/filterFields'
import { criteriaOf, fixedValues } from '../../core/lists/query'
import { getI18nAttr, getI18nText } from '../../core/texts'
import type { SearchCriterion, SearchOption } from './activityList.types'

/** How many records an option has, by its value. */
export type OptionCounts = Record<string, unknown>
const MOST = 99
/**
 * A count that is missing, zero or no number leaves the text bare. Above 99 it is capped: 120
 * gives "99+", while 99 stays "99".
 */
export function withCount(text: string, count: unknown): string {
  const number = Number(count)
  return number ? text + t('mrl.inBrackets', [number > MOST ? `${MOST}+` : number]) : text
}

/**
 * An empty queryCode is passed over like a missing one; then comes the field's own code, and the
 * id last.
 */
const keyOf = ({ id, queryCode, fieldAttr }: SearchCriterion) =>
  queryCode || String((fieldAttr as { code?: string } | undefined)?.code ?? id)
const labelOf = (option: SearchOption) => getI18nAttr({ ...option }, 'label')

/** Data objects take what an option stands for, page interfaces its value. */
const choiceOf = (criterion: SearchCriterion, isObject: boolean, counts: OptionCounts = {}): FilterField => ({
  key: isObject ? criterion.id : keyOf(criterion),
  label: getI18nAttr({ ...criterion }, 'label'),
  kind: 'choice',
  all: getI18nText(criterion.allI18n),
  options: (criterion.objectList ?? []).map((option) => ({
    value: isObject ? labelOf(option) : String(option.value ?? labelOf(option)),
    text: withCount(labelOf(option), counts[String(option.value)]),
    sets: isObject ? fixedValues(criteriaOf(option.rules)) : undefined,
  })),
})

export function searchFields(
  criterion: SearchCriterion,
  isObject: boolean,
  counts: OptionCounts | undefined,
): FilterField[] {
  const { currentType, fieldAttr = {}, queryLeftCode, queryRightCode, queryRelation } = criterion
  if (currentType === 'drop') return [choiceOf(criterion, isObject, counts)]
  const label = getI18nAttr({ ...criterion }, 'label')
  const settings = fieldSettings(fieldAttr)
  if (currentType !== 'dateRange')
    return [
      { ...settings, key: keyOf(criterion), label, isRange: queryRelation === 'between' && settings.kind !== 'text' },
    ]
  const time = { ...settings, kind: 'time' as const, format: settings.format ?? 'YYYY-MM-DD' }
  if (isObject) return [{ ...time, key: keyOf(criterion), label, isRange: true }]
  // A page interface takes the two ends under separate names, so one criterion becomes two fields.
  // An end without a code is dropped, as nothing could be sent for it.
  return [
    { ...time, key: queryLeftCode ?? '', label: t('mrl.lowCode.from', { label }) },
    { ...time, key: queryRightCode ?? '', label: t('mrl.lowCode.until', { label }) },
  ].filter(({ key }) => key)
}

/** Everything that a field may ask for. */
export const codesOf = ({ key, options = [] }: FilterField): string[] => [
  key,
  ...options.flatMap(({ sets = {} }) => Object.keys(sets)),
]

/** What a list is searched for before anybody has chosen. */
export function getDefaultSearch(criteria: SearchCriterion[], isObject: boolean): FilterValues {
  // Just undefined and the empty text count as no default, so 0 and false are searched for.
  if (!isObject)
    return Object.fromEntries(
      criteria
        .filter((criterion) => criterion.default !== undefined && criterion.default !== '')
        .map((criterion) => [keyOf(criterion), criterion.default]),
    )
  const options = criteria.flatMap(({ id, currentType, objectList = [] }) =>
    currentType === 'drop' ? objectList.filter((option) => option.default).map((option) => [id, option] as const) : [],
  )
  // The label stands under the criterion's id, next to the values that its rules fix. Where two
  // default options set the same code, the later one wins.
  return Object.assign(
    {},
    ...options.map(([id, option]) => ({
      [id]: getI18nText(option.labelI18n, option.label),
      ...fixedValues(criteriaOf(option.rules)),
    })),
  ) as FilterValues
}
