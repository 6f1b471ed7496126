/*
 * Walks through the class pages in a browser, as a trainee and as a manager, against a simulated
 * site. Most tests open a page under a role, act through visible labels, and then check the
 * screen, the site's own records or both. `site.state` gives the live records, so a test can also
 * change a class midway. Waits for requests are set up before the tap that causes them, since an
 * event that is already over would be missed.
 */
import type {} from '~/local/phone/phone'
import { expect, type Page, test } from '~/local/walk/walk'
import { makeBookings } from './site/booking.site'
import { makeClassBook } from './site/classBook'
import { makeGroups } from './site/manage.site'

/**
 * Changes the hash alone, so the app moves to another route without a reload. `void` keeps the
 * assignment from being handed back as a result.
 */
const show = (page: Page, path: string) => page.evaluate((hash) => void (location.hash = hash), path)

test('who isn’t in a class signs up, once; a manager lets them in, and they find the day', async ({ open, site }) => {
  const book = site.state('classes', makeClassBook)
  const { lecturer } = site.company.classes
  const page = await open('/activity/classes/list', { as: 'member' })
  await page.getByText(lecturer.name).tap()
  await page.getByRole('button', { name: '报名', exact: true }).tap()
  const submit = page.getByRole('button', { name: '提交' })
  // A request without a reason must be met with an alert before the real one is sent.
  await submit.tap()
  await page.getByRole('alert').waitFor()
  await page.getByLabel('报名理由').last().fill('想把经验讲给同事听')
  // The slow answer lets the second click fall while the first request is still out; the records
  // must then hold one enrolment, not two.
  site.delay(300)
  await submit.dblclick()
  await page.getByText('请等待审核').waitFor()
  const own = site.company.members[0]!
  expect(book.enrolments.filter((one) => one.classId === lecturer.id && one.memberId === own.id)).toHaveLength(1)
  await page.getByRole('button', { name: '确定' }).last().tap()

  const manager = await open('/profile/train/classes', { as: 'teacher' })
  // The three include the request just made; once it is approved, the list must say two.
  await manager.getByRole('button', { name: '3 个报名待审核' }).tap()
  await manager.getByRole('button', { name: own.fullName }).tap()
  await manager.getByText('想把经验讲给同事听').waitFor()
  await manager.getByRole('button', { name: '同意' }).tap()
  await manager.getByText('操作成功').waitFor()
  await show(manager, '/profile/train/classes')
  await manager.getByRole('button', { name: '2 个报名待审核' }).waitFor()

  // The trainee's page was never reloaded, so this tap must find out by itself that the class is
  // now open to them.
  await page.getByText(lecturer.name).tap()
  await page.getByText('请带上自己的课件').waitFor()
  await page.getByText('带人先带心').first().waitFor()
})

test('a manager opens a sign-in, renews its code and sees who came; leave is refused; nothing changes in a class that is over', async ({
  open,
  site,
}) => {
  const book = site.state('classes', makeClassBook)
  const { foreman } = site.company.classes
  const manager = await open(`/profile/train/sign/${foreman.id}`, { as: 'teacher' })
  // Kept to tell the new sign-ins from those already there: `slice(before)` below gives just what
  // this test added.
  const before = book.signs.length
  const name = `晚间签到 ${before}`
  await manager.getByRole('button', { name: '新建签到' }).tap()
  const field = manager.getByRole('textbox', { name: '签到名称' })
  await field.fill('晚上签到')
  // The answer gets lost once: the manager changes the name, saves again, and has one sign-in.
  site.fail('POST api/v1/training/manage/sign', 'lost', 1)
  const lost = manager.waitForEvent('requestfailed')
  await manager.getByRole('button', { name: '保存' }).tap()
  // The name may change only after the first answer is lost; otherwise the second save could
  // overlap the first.
  await lost
  await field.fill(name)
  await manager.getByRole('button', { name: '保存' }).tap()
  const sign = manager.locator('article').filter({ hasText: name })
  await sign.getByRole('button', { name: '签到码' }).tap()
  const renew = manager.getByRole('button', { name: '刷新签到码' })
  await renew.waitFor()
  const renewed = manager.waitForResponse((response) => response.url().includes('time-stamp'))
  await renew.tap()
  // The stamp is read from the records further down, so the renewal has to be through first, or
  // the trainee would come with the old one.
  await renewed
  const made = book.signs.slice(before)
  // A second save taken for a new sign-in would leave two names here, and a dropped one would
  // leave the first name.
  expect(made.map((one) => one.name)).toEqual([name])
  const { id } = made[0]!
  // Opens the address with the stamp that is valid now, instead of scanning the code.
  const trainee = await open(
    `/qrScan?signId=${id}&timeStamp=${book.stamps.get(id)}&businessId=${foreman.id}&businessType=8&organization=${site.company.organizations[0].id}`,
    { as: 'member' },
  )
  await trainee.getByText('签到成功').first().waitFor()

  await trainee.getByRole('button', { name: '确定' }).tap()
  await show(trainee, `/class/sign/${foreman.id}`)
  await trainee.getByRole('button', { name: '请假' }).last().tap()
  await trainee.getByLabel('请填写请假理由').fill('出差')
  await trainee.getByRole('button', { name: '提交' }).tap()
  await trainee.getByText('待审核').first().waitFor()

  // The manager's page was loaded before the trainee signed in and asked for leave, so it has to
  // be read anew.
  await manager.reload()
  await sign.getByRole('button', { name: '已签到' }).tap()
  await manager.getByText(site.company.members[0]!.fullName).waitFor()
  await manager.goBack()
  await manager.getByRole('button', { name: '请假名单（待审核 1）' }).last().tap()
  await manager.getByRole('button', { name: /待审核$/ }).tap()
  await manager.getByRole('switch').first().tap()
  await manager.getByRole('textbox').fill('当天有考核')
  // The class ends while the form is open. The refusal must be turned down with a message, and
  // after `clear` the same form must go through without being filled in again.
  book.changes.set(foreman.id, { status: 7 })
  await manager.getByRole('button', { name: '提交' }).tap()
  await manager.getByText('班级已结束').waitFor()
  book.changes.clear()
  await manager.getByRole('button', { name: '提交' }).tap()
  await manager.getByText('已拒绝').waitFor()
})

