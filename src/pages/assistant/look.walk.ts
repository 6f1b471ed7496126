import { type Page, screenshot, test } from '~/local/walk/walk'
import { makeAssistantBook } from './site/assistantBook'
import { makeCoachBook } from './coach/site/coachBook'
import { makePracticeBook } from './practice/site/practiceBook'

const tap = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).tap({ timeout: 8000 })
async function step(name: string, work: () => Promise<unknown>): Promise<void> {
  try {
    await work()
    console.log('STEP ok', name)
  } catch (failure) {
    console.log('STEP FAILED', name, String(failure).slice(0, 400))
  }
}
const LONG = 'Donaudampfschifffahrtselektrizitätenhauptbetriebswerkbauunterbeamtengesellschaft'

test('slow chat', { timeout: 300_000 }, async ({ open, site }) => {
  const book = site.state('assistant', makeAssistantBook)
  const page = await open('/aigc', { as: 'linxia', width: 320 })
  site.delay(3000)
  book.nextAnswer = `${LONG}\n\n| a | b | ccccccccccccccccccccccc | ddddddddddddddddddddd |\n|---|---|---|---|\n| 1 | 2 | 3 | 4 |\n\n\`\`\`\n${LONG} ${LONG}\n\`\`\`\n\nhttps://example.com/${LONG}`
  await step('ask twice', async () => {
    await page.getByRole('textbox').fill(LONG)
    await page.getByRole('textbox').press('Enter')
    await page.getByRole('textbox').press('Enter')
    await page.waitForTimeout(500)
    await screenshot(page, 'err-chat-slow')
    await page.goBack()
    await page.waitForTimeout(500)
    await screenshot(page, 'err-chat-back')
    await page.goForward()
    await page.waitForTimeout(12000)
    await screenshot(page, 'err-chat-forward')
    console.log('asked', book.asked.length)
  })
  await step('again', async () => {
    book.nextAnswer = `${LONG}\n\n| a | b | ccccccccccccccccccccccc | ddddddddddddddddddddd |\n|---|---|---|---|\n| 1 | 2 | 3 | 4 |\n\n\`\`\`\n${LONG} ${LONG}\n\`\`\`\n\nhttps://example.com/${LONG}`
    await page.getByRole('textbox').fill(`${LONG} ${LONG}`)
    await page.getByRole('textbox').press('Enter')
    await page.waitForTimeout(12000)
    await screenshot(page, 'err-chat-long')
  })
  site.delay(0)
  await step('reload', async () => {
    await page.reload()
    await page.waitForTimeout(3000)
    await screenshot(page, 'err-chat-reload')
  })
})

test('slow practice', { timeout: 300_000 }, async ({ open, site }) => {
  const { tasks, attempts } = site.state('practice', makePracticeBook)
  const before = attempts.length
  const page = await open(`/aigc/task/detail/${tasks[2]!.id}`, { as: 'linxia', phone: 'android', width: 320 })
  await page.getByText('时间限制').waitFor()
  site.delay(3000)
  await step('start twice, back, start', async () => {
    const button = page.getByRole('button', { name: '开始考试' })
    await button.dblclick()
    await page.waitForTimeout(1000)
    await screenshot(page, 'err-practice-loading')
    await page.goBack()
    await page.waitForTimeout(1000)
    await screenshot(page, 'err-practice-back')
    await tap(page, '开始考试')
    await page.waitForTimeout(14000)
    await screenshot(page, 'err-practice-open')
    console.log('attempts', attempts.length - before)
  })
  await step('record, back during', async () => {
    await tap(page, '开始回答')
    await page.waitForTimeout(1500)
    await screenshot(page, 'err-practice-preparing')
    await page.getByRole('timer').getByText('00:02').waitFor({ timeout: 15000 })
    await page.goBack()
    await page.waitForTimeout(500)
    await screenshot(page, 'err-practice-leave')
    await page.getByRole('dialog').getByRole('button').first().tap()
    await page.waitForTimeout(500)
    await screenshot(page, 'err-practice-stay')
    await tap(page, '发送')
    await page.waitForTimeout(500)
    await screenshot(page, 'err-practice-sending')
    await page.waitForTimeout(14000)
    await screenshot(page, 'err-practice-next')
  })
  site.delay(0)
})

test('slow coach', { timeout: 300_000 }, async ({ open, site }) => {
  const coach = site.state('coachBook', makeCoachBook)
  const page = await open(`/ai/coach/practise/${coach.projects[1]!.id}/1`, { as: 'linxia', width: 320 })
  await page.locator('article .option').first().tap()
  site.delay(3000)
  await step('submit lost', async () => {
    site.fail('POST api/v1/exam/coach-practice/submit/v2', 'lost', 1)
    await page.getByRole('button', { name: '提交' }).dblclick()
    await page.waitForTimeout(500)
    await screenshot(page, 'err-coach-submit')
    await page.waitForTimeout(5000)
    await screenshot(page, 'err-coach-lost')
    await page.getByRole('button', { name: '提交' }).tap()
    await page.waitForTimeout(5000)
    await screenshot(page, 'err-coach-done')
  })
  site.delay(0)
  await step('map', async () => {
    await page.evaluate((to) => void (location.hash = to), `/ai/coach/detail/${coach.projects[0]!.id}`)
    await page.waitForTimeout(1500)
    await screenshot(page, 'err-coach-leave')
  })
})
