import { expect, type Page, test } from '~/local/walk/walk'

/** The first page loads with its code. */
const SOON = { timeout: 10_000 }
const texts = (page: Page) => page.locator('.ui-row').allTextContents()

test.for([['EListPage', '.page-view'], ['ListScrollPage', '.list-wrapper']])('%s keeps its place and offers to try again', async ([name, scroller], { open }) => {
  const page = await open(`/dev/components/${name}`)
  /** Until the page has heard of it. */
  const scroll = (to: number) => page.evaluate(([selector, place]) => new Promise((heard) => {
    document.querySelector(selector as string)!.scrollTo(0, place as number)
    requestAnimationFrame(() => requestAnimationFrame(heard))
  }), [scroller, to] as const)
  const top = () => page.evaluate((selector) => Math.round(document.querySelector(selector)!.scrollTop), scroller!)

  await expect.poll(async () => (await texts(page)).length, SOON).toBe(20)
  for (const rows of [40, 60, 80]) {
    await scroll(100_000)
    await expect.poll(() => page.getByText(new RegExp(`课程 ${rows}\\b`)).count(), SOON).toBe(1)
  }
  await scroll(1500)
  await page.evaluate(() => (location.hash = '/dev/components/Cstar'))
  await page.locator('.c-star .bar').first().waitFor()
  await page.evaluate(() => history.back())
  await page.locator('[data-kind=failing]').waitFor()
  await expect.poll(top, SOON).toBe(1500)

  await page.locator('[data-kind=empty]').tap()
  await page.getByText('暂无数据').waitFor()
  await page.locator('[data-kind=failing]').tap()
  await page.getByText('重新加载').tap()
  await expect.poll(async () => (await texts(page)).length, SOON).toBe(20)
  await scroll(100_000)
  // A page that fails later leaves the rows and stands under them.
  await page.getByText('重新加载').tap()
  await expect.poll(() => page.getByText(/课程 40\b/).count(), SOON).toBe(1)
  expect(await top()).toBeGreaterThan(0)
})
