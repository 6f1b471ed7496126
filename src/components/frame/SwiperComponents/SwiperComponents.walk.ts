/*
 * Drives the carousels of the demo page in a real browser. One is only watched until a certain
 * picture comes, the other is swiped with the mouse and then tapped. What stands in front is read
 * from the label of its picture, after each group of swipes has ended.
 */
import { expect, type Page, test } from '~/local/walk/walk'

/** On a busy machine too. */
const SOON = { timeout: 10_000 }

const inFront = (page: Page, carousel: string) => page.locator(`${carousel} .slide[aria-hidden=false]`).first()
const shown = (page: Page, carousel: string) => inFront(page, carousel).locator('.picture').getAttribute('aria-label')

async function swipe(page: Page, by: number): Promise<void> {
  const { x, y, width, height } = (await page.locator('.by-hand').boundingBox())!
  await page.mouse.move(x + width / 2, y + height / 2)
  await page.mouse.down()
  await page.mouse.move(x + width / 2 + by, y + height / 2, { steps: 8 })
  await page.mouse.up()
}

test('banners turn by themselves and by hand, round and round, and only a tap opens one', async ({ open }) => {
  const page = await open('/dev/components/SwiperComponents')
  await expect.poll(() => shown(page, '.inset'), { timeout: 10_000 }).toBe('default_live.jpg')

  const byHand = '.by-hand'
  // To the right means back: `useCarousel` makes `turn(-1)` of a way of +170, and `turn(1)` of
  // -170.
  await swipe(page, 170)
  expect(await shown(page, byHand)).toBe('default_exam.jpg')
  for (let turn = 0; turn < 8; turn++) await swipe(page, -170)
  expect(await shown(page, byHand)).toBe('default_live.jpg')
  // The slide in front is really in front, however often it went round: 8 % of the screen from its edge.
  await expect.poll(async () => Math.round((await inFront(page, byHand).boundingBox())!.x), SOON).toBe(30)

  const heard = () => page.locator('h2').nth(2).textContent()
  // Nine swipes have passed, and still nothing follows "hand: ": none of them was taken for a tap.
  expect(await heard()).toMatch(/hand: $/)
  await inFront(page, byHand).tap()
  expect(await heard()).toMatch(/default_live.jpg$/)
}, 60_000)
