import { expect, test, type Page } from '~/local/walk/walk'

const path = (page: Page) => new URL(page.url()).hash.split('?')[0]

test('a member lands on the organisation home; a section that failed offers to try again and hides no other', async ({ open, site }) => {
  site.fail('GET api/v1/aggregation/rank/course/hot', { status: 500 }, 1)
  const page = await open('/', { as: 'linxia' })
  await page.getByText('重新加载').tap()
  await page.getByText('大家都在学').waitFor()
  expect(await page.locator('.swiper-components').count()).toBeGreaterThan(0)
})

test('whoever belongs to a school lands on its home, and changes to another under its own name', async ({ open, site }) => {
  const page = await open('/', { as: 'zhouheng' })
  await page.getByText('本周推荐').waitFor()
  expect(path(page)).toBe('#/business-home')
  await page.locator('.home-header .name').tap()
  await page.getByRole('dialog').getByText(site.company.homes[0].name).tap()
  await page.getByText('大家都在学').waitFor()
  expect(await page.locator('.home-header .name').textContent()).toContain(site.company.homes[0].name)
  expect(await page.getByText('本周推荐').isVisible()).toBe(false)
})

test('a refused home says so, a lost network offers to try again', async ({ open, site }) => {
  const id = site.company.homes[1].id
  const mend = site.fail('business-home-config/validate', { status: 422, body: { errorCode: 1 } })
  const refused = await open(`/business-home?id=${id}`, { as: 'linxia' })
  await refused.getByText('权限').waitFor()
  mend()
  site.fail('business-home-config/validate', 'lost', 1)
  const lost = await open(`/business-home?id=${id}`, { as: 'linxia' })
  await lost.getByText('重新加载').tap()
  await lost.getByText('本周推荐').waitFor()
})

test('signing out leaves nothing of the member, and the next one sees nothing of the first', async ({ open }) => {
  const page = await open('/home/profile', { as: 'linxia' })
  await page.getByText('林夏').waitFor()
  await page.getByRole('button', { name: '退出登录' }).tap()
  await page.getByRole('dialog').getByRole('button', { name: '退出登录' }).tap()
  await expect.poll(() => path(page)).toBe('#/login')
  expect(await page.evaluate(() => JSON.stringify(localStorage) + document.cookie)).not.toMatch(/林夏|linxia|Bearer/)
})
