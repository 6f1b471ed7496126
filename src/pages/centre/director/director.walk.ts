/*
 * Plays the supervisor's work in a browser: composing and publishing packages, changing them
 * later, and reminding members. `open` signs an account in, while `site` holds the company and the
 * books that the simulated services read and write. These are live objects, so the tests prepare
 * them directly, act through the page and then compare the books. Requests are made to fail, get
 * lost or wait on purpose, to show that input survives and that nothing is stored or sent twice.
 */
import { makeHomeworkBook } from '@/pages/homework/site/homeworkBook'
import { makeStudyBook } from '@/pages/study/shared/site/studyBook'
import type { Company, Member } from '~/local/site/types'
import { signIn } from '~/local/walk/members'
import { expect, type Page, screenshot, test } from '~/local/walk/walk'
import { makePackageBook } from '../site/packageBook'
import { reminders } from '../site/team.site'

/**
 * The name must match exactly, so "保存" doesn't find "保存（1）". Where a page and the layer above it
 * share a name, the one that comes last in the document is tapped.
 */
const tap = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).last().tap()
const director = ({ members }: Company) => members.find(({ roles }) => roles.includes('director'))!

/** A big factory: so many more people report to the supervisor. */
function hire({ members, organizations }: Company, count: number): Member[] {
  // Workers who are there already are counted, and only the missing ones are added. Account names
  // count from 0 and full names from 1, so `worker7` is "工友8". The copies are shallow: apart from
  // the fields set here, nested values such as `roles` are shared with "madong", and changing them
  // in place would change them for all of the copies.
  const organization = organizations.find(({ code }) => code === 'assembly')!
  const first = members.find(({ name }) => name === 'madong')!
  const isWorker = ({ name }: Member) => name.startsWith('worker')
  for (let n = members.filter(isWorker).length; n < count; n++)
    members.push({
      ...first,
      id: `9${String(n).padStart(18, '0')}`,
      name: `worker${n}`,
      fullName: `工友${n + 1}`,
      organization,
    })
  return members.filter(isWorker).slice(0, count)
}

