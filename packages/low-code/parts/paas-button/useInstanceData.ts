/*
 * Publishes a component's own values under its uid in the page's saasData and returns computed
 * values that prefer what the page holds. What was told at setup is remembered, so that the
 * component's own words aren't taken for an override.
 */
import { computed, type ComputedRef } from 'vue'
import type { CompAttr } from '@/contracts/lowCode'
import { usePage } from '../../core/page'
import { usePlace } from '../../core/place'
import { isRecord } from '../../core/values/paths'

const KNOWN: Record<string, string[] | undefined> = {
  buttonStatus: ['edit', 'disabled'],
  buttonType: ['fashion', 'fashionDanger', 'contracted', 'defaultcontracted'],
}

/** What a component tells of itself as its value on the page; actions may put something else there, and it follows. */
export function useInstanceData<Name extends string>(
  { uid }: CompAttr,
  own: Record<Name, () => string>,
): Record<Name, ComputedRef<string>> {
  const page = usePage()
  const names = Object.keys(own) as Name[]
  const entry = () => (isRecord(page.saasData[uid]) ? page.saasData[uid] : {}) as Partial<Record<Name, string>>
  const told = Object.fromEntries(names.map((name) => [name, own[name]()])) as Record<Name, string>
  // An override must be non-empty, one of the known values where the name has a list, and
  // different from what was told. If "edit" was told, "disabled" wins, while "edit" falls back to
  // own(), which may have changed since.
  const isGiven = (name: Name, value: string | undefined): value is string =>
    Boolean(value) && (KNOWN[name]?.includes(value!) ?? true) && value !== told[name]

  if (!usePlace().isCardList) {
    // Read before the update, so that overrides already on the page survive it.
    const given = entry()
    const kept = names.filter((name) => isGiven(name, given[name])).map((name) => [name, given[name]])
    page.updateSaasData({ uid, data: { ...told, ...Object.fromEntries(kept) } })
  }
  return Object.fromEntries(
    names.map((name) => [
      name,
      computed(() => {
        const value = entry()[name]
        return isGiven(name, value) ? value : own[name]()
      }),
    ]),
  ) as Record<Name, ComputedRef<string>>
}
