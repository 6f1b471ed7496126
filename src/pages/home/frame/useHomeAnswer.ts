import { computed, watch } from 'vue'
import { useAnswer } from '@/common/answer/useAnswer'
import { root } from '@/common/root'

/** A home comes in several answers, one after another: on a slow line it isn't lost as long as one is on its way. */
export function useHomeAnswer<T extends object>(ask: () => Promise<T | undefined>) {
  let isPulled = false
  const { face, data, isLoading, load } = useAnswer(ask, {
    isEmpty: () => false,
    immediate: false,
    isQuiet: () => !isPulled,
  })
  /** What stands stays without a word; only who pulls it down hears that it failed. */
  async function pull(): Promise<void> {
    isPulled = true
    await load()
    isPulled = false
  }
  let hasTried = false
  function retry(): Promise<void> {
    hasTried = true
    return load()
  }
  // Where all connections hang, what was asked again hasn't even left: it goes out once those count as lost.
  const isSilent = computed(() => face.value === 'loadError' && isLoading.value)
  watch(isSilent, () => {
    if (!isSilent.value || !hasTried) return
    hasTried = false
    void load()
  })
  // Without a network the last home stands there.
  watch(
    () => root.isConnectNetwork,
    (isBack) => {
      if (isBack && data.value && !isLoading.value) void load()
    },
  )
  return {
    data,
    isLoading,
    load,
    retry,
    pull,
    face: computed(() => (isSilent.value ? 'stillLoading' : face.value)),
  }
}
