import { expect, test } from '~/local/walk/walk'

/** On a busy machine too. */
const SOON = { timeout: 10_000 }

test('picked by finger and by keys; told only when confirmed', async ({ open }) => {
  const page = await open('/dev/components/PickerSheet')
  const value = (name: string) => page.locator(`[data-value=${name}]`).textContent()
  const sheet = page.getByRole('dialog')
  const show = async (name: string) => {
    await page.locator(`[data-open=${name}]`).tap()
    await sheet.waitFor()
  }
  const end = async (button: string) => {
    await sheet.locator(button).tap()
    await sheet.waitFor({ state: 'detached' })
  }

  await show('date')
  await sheet.locator('.van-picker-column').first().locator('li', { hasText: '2023' }).tap()
  await end('.cancel')
  expect(await value('date')).toBe('2024-02-29')

  await show('date')
  await sheet.locator('.van-picker-column').first().locator('li', { hasText: '2023' }).tap()
  await expect.poll(() => sheet.locator('.van-picker-column').nth(2).locator('li').count(), SOON).toBe(28)
  await end('.confirm')
  expect(await value('date')).toBe('2023-02-28')

  // Two buttons and a list for each wheel: that is all the Tab key stops at.
  await show('time')
  await page.keyboard.press('Tab')
  await page.keyboard.press('Tab')
  await page.keyboard.press('Tab')
  await page.keyboard.press('ArrowDown')
  await page.keyboard.press('Tab')
  await page.keyboard.press('ArrowUp')
  await end('.confirm')
  expect(await value('time')).toBe('09:29')

  await show('tree')
  await sheet.locator('.van-picker-column').first().locator('li').first().tap()
  await end('.confirm')
  expect(JSON.parse((await value('tree'))!)).toEqual(['a', 'a1'])
}, 120_000)
