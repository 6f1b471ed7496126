/*
 * Walks through the demo pages of both lists in a real browser, running the same checks on each.
 * Texts and row numbers come from the demo rows, 20 a page, and the buttons marked `data-kind`
 * switch how the demo server answers. Since answers take from 0.3 to 4 seconds, the checks poll or
 * wait for a text before they look at the rows.
 */
import { expect, type Page, test } from '~/local/walk/walk'

/** The first page loads with its code. */
const SOON = { timeout: 10_000 }
const texts = (page: Page) => page.locator('li .ui-row').allTextContents()
const LISTS = [
  ['EListPage', '.page-view'],
  ['ListScrollPage', '.list-wrapper'],
] as const

function scrollerOf(page: Page, scroller: string) {
  return {
    /** Until the page has heard of it. */
    scroll: (to: number) =>
      page.evaluate(
        ([selector, place]) =>
          new Promise((heard) => {
            document.querySelector(selector as string)!.scrollTo(0, place as number)
            // The browser sends the scroll event in the next frame; the second one gives the page
            // time to act on it.
            requestAnimationFrame(() => requestAnimationFrame(heard))
          }),
        [scroller, to] as const,
      ),
    top: () => page.evaluate((selector) => Math.round(document.querySelector(selector)!.scrollTop), scroller),
  }
}

test.for(LISTS)('%s keeps its place and offers to try again', async ([name, scroller], { open }) => {
  const page = await open(`/dev/components/${name}`)
  const { scroll, top } = scrollerOf(page, scroller)

  await expect.poll(async () => (await texts(page)).length, SOON).toBe(20)
  for (const rows of [40, 60, 80]) {
    // Far beyond the end, so the browser stops at the last row, which makes the list load its next
    // page.
    await scroll(100_000)
    await expect.poll(() => page.getByText(new RegExp(`课程 ${rows}\\b`)).count(), SOON).toBe(1)
  }
  await scroll(1500)
  // Leaves for another page and waits until that one stands, so that going back really has a place
  // to restore.
  await page.evaluate(() => (location.hash = '/dev/components/Cstar'))
  await page.locator('.c-star .bar').first().waitFor()
  await page.evaluate(() => history.back())
  await page.locator('[data-kind=failing]').waitFor()
  await expect.poll(top, SOON).toBe(1500)

  await page.locator('[data-kind=empty]').tap()
  await page.getByText('暂无数据').waitFor()
  // The first request of this kind fails, so the retry brings the first 20 rows. Scrolling then
  // asks for page 2, which fails as well, and its retry brings row 40.
  await page.locator('[data-kind=failing]').tap()
  await page.getByText('重新加载').tap()
  await expect.poll(async () => (await texts(page)).length, SOON).toBe(20)
  await scroll(100_000)
  // A page that fails later leaves the rows and stands under them.
  await page.getByText('重新加载').tap()
  await expect.poll(() => page.getByText(/课程 40\b/).count(), SOON).toBe(1)
  // Trying a later page again must not throw the reader back to the top.
  expect(await top()).toBeGreaterThan(0)
})

test.for(LISTS)(
  '%s: rows change and go where they stand, and old ones never answer a new question',
  async ([name, scroller], { open }) => {
    const page = await open(`/dev/components/${name}`)
    const { scroll, top } = scrollerOf(page, scroller)
    // The word boundary keeps row 2 from matching row 20.
    const row = (id: number) => page.locator('li', { hasText: new RegExp(`课程 ${id}\\b`) })

    await row(20).waitFor(SOON)
    await scroll(300)
    await row(9).locator('.like').tap()
    await expect.poll(() => row(9).locator('.like').getAttribute('aria-pressed')).toBe('true')
    await row(8).locator('.remove').tap()
    await expect.poll(() => row(8).count()).toBe(0)
    // Neither the like nor the removed row may move the list.
    expect(await top()).toBe(300)

    await page.locator('[data-kind=slow]').tap()
    await page.locator('.old').waitFor()
    // While the old rows stand dimmed, the tap goes to a point on the screen: a locator's tap
    // would wait for the button to become tappable. Row 9 stays liked, so the tap did not reach
    // it.
    const place = (await row(9).locator('.like').boundingBox())!
    await page.touchscreen.tap(place.x + 20, place.y + 20)
    expect(await row(9).locator('.like').getAttribute('aria-pressed')).toBe('true')
    await page.getByText('网络较慢，仍在加载').waitFor(SOON)
    // By the time the slow notice shows, the old rows are gone, though the answer is still on its
    // way.
    expect(await texts(page)).toEqual([])
    await page.getByText('重新加载').tap()
    await page.getByText('课程 1 · slow').waitFor(SOON)
    // A new question starts at the top, unlike a return to the page.
    expect(await top()).toBe(0)
  },
)

test.for(LISTS)('%s fills a tall screen by itself', async ([name], { open }) => {
  const page = await open(`/dev/components/${name}`)
  await page.setViewportSize({ width: 430, height: 1800 })
  // The demo starts as "full", so it has to change to another kind first for "full" to be a new
  // question, now asked at the new height.
  await page.locator('[data-kind=empty]').tap()
  await page.getByText('暂无数据').waitFor(SOON)
  await page.locator('[data-kind=full]').tap()
  // 40 rows are two pages, and nothing here has scrolled: the list noticed by itself that 20 rows
  // leave room.
  await expect.poll(async () => (await texts(page)).length, SOON).toBeGreaterThanOrEqual(40)
})