test('the calendar has each day once, through a change of clocks and over New Year', async ({ open, site }) => {
  const { foreman } = site.company.classes
  // The walk's phone stands in China, which changed its clocks until 1991.
  site
    .state('classes', makeClassBook)
    .changes.set(foreman.id, { startTime: Date.parse('1990-09-12T04:00Z'), endTime: Date.parse('1991-01-02T04:00Z') })
  const page = await open(`/class/calendar/${foreman.id}`, { as: 'member' })
  const later = page.getByRole('button', { name: '下一周' })
  // `evaluateAll` doesn't wait for elements, so the calendar must stand before the first week is
  // read.
  await later.waitFor()
  const days: (string | null)[] = []
  // Reads the week on show, then moves on; the last week is read too, because the button is
  // checked only afterwards.
  for (;;) {
    days.push(...(await page.getByRole('radio').evaluateAll((all) => all.map((one) => one.getAttribute('aria-label')))))
    if (await later.isDisabled()) break
    await later.tap()
  }
  // 12 September 1990 and 2 January 1991 were Wednesdays, so the weeks run from Sunday the 9th to
  // Saturday the 5th: 17 weeks, 119 days. Clocks went back on 16 September; adding 24 hours at a
  // time would have doubled a day.
  expect([days[0], days[days.length - 1], days.length, new Set(days).size]).toEqual([
    '1990-09-09',
    '1991-01-05',
    119,
    119,
  ])
})

test('all that opens a class is asked at once; whom it refuses sees nothing of it', async ({ open, site }) => {
  const { foreman } = site.company.classes
  const page = await open('/activity/classes/list', { as: 'member' })
  const row = page.getByText(foreman.name)
  await row.waitFor()
  const student = 'api/v1/training/student/'
  const record = `${student}class-info/${foreman.id}`
  // Only the validation is refused; the class record itself is still answered. That makes the case
  // in which the page holds data it must not use.
  const mend = site.fail(`GET ${record}/validate`, { status: 422 })
  const known = page.waitForResponse((response) => response.url().endsWith(record))
  const refused = page.waitForResponse((response) => response.status() === 422)
  await row.tap()
  // Both answers must be in before the page is judged, in whichever order they come.
  await Promise.all([known, refused])
  await page.getByRole('status').filter({ hasText: /./ }).first().waitFor()
  expect(page.url()).toContain('/activity/classes/list')
  // The record did arrive, but none of it may be left in the session.
  expect(await page.evaluate(() => sessionStorage.getItem('CLASSINFO_DATA'))).toBeNull()
  mend()

  // No answer comes before all questions are out.
  const unasked = new Set([`${record}/validate`, record, `${student}class-student/check`, `${student}teacher/list`])
  // Holds each matching request until all four questions have been asked. If the page waited for
  // one answer before asking the next question, the set would never empty and the test would time
  // out.
  let release = () => {}
  const allOut = new Promise<void>((done) => (release = done))
  await page.route('**/training/student/**', async (route) => {
    // `slice(1)` drops the leading slash, so that the path matches the entries of the set.
    unasked.delete(new URL(route.request().url()).pathname.slice(1))
    if (!unasked.size) release()
    await allOut
    await route.continue()
  })
  await row.tap()
  await page.getByRole('button', { name: '通讯录' }).waitFor()
})

