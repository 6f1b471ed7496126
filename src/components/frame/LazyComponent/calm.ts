/** Pixels a millisecond: faster than anybody reads. */
const FLING = 1
/** After the last scroll event. */
const SETTLE = 80

let isFlung = false
let waiting: (() => void)[] = []
let last = { target: undefined as EventTarget | null | undefined, top: 0, at: 0 }
let timer: ReturnType<typeof setTimeout> | undefined

function settle(): void {
  isFlung = false
  const all = waiting
  waiting = []
  for (const go of all) go()
}

function onScroll({ target }: Event): void {
  const top = target instanceof Element ? target.scrollTop : window.scrollY
  const now = performance.now()
  if (target === last.target) isFlung = Math.abs(top - last.top) > FLING * (now - last.at)
  last = { target, top, at: now }
  clearTimeout(timer)
  if (isFlung) timer = setTimeout(settle, SETTLE)
  else settle()
}
// Scrollers inside the page don't bubble.
document.addEventListener('scroll', onScroll, { capture: true, passive: true })

/** What is drawn under a flinging thumb makes the page stumble, and flies past unseen. */
export function whenCalm(go: () => void): void {
  if (isFlung) waiting.push(go)
  else go()
}
