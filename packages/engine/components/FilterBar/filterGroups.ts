import type { Named } from '../../api/courseStudy.types'

/** A question of a filter panel. */
export interface FilterGroup {
  key: string
  title: string
  options: readonly Named[]
  /** Applies until the member chooses; missing: the first option. */
  first?: string
}
/** What the member has chosen, by the groups' keys. */
export type Picked = Readonly<Record<string, string>>

/** The option that counts: one that its group no longer offers gives way to the first. */
export const appliedIn = ({ key, options, first = options[0]?.id }: FilterGroup, picked: Picked): string | undefined =>
  options.some(({ id }) => id === picked[key]) ? picked[key] : first

/** What the member chose in a group, where that isn't what applies by itself. */
export function chosenIn(group: FilterGroup, picked: Picked): Named | undefined {
  const applied = appliedIn(group, picked)
  return applied === appliedIn(group, {}) ? undefined : group.options.find(({ id }) => id === applied)
}

/** Label of the filter in the bar. What was chosen in several groups stands below the bar. */
export const labelOf = (groups: readonly FilterGroup[], picked: Picked, fallback: string): string =>
  (groups.length === 1 && chosenIn(groups[0]!, picked)?.name) || fallback
