import { screenshot, test } from '~/local/walk/walk'
import { makePracticeBook } from './site/practiceBook'

test('look', async ({ open, site }) => {
  const { tasks } = site.state('practice', makePracticeBook)
  const colleague = site.company.members[1]!
  const page = await open(`/aigc/practice/list?type=2`, { as: colleague.name, phone: 'android' })
  await page.getByText(tasks[0]!.name).waitFor()
  await screenshot(page, 'l-list')
  await page.getByRole('button', { name: '练习记录' }).tap()
  await page.getByText(tasks[0]!.name).last().waitFor()
  await page.waitForTimeout(400)
  await screenshot(page, 'l-records')
  await page.getByText(tasks[0]!.name).last().tap()
  await page.getByText('逐题分析').waitFor()
  await page.getByRole('button', { name: '分享' }).tap()
  await page.waitForTimeout(600)
  await screenshot(page, 'l-share')
  await page.getByRole('button', { name: '关闭' }).tap()
  await page.getByText('1. ').tap()
  await page.getByText('点评').waitFor()
  await screenshot(page, 'l-question')
  const en = await open(`/aigc/task/detail/${tasks[2]!.id}`, {
    as: colleague.name,
    phone: 'android',
    lang: 'en',
    width: 320,
  })
  await en.getByRole('button', { name: 'More' }).tap()
  await screenshot(en, 'l-detail-en')
  await en.getByText('Ranking').tap()
  await en.waitForTimeout(800)
  await screenshot(en, 'l-rank-en')
  await en.goBack()
  await en.getByRole('button', { name: 'Begin the exam' }).tap()
  await en
    .getByText(tasks[2]!.questions[0]!.content)
    .waitFor()
    .catch(() => undefined)
  await en.waitForTimeout(1000)
  await en.evaluate(
    () => void ((window as never as { phone: { state: { microphone: number } } }).phone.state.microphone = 1),
  )
  await en.getByRole('button', { name: 'Answer' }).tap()
  await en.getByText('The microphone').waitFor()
  await screenshot(en, 'l-write-en')
  const sub = await open(`/ai/practice`, { as: 'linxia', phone: 'android', lang: 'en', width: 320 })
  await sub.waitForTimeout(800)
  await screenshot(sub, 'l-home-en')
})
