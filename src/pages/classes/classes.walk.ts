import { expect, test } from '~/local/walk/walk'
import { makeClassBook } from './site/classBook'

test('who isn’t in a class signs up, once; who is in it finds the day, and asks for leave', async ({ open, site }) => {
  const book = site.state('classes', makeClassBook)
  const { lecturer, foreman } = site.company.classes
  const page = await open('/activity/classes/list', { as: 'member' })
  await page.getByText(lecturer.name).tap()
  await page.getByRole('button', { name: '报名', exact: true }).tap()
  const submit = page.getByRole('button', { name: '提交' })
  await submit.tap()
  await page.getByRole('alert').waitFor()
  await page.getByLabel('报名理由').last().fill('想把经验讲给同事听')
  site.delay(300)
  await submit.dblclick()
  await page.getByText('请等待审核').waitFor()
  expect(book.enrolments.filter(({ classId }) => classId === lecturer.id)).toHaveLength(1)
  await page.getByRole('button', { name: '确定' }).last().tap()

  await page.getByText(foreman.name).tap()
  await page.getByText('请带好安全鞋').waitFor()
  await page.getByText('带人先带心').first().waitFor()
  await page.getByRole('button', { name: '签到', exact: true }).tap()
  await page.getByRole('button', { name: '请假' }).last().tap()
  await page.getByLabel('请填写请假理由').fill('出差')
  await submit.tap()
  await page.getByText('待审核').first().waitFor()
  expect(book.signed.map(({ reason }) => reason)).toEqual(['出差'])
})

test('a manager shows a code, a trainee signs in with it, and both see it', async ({ open, site }) => {
  const { foreman } = site.company.classes
  const manager = await open(`/profile/train/sign/${foreman.id}`, { as: 'teacher' })
  const today = manager.locator('article').filter({ hasText: '第 2 天' })
  await today.getByRole('button', { name: '签到码' }).tap()
  await manager.getByRole('button', { name: '刷新签到码' }).waitFor()
  const trainee = await open('/home', { as: 'member' })
  await trainee.evaluate((hash) => void (location.hash = hash), `#/qrScan?signId=${site.state('classes', makeClassBook).signs[1]!.id}&timeStamp=1&businessId=${foreman.id}&businessType=8&organization=${site.company.organizations[0].id}`)
  await trainee.getByText('签到成功').first().waitFor()
  expect(site.state('classes', makeClassBook).signed.filter(({ state }) => state === 1)).toHaveLength(1)
  await manager.reload()
  await expect.poll(() => today.locator('dd').first().innerText()).toBe('1')
})
