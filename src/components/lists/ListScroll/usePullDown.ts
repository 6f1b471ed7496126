import { onActivated, onBeforeUnmount, onMounted, ref, type Ref } from 'vue'

/** px that the content must have come down when the finger lifts. */
export const PULL_THRESHOLD = 54
/** The finger's way is longer than the content's, ever more so. */
const resisted = (way: number) => (way < PULL_THRESHOLD * 2 ? way / 2 : PULL_THRESHOLD + (way - PULL_THRESHOLD * 2) / 4)

export interface PullDown {
  /** For the area's own `touchstart`, `touchend` and `touchcancel`. */
  begin: (event: TouchEvent) => void
  lift: () => void
  /** px that the content stands below its place. */
  distance: Ref<number>
  /** "rebounding": on its way back after a refresh. */
  state: Ref<'idle' | 'pulling' | 'refreshing' | 'rebounding'>
  finish: () => void
}

interface Options {
  /** What is pulled. */
  area: Ref<HTMLElement | null>
  scroller: () => HTMLElement | null | undefined
  isOffered: () => boolean
  refresh: () => void
}

/** Pulls a list down at its top to load it again. */
export function usePullDown({ area, scroller, isOffered, refresh }: Options): PullDown {
  const distance = ref(0)
  const state: PullDown['state'] = ref('idle')
  let start: { x: number; y: number } | undefined
  let timer: ReturnType<typeof setTimeout> | undefined

  function begin({ touches }: TouchEvent): void {
    const isAtTop = (scroller()?.scrollTop ?? 0) <= 0
    start =
      isAtTop && state.value === 'idle' && touches.length === 1 && isOffered()
        ? { x: touches[0]!.clientX, y: touches[0]!.clientY }
        : undefined
  }

  function move(event: TouchEvent): void {
    if (!start) return
    const { clientX, clientY } = event.touches[0]!
    const way = clientY - start.y
    if (state.value === 'idle') {
      if (Math.abs(way) < 6 && Math.abs(clientX - start.x) < 6) return
      // Up or sideways is a gesture of somebody else's.
      if (way <= Math.abs(clientX - start.x) || !event.cancelable) return void (start = undefined)
      state.value = 'pulling'
    }
    if (event.cancelable) event.preventDefault()
    distance.value = resisted(Math.max(0, way))
  }

  function lift(): void {
    start = undefined
    if (state.value !== 'pulling') return
    if (distance.value < PULL_THRESHOLD) return settle('idle')
    distance.value = PULL_THRESHOLD
    state.value = 'refreshing'
    refresh()
  }

  function settle(next: 'idle' | 'rebounding'): void {
    state.value = next
    distance.value = 0
    clearTimeout(timer)
    if (next === 'rebounding') timer = setTimeout(() => (state.value = 'idle'), 300)
  }

  /** Only at the top: everywhere else a listener that may hold a touch would let the scroll begin late. */
  let moves: HTMLElement | undefined
  function listenToMoves(): void {
    const wanted = area.value && (scroller()?.scrollTop ?? 0) <= 0 ? area.value : undefined
    if (wanted === moves || state.value === 'pulling') return
    moves?.removeEventListener('touchmove', move)
    wanted?.addEventListener('touchmove', move, { passive: false })
    moves = wanted
  }
  let listened: HTMLElement | null | undefined
  onMounted(() => {
    listened = scroller()
    listened?.addEventListener('scroll', listenToMoves, { passive: true })
    listenToMoves()
  })
  onActivated(listenToMoves)
  onBeforeUnmount(() => {
    listened?.removeEventListener('scroll', listenToMoves)
    clearTimeout(timer)
  })

  return { begin, lift, distance, state, finish: () => state.value === 'refreshing' && settle('rebounding') }
}
