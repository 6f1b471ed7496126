import { expect, test } from '~/local/walk/walk'
import { makeResearchBook } from './site/researchBook'

test('a questionnaire with rules is answered through a lost connection and counts once, as answered', async ({ open, site }) => {
  const page = await open('/activity/research-list', { as: 'member' })
  await page.getByText(site.company.surveys.needs.name).tap()
  await page.getByRole('radio', { name: '参加过', exact: true }).tap()
  await page.getByRole('radio', { name: 'B. 满意' }).tap()
  // Another answer to the first question leaves out the second.
  await page.getByRole('radio', { name: '没有' }).tap()
  await expect.poll(() => page.getByRole('radio', { name: 'B. 满意' }).count()).toBe(0)
  await page.getByRole('checkbox', { name: '机器人' }).tap()
  await page.getByRole('checkbox', { name: '其他' }).tap()
  await page.getByLabel('请说明').fill('焊接')
  site.fail('POST api/v1/exam/research-record/front/submit', 'lost', 1)
  const submit = page.getByRole('button', { name: '提交' })
  const confirm = () => page.getByRole('button', { name: '确定' }).last().tap()
  await submit.tap()
  await confirm()
  await page.getByText('请重试').waitFor()
  await submit.tap()
  await confirm()
  await page.getByText('感谢您的参与').waitFor()
  await confirm()
  await page.getByText('48%').first().waitFor()
  const { answered } = site.state('research', makeResearchBook)
  expect(answered).toHaveLength(1)
  expect(answered[0]!.records.map(({ questionId, answer, remark }) => [questionId, answer, remark])).toEqual([['n1', '1', ''], ['n3', '0,4', '焊接'], ['n4', '', '']])
})
