/*
 * Walks through the pages around tasks in a real browser page: marking a paper, agreeing to a
 * workflow step, viewing its files, playing the study bill and filtering study tasks. `open` loads
 * an address as a named member, while `site` holds the state behind the pages, which a test can
 * seed or make fail before it acts and read again to see what was recorded. Counts are compared
 * with those read beforehand, so the tests don't depend on how many tasks the site starts with.
 */
import { expect, type Page, test } from '~/local/walk/walk'
import { makeExamBook } from '@/pages/exam/site/examBook'
import { makeMessages } from '@/pages/messages/site/messages.site'
import { makeWorkflows } from './site/workflows'

/**
 * `last()` picks the button that comes latest in the document when several dialogs offer the name,
 * and `exact` keeps a short name such as 同意 from matching longer ones.
 */
const confirm = (page: Page, name: string) =>
  page.getByRole('dialog').getByRole('button', { name, exact: true }).last().tap()
/**
 * Reads 12 out of "共 12 条". The text is awaited first.
 */
const listed = async (page: Page) => Number(/\d+/.exec(await page.getByText(/^共 \d+ 条$/).innerText())?.[0])
/** The home's footer adds study tasks to the to-dos. */
const badge = async (page: Page) => Number(await page.locator('.foot-tabs b').last().innerText())

test('a marker finds a paper among the to-dos; list and footer count one less once it is marked', async ({
  open,
  site,
}) => {
  const book = site.state('exams', makeExamBook)
  const { id } = site.company.exams.safety
  const student = site.company.members.find(({ name }) => name === 'madong')!
  const question = book.papers[id]!.questions.find(({ type }) => type === 5)!
  // The paper is begun and handed in before the page opens, so the first list the lecturer sees
  // already holds it.
  book.handIn(book.begin(id, student).id, student.id, [{ questionId: question.id, answer: '注意脚下。' }])

  const page = await open('/home/task/todo', { as: 'lecturer' })
  const paper = page.getByRole('button', { name: '试卷评阅' })
  await paper.waitFor()
  const [todos, all] = [await listed(page), await badge(page)]
  await paper.tap()
  for (const field of await page.getByLabel('评分').all()) await field.fill('1')
  // `all()` takes what matches at that moment without waiting, so a first field has to be visible
  // before the marks are filled in.
  await page.getByLabel('评分').first().waitFor()
  for (const field of await page.getByLabel('评分').all()) await field.fill('1')
  await page.getByRole('button', { name: '提交评分' }).tap()
  await confirm(page, '提交')
  // List and footer are fetched anew after the marking, hence polling instead of a single look.
  await expect.poll(() => listed(page)).toBe(todos - 1)
  await expect.poll(() => badge(page)).toBe(all - 1)
  expect(await paper.count()).toBe(0)
})

