import { computed, onActivated, onBeforeUnmount, onDeactivated, onMounted, reactive, watch, type Ref } from 'vue'

export interface CarouselOptions {
  /** Position that it begins with. */
  initialSlide?: number
  /** How long a slide stands before it turns by itself; with `disableOnInteraction` only until the member swipes. */
  autoplay?: false | { delay?: number; disableOnInteraction?: boolean }
  /** Milliseconds that a turn takes. */
  speed?: number
  /** Pixels from which a touch counts as a swipe. */
  threshold?: number
  /** Upwards, and only by itself: a finger on it scrolls the page. */
  vertical?: boolean
  /** CSS length of a slide. When it is less than the carousel, the slide stands in the middle and its neighbours show beside it. */
  slideSize?: string
  /** CSS length between two slides. */
  gap?: string
}

const DELAY = 3000
const DEFAULTS: Required<CarouselOptions> = {
  initialSlide: 0,
  autoplay: {},
  speed: 300,
  threshold: 10,
  vertical: false,
  slideSize: '100%',
  gap: '0px',
}
/** A quick short swipe turns too. */
const FLICK = 300
const modulo = (value: number, by: number) => ((value % by) + by) % by

/** Turns slides endlessly, by time and by hand. `at` counts on past the last slide: each slide stands at the place nearest to it that is its own. */
export function useCarousel(
  track: Ref<HTMLElement | null>,
  count: () => number,
  options: () => CarouselOptions | undefined,
) {
  const set = computed(() => ({ ...DEFAULTS, ...options() }))
  const state = reactive({ at: set.value.initialSlide, drag: 0, isTurning: false })
  /** So many slides that there is one on each side, or two when the neighbours show: a short list is drawn several times over. */
  const slides = computed(() => {
    const least = set.value.slideSize === DEFAULTS.slideSize ? 3 : 5
    return count() > 1 ? count() * Math.ceil(least / count()) : count()
  })
  /** Which of them stands in front. */
  const current = computed(() => modulo(state.at, slides.value || 1))

  const move = (way: string) => `translate${set.value.vertical ? 'Y' : 'X'}(calc(${way}))`
  const trackStyle = computed(() => {
    const { slideSize, gap, speed } = set.value
    return {
      transform: move(`(100% - ${slideSize}) / 2 - (${slideSize} + ${gap}) * ${state.at} + ${state.drag}px`),
      transition: state.isTurning ? `transform ${speed}ms` : 'none',
    }
  })
  const slideStyle = (slide: number) => {
    const rounds = Math.round((state.at - slide) / slides.value)
    return {
      flexBasis: set.value.slideSize,
      [set.value.vertical ? 'marginBottom' : 'marginRight']: set.value.gap,
      transform: rounds ? move(`(100% + ${set.value.gap}) * ${rounds * slides.value}`) : undefined,
    }
  }

  let timer: ReturnType<typeof setTimeout> | undefined
  const stop = () => clearTimeout(timer)
  function start(): void {
    stop()
    const { autoplay } = set.value
    if (!autoplay || count() < 2) return
    timer = setTimeout(() => {
      if (!document.hidden) turn(1)
      start()
    }, autoplay.delay ?? DELAY)
  }

  function turn(by: number): void {
    state.isTurning = true
    state.drag = 0
    state.at += by
  }
  /** Nobody sees it: everything stands where it stood, only the count begins anew. */
  function settle(): void {
    state.isTurning = false
    state.at = modulo(state.at, slides.value || 1)
  }

  /** `from`: where the finger would stand if nothing were moved. */
  let touch: { start: number; from: number; since: number; isSwipe: boolean } | undefined
  const shift = () => new DOMMatrix(getComputedStyle(track.value!).transform).m41

  function onPointerdown(event: PointerEvent): void {
    if (set.value.vertical || !event.isPrimary || event.button || count() < 2) return
    stop()
    touch = { start: event.clientX, from: event.clientX, since: Date.now(), isSwipe: false }
    if (!state.isTurning) return
    // Caught in the middle of a turn it goes on from there.
    const seen = shift()
    track.value!.style.transition = 'none'
    state.drag = seen - shift()
    state.isTurning = false
    touch.from -= state.drag
  }
  function onPointermove(event: PointerEvent): void {
    if (!touch) return
    if (!touch.isSwipe) {
      const way = event.clientX - touch.start
      if (Math.abs(way) < set.value.threshold) return
      track.value?.setPointerCapture(event.pointerId)
      touch.isSwipe = true
      touch.from += way
    }
    state.drag = event.clientX - touch.from
  }
  function onPointerup({ type, clientX }: PointerEvent): void {
    if (!touch) return
    const { start: begun, since, isSwipe } = touch
    touch = undefined
    const way = clientX - begun
    const isFar = Math.abs(way) > (track.value!.firstElementChild as HTMLElement).offsetWidth / 3
    const isMeant = type === 'pointerup' && isSwipe && (isFar || Date.now() - since < FLICK)
    if (isMeant || state.drag) turn(isMeant ? -Math.sign(way) : 0)
    const { autoplay } = set.value
    if (!isSwipe || (autoplay && !autoplay.disableOnInteraction)) start()
    // A mouse clicks after a swipe too.
    if (!isSwipe) return
    window.addEventListener('click', swallow, true)
    setTimeout(() => window.removeEventListener('click', swallow, true))
  }
  const swallow = (event: Event) => event.stopPropagation()

  watch([count, () => set.value.initialSlide], () => {
    Object.assign(state, { at: set.value.initialSlide, drag: 0, isTurning: false })
    start()
  })
  onMounted(start)
  onActivated(start)
  onDeactivated(stop)
  onBeforeUnmount(stop)

  return {
    current,
    slides,
    trackStyle,
    slideStyle,
    settle,
    hands: { onPointerdown, onPointermove, onPointerup, onPointercancel: onPointerup },
  }
}
