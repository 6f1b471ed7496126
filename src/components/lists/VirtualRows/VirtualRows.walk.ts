/*
 * Scrolls a long list in a real browser and measures what a reader would feel. One test compares
 * the longest gap between two animation frames with that of the list drawn whole. The other
 * scrolls up through rows of unknown height and measures how far a visible row strays.
 */
import { expect, type Page, test } from '~/local/walk/walk'

/** Opens the thousand rows on a slow phone, scrolls at once, and gives the longest time in which nothing moved. */
async function longestStandstill(page: Page, query: string): Promise<number> {
  const phone = await page.context().newCDPSession(page)
  await phone.send('Emulation.setCPUThrottlingRate', { rate: 4 })
  await page.evaluate((path) => {
    // The frame clock starts before the hash changes, so the first drawing of the list counts as
    // well as the scrolling.
    const seen = { last: performance.now(), longest: 0 }
    const step = (now: number) => {
      seen.longest = Math.max(seen.longest, now - seen.last)
      seen.last = now
      requestAnimationFrame(step)
    }
    requestAnimationFrame(step)
    Object.assign(window, { seen })
    location.hash = path
  }, `/dev/components/VirtualRows${query}`)
  await page.locator('li .ui-cover').first().waitFor()
  for (let flick = 0; flick < 3; flick++)
    await phone.send('Input.synthesizeScrollGesture', { x: 180, y: 600, yDistance: -3000, speed: 4000 })
  // A page that never scrolled would show no long gaps, so the flicks must have moved it.
  expect(await page.evaluate(() => document.querySelector('.page-view')!.scrollTop)).toBeGreaterThan(2000)
  return page.evaluate(() => (window as unknown as { seen: { longest: number } }).seen.longest)
}

test('a thousand rows move more smoothly than the same drawn at once', async ({ open }) => {
  const whole = await longestStandstill(await open('/dev/components'), '?whole')
  // What else the machine does may stop a run, but not each one.
  let left = Infinity
  // Stops at the first run below half: with 400 ms for the whole list, runs of 250 and 180 end
  // after the second.
  for (let run = 0; run < 3 && left >= whole / 2; run++) {
    const page = await open('/dev/components')
    left = await longestStandstill(page, '')
    expect(await page.locator('[aria-posinset]').count()).toBeLessThan(200)
  }
  expect(left).toBeLessThan(whole / 2)
}, 180_000)

test('what the member reads stays where it is when unknown rows come in above', async ({ open }) => {
  const page = await open('/dev/components/VirtualRows')
  await page.locator('[aria-posinset]').first().waitFor()
  const moved = await page.evaluate(async () => {
    const scroller = document.querySelector('.page-view')!
    const drawn = () => new Promise((done) => requestAnimationFrame(() => requestAnimationFrame(done)))
    // Jumping leaves rows in between undrawn, so their heights are still guesses when the steps go
    // up.
    scroller.scrollTop = 50_000
    await drawn()
    let most = 0
    for (let step = 0; step < 60; step++) {
      const row = [...document.querySelectorAll('[aria-posinset]')].find(
        (other) => other.getBoundingClientRect().top > 60,
      )!
      const { top } = row.getBoundingClientRect()
      scroller.scrollTop -= 100
      await drawn()
      // Scrolling up 100 px should lower the row by 100: from 80 to 183 counts as a stray 3.
      most = Math.max(most, Math.abs(row.getBoundingClientRect().top - top - 100))
    }
    return most
  })
  expect(moved).toBeLessThan(2)
})
