/*
 * Walks through the member's record in a browser, against a simulated site whose state the tests
 * can read and change. Tests set up or look up objects through site.state, act on the pages, and
 * then check both what is shown and what was stored. Most waiting is done by polling or by waiting
 * for a text, because answers arrive asynchronously. The names of members and courses come from
 * the site's company, so the tests depend on its order and its roles.
 */
import { makeMessages } from '@/pages/messages/site/messages.site'
import { makeStudyBook } from '@/pages/study/shared/site/studyBook'
import { makeHistories } from '~/local/site/histories'
import { expect, test } from '~/local/walk/walk'
import { makeApprovals } from './site/approvals.site'
import { makeOutside } from './site/certificates.site'

/**
 * The part of the simulated phone that the test reads from window: the pictures that were saved.
 */
interface Phone {
  phone: { state: { album: string[] } }
}

test('what was studied shows as time, as a course and as a certificate that can be kept', async ({ open, site }) => {
  const member = site.company.members.find(({ name }) => name === 'tangyi')!
  const book = site.state('study', makeStudyBook)
  // Earlier study is cleared from the logs and from the known histories, so that only what is
  // booked below can count towards the sum.
  book.logs.length = 0
  site.state('studies', makeHistories).known.set(member.id, [])
  const course = book.courses.find(({ id }) => id === site.company.courses.quality.id)!
  // Every section is studied for 1800 seconds and from its beginning to its end, which finishes
  // the course. The hour expected below is what two such sections come to: 2 × 1800 = 3600
  // seconds.
  for (const section of course.courseChapters.flatMap(({ courseChapterSections }) => courseChapterSections)) {
    book.add(book.open(member.id, 'phone', section.id), {
      logId: '',
      studyTime: 1800,
      completedLocation: `[[0,${section.totalTime ?? 0}]]`,
    })
  }
  // The name carries markup that would set window.isHit if a page put it in as HTML. The
  // certificate has to show it as plain text, and the test ends by checking that the flag was
  // never set.
  const name = '唐怡<img src=x onerror="window.isHit = 1">'
  member.fullName = name

  const page = await open('/profile/mystudytime', { as: 'tangyi', phone: 'android' })
  await page.locator('.all').filter({ hasText: '1小时0分钟' }).waitFor()
  await page.locator('.item').filter({ hasText: course.name }).getByText('已完成').waitFor()
  // A slow answer about last year comes after the member went back to this one.
  site.delay(800)
  await page.getByRole('button', { name: '去年' }).tap()
  await page.getByRole('button', { name: '今年' }).tap()
  // Longer than the delay of 800 ms, so the late answer about last year has arrived before the
  // texts are compared. Without this wait the check could pass too early.
  await page.waitForTimeout(1200)
  await expect.poll(() => page.locator('.all').innerText()).toBe('1小时0分钟')
  await expect.poll(() => page.locator('.item').count()).toBe(1)
  site.delay(0)
  // Of a year without any study there may be no sum at all.
  await page.route(/study-time-summary/, (route) => route.fulfill({ json: null }))
  // The null answer has to be shown as zero hours and zero minutes, not as an empty or broken sum.
  await page.getByRole('button', { name: '去年' }).tap()
  await page.locator('.all').filter({ hasText: '0小时0分钟' }).waitFor()

  // Changing only the hash keeps the same document, so a flag set on the page before would still
  // be found at the end.
  await page.evaluate(() => void (location.hash = '/profile/mycert'))
  await page.getByRole('heading', { name: '我的证书' }).waitFor()
  await page.getByRole('button', { name: course.name }).tap()
  const paper = page.locator('.paper')
  await paper.getByText(name).waitFor()
  await page.getByRole('button', { name: '保存图片' }).tap()
  // Polled, because the picture reaches the album only some time after the tap.
  await expect.poll(() => page.evaluate(() => (window as never as Phone).phone.state.album.length)).toBe(1)
  await page.goBack()
  // A certificate of another kind, for a class, whose paper must treat the name in the same way.
  await page.getByRole('button', { name: '新员工训练营' }).tap()
  await paper.getByText(name).waitFor()
  expect(await page.evaluate(() => 'isHit' in window)).toBe(false)
})

