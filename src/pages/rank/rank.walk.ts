/*
 * Walks through the ranking page: first the totals and their order, then the way back from a list
 * that fails or hangs. Both tests replace an answer of the site before they tap the tab that needs
 * it.
 */
import { expect, test } from '~/local/walk/walk'

test('the ranking shows who leads, by list and period', async ({ open, site }) => {
  const page = await open('/rank', { as: 'member' })
  await page.getByRole('tab', { name: '积分' }).tap()
  await page.getByRole('tab', { name: '积分', selected: true }).waitFor()
  await page.getByRole('radio', { name: '本月' }).tap()
  await expect.poll(() => page.locator('.podium strong').allTextContents()).toHaveLength(3)
  // parseFloat reads the leading number and drops the unit behind it, so "0 分" counts as 0.
  const totals = (await page.locator('.podium .total, .rows .total').allTextContents()).map(parseFloat)
  expect(totals).toEqual([...totals].sort((a, b) => b - a))

  // A null total must reach the page as 0, which loadRanking sees to.
  const entry = { id: '1', name: '唐怡', dataTotal: null }
  site.fail('GET api/v1/aggregation/rank/credit/month', { status: 200, body: { items: [entry], recordCount: 1 } }, 1)
  await page.getByRole('tab', { name: '学分' }).tap()
  await page.locator('.podium .total').getByText('0 分').waitFor()
})

test.for([
  ['that fails', { status: 500 }],
  ['that never answers', 'hang'],
] as const)('a list %s offers to try again', async ([, failure], { open, site }) => {
  const mend = site.fail('GET api/v1/aggregation/rank/credit/week', failure)
  const page = await open('/rank', { as: 'member' })
  await page.getByRole('tab', { name: '学分' }).tap()
  await page.getByText('重新加载').waitFor({ timeout: 3000 })
  // This has to come before the tap, or the second attempt would meet the same failure.
  mend()
  await page.getByText('重新加载').tap()
  await expect.poll(() => page.locator('.podium strong').count()).toBe(3)
})
