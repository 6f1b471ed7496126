import type { Page } from '~/local/walk/walk'

export interface Opening {
  path: string
  /** Uids of its components. */
  first: string
  last: string
}
interface Shown {
  /** Milliseconds until the first component stands. */
  time: number
  /** All the others had to be drawn before it was seen. */
  isWhole: boolean
}

const show = (page: Page, { path, first, last }: Opening): Promise<Shown> =>
  page.evaluate(
    ([to, from, end]) =>
      new Promise((shown) => {
        const started = performance.now()
        // Asked in steps the browser would be busy with the rest by then.
        const observer = new MutationObserver(() => {
          if (!document.getElementById(from)) return
          observer.disconnect()
          shown({ time: performance.now() - started, isWhole: Boolean(document.getElementById(end)) })
        })
        observer.observe(document, { childList: true, subtree: true })
        location.hash = to
      }),
    [path, first, last] as const,
  )

const [LEAST, MOST] = [5, 15]
const NOISE = 1.5
/**
 * How many times longer than a short page a long one takes until its first component stands. Both are opened by turns, and
 * the best time of each counts: a busy machine only adds to it. Where it is very busy, they are opened more often.
 */
export async function slowdown(
  page: Page,
  short: Opening,
  long: Opening,
): Promise<{ times: number; isWhole: boolean }> {
  const best = { short: Infinity, long: Infinity }
  for (let round = 1; ; round++) {
    let isWhole = false
    for (const [name, opening] of Object.entries({ short, long }) as ['short' | 'long', Opening][]) {
      const shown = await show(page, opening)
      best[name] = Math.min(best[name], shown.time)
      isWhole = shown.isWhole
      await page.locator(`#${opening.last}`).waitFor()
      await page.goBack()
      await page.locator(`#${opening.first}`).waitFor({ state: 'detached' })
    }
    const times = best.long / best.short
    if (round === MOST || (round >= LEAST && times < NOISE)) return { times, isWhole }
  }
}
