import { computed, ref, type ComputedRef, type Ref } from 'vue'
import { useCountdown } from './useCountdown'

interface CodeWait {
  /** Where the last code went: it proves nothing about any other number or address. */
  sentTo: Ref<string>
  /** Until what is typed may have another code. Only where the last one went has to wait. */
  seconds: ComputedRef<number>
  start: (total: number, to: string) => void
  stop: () => void
}

/** The wait between two codes for one number or address. */
export function useCodeWait(typed: () => string): CodeWait {
  const sentTo = ref('')
  const { seconds, start, stop } = useCountdown()
  return {
    sentTo,
    seconds: computed(() => (typed() === sentTo.value ? seconds.value : 0)),
    start(total, to) {
      sentTo.value = to
      start(total)
    },
    stop,
  }
}