test('a certificate from elsewhere: registered in spite of a lost network, taken back, changed and handed in again', async ({
  open,
  site,
}) => {
  const page = await open('/profile/mycert', { as: 'madong' })
  await page.getByRole('tab', { name: '外部证书' }).tap()
  await page.getByRole('button', { name: '登记外部证书' }).tap()
  // Each field of the form is a group with its label as its name; the exact match keeps a label
  // from also finding a longer one that contains it.
  const row = (name: string) => page.getByRole('group', { name, exact: true })
  // Handing in the empty form first shows that the missing name is reported at the field itself.
  await page.getByRole('button', { name: '提交', exact: true }).tap()
  await row('证书名称').getByText('不能为空').waitFor()
  await row('证书名称').getByRole('button').tap()
  await page.getByRole('button', { name: '焊工证' }).tap()
  await row('发证机构').getByRole('textbox').fill('市人社局')
  await row('证书编号').getByRole('textbox').fill('H-7')
  await row('发证日期').getByRole('button').tap()
  await page.getByRole('button', { name: '确定' }).tap()
  await row('有效期').getByRole('button').tap()
  await page
    .getByRole('option', { name: '长期有效' })
    .or(page.locator('.van-picker-column__item').filter({ hasText: '长期有效' }))
    .first()
    .tap()
  // The sheet of the date may still be on its way out.
  await page.getByRole('dialog', { name: '有效期' }).getByRole('button', { name: '确定' }).tap()
  await page.getByRole('button', { name: '添加照片' }).tap()
  // The wait for the file chooser has to begin before the tap, or the event could pass unnoticed.
  const [chooser] = await Promise.all([
    page.waitForEvent('filechooser'),
    page.getByRole('dialog').getByRole('button').nth(1).tap(),
  ])
  await chooser.setFiles({ name: 'a.png', mimeType: 'image/png', buffer: Buffer.from('picture') })
  await page.getByRole('button', { name: '更换照片' }).waitFor()
  // The next attempt to hand in gets a 503; the one after it goes through. In between, the form
  // must keep what was typed.
  site.fail('POST api/v1/system/outside-certificate-member-front', { status: 503 }, 1)
  await page.getByRole('button', { name: '提交', exact: true }).tap()
  await page.getByRole('status').filter({ hasText: /./ }).first().waitFor()
  expect(await row('证书编号').getByRole('textbox').inputValue()).toBe('H-7')
  await page.getByRole('button', { name: '提交', exact: true }).tap()
  // nth(1) asks for a second match, so a single entry that waits for approval isn't enough.
  await page.getByText('待审批').nth(1).waitFor()
  // Kept by reference. The site changes this very object when the certificate is taken back or
  // handed in again, so the checks below see the new values without looking it up once more.
  const stored = site.state('outsideCertificates', makeOutside).find(({ code }) => code === 'H-7')!
  expect(stored).toMatchObject({ status: 1, expirationTime: '' })
  await page.getByRole('button', { name: '撤回', exact: true }).first().tap()
  await page.getByRole('dialog').getByRole('button', { name: '确定' }).tap()
  await expect.poll(() => stored.status).toBe(0)

  // Handed in again it is still the same one, with all that stood there.
  const { issueTime, coverPath } = stored
  // The new certificate was put at the beginning of the list, so the first entry is the one to
  // hand in again.
  await page.getByRole('listitem').first().getByRole('button', { name: '重新提交' }).tap()
  await expect.poll(() => row('证书编号').getByRole('textbox').inputValue()).toBe('H-7')
  await row('证书编号').getByRole('textbox').fill('H-8')
  await page.getByRole('button', { name: '提交', exact: true }).tap()
  await expect.poll(() => stored.status).toBe(1)
  // Only the number was changed. The issuer, the date, the picture and the unlimited validity must
  // come through the form unharmed.
  expect(stored).toMatchObject({ code: 'H-8', organizationName: '市人社局', issueTime, coverPath, expirationTime: '' })
})