test('back from a task that is done, the next one opens though its row gives way to a new one', async ({
  open,
  site,
}) => {
  const page = await open(`/class/todo/${site.company.classes.foreman.id}`, { as: 'linxia' })
  const done = page.getByRole('button', { name: '画一张鱼骨图' })
  await done.tap()
  // Once the row is gone the task's page has opened, and there is something to go back from.
  await done.waitFor({ state: 'detached' })
  // Set up after the first task was opened, so it is the check of the second one that is caught.
  const tapped = page.waitForRequest('**/task/check*')
  // The new list is held back until the next task is tapped, and then comes empty, which takes
  // away the tapped row as well.
  await page.route('**/task/section-list*', async (route) => {
    await tapped
    await route.fulfill({ json: { items: [] } })
  })
  await page.route('**/task/check*', async (route) => {
    // The check is answered only after the old rows are gone, so opening the task must not depend
    // on its row still being there.
    await done.waitFor({ state: 'detached' })
    await route.continue()
  })
  await page.goBack()
  await page.getByText('讲师评估').tap()
  await expect.poll(() => page.url()).toContain('/activity/research/')
})

test('photos of a class: opened at the one that was tapped, turned, and saved to the phone', async ({ open, site }) => {
  const page = await open(`/class/classAlbum/${site.company.classes.foreman.id}`, { as: 'member', phone: 'android' })
  await page.getByRole('button', { name: site.company.courses.lean.name }).tap()
  await page.getByText('3/8', { exact: true }).waitFor()
  // The button of another photo moves the view there, which the counter has to confirm before
  // saving.
  await page.getByRole('button', { name: '5/8' }).tap()
  await page.getByText('5/8', { exact: true }).waitFor()
  await page.getByRole('button', { name: '保存' }).tap()
  // The photo reaches the album some time after the tap, hence the poll.
  await expect.poll(() => page.evaluate(() => window.phone.state.album.length)).toBe(1)
})

test('a vote that was made on a computer takes one more option: each counts for itself and keeps its picture', async ({
  open,
  site,
}) => {
  const { foreman } = site.company.classes
  const name = '班刊封面用哪张？'
  const page = await open(`/class/list/${foreman.id}`, { as: 'linxia' })
  await page.getByText(name).tap()
  // Ticked but not sent: the choice is left behind on the page while the manager changes the vote.
  await page.getByRole('radio').last().tap()
  await page.goBack()
  const manager = await open(`/profile/list/${foreman.id}`, { as: 'teacher' })
  await manager.locator('article', { hasText: name }).getByRole('button', { name: '编辑' }).tap()
  await manager.getByRole('button', { name: '增加选项' }).tap()
  // Three options exist already, so the added one is the fourth.
  await manager.getByRole('textbox', { name: '选项 4' }).fill('都不要')
  await manager.getByRole('button', { name: '发布' }).tap()
  await manager.getByRole('button', { name: '编辑' }).waitFor()

  await page.getByText(name).tap()
  await page.getByText('都不要').waitFor()
  // What was ticked before the vote was changed may stand for something else now.
  expect(await page.getByRole('radio', { checked: true }).count()).toBe(0)
  // The new option gets the only vote, so it must show 100% and the three old ones 0%. Options
  // that shared an identity would share the vote.
  await page.getByText('都不要').tap()
  await page.getByRole('button', { name: '提交' }).tap()
  await page.getByText(name).tap()
  await page.getByText(/^100%/).waitFor()
  expect(await page.getByText(/^0%/).count()).toBe(3)
  const pictures = await page
    .locator('.option img')
    .evaluateAll((all) => all.map((one) => (one as HTMLImageElement).src))
  // Three different sources mean that no old option lost its picture or took over another's.
  expect(new Set(pictures).size).toBe(3)
})

test('where the steps of a class have an order, a later one waits for those before it', async ({ open, site }) => {
  const { classes, courses, exams } = site.company
  // Turns on the fixed order for this class before the page is opened.
  site.state('classes', makeClassBook).changes.set(classes.foreman.id, { chapterSortStudy: 1 })
  const page = await open(`/classdetails/${classes.foreman.id}`, { as: 'member' })
  await page.getByRole('button', { name: '岗位实践' }).tap()
  await page.getByRole('button', { name: exams.quality.name }).tap()
  await page.getByText('请先完成前面的内容').waitFor()
  // What is to be done first opens.
  await page.getByRole('button', { name: '课前准备' }).tap()
  await page.getByRole('button', { name: courses.lean.name }).last().tap()
  // The address holds the course's id only if the earlier step really opened.
  await expect.poll(() => page.url()).toContain(courses.lean.id)
})

