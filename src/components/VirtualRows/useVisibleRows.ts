import { nextTick, onActivated, onBeforeUnmount, onMounted, shallowRef, watch, type Ref, type ShallowRef } from 'vue'
import { RowPlaces, type RowKey } from './rowPlaces'
import { scrollParent } from './scrollParent'

/** Rows `from` to before `to` are drawn; `above` and `below` are the heights of what is left out. */
export interface RowRange { from: number; to: number; above: number; below: number }

/** Shorter lists are drawn whole: there is nothing to win. */
const FEW = 40
/** How far beyond the screen rows are drawn, so that a quick thumb doesn't see the edge. */
const BEYOND = 600
/** Rows come and go in groups: not every scroll event draws. */
const GROUP = 6

export function useVisibleRows(box: Ref<HTMLElement | null>, keys: () => RowKey[]): ShallowRef<RowRange> {
  const places = new RowPlaces()
  const range = shallowRef<RowRange>({ from: 0, to: 0, above: 0, below: 0 })
  let scroller: HTMLElement | undefined
  let sizes: ResizeObserver | undefined
  let frame = 0
  let width = 0
  let stopListening = () => {}

  /** Read while the layout stands, before rows leave: pictures and opened texts have changed them since they came. */
  function measure(): void {
    const tops = [...(box.value?.children ?? [])].map((row) => row.getBoundingClientRect().top)
    const { from } = range.value
    const own = keys()
    places.measure(tops.slice(1).flatMap((top, n) => (own[from + n] === undefined ? [] : [{ key: own[from + n]!, height: top - tops[n]! }])))
  }

  function wanted(): RowRange {
    const count = keys().length
    if (count <= FEW) return { from: 0, to: count, above: 0, below: 0 }
    if (!scroller || !box.value) return { from: 0, to: FEW / 2, above: 0, below: places.topOf(count) - places.topOf(FEW / 2) }
    const start = Math.max(scroller.getBoundingClientRect().top, 0) - box.value.getBoundingClientRect().top
    const first = places.indexAt(start - BEYOND)
    const last = places.indexAt(start + scroller.clientHeight + BEYOND)
    const from = Math.max(0, first - (first % GROUP))
    const to = Math.min(count, last - (last % GROUP) + GROUP)
    return { from, to, above: places.topOf(from), below: places.topOf(count) - places.topOf(to) }
  }

  function update(): void {
    if (!box.value?.offsetParent) return // hidden: nothing can be read
    const before = range.value
    const next = wanted()
    if (next.from === before.from && next.to === before.to) return
    measure()
    // Rows above the screen that were never drawn are higher or lower than thought: what the member reads must not move.
    const held = next.from < before.from && next.to > before.from && !places.isKnown(next.from, before.from) ? box.value.children[0] : undefined
    const top = held?.getBoundingClientRect().top ?? 0
    range.value = wanted()
    if (held) void nextTick(() => held.isConnected && (scroller!.scrollTop += held.getBoundingClientRect().top - top))
  }

  /** Not at once: what is drawn while sizes are told counts as a loop. */
  function updateSoon(): void {
    cancelAnimationFrame(frame)
    frame = requestAnimationFrame(() => {
      const now = box.value?.clientWidth ?? 0
      if (now && width && now !== width) places.forget()
      width = now || width
      update()
    })
  }

  watch(keys, (own) => {
    places.setKeys(own)
    range.value = wanted()
  }, { immediate: true, flush: 'pre' })

  onMounted(() => {
    scroller = scrollParent(box.value)
    const target: HTMLElement | Document = scroller === document.documentElement ? document : scroller
    target.addEventListener('scroll', update, { passive: true })
    if (keys().length > FEW) measure()
    range.value = wanted()
    if (typeof ResizeObserver !== 'undefined' && box.value) (sizes = new ResizeObserver(updateSoon)).observe(box.value)
    stopListening = () => target.removeEventListener('scroll', update)
  })
  onActivated(updateSoon)
  onBeforeUnmount(() => {
    stopListening()
    sizes?.disconnect()
    cancelAnimationFrame(frame)
  })
  return range
}