test('a step of a workflow is agreed to once, though the answer got lost; tasks show a failure as one', async ({
  open,
  site,
}) => {
  // Without this switch `useTodos` asks for no workflow steps, so it has to be set before the page
  // opens.
  site.settings.paasTrainSwitch = 1
  const mend = site.fail('GET api/v1/human/todo-task', { status: 503 })
  const page = await open('/task/todo', { as: 'xuqing' })
  // On a busy machine "重新加载" is offered while the first answer is still on its way, too.
  await page.getByText('加载失败').waitFor()
  // Of the list itself: the counts beside it are refused as well.
  const refusal = page.waitForResponse(
    (response) => new URL(response.url()).pathname.endsWith('human/todo-task') && response.status() === 503,
  )
  await page.getByRole('button', { name: '重新加载' }).tap()
  await refusal
  // Mended only after the refusal of the second request has been seen, so the next reload is the
  // one that succeeds.
  mend()
  await page.getByRole('button', { name: '重新加载' }).tap()
  // A file was saved with the step earlier; it is still there though the first look at it fails.
  const me = site.company.members.find(({ name }) => name === 'xuqing')!
  // `saved` is the object inside the site's state, not a copy: setting `attachmentId` below
  // changes the step itself. `initiatorId` is kept for the last check, on the message sent.
  const { saved, initiatorId } = site
    .state('workflows', makeWorkflows)
    .processes.find(({ memberId, hasAttachments }) => memberId === me.id && hasAttachments)!
  saved.attachmentId = site.company.files.pdf.id
  // Fails a single time, so the reload on the step's page finds the file.
  site.fail('GET api/v1/human/file/find-by-ids', { status: 503 }, 1)
  const step = page.getByRole('button', { name: '外部培训申请' })
  await step.waitFor()
  // Read before the step is opened, for comparison once it is agreed to.
  const before = await listed(page)
  await step.tap()
  await page.getByRole('button', { name: '重新加载' }).tap()
  await page.getByRole('button', { name: '同意' }).tap()
  await page.getByRole('status').filter({ hasText: '审批意见' }).waitFor()
  // A message leads straight to another step: what was written for this one stays out of it.
  const advice = page.getByLabel('审批意见')
  await advice.fill('只给这一步。')
  const other = site.state('workflows', makeWorkflows).processes.filter(({ memberId }) => memberId === me.id)[1]!
  // Changing only the hash keeps the app running, so text held in memory could survive into the
  // other step; a full load would hide that.
  await page.evaluate((id) => void (location.hash = `/website/workflow?taskInstId=${id}`), other.taskInstId)
  await page.getByRole('heading', { name: other.procInstTitle }).waitFor()
  expect(await advice.inputValue()).toBe('')
  await page.goBack()
  await page.getByRole('heading', { name: '外部培训申请' }).waitFor()
  // Written anew, because the visit to the other step ended with an empty field.
  await advice.fill('同意参加。')
  await page
    .locator('input[type=file]')
    .setInputFiles({ name: '报价.pdf', mimeType: 'application/pdf', buffer: Buffer.from('%PDF') })
  await page.getByRole('button', { name: '下载 报价.pdf' }).waitFor()
  // The request is to count although its answer never arrives; the page has to find that out by
  // itself instead of sending it again.
  site.fail('POST gwapi/v1/workflow/workflow/task-audit/agree', 'lost', 1)
  await page.getByRole('button', { name: '同意' }).tap()
  await confirm(page, '同意')
  // Its record tells that this counts, and nothing is left to decide.
  await page.getByRole('listitem').filter({ hasText: '同意参加。' }).getByText('已同意').waitFor()
  await page.getByRole('button', { name: '同意' }).waitFor({ state: 'detached' })
  await page.goBack()
  const agreed = site
    .state('workflows', makeWorkflows)
    .processes.flatMap(({ steps }) => steps)
    .filter(({ action }) => action === 'agree')
  // A list of exactly one entry: agreeing twice would add a second and fail here. The pattern
  // wants two ids joined by a comma, the file saved earlier and the one just uploaded.
  expect(agreed).toEqual([
    expect.objectContaining({ advice: '同意参加。', attachmentId: expect.stringMatching(/^\d+,\d+$/) }),
  ])
  await expect.poll(() => listed(page)).toBe(before - 1)
  const initiator = site.company.members.find(({ id }) => id === initiatorId)!
  expect(site.state('messages', makeMessages).boxOf(initiator).notices[0]?.subject).toBe('您的申请已同意')
})

test('each file of a step opens in the viewer of its kind, and Back leads to the list', async ({ open, site }) => {
  // Two files of different kinds, given to the page as one comma-separated parameter.
  const { pdf, sound } = site.company.files
  const page = await open(`/website/workflow/uploadfile?attachmentId=${pdf.id},${sound.id}`, { as: 'xuqing' })
  await page.getByText(pdf.filename).tap()
  const viewer = page.getByRole('dialog', { name: pdf.filename })
  await viewer.locator('canvas').first().waitFor()
  // Back has to close the viewer and stay on the page, since the second file is tapped in the same
  // list.
  await page.goBack()
  await viewer.waitFor({ state: 'detached' })
  await page.getByText(sound.filename).tap()
  await page.getByRole('dialog', { name: sound.filename }).getByText('03:20').waitFor()
})

