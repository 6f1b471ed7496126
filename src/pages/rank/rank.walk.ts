import { expect, test } from '~/local/walk/walk'

test('the ranking shows who leads, by list and period', async ({ open }) => {
  const page = await open('/rank', { as: 'member' })
  await page.getByRole('tab', { name: '积分' }).tap()
  await page.getByRole('radio', { name: '本年' }).tap()
  await expect.poll(() => page.locator('.podium strong').allTextContents()).toHaveLength(3)
  const totals = (await page.locator('.podium .total, .rows .total').allTextContents()).map(parseFloat)
  expect(totals).toEqual([...totals].sort((a, b) => b - a))
})

test('a failed list offers to try again', async ({ open, site }) => {
  site.fail('GET api/v1/aggregation/rank/credit/week', { status: 500 }, 1)
  const page = await open('/rank', { as: 'member' })
  await page.getByRole('tab', { name: '学分' }).tap()
  await page.getByText('重新加载').tap()
  await expect.poll(() => page.locator('.podium strong').count()).toBe(3)
})
