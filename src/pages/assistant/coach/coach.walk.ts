/*
 * Walks a browser through the coach pages as signed-in members: home, project detail, practice,
 * wrong answers, ranking and map. The tests find buttons by their Chinese labels and wait for
 * visible text before going on, so a changed label or counter breaks them. Several share the
 * `coachBook` state with the served site: they read a project's id from it, seed answers in it, or
 * check what a practice left there. `site.fail` is set just before the tap whose request is to
 * break, and the steps after it show that the member can go on.
 */
import { expect, type Page, screenshot, test } from '~/local/walk/walk'
import { makeCoachBook } from './site/coachBook'

/**
 * Takes the last match in document order, because Playwright refuses to tap a locator that matches
 * several elements.
 */
const tap = (page: Page, name: string | RegExp) => page.getByRole('button', { name }).last().tap()
/**
 * Answers whatever question is in front, essay or choice, and hands it in. `count()` doesn't wait,
 * so one of the two must be on the page first; otherwise an essay that is still loading would be
 * taken for a choice.
 */
async function answer(page: Page): Promise<void> {
  const field = page.getByRole('textbox')
  const option = page.locator('article .option').first()
  await field.or(option).first().waitFor()
  if (await field.count()) await field.fill('先复测，再查刀具和刀补，最后查程序。')
  else await option.tap()
  await tap(page, '提交')
}

test('through a bank in batches, over a bad line, until another phone takes over; no answer is lost', async ({
  open,
  site,
}) => {
  // The same object that the site writes to, so the answers sent through the page can be counted
  // in it further down.
  const book = site.state('coachBook', makeCoachBook)
  book.judging = 0
  const project = book.projects[0]!
  const member = site.company.members.find(({ name }) => name === 'linxia')!
  const page = await open('/ai/coach', { as: 'linxia' })
  await page.getByText('装配扭矩专项练习').last().waitFor()
  await screenshot(page, 'coach-home')
  // The assistant's button says what it is on every page.
  await expect.poll(() => page.locator('.ai-icon-enter').getAttribute('aria-label')).toBe('AI 助手')
  await page.locator('.ui-row').filter({ hasText: project.name }).tap()
  await page.getByText('开始练习后，教练会为您生成学习报告').waitFor()
  await screenshot(page, 'coach-detail')
  await tap(page, '开始练习')
  await tap(page, '全部未答题目')
  await page.getByText('1 / 200.').waitFor()
  // Waiting for the counter first keeps `answer` from acting on the question before.
  for (let n = 1; n <= 10; n++) {
    await page.getByText(`${n} / 200.`).waitFor()
    await answer(page)
    await page.getByText('参考答案').waitFor()
    if (n === 5) {
      await page.getByText('要点都提到了，顺序也对。').waitFor()
      await screenshot(page, 'coach-essay')
    }
    // Has to be set before the tap, which asks for the questions after the tenth. It fails once,
    // so the reload below gets question 11.
    if (n === 10) site.fail('GET api/v1/exam/coach-practice/enter/v2', { status: 500 }, 1)
    await tap(page, '下一题')
  }
  await tap(page, '重新加载')
  await page.getByText('11 / 200.').waitFor()
  await tap(page, '答题卡')
  await page.getByText('本卷共计 200 题').waitFor()
  await page.waitForTimeout(400)
  await screenshot(page, 'coach-card')
  await tap(page, '关闭')

  // A second page of the same member begins a pass of its own over what is still open: 200 less
  // the 10 answered gives 190, counted from 1 again.
  const other = await open(`/ai/coach/practise/${project.id}/1`, { as: 'linxia' })
  await other.getByText('1 / 190.').waitFor()
  // The first page may still finish questions 11 to 20, which it has already; only the step after
  // the twentieth tells the member that another practice took over.
  for (let n = 11; n <= 20; n++) {
    await page.getByText(`${n} / 200.`).waitFor()
    await answer(page)
    await tap(page, '下一题')
  }
  await page.getByText('您已打开新的练习，本次练习已自动提交').waitFor()
  await page.getByRole('dialog').getByRole('button', { name: '确定' }).tap()
  // The report is as new as the figures above it.
  await page.getByText('您已答 20 题').waitFor()
  await page.getByRole('tab', { name: '错题本' }).tap()
  // Ten answers from before the second page opened and ten from after it: one fewer would mean
  // that the takeover lost an answer.
  expect(book.answersOf(member.id, project.id).size).toBe(20)
  await page.getByText('参考答案').waitFor()
  await screenshot(page, 'coach-wrong')
  await tap(page, /再练一遍/)
  await page.getByRole('heading', { name: '错题练习' }).waitFor()
  await page.goBack()
  await page.getByRole('tab', { name: '排行榜' }).tap()
  await page.getByText(member.fullName).waitFor()
  await screenshot(page, 'coach-rank')
}, 120_000)

