import type { Phone } from '~/local/phone/phone'
import { expect, test } from '~/local/walk/walk'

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
      return Boolean(document.elementFromPoint(innerWidth / 2, 100)?.shadowRoot)
    })
  await expect.poll(isPlayerInFront).toBe(false)
  await page.goBack()
  await sheet.waitFor({ state: 'detached' })
  await expect.poll(isPlayerInFront).toBe(true)
})
