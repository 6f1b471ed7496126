import { ref, type Ref } from 'vue'

const LEAST = 50

/** True while the member reads on from the top: a swipe up turns it off, one down on again. */
export function useSwipeSide(): { isShown: Ref<boolean>; hands: Record<string, (event: TouchEvent) => void> } {
  const isShown = ref(true)
  let from = 0
  return {
    isShown,
    hands: {
      touchstartPassive: ({ touches }) => {
        from = touches[0]?.pageY ?? 0
      },
      touchendPassive: ({ changedTouches }) => {
        const way = (changedTouches[0]?.pageY ?? from) - from
        if (Math.abs(way) > LEAST) isShown.value = way > 0
      },
    },
  }
}