test('a classroom is booked once though the answer got lost; taken back, it can be asked for again', async ({
  open,
  site,
}) => {
  const bookings = site.state('bookings', makeBookings)
  // `bookings` is the live list, so its length has to be noted before anything is sent.
  const before = bookings.length
  const page = await open('/classroom-book', { as: 'member' })
  await page.getByRole('button', { name: '新建' }).tap()
  await page.getByRole('group', { name: '教室' }).getByRole('button').tap()
  await page.getByRole('dialog').getByRole('button', { name: '确定' }).tap()
  const purpose = page.getByRole('textbox', { name: '用途' })
  await purpose.fill('试讲')
  const send = page.getByRole('button', { name: '提交' })
  site.fail('POST api/v1/training/classroom/apply', 'lost', 1)
  const lost = page.waitForEvent('requestfailed')
  await send.tap()
  await lost
  // The reason changes between the lost request and the next, which must still count as the same
  // booking.
  await purpose.fill('两次试讲')
  await send.tap()
  // The list that stands there again doesn't have it yet.
  await page.locator('article').nth(before).waitFor()
  // `nth` counts from zero, so the wait above ends at `before + 1` rows; the new booking stands
  // first.
  const booking = page.locator('article').first()
  await booking.getByRole('button', { name: '撤回' }).tap()
  await page.getByRole('dialog').getByRole('button', { name: '确定' }).tap()
  await booking.getByRole('button', { name: '重新提交' }).tap()
  // The form is filled after it opens, hence the poll. The second reason shows that the correction
  // replaced what the lost request had sent.
  await expect.poll(() => purpose.inputValue()).toBe('两次试讲')
  await purpose.fill('三次试讲')
  await send.tap()
  await booking.getByText('待审批').waitFor()
  // Sent three times in all, the booking must still be a single record, with the last reason.
  expect(bookings).toHaveLength(before + 1)
  expect(bookings[0]).toMatchObject({ reason: '三次试讲', auditStatus: 1 })
})

test('a manager makes a group, takes trainees in and out, renames and deletes it', async ({ open, site }) => {
  const { groups, members } = site.state('classGroups', makeGroups)
  const manager = await open(`/profile/train/trainees/${site.company.classes.foreman.id}/groups`, { as: 'teacher' })
  const name = manager.getByRole('textbox', { name: '小组名称' })
  const save = manager.getByRole('button', { name: '保存' })
  await manager.getByRole('button', { name: '新建小组' }).tap()
  // The slash would split an address if the name were put into one without being escaped.
  await name.fill('夜班 1/2')
  await save.tap()
  await manager.getByRole('button', { name: '夜班 1/2（0 人）' }).tap()
  const { id } = groups[groups.length - 1]!
  // Counts on the site's side, where each member is mapped to the id of a group.
  const size = () => [...members.values()].filter((group) => group === id).length
  await manager.getByRole('button', { name: '添加学员' }).tap()
  for (const n of [0, 1]) await manager.getByRole('checkbox').nth(n).tap()
  await manager.getByRole('button', { name: /^确定/ }).tap()
  const takeOut = manager.getByRole('button', { name: '移出小组' })
  // A second button to take someone out means both trainees are listed, so the records can be
  // read.
  await takeOut.nth(1).waitFor()
  expect(size()).toBe(2)
  await takeOut.first().tap()
  await expect.poll(() => takeOut.count()).toBe(1)
  expect(size()).toBe(1)
  await manager.goBack()
  // The list behind must show the new size after going back, not the one it was left with.
  await manager.getByRole('button', { name: '夜班 1/2（1 人）' }).waitFor()
  await manager.getByRole('button', { name: '编辑' }).last().tap()
  await name.fill('夜班')
  await save.tap()
  await manager.getByRole('button', { name: '夜班（1 人）' }).waitFor()
  await manager.getByRole('button', { name: '删除' }).last().tap()
  // The list has buttons with the same label, so the search is limited to the dialog.
  await manager.getByRole('dialog').getByRole('button', { name: '删除' }).tap()
  await manager.getByRole('button', { name: '夜班（1 人）' }).waitFor({ state: 'detached' })
  // Deleting the group must also leave no member pointing to its id.
  expect([groups.some((group) => group.id === id), size()]).toEqual([false, 0])
})
