/*
 * Walks through the profile page of the local site while chosen requests fail. One walk checks
 * that unknown figures show as dashes and come back with a retry, the other that a package leaves
 * the list only after a successful deletion. Expected figures are worked out from the site's own
 * data, so they follow it when it changes.
 */
import { earned } from '~/local/site/credits'
import { EARNED } from '~/local/site/points'
import { secondsOf, startOf } from '~/local/site/studies'
import { expect, test } from '~/local/walk/walk'

test('the centre stands also where requests fail: unknown figures are no zeros, and all can be tried again', async ({
  open,
  site,
}) => {
  // Each `fail` returns a function that ends that failure; they are kept to be called together.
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
  // The failures have to end before the button is tapped, or the retry would fail as well.
  mend.forEach((end) => end())
  await panel.getByRole('button', { name: '重新加载' }).tap()
  // The helpers read the member from the call, so this has to be the one who opened the page.
  const call = { ...site, member: site.company.members[0]! }
  const ofYear = (figure: 'credit' | 'hour') => String(earned(call, call.member.id, figure, startOf('year')))
  // Seconds divided by 36 are hundredths of an hour, cut as the panel cuts them: 5430 give 150.83,
  // then 150, then 1.5.
  const hours = Math.floor(secondsOf(call, call.member.id, startOf('year')) / 36) / 100
  await expect.poll(figures).toEqual([ofYear('credit'), ofYear('hour'), String(EARNED), String(hours)])
  // All that had failed loads again with it.
  await page.getByText('车间安全生产必修课').first().waitFor()
})

test('a package is gone once the server has deleted it, and not before', async ({ open, site }) => {
  // The last argument limits the failure to one request, so the second attempt goes through.
  site.fail('DELETE api/v1/course-study/study-push/front/', { status: 500 }, 1)
  const page = await open('/home/profile', { as: 'zhouheng' })
  await page.getByRole('tab', { name: '主管' }).tap()
  await page.getByRole('tab', { name: /^学习包/ }).tap()
  const remove = async () => {
    await page.getByRole('button', { name: '删除 质量月学习包' }).tap()
    await page.getByRole('dialog').getByRole('button', { name: '删除' }).tap()
  }
  await remove()
  // Waits for the toast of the failure first; before it, the success text would be absent in any
  // case and the next check would prove nothing.
  await page.locator('.ui-toast').waitFor()
  expect(await page.getByText('删除成功').count()).toBe(0)
  // The second attempt looks for a dialog again and must not find the old one while it closes.
  await page.getByRole('dialog').waitFor({ state: 'detached' })
  await remove()
  await page.getByText('删除成功').waitFor()
  await page.getByRole('tab', { name: '学习包 3' }).waitFor()
})
