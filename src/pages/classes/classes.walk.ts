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
