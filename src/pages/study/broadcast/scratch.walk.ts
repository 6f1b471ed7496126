/*
 * Walks one listening session on a phone-sized page: starts the sound of a course, opens the
 * notes, changes the window size, lets the member go idle, reloads, and opens the same course a
 * second time. The steps build on each other, since each expects the sound state that the one
 * before has left. Screenshots are taken on the way, while the polls on the audio element decide
 * whether the walk passes.
 */
import { expect, type Page, screenshot, test } from '~/local/walk/walk'

const sound = (page: Page) => page.locator('.broast audio')
/**
 * An element that isn't paused may still be loading, so the position must have left 0 as well.
 */
const isPlaying = (page: Page) => sound(page).evaluate(({ paused, currentTime }: HTMLAudioElement) => !paused && currentTime > 0)
const PATIENCE = 30_000

test('scratch: other device, idle, keyboard, reload', { timeout: 5 * PATIENCE, retry: 0 }, async ({ open, site }) => {
  site.rules.ANTI_BRUSH_COURSE_MECHANISM = { enableUnique: 1, appEnableAuti: '1', appAudio: '1', appPauseTime: 1 }
  const path = `/study/course/detail/${site.company.courses.talk.id}`
  const page = await open(path, { as: 'linxia' })
  await page.getByLabel('收听课程').tap()
  await expect.poll(() => isPlaying(page), { timeout: PATIENCE }).toBe(true)
  const size = page.viewportSize()!
  await page.getByText('笔记').last().tap()
  await page.waitForTimeout(2000)
  await screenshot(page, 'b-notes')
  await page.setViewportSize({ width: 375, height: 420 })
  await page.waitForTimeout(500)
  await screenshot(page, 'b-low')
  await page.setViewportSize({ width: 812, height: 375 })
  await page.waitForTimeout(500)
  await screenshot(page, 'b-wide')
  await page.setViewportSize(size)
  // nobody there
  await page.evaluate(() => { const { now } = Date; Date.now = () => now() + 61_000 })
  // The page's clock now runs 61 seconds ahead, and the sound has to stop by itself.
  await expect.poll(() => isPlaying(page), { timeout: 5000 }).toBe(false)
  await page.waitForTimeout(500)
  await screenshot(page, 'b-idle')
  await page.getByRole('dialog').getByRole('button').last().tap()
  await page.waitForTimeout(700)
  await screenshot(page, 'b-idle2')
  console.log('dialogs left', await page.getByRole('dialog').count())
  // The count is taken once, before the loop: with no dialog left nothing is tapped.
  for (let n = await page.getByRole('dialog').count(); n > 0; n--) { await page.getByRole('dialog').getByRole('button').last().tap(); await page.waitForTimeout(500) }
  await expect.poll(() => isPlaying(page), { timeout: 5000 }).toBe(true)
  // reload
  await page.reload()
  await page.getByText('学习规则').waitFor()
  console.log('after reload', page.url(), await page.evaluate(() => history.length))
  await page.getByLabel('收听课程').tap()
  await expect.poll(() => isPlaying(page), { timeout: PATIENCE }).toBe(true)
  // The same member opens the course again, and the first page must then offer to learn there.
  const second = await open(path, { as: 'linxia' })
  await page.getByText('在本机学习').waitFor()
  console.log('audio left', await page.locator('audio').count(), page.url())
  await screenshot(page, 'b-other')
  await second.close()
})
