import type { DirectiveBinding } from 'vue'
import './motion.css'

interface ElementDirective {
  mounted: (element: HTMLElement, binding: DirectiveBinding) => void
  updated?: (element: HTMLElement, binding: DirectiveBinding) => void
  unmounted?: (element: HTMLElement) => void
}

/** Bigger numbers count in bigger steps: from a number on, its step. */
const STEPS: [above: number, step: number][] = [
  [5000, 100],
  [1000, 30],
  [500, 10],
  [100, 5],
  [50, 3],
  [0, 1],
]
const UNCOUNTED = 220_000

interface Count {
  /** The text that Vue made and goes on writing to; what shows stands in its place. */
  source: Node | null
  target?: number
  timer?: number
}
const counts = new WeakMap<HTMLElement, Count>()

function showNumber(element: HTMLElement, number: number, className = ''): void {
  const span = document.createElement('span')
  if (className) span.className = className
  span.textContent = String(number)
  element.replaceChildren(span)
}

function countUp(element: HTMLElement, { value }: DirectiveBinding): void {
  const count = counts.get(element) ?? { source: element.firstChild }
  counts.set(element, count)
  const target = Number(count.source?.nodeValue) || Number(value) || 0
  if (target === count.target) return
  clearInterval(count.timer)
  count.target = target
  if (target <= 0 || target > UNCOUNTED) return showNumber(element, target)
  const [, step] = STEPS.find(([above]) => target > above)!
  let shown = 1
  count.timer = window.setInterval(
    () => {
      shown += step
      if (shown < target) return showNumber(element, shown)
      clearInterval(count.timer)
      showNumber(element, target, 'g-scaling')
    },
    step === 1 ? 100 : 20,
  )
}

/** Counts up to the number that the element holds, or else to the value. */
export const incrementByAnimate: ElementDirective = {
  mounted: countUp,
  updated: countUp,
  unmounted: (element) => clearInterval(counts.get(element)?.timer),
}

function grow(element: HTMLElement, side: 'left' | 'width', className: string, value: unknown): void {
  if (value === undefined || value === null || value === '') return
  element.style[side] = '0'
  element.classList.remove(className)
  void element.offsetWidth // The browser must have seen the start, or there is no way to go.
  element.classList.add(className)
  element.style[side] = `${String(value)}%`
  element.addEventListener('transitionend', () => element.classList.remove(className), { once: true })
}

/** Moves to that many per cent from the left. */
export const leftByAnimate: ElementDirective = {
  mounted: (element, { value }) => grow(element, 'left', 'directives-to-left', value),
}
/** Grows to that many per cent of the width. */
export const widthByAnimate: ElementDirective = {
  mounted: (element, { value }) => grow(element, 'width', 'directives-to-width', value),
}

/** Phones open the keyboard over a field, and some take the focus from it while they do. */
export const inputIntoViewDirective: ElementDirective = {
  mounted(element) {
    element.addEventListener('focusin', ({ target }) => {
      const field = target as HTMLElement
      const isLeft = () =>
        !field.isConnected ||
        (/^(INPUT|TEXTAREA)$/.test(document.activeElement?.tagName ?? '') && document.activeElement !== field)
      setTimeout(() => isLeft() || field.focus(), 100)
      setTimeout(() => {
        if (isLeft()) return
        field.scrollIntoView({ block: 'center' })
        field.focus()
      }, 400)
    })
  },
}

function isWhollyVisible(element: HTMLElement): boolean {
  const { width, height, top, left, bottom, right } = element.getBoundingClientRect()
  return width > 0 && height > 0 && top >= 0 && left >= 0 && bottom <= window.innerHeight && right <= window.innerWidth
}

/** One for all fields: only one has the focus. */
let following: number | undefined
const stopFollowing = (): void => clearInterval(following)

/** Keeps a field in view while the keyboard opens under it; a scroller that its component calls "scroll" does the moving. */
export const scrollToView: ElementDirective = {
  mounted(element, { instance }) {
    element.addEventListener('focusin', () => {
      stopFollowing()
      following = window.setInterval(() => {
        if (isWhollyVisible(element)) return stopFollowing()
        const scroller = instance?.$refs.scroll as { scrollToElement?: (element: HTMLElement) => void } | undefined
        if (scroller?.scrollToElement) scroller.scrollToElement(element)
        else element.scrollIntoView(false)
      }, 300)
    })
    element.addEventListener('focusout', stopFollowing)
  },
  unmounted: stopFollowing,
}

/** A frame that is scrolled to its end doesn't go on to pull the page. */
export const overscroll: ElementDirective = {
  mounted(element) {
    element.style.setProperty('overscroll-behavior', 'contain')
    // iOS before 16 pulls the page whenever the frame stands exactly at an end.
    element.addEventListener(
      'touchstart',
      () => {
        const last = element.scrollHeight - element.clientHeight
        if (last > 1) element.scrollTop = Math.min(Math.max(element.scrollTop, 1), last - 1)
      },
      { passive: true },
    )
  },
}
