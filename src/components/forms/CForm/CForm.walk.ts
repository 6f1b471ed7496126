/*
 * Fills in a sample form as a member would on a small phone, from a first try that is refused to
 * the toast after sending. The count of errors on the page is the thread through the first test:
 * five at the start, four with a name, none when all is filled in. The second test looks at where
 * the bar of buttons stands when there is little above it.
 */
import { expect, type Page, test } from '~/local/walk/walk'

/** On a busy machine too. */
const SOON = { timeout: 10_000 }

/** How much of the field that is written in lies under the bar of buttons. */
const covered = (page: Page) =>
  page.evaluate(
    () =>
      document.activeElement!.getBoundingClientRect().bottom -
      document.querySelector('.ui-foot')!.getBoundingClientRect().top,
  )

test('a form is filled with a keyboard over half the screen, refused where something is missing, and sent', async ({
  open,
}) => {
  const page = await open('/dev/components/SampleForm', { as: 'member' })
  const [cancel, send] = [page.locator('.ui-foot button').first(), page.locator('.ui-foot button').last()]
  const errors = () => page.locator('.field-error').count()

  await send.tap()
  await expect.poll(errors, SOON).toBe(5)
  const name = page.locator('input[type=text]').first()
  // The refused try takes the member to the first field that is wrong.
  expect(await name.evaluate((field) => field === document.activeElement)).toBe(true)
  await name.fill('林夏')
  await expect.poll(errors, SOON).toBe(4)

  const text = page.locator('textarea')
  await text.tap()
  // A height of 340 is about what an open keyboard leaves, and the field must come to lie above
  // the bar.
  await page.setViewportSize({ width: 320, height: 340 })
  await expect.poll(() => covered(page), SOON).toBeLessThan(0)
  // Scrolled away by hand: the next letter brings it back.
  await page.waitForTimeout(600)
  // Scrolling back by 90 pushes the field down under the bar. The next line makes sure of it,
  // since typing would otherwise prove nothing.
  await page.locator('.page-view').evaluate((body) => (body.scrollTop -= 90))
  expect(await covered(page)).toBeGreaterThan(0)
  await page.keyboard.type('ab')
  await expect.poll(() => covered(page), SOON).toBeLessThan(0)

  await page.setViewportSize({ width: 375, height: 812 })
  await page.locator('.choices label').first().tap()
  await page.locator('.c-form-item button.link').nth(1).tap()
  await page.getByRole('dialog').locator('.confirm').tap()
  await page.getByRole('dialog').waitFor({ state: 'detached' })
  await page
    .locator('input[type=file]')
    .setInputFiles({ name: 'a.png', mimeType: 'image/png', buffer: Buffer.from('picture') })
  await expect.poll(errors, SOON).toBe(0)
  await send.tap()
  await page.locator('.ui-toast').waitFor()
  // The name is empty again after sending, yet no error is shown for it.
  expect([await name.inputValue(), await errors()]).toEqual(['', 0])
  await cancel.waitFor()
}, 120_000)

test('the bar stands at the bottom of a short page', async ({ open }) => {
  const page = await open('/dev/components/SampleForm')
  // With all sections but the first gone, the content no longer pushes the bar down.
  await page
    .locator('.c-form-section')
    .evaluateAll((sections) => sections.slice(1).forEach((section) => section.remove()))
  const { y, height } = (await page.locator('.ui-foot').boundingBox())!
  expect(y + height).toBe(page.viewportSize()!.height)
})