test('a supervisor puts a package together, leaves, comes back and publishes it to thirty; one learns it, the others are reminded once', async ({
  open,
  site,
}) => {
  const { company } = site
  const book = site.state('packages', makePackageBook)
  // A snapshot as text, since the book itself changes while the package is being made.
  const before = JSON.stringify(book)
  const [title, work] = ['新班组长', '画出您的工位']
  // Nobody has begun with it.
  site.state('study', makeStudyBook).finishedSections.clear()
  const workers = hire(company, 30)
  const page = await open(`/study/subject/detail/${company.subjects.foreman.id}`, { as: 'director' })

  // From a subject, with homework beside it.
  await tap(page, '分享')
  await page.getByRole('dialog').getByRole('button', { name: '荐课' }).tap()
  await page.getByRole('textbox', { name: '学习包名称' }).fill(title)
  await page
    .locator('.files input')
    .setInputFiles({ name: '图纸.pdf', mimeType: 'application/pdf', buffer: Buffer.from('a') })
  await page.getByText('图纸.pdf').waitFor()
  // The figure follows the content: 1 for the subject alone, 2 with the course, 3 with the
  // homework.
  await page.getByText('1 项').tap()
  await tap(page, '+ 课程')
  const course = page.locator('.ui-row').filter({ hasText: company.courses.safety.name })
  await course.getByRole('button').tap()
  await screenshot(page, 'director-courses')
  await tap(page, '保存（1）')
  // What was added is in, also for whoever then goes back.
  await page.getByRole('button', { name: `删除 ${company.courses.safety.name}` }).waitFor()
  await page.goBack()
  await page.getByText('2 项').tap()
  await tap(page, '+ 作业')
  await page.getByRole('textbox', { name: '作业名称' }).fill(work)
  // A file that is still on its way isn't left behind.
  let arrive = () => {}
  // The promise's own resolver is taken out, so the upload stays on its way until `arrive()` is
  // called. That leaves time to tap save while the file is missing.
  const held = new Promise<void>((done) => (arrive = done))
  await page.route(/file.*\/upload/, (route) => held.then(() => route.continue()))
  await page
    .locator('.files input')
    .last()
    .setInputFiles({ name: '工位.pdf', mimeType: 'application/pdf', buffer: Buffer.from('a') })
  await tap(page, '保存')
  await page.getByText('附件还在上传').waitFor()
  arrive()
  await page.getByText('添加附件').last().waitFor()
  // The old message must be gone first, or the next wait for a message would be met by this one
  // instead of the one about the lost answer.
  await page.locator('.ui-toast').waitFor({ state: 'detached' })
  site.fail('POST api/v1/course-study/study-task', 'lost', 1)
  await tap(page, '保存')
  await page.locator('.ui-toast').waitFor()
  await page.locator('.ui-toast').waitFor({ state: 'detached' })
  // Whoever goes back before the answer is there finds it in the package too, beside what they change meanwhile.
  let answer = () => {}
  const late = new Promise<void>((done) => (answer = done))
  await page.route(/course-study\/study-task$/, (route) => late.then(() => route.continue()), { times: 1 })
  // Listening starts before the tap, as a request sent in between would be missed. Going back then
  // waits for it, so the homework is known to be on its way.
  const asked = page.waitForRequest(/course-study\/study-task$/)
  await tap(page, '保存')
  await asked
  await page.goBack()
  await tap(page, '选修')
  answer()
  await page.getByRole('article').filter({ hasText: work }).waitFor()
  await page.getByRole('button', { name: '选修', pressed: true }).waitFor()
  // The homework was sent twice, once with its answer lost and once with it late, and still may be
  // stored only once.
  expect(site.state('homework', makeHomeworkBook).homeworks.filter(({ name }) => name === work)).toHaveLength(1)
  await screenshot(page, 'director-content')
  await tap(page, '保存')
  await page.getByText('3 项').waitFor()

  // Half-way the supervisor goes, and finds it again.
  await page.goBack()
  await page.getByRole('heading', { name: company.subjects.foreman.name }).first().waitFor()
  await tap(page, '分享')
  await page.getByRole('dialog').getByRole('button', { name: '荐课' }).tap()
  await page.getByText('上次没有发布').waitFor()
  await page.getByText('添加成员').tap()
  for (const { fullName } of workers) {
    // The lookahead forbids a further digit; without it "工友1" would also match "工友10" to "工友19",
    // and the tap would find several rows.
    const row = page
      .getByRole('dialog')
      .getByRole('checkbox')
      .filter({ hasText: new RegExp(`${fullName}(?!\\d)`) })
    await row.tap()
  }
  await screenshot(page, 'director-members')
  await page.getByRole('button', { name: '确定（30）' }).tap()
  await page.getByText('工友30').waitFor()
  await tap(page, '保存')
  await page.getByText('30人').waitFor()
  await screenshot(page, 'director-editor')
  await tap(page, '发布')
  const notice = page.getByRole('textbox', { name: '通知内容' })
  await notice.fill('请在月底前学完。')
  // The sign-in has run out: all of it is there again after the next one.
  site.fail('POST api/v1/course-study/study-push', { status: 401 }, 1)
  await tap(page, '发布')
  await page.locator('[name=username]').waitFor()
  await signIn(page, director(company).name)
  await page.getByText('3 项').waitFor()
  await page.getByText('30人').waitFor()
  await tap(page, '发布')
  // The package is kept across the sign-in, and so is the notice, which had been typed but not yet
  // published.
  expect(await notice.inputValue()).toBe('请在月底前学完。')
  site.delay(300)
  // With answers held back, the second click arrives while the first request is still open.
  await page.getByRole('button', { name: '发布', exact: true }).dblclick()
  await page.getByRole('heading', { name: company.subjects.foreman.name }).first().waitFor()
  site.delay(0)
  const published = book.filter(({ name }) => name === title)
  // `toMatchObject` also compares the length of an array, so a second package from the double
  // click would fail here. The audience must be the thirty in the order in which they were picked.
  expect(published).toMatchObject([
    { status: 3, audience: workers.map(({ id }) => id), attachments: [{ name: '图纸.pdf' }] },
  ])
  // The new package stands at the front; without it the book has to read exactly as it did before.
  expect(JSON.stringify(book.slice(1))).toBe(before)

  // One of them gets it and does the homework.
  const worker = await open('/center/student/learning-package', { as: 'worker7' })
  await worker.getByText(title).tap()
  await worker.getByText(work).tap()
  await worker.locator('.ql-editor').fill('工位在三号线。')
  await tap(worker, '提交')
  await worker.getByRole('dialog').getByRole('button', { name: '提交' }).tap()
  await worker.getByText('待审核').waitFor()

  // The supervisor sees it, and reminds all who aren't through.
  await page.evaluate(
    (id) => (location.hash = `/center/director/learning-package-detail?id=${id}&type=1`),
    published[0]!.id,
  )
  // One of the three items is handed in, and 1 of 3 makes 33%. The homework counts although it
  // still waits to be marked.
  await page.getByText('学习进度 33%').waitFor()
  await screenshot(page, 'director-detail')
  await tap(page, '提醒未完成的成员')
  const text = page.getByRole('textbox')
  // The suggested text has to arrive before it is replaced, or it could overwrite the new words.
  await expect.poll(() => text.inputValue()).toContain(title)
  await screenshot(page, 'director-reminder')
  const words = `${title}：请在周五前学完。`
  await text.fill(words)
  site.fail('GET api/v1/human/task/study-reminder', 'lost', 1)
  await tap(page, '发送')
  await page.locator('.ui-toast').waitFor()
  await page.reload()
  // The words outlive both the lost answer and the reload, so the supervisor can send them again
  // unchanged.
  await expect.poll(() => text.inputValue()).toBe(words)
  await tap(page, '发送')
  await page.getByText('提醒已发送').waitFor()
  const reminded = site.state('reminders', reminders).filter(({ name }) => name === title)
  expect(new Set(reminded.map(({ memberId }) => memberId)).size).toBe(30)
  // Thirty entries for thirty different members: sending again reached nobody twice. `worker7` is
  // among them, having done only one item of three.
  expect(reminded).toHaveLength(30)
}, 180_000)

