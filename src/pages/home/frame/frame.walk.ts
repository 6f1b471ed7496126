import { samplePassword } from '~/local/site/people'
import { expect, test, type Page } from '~/local/walk/walk'

const tabs = (page: Page) => page.locator('.foot-tabs nav button').allInnerTexts()

test('the next start shows the last home at once, also on a tab, while the server is still silent', async ({ open, site }) => {
  const page = await open('/home/profile', { as: 'linxia' })
  await expect.poll(() => tabs(page)).toEqual(['首页', '排行', expect.stringContaining('我的')])
  const mend = site.fail('api/v1/', 'hang')
  await page.reload()
  await expect.poll(() => tabs(page)).toEqual(['首页', '排行', '我的'])
  mend()
})

test('a home that can’t be loaded says so and comes at the second try', async ({ open, site }) => {
  const mend = site.fail('GET api/v1/system/rule-config/getkeys', { status: 500 })
  const page = await open('/home', { as: 'linxia' })
  await page.getByText('重新加载').waitFor()
  expect(await tabs(page)).toHaveLength(2)
  mend()
  await page.getByText('重新加载').tap()
  await page.getByText('大家都在学').waitFor()
  expect(await tabs(page)).toHaveLength(3)
})

test('a notice waits for the member at home, once', async ({ open, site }) => {
  const page = await open('/', { as: 'xuqing' })
  const notice = page.getByRole('dialog')
  await notice.getByText('学堂升级通知').waitFor()
  expect(await notice.count()).toBe(1)
  await notice.getByRole('button', { name: '关闭' }).tap()
  await expect.poll(() => site.log.some(({ path }) => path.includes('insertReadStatus'))).toBe(true)
  await page.reload()
  await page.getByText('大家都在学').waitFor()
  await expect.poll(() => site.log.filter(({ path }) => path.includes('find-obtained-medals')).length).toBe(2)
  expect(await notice.count()).toBe(0)
})

test('who signs in next sees nothing of the member before, without a reload', async ({ open }) => {
  const page = await open('/home/profile', { as: 'linxia' })
  await page.getByRole('button', { name: '退出登录' }).tap()
  await page.getByRole('dialog').getByRole('button', { name: '退出登录' }).tap()
  await page.fill('[name=username]', 'zhouheng')
  await page.fill('[name=password]', samplePassword)
  await page.locator('.agreement label').tap()
  await page.locator('[type=submit]:enabled').tap()
  await page.getByText('本周推荐').waitFor()
  await page.getByRole('button', { name: '我的' }).tap()
  await page.getByText('周衡').waitFor()
  expect(await page.getByText('林夏').count()).toBe(0)
})
