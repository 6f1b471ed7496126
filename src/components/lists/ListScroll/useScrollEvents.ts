import { onBeforeUnmount, type ShallowRef } from 'vue'
import type { Scroller } from './Scroller'

/** px before its end at which a list loads on. */
const NEAR = 200
/** Milliseconds without a move after which a scroll is over. */
const REST = 120

interface Heard {
  begin: () => void
  scroll: () => void
  end: () => void
  touchEnd: () => void
  /** The member pulls on at the end of the list. */
  reachEnd: () => void
}

/** Listeners for the scrolling element, in the words of the list. */
export function useScrollEvents(scroller: ShallowRef<Scroller | undefined>, heard: Heard) {
  let isTouched = false
  let isMoving = false
  let touchedAt = { x: 0, y: 0 }
  let timer: ReturnType<typeof setTimeout> | undefined
  onBeforeUnmount(() => clearTimeout(timer))

  function isNearEnd(near: number): boolean {
    const { wrapper } = scroller.value!
    const isSideways = wrapper.scrollHeight <= wrapper.clientHeight && wrapper.scrollWidth > wrapper.clientWidth
    return isSideways
      ? wrapper.scrollWidth - wrapper.clientWidth - wrapper.scrollLeft <= near
      : wrapper.scrollHeight - wrapper.clientHeight - wrapper.scrollTop <= near
  }
  function rest(): void {
    clearTimeout(timer)
    timer = setTimeout(() => {
      if (isTouched || !isMoving) return
      isMoving = false
      heard.end()
    }, REST)
  }

  return {
    scroll() {
      const { value: own } = scroller
      if (!own) return
      const isMoved = own.noteMove()
      if (!isMoving && !isTouched) heard.begin()
      isMoving = true
      heard.scroll()
      if (isMoved && Math.max(own.movingDirectionY, own.movingDirectionX) === 1 && isNearEnd(NEAR)) heard.reachEnd()
      rest()
    },
    touchstart({ touches }: TouchEvent) {
      scroller.value?.stop()
      if (!isTouched) heard.begin()
      isTouched = true
      touchedAt = { x: touches[0]!.clientX, y: touches[0]!.clientY }
    },
    /** A short list can't scroll on: the finger's way counts. */
    touchmove({ touches }: TouchEvent) {
      const [x, y] = [touchedAt.x - touches[0]!.clientX, touchedAt.y - touches[0]!.clientY]
      if (scroller.value && Math.max(x, y) > 20 && isNearEnd(1)) heard.reachEnd()
    },
    touchend({ touches }: TouchEvent) {
      if (touches.length) return
      isTouched = false
      heard.touchEnd()
      rest()
    },
    wheel({ deltaY }: WheelEvent) {
      if (scroller.value && deltaY > 0 && isNearEnd(1)) heard.reachEnd()
    },
  }
}
