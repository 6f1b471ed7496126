import { onScopeDispose, ref, watch, type Ref } from 'vue'

const HIDE_AFTER = 2000

/** Shows the controls while nothing plays, and for a moment after each touch. */
export function useHidingBar(isPlaying: () => boolean): { isShown: Ref<boolean>; touch: () => void; hold: () => void } {
  const isShown = ref(true)
  let timer: ReturnType<typeof setTimeout> | undefined
  const hold = () => clearTimeout(timer)
  function touch(): void {
    hold()
    isShown.value = true
    timer = setTimeout(() => (isShown.value = !isPlaying()), HIDE_AFTER)
  }
  watch(isPlaying, (plays) => {
    if (plays) return touch()
    hold()
    isShown.value = true
  })
  onScopeDispose(hold)
  return { isShown, touch, hold }
}
