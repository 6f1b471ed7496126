export type FilterValue = number | string

export interface FilterOption {
  name: string
  /** Compared strictly with the group's `filterValue`: 2 is not "2". Queries of an address are texts, so turn them into numbers first. */
  value: FilterValue
  /** Stands for all values of its group: the chip adds the group's title. */
  isShowAll?: boolean | number
  hide?: boolean | number
}

/** A question of the filter box; a page hands in a list of them. */
export interface FilterGroup {
  title: string
  /** The key under which the choice is reported. */
  paramName: string
  /** What is chosen; at first the default. */
  filterValue: FilterValue
  /** A slot of the page with controls of its own, under the title. */
  slotName?: string
  items?: FilterOption[]
}

export interface FilterChip {
  name: string
  value: FilterValue
  paramName: string
}

/** The choice of a group with the words for its chip; both are empty where the value fits no choice. */
export function choiceOf({ title, paramName, filterValue, items = [] }: FilterGroup, isEnglish: boolean): FilterChip {
  const option = items.find(({ value }) => value === filterValue)
  if (!option) {
    if (items.some(({ value }) => String(value) === String(filterValue)))
      console.warn(`filter "${paramName}": ${JSON.stringify(filterValue)} fits a choice but for its type`)
    return { name: '', value: '', paramName }
  }
  return {
    name: option.isShowAll ? `${option.name}${isEnglish ? ' ' : ''}${title}` : option.name,
    value: option.value,
    paramName,
  }
}
