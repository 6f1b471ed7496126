import { expect, type Page, test } from '~/local/walk/walk'
import { makeClassBook } from './site/classBook'

const show = (page: Page, path: string) => page.evaluate((hash) => void (location.hash = hash), path)

test('who isn’t in a class signs up, once; a manager lets them in, and they find the day', async ({ open, site }) => {
  const book = site.state('classes', makeClassBook)
  const { lecturer } = site.company.classes
  const page = await open('/activity/classes/list', { as: 'member' })
  await page.getByText(lecturer.name).tap()
  await page.getByRole('button', { name: '报名', exact: true }).tap()
  const submit = page.getByRole('button', { name: '提交' })
  await submit.tap()
  await page.getByRole('alert').waitFor()
  await page.getByLabel('报名理由').last().fill('想把经验讲给同事听')
  site.delay(300)
  await submit.dblclick()
  await page.getByText('请等待审核').waitFor()
  expect(book.enrolments.filter(({ classId }) => classId === lecturer.id)).toHaveLength(1)
  await page.getByRole('button', { name: '确定' }).last().tap()

  const manager = await open(`/profile/train/class/${lecturer.id}`, { as: 'teacher' })
  await manager.getByRole('button', { name: '报名审核' }).tap()
  await manager.getByRole('button', { name: site.company.members[0]!.fullName }).tap()
  await manager.getByText('想把经验讲给同事听').waitFor()
  await manager.getByRole('button', { name: '同意' }).tap()
  await manager.getByText('操作成功').waitFor()

  await page.getByText(lecturer.name).tap()
  await page.getByText('请带好安全鞋').waitFor()
  await page.getByText('带人先带心').first().waitFor()
})

test('a manager opens a sign-in, renews its code and sees who came; leave is refused; nothing changes in a class that is over', async ({ open, site }) => {
  const book = site.state('classes', makeClassBook)
  const { foreman } = site.company.classes
  const manager = await open(`/profile/train/sign/${foreman.id}`, { as: 'teacher' })
  await manager.getByRole('button', { name: '新建签到' }).tap()
  await manager.getByRole('textbox', { name: '签到名称' }).fill('晚间签到')
  await manager.getByRole('button', { name: '保存' }).tap()
  const sign = manager.locator('article').filter({ hasText: '晚间签到' })
  await sign.getByRole('button', { name: '签到码' }).tap()
  const renewed = manager.waitForResponse((response) => response.url().includes('time-stamp'))
  await manager.getByRole('button', { name: '刷新签到码' }).tap()
  await renewed
  const { id } = book.signs.find(({ name }) => name === '晚间签到')!
  const code = (timeStamp: string) => `/qrScan?signId=${id}&timeStamp=${timeStamp}&businessId=${foreman.id}&businessType=8&organization=${site.company.organizations[0].id}`
  const trainee = await open('/home', { as: 'member' })
  await show(trainee, code('1'))
  await trainee.getByText('签到码已失效').first().waitFor()
  await show(trainee, code(book.stamps.get(id)!))
  await trainee.getByText('签到成功').first().waitFor()

  const other = await open(`/class/sign/${foreman.id}`, { as: 'lecturer' })
  await other.getByRole('button', { name: '请假' }).last().tap()
  await other.getByLabel('请填写请假理由').fill('出差')
  await other.getByRole('button', { name: '提交' }).tap()
  await other.getByText('待审核').first().waitFor()

  await manager.reload()
  await sign.getByRole('button', { name: '已签到' }).tap()
  await manager.getByText(site.company.members[0]!.fullName).waitFor()
  await show(manager, `/profile/train/leave/${book.signed.find(({ reason }) => reason === '出差')!.signId}`)
  await manager.locator('.ui-row').tap()
  await manager.getByRole('switch').first().tap()
  await manager.getByRole('textbox').fill('当天有考核')
  book.changes.set(foreman.id, { status: 7 })
  await manager.getByRole('button', { name: '提交' }).tap()
  await manager.getByText('班级已结束').waitFor()
  book.changes.clear()
  await manager.getByRole('button', { name: '提交' }).tap()
  await manager.getByText('已拒绝').waitFor()
})

test('the calendar has each day once, through a change of clocks and over New Year', async ({ open, site }) => {
  const { foreman } = site.company.classes
  const page = await open('/home', { as: 'member' })
  const phone = await page.context().newCDPSession(page)
  await phone.send('Emulation.setTimezoneOverride', { timezoneId: 'America/New_York' })
  const { changes } = site.state('classes', makeClassBook)
  for (const [start, end, first, last, count] of [['2026-10-28', '2026-11-04', '2026-10-25', '2026-11-07', 14], ['2026-12-30', '2027-01-04', '2026-12-27', '2027-01-09', 14]] as const) {
    changes.set(foreman.id, { startTime: Date.parse(`${start}T15:00Z`), endTime: Date.parse(`${end}T15:00Z`) })
    await page.evaluate(() => sessionStorage.clear())
    await show(page, `/class/calendar/${foreman.id}`)
    const week = page.getByRole('radio')
    await week.first().waitFor()
    while (await page.getByRole('button', { name: '上一周' }).isEnabled()) await page.getByRole('button', { name: '上一周' }).tap()
    const days: (string | null)[] = []
    for (;;) {
      days.push(...await week.evaluateAll((all) => all.map((day) => day.getAttribute('aria-label'))))
      if (await page.getByRole('button', { name: '下一周' }).isDisabled()) break
      await page.getByRole('button', { name: '下一周' }).tap()
    }
    expect([days[0], days[days.length - 1], new Set(days).size, days.length]).toEqual([first, last, count, count])
    await page.goto('about:blank')
    await page.goto(`${site.url}/#/home`)
  }
})
