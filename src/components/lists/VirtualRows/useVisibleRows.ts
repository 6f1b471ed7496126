import { nextTick, onActivated, onBeforeUnmount, onMounted, shallowRef, watch, type Ref, type ShallowRef } from 'vue'
import { FEW, RowPlaces, type RowKey } from './rowPlaces'
import { scrollParent } from './scrollParent'

/** Rows `from` to before `to` are drawn; `above` and `below` are the heights of what is left out. */
export interface RowRange {
  from: number
  to: number
  above: number
  below: number
}

/** So many rows come at once: few enough not to be felt while the list scrolls. */
export const GROUP = 3
/** px beyond the screen that are always drawn. */
const BEYOND = 400
/** While the list rests, it draws on until so many rows stand ready on each side: most flicks then draw nothing at all. */
const READY = 40
/** Milliseconds without a scroll event that count as rest, and between two groups drawn ahead. */
const REST = 150
const PAUSE = 30

const down = (index: number) => Math.max(0, index - (index % GROUP))

export function useVisibleRows(box: Ref<HTMLElement | null>, keys: () => RowKey[]): ShallowRef<RowRange> {
  const places = new RowPlaces()
  const range = shallowRef<RowRange>({ from: 0, to: 0, above: 0, below: 0 })
  let scroller: HTMLElement | undefined
  let stopListening = () => {}
  let sizes: ResizeObserver | undefined
  let timer: ReturnType<typeof setTimeout> | undefined
  let width = 0

  const rangeOf = (from: number, to: number): RowRange => {
    const count = keys().length
    const last = Math.min(count, to)
    return { from, to: last, above: places.topOf(from), below: places.topOf(count) - places.topOf(last) }
  }

  /** The rows that the member sees, with those just outside. */
  function near(): Pick<RowRange, 'from' | 'to'> {
    if (!scroller || !box.value) return { from: 0, to: FEW / 2 }
    const start = Math.max(scroller.getBoundingClientRect().top, 0) - box.value.getBoundingClientRect().top
    return {
      from: down(places.indexAt(start - BEYOND)),
      to: down(places.indexAt(start + scroller.clientHeight + BEYOND)) + GROUP,
    }
  }

  /** Before rows leave: pictures and opened texts have changed them since they came. */
  function measure(own = keys()): void {
    if (isHidden()) return
    const { from } = range.value
    const tops = [...(box.value?.children ?? [])].map((row) => row.getBoundingClientRect().top)
    places.measure(
      tops
        .slice(1)
        .flatMap((top, n) => (own[from + n] === undefined ? [] : [{ key: own[from + n]!, height: top - tops[n]! }])),
    )
  }

  function draw(from: number, to: number): void {
    const before = range.value
    if (from > before.from || to < before.to) measure()
    // Rows that come in above and were never drawn are higher or lower than thought: what the member reads must not move.
    const held =
      from < before.from && to > before.from && !places.isKnown(from, before.from) ? box.value?.children[0] : undefined
    const top = held?.getBoundingClientRect().top ?? 0
    range.value = rangeOf(from, to)
    if (held) void nextTick(() => held.isConnected && (scroller!.scrollTop += held.getBoundingClientRect().top - top))
  }

  const isHidden = () => !box.value?.offsetParent
  const isLong = () => keys().length > FEW

  function follow(): void {
    if (!isLong() || isHidden()) return
    const [wanted, { from, to }] = [near(), range.value]
    const isFar = wanted.from > to || wanted.to < from
    if (isFar) draw(wanted.from, wanted.to)
    else if (wanted.from < from || Math.min(wanted.to, keys().length) > to)
      draw(Math.min(from, wanted.from), Math.max(to, wanted.to))
    prepareSoon(REST)
  }

  function prepareSoon(wait: number): void {
    clearTimeout(timer)
    timer = setTimeout(prepare, wait)
  }
  /** Draws the next group ahead, or lets go of what is far behind. */
  function prepare(): void {
    if (!isLong() || isHidden()) return
    const [seen, { from, to }, count] = [near(), range.value, keys().length]
    const [first, last] = [down(seen.from - READY), Math.min(count, seen.to + READY)]
    if (from < first - READY || to > last + READY) draw(Math.max(from, first), Math.min(to, last))
    else if (to < last) draw(from, to + GROUP)
    else if (from > first) draw(from - GROUP, to)
    else return
    prepareSoon(PAUSE)
  }

  watch(
    keys,
    (own, before = []) => {
      // Measured before others come: by guessed heights the screen would be looked for elsewhere.
      if (isLong()) measure(before)
      places.setKeys(own)
      const { from, to } = range.value
      if (!isLong()) range.value = rangeOf(0, own.length)
      // No row that stands is taken away: a talk at its end would be moved up.
      else if (from < own.length && to > 0) range.value = rangeOf(from, down(to + GROUP - 1))
      else range.value = rangeOf(near().from, near().to)
      void nextTick(follow)
    },
    { immediate: true },
  )

  onMounted(() => {
    scroller = scrollParent(box.value)
    const target: HTMLElement | Document = scroller === document.documentElement ? document : scroller
    target.addEventListener('scroll', follow, { passive: true })
    stopListening = () => target.removeEventListener('scroll', follow)
    if (isLong()) measure()
    follow()
    if (typeof ResizeObserver === 'undefined' || !box.value) return
    sizes = new ResizeObserver(([entry]) => {
      const wide = entry?.contentRect.width
      if (wide && width && wide !== width) places.forget()
      width = wide || width
      // Not at once: what is drawn while sizes are told counts as a loop.
      prepareSoon(PAUSE)
    })
    sizes.observe(box.value)
  })
  onActivated(() => prepareSoon(0))
  onBeforeUnmount(() => {
    stopListening()
    sizes?.disconnect()
    clearTimeout(timer)
  })
  return range
}
