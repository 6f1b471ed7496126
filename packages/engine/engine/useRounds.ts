import { onActivated, onDeactivated, readonly, ref, watch, type Ref } from 'vue'

/** So long after the blocks were told to load again a layout still belongs to the same visit. */
const SAME_VISIT = 15_000

/**
 * Counts how often all blocks of a page were wanted anew: at each visit, and when the member pulls the page down, which
 * brings a layout. Most hosts ask for the layout at a visit too; that one comes later and wants nothing more.
 */
export function useRounds(layout: () => unknown): { round: Readonly<Ref<number>>; reload: () => void } {
  const round = ref(0)
  let since = -Infinity
  function reload() {
    since = Date.now()
    round.value++
  }

  let wasLeft = false
  onDeactivated(() => (wasLeft = true))
  onActivated(() => {
    if (wasLeft) reload()
  })

  watch(layout, () => {
    if (Date.now() - since > SAME_VISIT) round.value++
    since = -Infinity
  })
  return { round: readonly(round), reload }
}
