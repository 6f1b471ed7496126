import { onScopeDispose } from 'vue'

/** Milliseconds. */
const LONG = 600

/** Listeners for `v-bind`: calls the function once a finger has rested on the element. Not all phones tell pages of it. */
export function useLongPress(act: () => unknown) {
  let press: ReturnType<typeof setTimeout> | undefined
  const letGo = () => clearTimeout(press)
  onScopeDispose(letGo)
  return {
    onPointerdown: () => void (press = setTimeout(act, LONG)),
    onPointerup: letGo,
    onPointercancel: letGo,
    onPointerleave: letGo,
    onContextmenu: (event: Event) => event.preventDefault(),
  }
}
