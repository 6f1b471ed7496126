/*
 * Walks through the assistant in a browser page while `site` plays the service and lets a test
 * make a request fail, hang or get lost. `bookOf` gives the shared state: a test sets the next
 * answer there, its pace or its break before the step that needs them, and later reads what was
 * asked. `ask`, `answers` and `finished` work on the page itself. Checks of something absent come
 * after a wait for something visible or a pause, since a count doesn't wait.
 */
import { expect, type Page, type Site, test } from '~/local/walk/walk'
import { makeCoach } from '@/pages/study/site/documentGuide.site'
import { makeAssistantBook } from '../site/assistantBook'
import { makeSpeechService } from '../site/speechService'

/**
 * The course walk calls this anew for each change of pace, so it relies on one key giving the same
 * book again.
 */
const bookOf = (site: Site) => site.state('assistant', makeAssistantBook)
const box = (page: Page) => page.getByRole('textbox')
async function ask(page: Page, question: string): Promise<void> {
  await box(page).fill(question)
  await box(page).press('Enter')
}
const answers = (page: Page) => page.locator('.talk article')
/**
 * `answers` also finds the articles still being written; this one waits until `aria-busy` is
 * false, which is how the walks know that an answer has ended.
 */
const finished = (page: Page) => page.locator('.talk article[aria-busy="false"]')