test('an approval is decided once', async ({ open, site }) => {
  const { name } = site.company.courses.lean
  // Both members may decide the same request, and each has a page of their own. Promise.all keeps
  // the order, so first is the director and second the teacher.
  const [first, second] = await Promise.all(['director', 'teacher'].map((as) => open('/profile/myApproval', { as })))
  // Both open the dialog before either of them decides. That leaves the second page with an
  // outdated state, which is the case to be tested.
  for (const page of [first!, second!]) {
    await page.getByRole('button', { name }).tap()
    await page.getByRole('button', { name: '驳回' }).tap()
  }
  // Confirms once without a reason, which must be asked for, and then again with one.
  const decide = async (page: typeof first, why: string) => {
    await page!.getByRole('dialog').getByRole('button', { name: '确定' }).tap()
    await page!.getByRole('dialog').getByText('请填写驳回原因').waitFor()
    await page!.getByRole('dialog').getByRole('textbox').fill(why)
    await page!.getByRole('dialog').getByRole('button', { name: '确定' }).tap()
  }
  await decide(first, '缺少考核')
  await first!.getByText('已拒绝').waitFor()
  // The second decision comes too late: the page has to show the reason that the first one gave,
  // not "太长".
  await decide(second, '太长')
  await second!.getByText('缺少考核').waitFor()
  await first!.goBack()
  await expect.poll(() => first!.getByRole('button', { name }).count()).toBe(0)
  // Whoever has asked hears it once, and nobody has it to do any more.
  const { boxOf } = site.state('messages', makeMessages)
  // The member at index 5 is the one who asked for the course "lean" in makeApprovals. One notice,
  // not two, shows that the refused second decision told nobody.
  expect(boxOf(site.company.members[5]!).notices.filter(({ subject }) => subject === '审批未通过')).toHaveLength(1)
  await first!.goto(`${site.url}/#/task/todo`)
  // The live event still waits for a decision, so its name proves that the list has loaded before
  // the course is found missing from it.
  await first!.getByText(site.company.lives.robots.name).waitFor()
  expect(await first!.getByText(name).count()).toBe(0)
  // Whoever agrees needn't say why.
  const approvals = site.state('approvals', makeApprovals)
  // Index 1 is the request for the class, which nobody has touched yet.
  await first!.goto(`${site.url}/#/profile/myApproval/detail/${approvals[1]!.processId}`)
  await first!.getByRole('button', { name: '同意' }).tap()
  await first!.getByRole('dialog').getByRole('button', { name: '确定' }).tap()
  await first!.getByText('已通过').waitFor()
  expect(approvals[1]!.status).toBe(1)
  // Where others still have to agree, nobody is asked twice.
  const { processId } = approvals[2]!
  // The request at index 2 is still undecided in the store; it is the address that marks it as
  // already approved by this member, and the button to agree must be gone.
  await first!.goto(`${site.url}/#/profile/myApproval/detail/${processId}?flag=message&type=approved`)
  await first!.getByText('待审批').waitFor()
  expect(await first!.getByRole('button', { name: '同意' }).count()).toBe(0)
})

test('what a duty and a group ask for is listed by how far it is, and opens', async ({ open, site }) => {
  const { courses, subjects } = site.company
  const page = await open('/profile/talent/duty-study', { as: 'madong' })
  const rows = page.getByRole('listitem')
  // The list begins unfiltered, so a finished course is in it; the tab chosen next must drop it.
  await rows.filter({ hasText: courses.machine.name }).getByText('已完成').waitFor()
  await page.getByRole('tab', { name: '学习中' }).tap()
  await expect.poll(() => rows.filter({ hasText: courses.machine.name }).count()).toBe(0)
  await rows.getByRole('button', { name: courses.safety.name }).tap()
  await page.getByRole('heading', { name: courses.safety.name }).first().waitFor()
  await page.evaluate(() => void (location.hash = '/profile/talent/group-study'))
  await page.getByRole('button', { name: /新员工/ }).tap()
  await page.getByRole('heading', { name: /新员工/ }).waitFor()
  // A subject from the group must open its own page, just as the course from the duty did above.
  await rows.getByRole('button', { name: subjects.foreman.name }).tap()
  await page.getByRole('heading', { name: subjects.foreman.name }).first().waitFor()
})

test('the path of a position leads to its plan, which knows where the member was last', async ({ open, site }) => {
  const { name } = site.company.courses.machine
  const page = await open('/profile/jobs/job', { as: 'linxia' })
  await page.getByRole('button', { name: '发展路径' }).tap()
  // The button's name begins with the position and then says that it is finished, hence the
  // anchored pattern.
  await page.getByRole('button', { name: /^装配技师 已完成/ }).tap()
  await page.getByRole('dialog').getByRole('button', { name: '装配技师' }).tap()
  await page.getByRole('button', { name }).tap()
  await page.waitForURL(/course\/detail/)
  await page.goBack()
  // Opening the course stored it as the last place, and the plan must show this after going back.
  await page.getByRole('button', { name }).getByText('上次学习').waitFor()
  await page.goBack()
  // What comes after it can only be looked at.
  await page.getByRole('button', { name: '班组长' }).tap()
  await page.getByRole('dialog').getByRole('button', { name: '班组长' }).tap()
  await page.getByText(site.company.courses.talk.name).waitFor()
  // The course is the first one in the plan of this later position. Its name is shown, but not as
  // a button, so it can't be opened.
  expect(await page.getByRole('button', { name: site.company.courses.talk.name }).count()).toBe(0)
})

test('further positions and those to grow into open as well', async ({ open }) => {
  const page = await open('/profile/jobs/job', { as: 'madong' })
  await page.getByRole('button', { name: '装配技师' }).first().tap()
  // "质检员" is the second of the positions that the site lets every member hold.
  await page.getByRole('option', { name: '质检员' }).getByRole('button').tap()
  await page.getByRole('heading', { name: '质检员' }).waitFor()
  await page.getByRole('tab', { name: '发展岗位' }).tap()
  // From there the next position up is "班组长", the first that isn't held already.
  await page.getByRole('heading', { name: '班组长' }).waitFor()
})
