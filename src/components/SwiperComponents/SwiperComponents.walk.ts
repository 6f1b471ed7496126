/*
 * Drags and taps banner sliders on a sample page and reads which picture is in front from the
 * slide that isn't hidden to screen readers. Both helpers take the place of the slider on the
 * page, so the same steps serve the first slider and the third.
 */
import { expect, type Page, test } from '~/local/walk/walk'

const shown = (page: Page, at = 0) => page.locator('.swiper-components').nth(at).locator('.slide[aria-hidden=false] .picture').getAttribute('aria-label')

/**
 * A drag to the right, with a positive `by`, brings back the slide before.
 */
async function swipe(page: Page, by: number, at = 0, steps = 4): Promise<void> {
  const { x, y, width, height } = (await page.locator('.swiper-components').nth(at).boundingBox())!
  await page.mouse.move(x + width / 2, y + height / 2)
  await page.mouse.down()
  await page.mouse.move(x + width / 2 + by, y + height / 2, { steps })
  await page.mouse.up()
}

test('banners turn by themselves and by hand, round and round, and only a tap opens one', async ({ open }) => {
  const page = await open('/dev/components/SwiperComponents')
  const heard = () => page.locator('h2').first().textContent()
  await expect.poll(() => shown(page)).toBe('default_course.jpg')
  await swipe(page, 120)
  expect(await shown(page)).toBe('default_exam.jpg')
  // From exam the first swipe leads back to course, the second on to live.
  await swipe(page, -120)
  await swipe(page, -120)
  expect(await shown(page)).toBe('default_live.jpg')
  // Three drags also pressed and let go on the slider, yet no picture is named: a drag doesn't
  // count as a tap.
  expect(await heard()).toBe('three banners: ')
  await page.locator('.swiper-components').first().tap()
  expect(await heard()).toBe('three banners: default_live.jpg')
  // Nothing touches the slider now, so it has to turn by itself.
  await expect.poll(() => shown(page), { timeout: 5000 }).toBe('default_exam.jpg')

  // The slide in front is really in front, whatever its place in the list and however often it went round.
  for (let turn = 0; turn < 7; turn++) await swipe(page, -120, 2)
  const front = page.locator('.swiper-components').nth(2).locator('.slide[aria-hidden=false]')
  await expect.poll(async () => Math.round((await front.boundingBox())!.x)).toBe(30)
  expect(await shown(page, 2)).toBe('default_live.jpg')
}, 60_000)
