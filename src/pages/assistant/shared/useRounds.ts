import { computed, ref, watch } from 'vue'

/** A list shown a few at a time: refreshing shows the next ones, at most `rounds` of them, then the first again. */
export function useRounds<T>(list: () => readonly T[], size: number, rounds: number) {
  const round = ref(0)
  const count = computed(() => Math.min(rounds, Math.ceil(list().length / size)))
  const shown = computed(() => list().slice(round.value * size, (round.value + 1) * size))
  const turn = (): void => void (round.value = round.value + 1 < count.value ? round.value + 1 : 0)
  watch(list, () => (round.value = 0))
  return { shown, count, turn }
}
