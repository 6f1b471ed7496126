import { makeCentreBook } from '@/pages/centre/site/centre.site'
import { expect, test } from '~/local/walk/walk'
import { centrePages } from './site/centrePages'

test('the centre stands also where requests fail: unknown figures are no zeros, and each list can be tried again', async ({
  open,
  site,
}) => {
  site.state('centre', makeCentreBook).pages = centrePages()
  const mend = [
    'GET api/v1/human/center',
    'GET api/v1/aggregation/student/summary',
    'GET api/v1/human/task/findAppTaskByMonth',
  ].map((path) => site.fail(path, { status: 500 }))
  const page = await open('/home/profile', { as: 'linxia' })
  const panel = page.locator('.info-panel')
  await panel.getByText('林夏').waitFor()
  const figures = () => panel.locator('li strong').allInnerTexts()
  await expect.poll(figures).toEqual(['-', '-', '-', '-'])
  const again = page.getByRole('button', { name: '重新加载' })
  await expect.poll(() => again.count()).toBe(2)
  mend.forEach((end) => end())
  await panel.getByRole('button', { name: '重新加载' }).tap()
  await expect.poll(figures).toEqual(['12', '64', '2860', '12.01'])
  await again.tap()
  await page.getByText('车间安全生产必修课').first().waitFor()
})

test('a package is gone once the server has deleted it, and not before', async ({ open, site }) => {
  site.state('centre', makeCentreBook).pages = centrePages()
  site.fail('DELETE api/v1/course-study/study-push/front/', { status: 500 }, 1)
  const page = await open('/home/profile', { as: 'zhouheng' })
  await page.getByRole('tab', { name: '主管' }).tap()
  await page.getByRole('tab', { name: /^学习包/ }).tap()
  const remove = async () => {
    await page.getByRole('button', { name: '删除 质量月学习包' }).tap()
    await page.getByRole('dialog').getByRole('button', { name: '删除' }).tap()
  }
  await remove()
  await page.locator('.ui-toast').waitFor()
  expect(await page.getByText('删除成功').count()).toBe(0)
  await page.getByRole('dialog').waitFor({ state: 'detached' })
  await remove()
  await page.getByText('删除成功').waitFor()
  await page.getByRole('tab', { name: '学习包 3' }).waitFor()
})
