/* eslint-disable */
import { expect, type Page, screenshot, test } from '~/local/walk/walk'
import { makeExamBook } from './site/examBook'

/**
 * Returns only once the first article of the paper is there, so that a `pick` straight after it
 * finds its options.
 */
const start = async (page: Page) => {
  await page.getByRole('button', { name: '开始考试' }).tap()
  await page.locator('#eExamBody article').first().waitFor()
}
/**
 * An option is a radio or a checkbox, depending on its question. Where several options bear the
 * same name, the first in the document is tapped.
 */
const pick = (page: Page, name: string) =>
  page.getByRole('radio', { name }).or(page.getByRole('checkbox', { name })).first().tap()
const count = (page: Page) => page.locator('.sheet').first().innerText()
/**
 * An init script runs before a new document's own scripts. The shift therefore does nothing to a
 * page that is already open until it is loaded again.
 */
const shift = (page: Page, ms: number) =>
  page.context().addInitScript((by) => {
    const Old = Date
    const shifted = class extends Old {
      constructor(...args: []) {
        // Only the present moment moves. A date that is built from arguments keeps the instant it
        // was given, or times from the service would be shifted as well.
        if (args.length) super(...args)
        else super(Old.now() + by)
      }
      static now() {
        return Old.now() + by
      }
    }
    ;(window as any).Date = shifted
  }, ms)
const memberId = (site: any, name: string) => site.company.members.find((m: any) => m.name === name).id

test('no end, one attempt, left half-way', async ({ open, site }) => {
  const book = site.state('exams', makeExamBook)
  const exam = book.examOf(site.company.exams.safety.id)
  // The exam in the book is changed in place, so its former values are copied first and assigned
  // back at the end.
  const old = { ...exam }
  Object.assign(exam, { allowExamTimes: 1 })
  const page = await open(`/activity/basic/exam/${exam.id}`, { as: 'madong' })
  page.setDefaultTimeout(9000)
  await start(page)
  await pick(page, '上锁的人本人')
  await page.goBack()
  await page.getByText('确定离开吗').waitFor()
  await screenshot(page, 'x-leave')
  await page.getByRole('dialog').getByRole('button').last().tap()
  await page.getByRole('button', { name: '继续考试' }).waitFor()
  await screenshot(page, 'x-basic-continue')
  await page.getByRole('button', { name: '继续考试' }).tap()
  await page.locator('#eExamBody article').first().waitFor()
  // The single answer from before the page was left still counts when the exam goes on.
  expect(await count(page)).toContain('1/11')
  Object.assign(exam, old)
}, 60_000)

// Forty minutes ahead and ten behind, in milliseconds; the titles read "clock 40" and "clock -10".
for (const by of [40 * 60_000, -10 * 60_000])
  test(`clock ${by / 60_000}`, async ({ open, site }) => {
    const who = by > 0 ? 'fanglei' : 'zhouheng'
    const page = await open('/rank', { as: who })
    await shift(page, by)
    const book = site.state('exams', makeExamBook)
    const exam = book.examOf(site.company.exams.safety.id)
    const old = { ...exam }
    // This `Date` belongs to the test and not to the page, so the exam began five minutes ago by
    // the unshifted clock.
    Object.assign(exam, { startTime: Date.now() - 5 * 60_000 })
    page.setDefaultTimeout(9000)
    await page.goto(`${site.url}/#/activity/basic/exam/${exam.id}`)
    // Going to an address that differs only after the # keeps the document. The reload makes a new
    // one, in which the shifted clock applies.
    await page.reload()
    await start(page)
    await pick(page, '上锁的人本人')
    await screenshot(page, `x-clock${by}`)
    // two tabs
    const tab = await page.context().newPage()
    await tab.goto(`${site.url}/#/activity/exam/answer-paper/${exam.id}`)
    await tab.locator('#eExamBody article').first().waitFor()
    // The second tab finds the answer that was given in the first.
    expect(await count(tab)).toContain('1/11')
    await pick(tab, '正确')
    for (const name of ['安全帽', '防砸鞋']) await pick(page, name)
    await tab.close()
    await page.reload()
    await page.locator('#eExamBody article').first().waitFor()
    // One answer from before, one from the other tab, and two ticks that belong to a single
    // question make three.
    expect(await count(page)).toContain('3/11')
    // time ends while the question stands
    await page.goBack()
    await page.getByText('确定离开吗').waitFor()
    const attempt = book.attempts.find((one) => one.memberId === memberId(site, who))!
    // The attempt ends in the service's book before the message goes out, so a page that asks
    // again on hearing it finds the time over.
    attempt.endTime = Date.now()
    site.emit(
      '/regular-exam',
      'message',
      { type: 1001, payload: { timeExpand: `-30#${Date.now()}` } },
      attempt.memberId,
    )
    await page.getByText('系统已自动交卷').waitFor()
    await screenshot(page, `x-ended${by}`)
    // The question about leaving must not stay open on top of the notice that the paper was handed
    // in.
    expect(await page.getByText('确定离开吗').count()).toBe(0)
    expect(attempt.submitTime).toBeTruthy()
    expect(attempt.answers.size).toBe(3)
    await page.getByRole('dialog').getByRole('button').last().tap()
    await page.getByText('考试记录').first().waitFor()
    await screenshot(page, `x-record${by}`)
    await page.goBack()
    await page
      .getByRole('button', { name: /再考|开始|查看/ })
      .first()
      .waitFor()
    await screenshot(page, `x-after${by}`)
    Object.assign(exam, old)
  }, 90_000)

test.only('extended while offline; answers 500', async ({ open, site }) => {
  const book = site.state('exams', makeExamBook)
  const page = await open(`/activity/basic/exam/${site.company.exams.safety.id}`, { as: 'tangyi', phone: 'android' })
  page.setDefaultTimeout(9000)
  await start(page)
  await page.getByRole('dialog').getByRole('button').last().tap()
  await pick(page, '上锁的人本人')
  site.fail(/exam-record\/.*\/answers/, { status: 500 })
  await page.reload()
  await page.locator('#eExamBody article').first().waitFor()
  // The answer must survive the reload although requests for the answers now fail with status 500.
  expect(await count(page)).toContain('1/11')
  const attempt = book.attempts.find((one) => one.memberId === memberId(site, 'tangyi'))!
  // sheet
  await page.getByRole('button', { name: '答题卡' }).tap()
  await page.getByRole('dialog').waitFor()
  await page.waitForTimeout(500)
  await screenshot(page, 'x-sheet')
  await page.goBack()
  // phone offline
  const mend = site.fail('api/v1/exam/', { status: 503 })
  // Unlike in the clock tests, the attempt's own `endTime` is left alone. The message alone must
  // not end the exam: once the service can be reached, the attempt has to go on.
  site.emit('/regular-exam', 'message', { type: 1001, payload: { timeExpand: `-30#${Date.now()}` } }, attempt.memberId)
  await page.getByText('网络恢复后自动交卷').waitFor()
  await screenshot(page, 'x-late')
  mend()
  await expect.poll(() => page.getByText('网络恢复后自动交卷').count(), { timeout: 20_000 }).toBe(0)
  // Leaves time for a paper to be handed in by mistake before `submitTime` is checked.
  await page.waitForTimeout(1500)
  await screenshot(page, 'x-goeson')
  expect(attempt.submitTime).toBeUndefined()
  await pick(page, '正确')
  expect(await count(page)).toContain('2/11')
}, 90_000)
