import { computed, ref } from 'vue'

const FEW = 5

/** Five rows at first, all by a tap. */
export function useFold<Row>(rows: () => readonly Row[]) {
  const showAll = ref(false)
  return {
    showAll,
    shown: computed(() => (showAll.value ? rows() : rows().slice(0, FEW))),
    hasMore: computed(() => rows().length > FEW),
  }
}