test('a package that stands is gone on with, sent, and changed later: whoever has it keeps it, and the others stay as they are', async ({
  open,
  site,
}) => {
  const book = site.state('packages', makePackageBook)
  // Both are references into the book, not copies, so the checks at the end see what the services
  // have stored meanwhile.
  const [begun, sent] = [2, 3].map((status) => book.find((own) => own.status === status && own.owner)!)
  // Only what a new title must leave alone is compared. Files are reduced to their ids and content
  // to id, type and whether it is required, so a renumbered list would still pass.
  const whatStays = ({ audience, attachments, pushObjects, finishTime, coverPath }: typeof sent & object) => ({
    audience,
    finishTime,
    coverPath,
    files: attachments.map(({ attachmentId }) => attachmentId),
    content: pushObjects.map(({ businessId, businessType, isRequired }) => [businessId, businessType, isRequired]),
  })
  const before = [begun!, sent!].map(whatStays)
  // A function, because the same text is made once before the changes and once after them.
  const others = () => JSON.stringify(book.filter((one) => one !== begun && one !== sent))
  const untouched = others()
  const page = await open('/center/director/learning-package-list', { as: 'director' })
  const title = page.getByRole('textbox', { name: '学习包名称' })
  const publish = async () => {
    await tap(page, '发布')
    // The first tap leads to the notice and the second one sends it. Without this wait the second
    // tap could hit the first button again.
    await page.getByRole('textbox', { name: '通知内容' }).waitFor()
    await tap(page, '发布')
    await page.getByRole('heading', { name: '学习包', exact: true }).waitFor()
  }
  await page.getByText(begun!.name).tap()
  await title.fill('新设备来了')
  await tap(page, '保存')
  await page.getByText('新设备来了').tap()
  await publish()
  await page.getByText(sent!.name).tap()
  await tap(page, '编辑')
  await title.fill('班组长头一周')
  await publish()
  await page.getByRole('heading', { name: '班组长头一周' }).waitFor()
  expect([begun, sent]).toMatchObject([
    { name: '新设备来了', status: 3 },
    { name: '班组长头一周', status: 3 },
  ])
  expect([begun!, sent!].map(whatStays)).toEqual(before)
  expect(others()).toBe(untouched)
}, 60_000)

