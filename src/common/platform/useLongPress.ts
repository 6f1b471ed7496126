import { onScopeDispose } from 'vue'

/** Milliseconds. */
const LONG = 600

/** For `v-bind`: calls the function once a finger has rested on the element. Not all phones tell pages of it. */
export function useLongPress(act: () => unknown) {
  let press: ReturnType<typeof setTimeout> | undefined
  const letGo = () => clearTimeout(press)
  onScopeDispose(letGo)
  return {
    // Else the phone selects text or offers the picture under the finger first.
    style: '-webkit-touch-callout: none; -webkit-user-select: none; user-select: none',
    onPointerdown() {
      letGo() // A second finger begins anew.
      press = setTimeout(act, LONG)
    },
    onPointerup: letGo,
    onPointercancel: letGo,
    onPointerleave: letGo,
    onContextmenu: (event: Event) => event.preventDefault(),
  }
}