test('a member asks, opens the source at its page, and finds all as it was', async ({ open, site }) => {
  const page = await open('/aigc', { as: 'linxia' })
  await page.getByRole('button', { name: '换一批' }).tap()
  // The tap alone sends the suggestion: the stop button is awaited next, without Enter.
  await page.getByRole('button', { name: '螺栓按什么顺序紧固' }).tap()
  await page.getByRole('button', { name: '停止回答' }).waitFor()
  await finished(page).getByText('对角顺序').waitFor()
  const further = page.getByRole('heading', { name: '问题延展' })
  await further.waitFor()
  await page.getByRole('button', { name: /来自 .* 份企业资料/ }).tap()
  // Fails a single time: the first opening of the source gets the 500, and the reload tapped below
  // gets the file.
  site.fail('GET api/v1/ai/chat/source-file', { status: 500 }, 1)
  await page.getByRole('button', { name: '装配作业指导书.pdf' }).tap()
  await page.getByRole('button', { name: '重新加载' }).tap()
  await page.getByRole('heading', { name: '装配作业指导书' }).waitFor()
  // The viewer must stand at page 3 of 6, where the source is cited, and not at the first page.
  await page.getByText('3 / 6').waitFor()
  await page.goBack()
  await further.waitFor()
  // Nobody unfolds the sources again after the step back, so the list must have stayed open.
  await page.getByRole('button', { name: '装配作业指导书.pdf' }).waitFor()
  // Phones let the page go meanwhile.
  await page.reload()
  await finished(page).getByText('对角顺序').waitFor()

  // The home lies behind the conversation, also for the arrow.
  await page.getByRole('button', { name: '返回' }).tap()
  await page.getByText('我是你的专属AI助手').waitFor()
  // Anchored at the end: the address of the home may carry nothing behind `/aigc`.
  expect(page.url()).toMatch(/#\/aigc$/)
  await page.goForward()
  await finished(page).getByText('对角顺序').waitFor()

  // Another member enters by address alone, with no conversation before it, and must get a message
  // instead of the file.
  const stranger = await open('/aigc/file-view?id=1&chatId=2', { as: 'teacher' })
  await stranger.getByText('资料已被删除').waitFor()
})

test('a question from a course is asked once, also when the page is loaded anew', async ({ open, site }) => {
  site.state('coach', makeCoach).isThere = true
  const book = bookOf(site)
  // The book may hold earlier questions; cutting from this length leaves those of this walk.
  const before = book.asked.length
  const page = await open(`/study/course/detail/${site.company.courses.machine.id}`, { as: 'xuqing' })
  await page.getByRole('tab', { name: '导学' }).tap()
  const question = '首件不合格，先查什么？'
  await page.getByRole('button', { name: question }).tap()
  await finished(page).waitFor()
  await page.reload()
  // Were the question handed over again by the reload, the comparison at the end would find three
  // entries instead of two.
  await finished(page).waitFor()
  // The second of two taps doesn't stop the answer.
  await box(page).fill('扭矩扳手怎么检查？')
  await page.getByRole('button', { name: '发送', exact: true }).dblclick()
  // Counted from zero, so this is the second answer. Waiting for it first gives the count below
  // its meaning.
  await finished(page).nth(1).waitFor()
  expect(await page.getByText('已停止回答').count()).toBe(0)
  expect(book.asked.slice(before).map((request) => request.question)).toEqual([question, '扭矩扳手怎么检查？'])
})

test('each step back leads one view back, by the arrow and by the phone', async ({ open, site }) => {
  const page = await open('/aigc', { as: 'linxia' })
  // Both ways run through the same steps. A round ends at the home, which is where the next one
  // has to begin.
  const back = [() => page.getByRole('button', { name: '返回' }).tap(), () => page.goBack()]
  for (const goBack of back) {
    await page.getByRole('button', { name: '选择AI技能' }).tap()
    await page.getByRole('dialog').getByRole('button', { name: '专家广场' }).tap()
    await page.getByRole('tab', { name: '我的专家' }).tap()
    await page.getByRole('button', { name: /^装配工艺专家/ }).tap()
    await page.getByText('您正在使用以下 AI 模块进行对话').waitFor()
    // A step back by mistake costs none of what was being written.
    await page.getByRole('textbox').fill('拧紧顺序')
    await goBack()
    await page.getByRole('button', { name: /^装配工艺专家/ }).tap()
    // Polled, because the draft may be put back a moment after the view appears.
    await expect.poll(() => page.getByRole('textbox').innerText()).toContain('拧紧顺序')
    // Nor of what was asked, as long as no answer has come.
    site.fail('ai/chat', 'hang', 1)
    // The request hangs, so the step back below is taken before a single piece of the answer has
    // come.
    await page.getByRole('textbox').press('Enter')
    await page.getByRole('button', { name: '停止回答' }).waitFor()
    await goBack()
    await page.getByRole('button', { name: /^装配工艺专家/ }).tap()
    await expect.poll(() => page.getByRole('textbox').innerText()).toContain('拧紧顺序')
    await goBack()
    // The tab had to be chosen on the way in; finding it selected shows that the list was kept and
    // not built afresh.
    await page.getByRole('tab', { name: '我的专家', selected: true }).waitFor()
    await goBack()
    await page.getByText('我是你的专属AI助手').waitFor()
  }
})

test('no answer lands in the wrong place: a broken line, a question meanwhile, another conversation', async ({
  open,
  site,
}) => {
  const book = bookOf(site)
  const page = await open('/aigc', { as: 'linxia' })
  // Must be set before the question. Nothing sets it back, and the walk counts on the repeated
  // question getting through whole.
  book.breakAfter = 3
  await ask(page, '扭矩扳手怎么检查？')
  await page.getByText('回答中断了').waitFor()
  await page.getByRole('button', { name: '重新回答' }).tap()
  await finished(page).getByText('校准标签').waitFor()
  // The new answer takes the place of the broken one instead of standing below it.
  expect(await answers(page).count()).toBe(1)
  // What the member thinks of it counts once, though the answer to that got lost.
  book.feedback = []
  site.fail('POST api/v1/ai/chat/feedback', 'lost', 1)
  await page.getByRole('button', { name: '反馈' }).tap()
  const dialog = page.getByRole('dialog')
  // The reply to the first round is lost, so the dialog stays open for a second try. That one must
  // replace the entry: the book goes from ['太长'] to ['太长了'] and never holds both.
  for (const words of ['太长', '太长了']) {
    await dialog.getByRole('textbox').fill(words)
    await dialog.getByRole('button', { name: '提交' }).tap()
    await expect.poll(() => book.feedback.map(({ content }) => content)).toEqual([words])
  }
  await dialog.waitFor({ state: 'hidden' })

  // 200 times 6 characters make 1200, enough for the answer to be still running during the steps
  // that follow.
  book.nextAnswer = '很慢的回答。'.repeat(200)
  await ask(page, '第一个问题')
  await answers(page).nth(1).getByText('很慢的回答').waitFor()
  // Taken once the first question is in the book. The second is entered while its answer still
  // runs and must not be sent, so the number has to stay.
  const asked = book.asked.length
  await ask(page, '第二个问题')
  await page.getByRole('button', { name: '历史对话' }).tap()
  await page.getByRole('dialog').getByRole('button', { name: '上锁挂牌有几步？' }).tap()
  await page.getByText('一共六步').waitFor()
  // That nothing arrives can't be awaited, so late pieces and a late question get half a second to
  // show up.
  await page.waitForTimeout(500)
  expect(book.asked.length).toBe(asked)
  expect(await page.locator('.talk').innerText()).not.toContain('很慢的回答')

  // It goes on in the session that was opened.
  await ask(page, '质量抽检的比例是多少？')
  await finished(page).nth(1).getByText('首件').waitFor()
  // The opened session has to be the last of this member's, holding its old question and the new
  // one; a session begun anew would hold just the new one.
  const [session] = book.sessionsOf(site.company.members.find(({ name }) => name === 'linxia')!.id).slice(-1)
  expect(session!.records.map(({ question }) => question)).toEqual(['上锁挂牌有几步？', '质量抽检的比例是多少？'])
})

/**
 * Heading, table, code block and prose together, so that the repeated text makes the page draw
 * different kinds of blocks while they are still incomplete.
 */
const PART = `## 标题

| 螺栓 | 扭矩 |
|---|---|
| M6 | 10 N·m |

\`\`\`
G90 G54 X0 Y0
\`\`\`

按对角顺序紧固，听到声音后停止施力，然后划线标记。先检查扳手，再清洁安装面，最后核对数量。

`
test('a long answer stays still for whoever reads it, and runs nothing', async ({ open, site }) => {
  const book = bookOf(site)
  const page = await open('/aigc', { as: 'linxia' })
  // An image whose failed loading would set `window.hit`, a frame, a paragraph fixed over the page
  // and a picture from another host. The checks at the end take these up one by one.
  const attack =
    '<img src="x" onerror="window.hit=1"><iframe src="/"></iframe><p style="position:fixed;top:0">盖住</p>\n\n![](https://elsewhere.test/p.png?asked=1)\n\n'
  book.nextAnswer = attack + PART.repeat(40) + '完'
  book.pace = 10
  await ask(page, '说说螺栓')
  const list = page.locator('.chat-list')
  // Reads both numbers in one call, so that they belong to the same moment: first the position,
  // then the full height.
  const place = () => list.evaluate((element) => [element.scrollTop, element.scrollHeight])
  await expect.poll(async () => (await place())[1]).toBeGreaterThan(2500)
  // Less than 80 pixels from the bottom counts as the end: height 3000, position 2250 and a view
  // of 700 leave 50.
  const isAtEnd = () =>
    list.evaluate(({ scrollTop, scrollHeight, clientHeight }) => scrollHeight - scrollTop - clientHeight < 80)
  // As long as the reader hasn't scrolled, the list follows the growing answer.
  await expect.poll(isAtEnd).toBe(true)

  // What stands is not drawn again while the rest still grows.
  await page
    .locator('.talk table')
    .first()
    .evaluate((element) => Object.assign(element, { isKept: true }))
  // From here on the reader is away from the end, and the list must stop following.
  await list.evaluate((element) => element.scrollTo(0, 600))
  const [, before] = await place()
  // Waits for 800 more pixels; without real growth the unchanged position below would prove
  // nothing.
  await expect.poll(async () => (await place())[1]).toBeGreaterThan(before! + 800)
  expect((await place())[0]).toBe(600)
  // The mark is a property of the element itself. A table drawn anew would look the same but lack
  // it.
  expect(
    await page
      .locator('.talk table')
      .first()
      .evaluate((element) => 'isKept' in element),
  ).toBe(true)
  await page.getByRole('button', { name: '回到底部' }).tap()
  await expect.poll(isAtEnd).toBe(true)
  await finished(page).waitFor({ timeout: 20_000 })
  book.pace = 40
  // Checked after the answer has ended, when all of its markup has been drawn.
  expect(await page.locator('.talk iframe').count()).toBe(0)
  // Its address could carry off what was asked.
  expect(await page.locator('.talk [src*="elsewhere"]').count()).toBe(0)
  expect(await page.evaluate(() => 'hit' in window)).toBe(false)
  // The words stay readable, but the style is gone: the position is the default one instead of
  // `fixed`.
  expect(await page.getByText('盖住').evaluate((element) => getComputedStyle(element).position)).toBe('static')
})

test.for([4, 1] as const)(
  'a question asked aloud through service %i; a broken line keeps what was understood',
  async (type, { open, site }) => {
    const { settings } = site.state('speech', makeSpeechService)
    // The sentence is there twice because it is spoken twice: once with the line breaking, once
    // whole.
    Object.assign(settings, { type, heard: Array(2).fill('发现异常时怎么停线？'), breaks: true })
    const page = await open('/aigc', { as: 'linxia', phone: 'android' })
    const speak = async () => {
      await page.getByRole('button', { name: '语音提问' }).tap()
      // Confirms only after a second of recording shows on the clock.
      await page.getByText('00:01').waitFor()
      await page.getByRole('button', { name: '确认发送' }).tap()
    }
    await speak()
    await page.getByText('已保留您说的内容').waitFor()
    // Of the ten characters the first five were understood. They wait in the box and aren't sent.
    expect(await box(page).innerText()).toBe('发现异常时')
    // Emptied, so that the second recording doesn't join what was kept.
    await box(page).fill('')
    settings.breaks = false
    await speak()
    await finished(page).getByText('立即停线').waitFor()
  },
)

/** The first tap brings it out of its edge. */
async function openTutor(page: Page): Promise<void> {
  for (let tap = 0; tap < 2; tap++) await page.getByRole('button', { name: 'AI 助手' }).tap()
}

test('a class opens its own tutor', async ({ open, site }) => {
  const { foreman } = site.company.classes
  const page = await open(`/classDetails/${foreman.id}`, { as: 'linxia', assistant: true })
  await page.getByText(foreman.name).first().waitFor()
  await openTutor(page)
  await page.getByText(`【${foreman.name}】`).waitFor()
  // So does a course that the member chooses there, also when the phone has let the page go.
  await page.getByRole('radio', { name: '课程' }).tap()
  await page.getByRole('button', { name: '选择内容' }).tap()
  await page.getByRole('dialog').getByRole('button', { name: site.company.courses.quality.name }).tap()
  // A locator searches anew at each use, so the same one serves before and after the reload.
  const chosen = page.getByText(`【${site.company.courses.quality.name}】`)
  await chosen.waitFor()
  await page.reload()
  await chosen.waitFor()
})

test('a course hands its question over once, and its tutor asks back', async ({ open, site }) => {
  const { machine } = site.company.courses
  const page = await open(`/study/course/detail/${machine.id}`, { as: 'linxia', assistant: true })
  await openTutor(page)
  await page.getByRole('tab', { name: '导学问题' }).tap()
  await page.getByRole('button', { name: '开工前要检查哪三样？' }).tap()
  await ask(page, '油位、气压和防护门')
  await page.getByText('点评分析（10分/10分）').waitFor()
  await page.getByRole('tab', { name: '导学问题' }).tap()
  // Exact, since '10分' is also a part of '10分/10分' in the judgement.
  await page.getByText('10分', { exact: true }).waitFor()
  // What the page offers to ask would be no answer to the tutor: it waits until that question is closed.
  await page.getByRole('tab', { name: '对话' }).tap()
  const offered = page.getByRole('button', { name: '质量抽检的比例是多少？' })
  // Shows that the conversation is drawn again; the count below doesn't wait and would be zero on
  // an empty view too.
  await page.getByText('点评分析（10分/10分）').waitFor()
  expect(await offered.count()).toBe(0)
  // It can be closed while the tutor still judges.
  bookOf(site).pace = 300
  await ask(page, '油位')
  // The second judgement has begun, and the slower pace set above keeps it running while the
  // question is closed.
  await page.getByText('点评分析').nth(1).waitFor()
  await page.getByRole('button', { name: '关闭' }).tap()
  bookOf(site).pace = 10
  await offered.tap()
  await finished(page).waitFor()
  await page.goBack()
  await page.getByText(machine.name).first().waitFor()
  // The course that the member has come back to has its tutor still.
  await openTutor(page)
  await page.getByRole('tab', { name: '导学问题' }).waitFor()
})
