/*
 * Walks through the popup demo with taps, keys and history steps, for what depends on real focus,
 * hit testing and timing. The first test is one long sequence on one page: each part must leave no
 * dialog open, since the next one counts all dialogs.
 */
import { expect, test } from '~/local/walk/walk'

/** On a busy machine too. */
const SOON = { timeout: 10_000 }

test('Back closes the topmost and stays, the focus stays inside, a double tap sends once', async ({ open }) => {
  const page = await open('/dev/components')
  await page.getByText('Popup', { exact: true }).tap()
  const dialogs = () => page.getByRole('dialog').count()
  const isFocusInside = () => page.evaluate(() => Boolean(document.activeElement?.closest('[role=dialog]')))

  await page.locator('[data-open=center]').tap()
  await page.getByRole('dialog').waitFor()
  // Checked after each press: the focus could leave and be back by the fifth.
  for (let presses = 0; presses < 5; presses++) {
    await page.keyboard.press('Tab')
    expect(await isFocusInside()).toBe(true)
  }

  await page.getByRole('dialog').getByRole('button').first().tap()
  await expect.poll(dialogs, SOON).toBe(2)
  // Two dialogs stand, so the first step back leaves 1 and the second 0, both on the same address.
  for (const left of [1, 0]) {
    await page.evaluate(() => history.back())
    await expect.poll(dialogs, SOON).toBe(left)
    expect(page.url()).toContain('/dev/components/Popup')
  }
  expect(await page.evaluate(() => document.activeElement?.getAttribute('data-open'))).toBe('center')

  await page.locator('[data-open=center]').tap()
  // Both clicks run in one script, with no redraw between them, so a button drawn as disabled
  // couldn't stop the second.
  await page.locator('[data-send]').evaluate((button: HTMLButtonElement) => {
    button.click()
    button.click()
  })
  await expect.poll(dialogs, SOON).toBe(0)
  expect(await page.locator('.sent').textContent()).toBe('sent: 1')

  // The second of two taps doesn't close what the first one has opened, nor does it take the focus (and the keyboard) away.
  const { x, y } = (await page.locator('[data-open=bottom]').boundingBox())!
  await page.touchscreen.tap(x + 40, y + 20)
  await page.touchscreen.tap(x + 40, y + 20)
  // Longer than the 500 ms in which two taps count as one, so a dialog that closes late would be
  // noticed.
  await page.waitForTimeout(600)
  expect(await dialogs()).toBe(1)
  expect(await isFocusInside()).toBe(true)
  await page.evaluate(() => history.back())
  await expect.poll(dialogs, SOON).toBe(0)

  // A tap beside the first one is meant, however quick it comes.
  await page.touchscreen.tap(x + 40, y + 20)
  await page.getByRole('dialog').waitFor()
  // At least 160 pixels from the first tap, well over the 20 that make two taps one.
  await page.touchscreen.tap(x + 200, 40)
  await expect.poll(dialogs, SOON).toBe(0)

  // No tap is meant yet for what comes by itself.
  await page.waitForTimeout(600)
  // A click made by script has a `detail` of 0, so the filter for second taps lets it through; the
  // dialog itself must ignore it.
  await page.locator('[data-open=bottom]').evaluate(async (button: HTMLButtonElement) => {
    button.click()
    await new Promise(requestAnimationFrame)
    ;(document.elementFromPoint(80, 60) as HTMLElement).click()
  })
  await page.waitForTimeout(600)
  expect(await dialogs()).toBe(1)
  await page.evaluate(() => history.back())
  await expect.poll(dialogs, SOON).toBe(0)

  // Two taps before a busy phone has taken the first step are one.
  await page.getByRole('button', { name: '返回' }).evaluate(async (button: HTMLButtonElement) => {
    button.click()
    // Awaiting null lets promise callbacks run, but no event such as `popstate` gets in between
    // the clicks.
    for (let turn = 0; turn < 20; turn++) await null
    button.click()
  })
  await expect.poll(() => page.url(), SOON).toMatch(/\/dev\/components$/)
  // The poll ends at the first match; a second step back would show only after it.
  await page.waitForTimeout(600)
  expect(page.url()).toMatch(/\/dev\/components$/)
})

test('Back closes a popup on the page that the app was opened with too, and then leaves', async ({ open, site }) => {
  // Gives the history an entry from outside the app, to which the last Back can return.
  const page = await open(`${site.url}/site/members`)
  await page.goto(`${site.url}/#/dev/components/Popup`)
  await page.locator('[data-open=center]').tap()
  await page.getByRole('dialog').waitFor()
  await page.evaluate(() => history.back())
  await expect.poll(() => page.getByRole('dialog').count()).toBe(0)
  expect(page.url()).toContain('#/dev/components/Popup')
  await page.evaluate(() => history.back())
  await page.waitForURL(/site\/members/)
})
