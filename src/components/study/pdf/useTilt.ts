/*
 * Switches zooming and turning on while a component is shown and off again when it is hidden or
 * removed. The page's viewport tag decides about zoom; in the container, a listener reports how
 * the phone is held, and `turn` passes changes on as full screen and rotation. `gravitychangeNum`
 * remembers the last position, so that repeated reports do nothing.
 */
import { onActivated, onBeforeUnmount, onDeactivated, onMounted } from 'vue'
import { dispatch } from '@/common/dispatch'
import { hasContainer } from '@/common/platform/container'
import { quietly } from '@/common/quietly'

const FIXED =
  'width=device-width,initial-scale=1.0,minimum-scale=1.0,maximum-scale=1.0,user-scalable=no, viewport-fit=cover'
const ZOOMED = 'width=device-width,height=device-height,initial-scale=1.0, user-scalable=yes, viewport-fit=cover'

/** Undoes any zoom, then lets two fingers zoom the document. */
function allowZoom(isAllowed: boolean): void {
  const viewport = document.querySelector('meta[name="viewport"]')
  // Holding the scale at 1 first is what undoes a zoom; the second content then only widens the
  // limits.
  viewport?.setAttribute('content', FIXED)
  if (isAllowed) viewport?.setAttribute('content', ZOOMED)
}

/** A document may be zoomed, and turns with the phone. */
export function useTilt(): void {
  let gravitychangeNum: number | undefined
  const canZoom = () => allowZoom(true)

  function turn(orientation: 1 | 2 | 3): void {
    if (![1, 2, 3].includes(orientation)) return
    // 3 is upright and kept as 0, so it ends full screen and rotation through `leave`; 1 and 2 go
    // to the container as they are.
    const next = orientation === 3 ? 0 : orientation
    if (next === gravitychangeNum) return
    gravitychangeNum = next
    if (!next) return leave()
    quietly('orientation', dispatch('callHandler', 'fullScreen', true))
    quietly('orientation', dispatch('callHandler', 'rotateView', next).then(canZoom))
  }
  function leave(): void {
    if (!hasContainer()) return
    quietly('orientation', dispatch('callHandler', 'resetRotateView').then(canZoom))
    quietly('orientation', dispatch('callHandler', 'fullScreen', false))
  }
  function start(): void {
    canZoom()
    window.addEventListener('orientationchange', canZoom)
    if (hasContainer()) quietly('orientation', dispatch('addAccLitener', turn))
  }
  function stop(): void {
    window.removeEventListener('orientationchange', canZoom)
    // Only a turned view has to be put back: undefined and 0 both skip this.
    if (gravitychangeNum) leave()
    gravitychangeNum = undefined
    if (hasContainer()) quietly('orientation', dispatch('removeAccLitener'))
    allowZoom(false)
  }
  // Inside KeepAlive, mounting also activates, and hiding may precede unmounting. The flag lets
  // `start` and `stop` run once per change.
  let isOn = false
  const switchTo = (on: boolean) => () => {
    if (isOn === on) return
    isOn = on
    if (on) start()
    else stop()
  }
  onMounted(switchTo(true))
  onActivated(switchTo(true))
  onDeactivated(switchTo(false))
  onBeforeUnmount(switchTo(false))
}
