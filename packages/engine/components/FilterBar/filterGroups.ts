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
export const appliedIn = ({ key, options, first = options[0]?.id }: FilterGroup, picked: Picked): string | undefined => (options.some(({ id }) => id === picked[key]) ? picked[key] : first)

/** Label of the filter in the bar: what was chosen, else what it is about. */
export function labelOf(groups: readonly FilterGroup[], picked: Picked, fallback: string): string {
  const chosen = groups.flatMap((group) => (picked[group.key] && appliedIn(group, picked) !== appliedIn(group, {}) ? group.options.filter(({ id }) => id === appliedIn(group, picked)) : []))
  return chosen[0]?.name ?? fallback
}