test('the study bill plays from the popup at home to its last page, and goes out as a picture', async ({
  open,
  site,
}) => {
  site
    .state('announcements', () => ({ read: new Set<string>(), list: [] as object[] }))
    .list.unshift({ id: '1', type: 3, title: '学习账单' })
  const page = await open('/home', { as: 'linxia' })
  await page.getByRole('button', { name: '立即查看' }).tap()
  await page.getByRole('button', { name: '开启账单' }).tap()
  const music = page.getByRole('button', { name: '背景音乐' })
  // Whether the music is already on is left open; only the change by a tap is checked.
  const was = await music.getAttribute('aria-pressed')
  await music.tap()
  expect(await music.getAttribute('aria-pressed')).not.toBe(was)
  const share = page.getByRole('button', { name: '分享我的账单' })
  const next = page.getByRole('button', { name: '下一页' })
  // The first round expects index 1, the second slide, and the last expects index 7, whose tap
  // leads to the slide with the share button. Waiting for the index before each tap keeps a tap
  // from falling into a running change of slides.
  for (let slide = 2; slide <= 8; slide++) {
    await expect
      .poll(() =>
        page.locator('.show > .active').evaluate((element) => [...element.parentElement!.children].indexOf(element)),
      )
      .toBe(slide - 1)
    await next.tap()
  }
  await share.tap()
  // The download is awaited from before the tap, or a quick one could be missed.
  const [picture] = await Promise.all([
    page.waitForEvent('download'),
    page.getByRole('button', { name: '保存图片' }).tap(),
  ])
  expect(picture.suggestedFilename()).toContain('学习账单.png')
})

test('study tasks: all of a kind and a month, the finished ones, and Back to the open ones, of which one opens', async ({
  open,
}) => {
  const page = await open('/task/study?pushDateTime=true', { as: 'linxia' })
  const tasks = page.locator('main .cell')
  await tasks.first().waitFor()
  // The count before any filter, to be found again after Back.
  const known = await listed(page)
  await page.getByRole('button', { name: '全部', exact: true }).tap()
  await page.getByRole('button', { name: '推送时间' }).tap()
  await page.getByRole('button', { name: '按月筛选' }).tap()
  const month = page.waitForRequest('**/task/front/list*')
  await page.getByRole('dialog').getByRole('button', { name: '确定' }).tap()
  const { searchParams } = new URL((await month).url())
  const span = Number(searchParams.get('queryTimeEnd')) - Number(searchParams.get('queryTimeStart'))
  // 86,400,000 milliseconds are a day. Rounding lets a month that ends a millisecond early pass:
  // 29.99999999 days count as 30.
  expect(Math.round(span / 86_400_000)).toBeGreaterThanOrEqual(28)
  expect(Math.round(span / 86_400_000)).toBeLessThanOrEqual(31)
  await page.getByRole('button', { name: '全部类型' }).tap()
  await page.getByRole('option', { name: '课程' }).getByRole('button').tap()
  await expect.poll(() => tasks.locator('em').allInnerTexts()).toEqual(['课程'])
  // Another tab begins with all kinds.
  await page.getByRole('tab', { name: '已完成' }).tap()
  await page.getByRole('button', { name: '全部类型' }).waitFor()
  // Back has to bring the open tasks without the filters chosen since, which the old count shows.
  await page.goBack()
  await expect.poll(() => listed(page)).toBe(known)
  await tasks.filter({ hasText: '考试' }).first().tap()
  await expect.poll(() => page.url()).toContain('/activity/basic/exam/')
})