test('the map says what the coach knows and leads to its source; leaving a practice asks first', async ({
  open,
  site,
}) => {
  const project = site.state('coachBook', makeCoachBook).projects[0]!
  const page = await open(`/ai/coach/detail/${project.id}?type=4`, { as: 'linxia' })
  await page.getByText('题目总数').waitFor()
  // `type=4` is a course, whose project shows no deadline. `count()` looks just once, so the
  // figures must have appeared before it, or 0 would prove nothing.
  expect(await page.getByText('截止时间').count()).toBe(0)
  await page.getByRole('tab', { name: '知识图谱' }).tap()
  await page.locator('canvas').first().waitFor()
  await page.waitForTimeout(1500)
  // The parts stand somewhere around the project, which is in the middle.
  const { x, y, width, height } = (await page.locator('canvas').first().boundingBox())!
  const panel = page.getByRole('region', { name: '知识讲解' })
  // The nodes are drawn on a canvas and can't be found as elements, so taps go round the middle at
  // 98 pixels, 15 degrees apart, until one opens the panel. Turn 0 taps to the right of the
  // middle, turn 6 straight below it; 24 turns close the circle.
  for (let turn = 0; turn < 24 && !(await panel.count()); turn++) {
    const angle = (turn * Math.PI) / 12
    await page.touchscreen.tap(x + width / 2 + 98 * Math.cos(angle), y + height / 2 + 98 * Math.sin(angle))
    await page.waitForTimeout(50)
  }
  await panel.getByRole('button', { name: '练一练' }).waitFor()
  await page.waitForTimeout(1000)
  await screenshot(page, 'coach-map')
  await tap(page, '关闭')
  await tap(page, '看列表')
  await tap(page, /^开机前检查/)
  await page.getByText('先看油位').waitFor()
  await screenshot(page, 'coach-tree')
  await tap(page, '练一练')
  await page.getByText(/^1 \/ \d+\./).waitFor()
  // Going back only asks at first: cancelling leaves the question where it was, and the second
  // time confirming really leaves.
  await page.goBack()
  await page.getByText('您是否要退出练习？').waitFor()
  await page.getByRole('dialog').getByRole('button', { name: '取消' }).tap()
  await page.getByText(/^1 \/ \d+\./).waitFor()
  await page.goBack()
  await page.getByRole('dialog').getByRole('button', { name: '确定' }).tap()
  await tap(page, '查看原文')
  await page.getByText('1 / 6').waitFor()
})

test('from the assistant the member comes back to the question; after the last one a new pass begins', async ({
  open,
  site,
}) => {
  const { id } = site.state('coachBook', makeCoachBook).projects[1]!
  const page = await open(`/ai/coach/practise/${id}/2?questionNumber=2`, { as: 'xuqing' })
  await answer(page)
  await tap(page, '下一题')
  await page.getByText('2 / 2.').waitFor()
  // A new hash changes the route without loading the document anew, so the practice can stay alive
  // and still stand at question 2 on return.
  await page.evaluate(() => void (location.hash = '#/aigc'))
  await page.getByRole('heading', { name: 'AI 助手' }).or(page.getByText('我是你的专属AI助手')).first().waitFor()
  await page.goBack()
  await page.getByText('2 / 2.').waitFor()
  // Opened anew from elsewhere, it begins with what is still open.
  await page.evaluate(() => void (location.hash = '#/aigc'))
  await page.getByText('我是你的专属AI助手').waitFor()
  await page.evaluate((to) => void (location.hash = to), `#/ai/coach/practise/${id}/2?questionNumber=3`)
  await page.getByText('1 / 3.').waitFor()
  // Stops before the third question, whose button reads 完成 instead of 下一题.
  for (let n = 1; n < 3; n++) {
    await answer(page)
    await tap(page, '下一题')
    await page.getByText(`${n + 1} / 3.`).waitFor()
  }
  await answer(page)
  await tap(page, '完成')
  await page.getByText('恭喜您所有题目已练习').waitFor()
  await page.getByRole('dialog').getByRole('button', { name: '确定' }).tap()
  await page.getByText('1 / 3.').waitFor()
})

test('the practice of a course’s guide comes whole, and can be begun anew', async ({ open, site }) => {
  const page = await open('/ai/coach/practise/7/3?fromCourseGuide=1&guideStudyId=1&recordId=2', { as: 'xuqing' })
  await page.getByText('1 / 2.').waitFor()
  await answer(page)
  await page.getByText('参考答案').waitFor()
  await tap(page, '重新练习')
  await page.getByRole('dialog').getByRole('button', { name: '确定' }).tap()
  await page.getByRole('button', { name: '提交' }).waitFor()
  // Looked up at the end, after the restart as well, so that neither beginning may have asked for
  // a record of project 7.
  expect(site.log.some(({ path, query }) => path.includes('get-record-id') && query.projectId === '7')).toBe(false)
})

test('what was answered wrong is answered once more, and leaves the book', async ({ open, site }) => {
  const { projects, answersOf } = site.state('coachBook', makeCoachBook)
  const { id, questions } = projects[0]!
  const own = answersOf(site.company.members.find(({ name }) => name === 'madong')!.id, id)
  // The book's one wrong answer: key 3 is the fourth option, as keys count from 0.
  own.set(questions[0]!.id, { answer: '3', isRight: 0, at: 0 })
  const page = await open(`/ai/coach/detail/${id}`, { as: 'madong' })
  await page.getByRole('tab', { name: '错题本' }).tap()
  await tap(page, '再练一遍')
  await page.locator('article .option').first().tap()
  site.fail('POST api/v1/exam/wrong-question/submit', { status: 500 }, 1)
  // There is just one question: the first tap meets the failure, the second sends the answer
  // again, and the third ends the practice.
  for (const name of ['下一题', '下一题', '完成']) await tap(page, name)
  await page.getByText('答错的题目会收在这里').waitFor()
  // The array must match in length too, so the new answer has replaced the wrong one under the
  // same question.
  expect([...own.values()]).toMatchObject([{ answer: '0', isRight: 1 }])
})
