/*
 * Walks through course pages on a simulated Android phone, whose player belongs to the phone and
 * not to the page. The test reaches it through the global `phone`: it presses the player's buttons
 * there and reads its time, while the page is moved by its hash. The first walk checks who lies in
 * front, sheet or player; the second follows the small window out of a course, back into it, and
 * to its end.
 */
import type { Phone } from '~/local/phone/phone'
import { expect, test } from '~/local/walk/walk'

/**
 * Exists in the page alone: use it only inside functions that are evaluated there.
 */
declare const phone: Phone

test("the phone's player leaves a sheet alone that was there before it, and comes back afterwards", async ({
  open,
  site,
}) => {
  const page = await open(`/study/course/detail/${site.company.courses.safety.id}`, { as: 'tangyi', phone: 'android' })
  await page.getByRole('button', { name: '下载' }).first().tap()
  const sheet = page.getByRole('dialog')
  await sheet.waitFor()
  await page.waitForFunction(() => phone.player())
  /** What a finger meets in the middle of the picture's place. */
  const isPlayerInFront = () =>
    page.evaluate(() => {
      const { innerWidth } = window
      // Seen from the document, a hit inside a shadow tree yields its host, so a shadow root here
      // stands for the player.
      return Boolean(document.elementFromPoint(innerWidth / 2, 100)?.shadowRoot)
    })
  await expect.poll(isPlayerInFront).toBe(false)
  await page.goBack()
  await sheet.waitFor({ state: 'detached' })
  await expect.poll(isPlayerInFront).toBe(true)
  // A bookmark opens no sheet.
  await page.evaluate(() => phone.press('note'))
  await expect.poll(isPlayerInFront).toBe(true)
})

test('a video goes on from its small window when that leads back, and ends with the next course', async ({
  open,
  site,
}) => {
  const { safety, quality } = site.company.courses
  const page = await open(`/study/course/detail/${safety.id}`, { as: 'fanglei', phone: 'android' })
  // A new hash loads no new document, so the simulated phone and its player live on between pages.
  const go = (path: string) => page.evaluate((hash) => void (location.hash = hash), path)
  const time = () => page.evaluate(() => phone.player()?.time ?? 0)
  const SOON = { timeout: 20_000 }
  // The page may load its player anew while it finds out where the member was.
  const play = () =>
    page
      .evaluate(
        () =>
          void phone
            .player()
            ?.video.play()
            .catch(() => undefined),
      )
      .then(time)
  await expect.poll(play, SOON).toBeGreaterThan(3)
  await page.evaluate(() => phone.press('pip'))
  await go('/rank')
  await expect.poll(time, SOON).toBeGreaterThan(5)
  const left = await time()
  await page.evaluate(() => phone.press('endPip'))
  await page.waitForURL(/appFrom=pip/)
  // `left` was above 5, so the returned player has to pass 7: it goes on playing and doesn't just
  // keep its place.
  await expect.poll(time, SOON).toBeGreaterThan(left + 2)

  await page.evaluate(() => phone.press('pip'))
  await go(`/study/course/detail/${quality.id}`)
  // The first course's player may still be there; the course id tells the new one from it. The id
  // goes in as an argument because the function runs in the page.
  await page.waitForFunction((id) => phone.player()?.request.options.courseId === id, quality.id)
  // Opened once more it finds its small window as well, though the course before lies behind it.
  await expect.poll(play, SOON).toBeGreaterThan(2)
  await page.evaluate(() => phone.press('pip'))
  await go('/rank')
  await page.getByText('本月').first().waitFor()
  const second = await time()
  await go(`/study/course/detail/${quality.id}`)
  await expect.poll(time, SOON).toBeGreaterThan(second + 3)
  await page.evaluate(() => phone.press('endPip'))
  await go('/rank')
  // With the small window ended first, leaving the course must take the player away.
  await expect.poll(() => page.evaluate(() => Boolean(phone.player())), SOON).toBe(false)
})
