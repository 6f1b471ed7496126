import { useEventListener } from '@vueuse/core'
import { onScopeDispose, readonly, ref, watch, type Ref } from 'vue'
import { now } from './clock'

const LONGEST = 2 ** 31 - 1

/** The time, read anew as each of these moments comes: what begins or ends while its page stands does so there, too. */
export function useTime(moments: () => readonly (number | undefined)[]): Readonly<Ref<number>> {
  const time = ref(now())
  let turning: ReturnType<typeof setTimeout> | undefined
  function turn(): void {
    clearTimeout(turning)
    time.value = now()
    const next = Math.min(...moments().flatMap((moment) => (moment && moment > time.value ? moment : [])))
    if (next < Infinity) turning = setTimeout(turn, Math.min(next - time.value + 1, LONGEST))
  }
  watch(moments, turn, { immediate: true })
  // While a phone sleeps its timers stand still.
  useEventListener(document, 'visibilitychange', turn)
  onScopeDispose(() => clearTimeout(turning))
  return readonly(time)
}
