import { t } from '@/common/i18n/i18n'

/** What a list can be sorted by: those that the administrator chose, and all with their labels. */
export interface SortSetting {
  value?: string[]
  options?: { value: string; label?: string; labelI18nKey?: string }[]
}

/** "2-desc" sorts by field 2, the greatest first. */
export interface SortOption {
  id: string
  name: string
}
export const ASCENDING = 'asc'

const bothWays = (field: string, label: string): SortOption[] => [
  { id: `${field}-asc`, name: t('mrl.214177318367793152', { 1: label }) },
  { id: `${field}-desc`, name: t('mrl.214177960855474176', { 1: label }) },
]
/** Each field both ways; the second option is the one that applies at first. */
export const sortOptions = (fields: readonly { value: string; label: string }[]): SortOption[] =>
  fields.flatMap(({ value, label }) => bothWays(value, label))

/** Field and direction of an option. */
export function sortOf(option: SortOption | undefined): { field?: string; direction?: string } {
  const [field, direction] = option?.id.split('-') ?? []
  return { field, direction }
}

const STUDY_FIELDS: Record<string, string> = { 0: 'mrl.107389', 1: 'mrl.107390', 2: 'mrl.107658' }
/** For courses and knowledge. The designer keeps three fields; those that these lists can't be sorted by are left out. */
export const studySortOptions = (fields: readonly string[] = Object.keys(STUDY_FIELDS)): SortOption[] =>
  sortOptions(
    fields.slice(0, 3).flatMap((value) => (STUDY_FIELDS[value] ? { value, label: t(STUDY_FIELDS[value]) } : [])),
  )
/** As those services are asked: 1 ascending, 2 descending. */
export function studySortQuery(option: SortOption | undefined): { order: 1 | 2; orderBy: string | number } {
  const { field = 0, direction } = sortOf(option)
  return { order: direction === ASCENDING ? 1 : 2, orderBy: field }
}