test('a supervisor sees how far a member is for a position, and reminds that one alone', async ({ open, site }) => {
  const { id, fullName } = site.company.members.find(({ name }) => name === 'madong')!
  // The list is live and may hold earlier reminders; its length now marks where the new ones
  // begin.
  const sent = site.state('reminders', reminders)
  const before = sent.length
  const page = await open(`/center/director/rush-learn-detail/${id}?name=${encodeURIComponent(fullName)}`, {
    as: 'director',
  })
  await page.getByRole('tab', { name: '质检员' }).tap()
  await page.getByText(site.company.courses.drawing.name).waitFor()
  // The tab chosen last decides which position the reminder names, so the other one is visited
  // first.
  await page.getByRole('tab', { name: '装配技师' }).tap()
  await page.getByText(site.company.courses.machine.name).waitFor()
  await tap(page, '提醒学习')
  await expect.poll(() => page.getByRole('textbox').inputValue()).toContain('装配技师')
  await tap(page, '发送')
  await page.getByRole('heading', { name: fullName }).waitFor()
  // Exactly one new entry is allowed, and it belongs to this member.
  expect(sent.slice(before)).toMatchObject([{ memberId: id, name: expect.stringContaining('装配技师') }])
})

test('two thousand members are found and scrolled at once; whoever is no supervisor any more is told so', async ({
  open,
  site,
}) => {
  // The members are added before the page opens, so its first request already meets the full
  // company.
  hire(site.company, 2000)
  const page = await open('/center/director/learning-general-situation?showStudyProgress=true', { as: 'director' })
  const rows = page.locator('.ui-row')
  await rows.first().waitFor()
  const begun = Date.now()
  // Full names run up to "工友2000", so just one of them contains this text.
  await page.getByRole('searchbox').fill('工友1999')
  await page.getByRole('searchbox').press('Enter')
  await expect.poll(() => rows.count()).toBe(1)
  expect(Date.now() - begun).toBeLessThan(3000)
  await rows.first().getByText('工友1999').tap()
  await page.getByText('车间安全生产必修课').waitFor()
  await tap(page, '批量提醒')
  await page.getByRole('checkbox', { name: '全选' }).tap()
  await screenshot(page, 'director-several')
  // All of them, also what lies below the screen; the message names a few.
  await tap(page, '批量提醒')
  // The message lists some names and then how many more there are; two digits mean that between 10
  // and 99 were left out.
  await expect.poll(() => page.getByRole('textbox').inputValue()).toMatch(/、.+和另外 \d{2} 项/)

  // The figure on "me" is found again in the list behind it.
  await page.evaluate(() => (location.hash = '/home/profile'))
  await page.getByRole('tab', { name: '主管' }).tap()
  const figure = page.locator('.info-panel li').filter({ hasText: '待办任务' })
  // The figure is awaited as digits first; read too early, it might still be empty or a
  // placeholder.
  await expect.poll(() => figure.locator('strong').innerText()).toMatch(/^\d+$/)
  const count = await figure.locator('strong').innerText()
  await figure.getByRole('button').tap()
  await page.getByRole('button', { name: '全部类型' }).tap()
  await page.getByRole('option', { name: `全部类型 ${count}` }).waitFor()

  // The role is taken away in the site's own data while the page stays open, so the refusal has to
  // come without a new sign-in. It is given back at the end.
  const member = director(site.company)
  member.roles = ['student']
  for (const [path, title] of [
    ['task-list', '团队任务'],
    ['learning-package-list', '学习包'],
    ['student-finish-status', '团队动态'],
  ] as const) {
    await page.evaluate((name) => (location.hash = `/center/director/${name}`), path)
    await page.getByRole('heading', { name: title, exact: true }).waitFor()
    await page.getByText('只有主管可以查看团队的学习情况').waitFor()
  }
  member.roles = ['student', 'director']
}, 120_000)
