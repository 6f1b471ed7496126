import type { TeamStudyRow } from '@/contracts/centers'

/** Percent of the tasks that are finished, with two places where there are any. */
export const percentOf = ({ complete, total }: Pick<TeamStudyRow, 'complete' | 'total'>): string =>
  total && complete ? ((100 * complete) / total).toFixed(2).replace('.00', '') : '0'
export const upTo10 = (count = 0): string => (count > 10 ? '10+' : String(count))

export interface SortChoice {
  value: number | string
  checked?: boolean | number
  selected?: boolean | number
}
/** The order that applies at first; none is marked in some stored blocks. */
export const firstSort = (config: readonly SortChoice[] = []): SortChoice | undefined =>
  config.find(({ selected }) => selected) ?? config[0]
