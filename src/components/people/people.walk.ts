/*
 * Drives the people picker on its development page as a member would: it searches, ticks, confirms
 * and reads the names chosen from the page's heading.
 */
import { expect, screenshot, test } from '~/local/walk/walk'

test('people are found, picked and kept through searches', async ({ open }) => {
  const page = await open('/dev/components/PeoplePicker')
  await page.getByRole('button', { name: '(5)' }).tap()
  await page.getByRole('checkbox').filter({ hasText: 'Mei 1' }).first().tap()
  // Mei 1 is ticked before this second search, so the heading below proves that a new search keeps
  // earlier picks.
  await page.getByRole('searchbox').fill('Tom 2')
  await page.getByRole('checkbox').filter({ hasText: 'Tom 22' }).tap()
  await screenshot(page, 'people')
  await page.getByRole('button', { name: /2）/ }).tap()
  await expect.poll(() => page.locator('h2', { hasText: 'Mei 1, Tom 22' }).count()).toBe(1)

  await page.locator('.ui-button').first().tap()
  await page.getByRole('button', { name: /Ana 3/ }).tap()
  await expect.poll(() => page.locator('h2', { hasText: /^Ana 3$/ }).count()).toBe(1)
})
