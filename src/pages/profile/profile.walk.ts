/*
 * Walks through the profile pages in a browser and compares what the member sees with what the
 * local site has stored. Faults and delays are set on the site just before the step that meets
 * them, and its log shows whether a request was sent at all. The steps of a test build on each
 * other: each waits for its visible result, because the next one starts from there.
 */
import type {} from '~/local/phone/phone'
import { samplePassword } from '~/local/site/people'
import { signIn, signOut } from '~/local/walk/members'
import { expect, type Page, screenshot, test } from '~/local/walk/walk'
import { makePersons } from './site/person.site'

const row = (page: Page, name: string | RegExp) => page.getByRole('button', { name }).first()
/**
 * With one dialog above another, the later one in the document is meant; `press` relies on this.
 */
const dialog = (page: Page) => page.getByRole('dialog').last()
/**
 * The name is matched exactly, so '确定' doesn't also find '确定注销'.
 */
const press = (page: Page, name: string) => dialog(page).getByRole('button', { name, exact: true }).tap()
const told = (page: Page, text: string | RegExp) => page.getByRole('status').filter({ hasText: text }).first().waitFor()
/**
 * Serves both to make the request fail and to count it in the log, so it has to keep the form
 * "method path".
 */
const SAVE = 'PUT api/v1/human/member/update-person'

test('a member changes their data: each with its proof, and what was refused is never shown as saved', async ({
  open,
  site,
}) => {
  const page = await open('/profile/center/1', { as: 'member' })
  const member = site.company.members.find(({ name }) => name === 'linxia')!
  // Counts the saves so far; the same count before and after a step proves that nothing was sent.
  const saves = () => site.log.filter(({ method, path }) => `${method} ${path}` === SAVE).length

  // Fails once only: the first press is refused, and the second sends the same text from the
  // dialog that is still open.
  site.fail(SAVE, { status: 503 }, 1)
  await row(page, /^姓名/).tap()
  await dialog(page).getByLabel('姓名').last().fill('林小夏')
  await press(page, '确定')
  await told(page, '失败')
  await press(page, '确定')
  await row(page, '姓名 林小夏').waitFor()

  // The number as it stands, with its asterisks, is no change.
  let before = saves()
  await row(page, /^证件号码/).tap()
  await press(page, '确定')
  await dialog(page).waitFor({ state: 'detached' })
  // Compared only after the dialog has gone, when a save would already have been logged.
  expect(saves()).toBe(before)

  // A number is of the kind that was chosen just before, though the record is still to be read again.
  await row(page, /^证件类型/).tap()
  await dialog(page).getByText('护照').tap()
  // Slows the site down, so that the dialog for the number opens while the old kind is still in
  // the record. The delay ends before the number is saved.
  site.delay(600)
  await press(page, '确定')
  await dialog(page).waitFor({ state: 'detached' })
  await row(page, /^证件号码/).tap()
  await dialog(page).getByRole('textbox').fill('E12345678')
  await page.getByText('护照').waitFor()
  site.delay(0)
  await press(page, '确定')
  // The site masks the number: 'E12345678' has nine characters and comes back as 'E1****678', so
  // only its beginning is compared.
  await row(page, /^证件号码 E1/).waitFor()

  // A code vouches only for the address that it went to.
  before = saves()
  await row(page, /^邮箱/).tap()
  const address = dialog(page).getByPlaceholder('请输入新邮箱')
  await address.fill('xia@starriver.example')
  await press(page, '获取验证码')
  await dialog(page)
    .getByText(/^\d+秒$/)
    .waitFor()
  // The code went to the first address. With another one typed, even the right code is turned down
  // on the page, and no save reaches the site. Going back to the first address makes the same code
  // count again.
  await address.fill('somebody@starriver.example')
  await dialog(page).getByPlaceholder('请输入验证码').fill('246810')
  await press(page, '确定')
  await dialog(page).getByText('请重新获取验证码').waitFor()
  expect(saves()).toBe(before)
  await address.fill('xia@starriver.example')
  await press(page, '确定')
  await row(page, '邮箱 xia@starriver.example').waitFor()
  expect(member.email).toBe('xia@starriver.example')

  // A wrong code for the phone: another one may be asked for at once.
  await row(page, /^手机号/).tap()
  await dialog(page).getByPlaceholder('请输入新手机号').fill('13900001111')
  await press(page, '获取验证码')
  await dialog(page)
    .getByText(/^\d+秒$/)
    .waitFor()
  // The site accepts 246810 only. After the refusal the button has to work at once, although the
  // countdown of the first code would still be running.
  await dialog(page).getByPlaceholder('请输入验证码').fill('111111')
  await press(page, '确定')
  await press(page, '获取验证码')
  await dialog(page).getByPlaceholder('请输入验证码').fill('246810')
  await press(page, '确定')
  await row(page, '手机号 13900001111').waitFor()

  await row(page, /^所属部门/).tap()
  await press(page, '星河制造')
  await press(page, '质量管理部')
  await press(page, '确定')
  await row(page, '所属部门 质量管理部').waitFor()
  await row(page, /^职务/).tap()
  await dialog(page)
    .getByRole('button', { name: /^工艺工程师/ })
    .first()
    .tap()
  await press(page, '确定')
  await row(page, '职务 工艺工程师').waitFor()

  const picture = () => row(page, '头像').locator('img').getAttribute('src')
  const old = await picture()
  const choose = async () => {
    // The wait for the chooser starts together with the tap; started afterwards, it could miss the
    // event.
    const [chooser] = await Promise.all([page.waitForEvent('filechooser'), row(page, '头像').tap()])
    await chooser.setFiles({
      name: 'me.png',
      mimeType: 'image/png',
      buffer: Buffer.from(
        'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg==',
        'base64',
      ),
    })
  }
  // The picture is saved through another address than the other fields, so it needs a fault of its
  // own. The old picture must still be shown after it.
  site.fail('PUT api/v1/human/member/person-message', { status: 503 }, 1)
  await choose()
  await told(page, '失败')
  await expect.poll(picture).toBe(old)
  await choose()
  await told(page, '设置成功')
  await expect.poll(picture).toContain('upload')
  // After a reload the picture can come only from the site, not from what the page remembered.
  await page.reload()
  await expect.poll(picture).toContain('upload')
}, 120_000)

test('the next member on the phone finds none of the former one’s switches', async ({ open }) => {
  const page = await open('/profile/setting', { as: 'member', phone: 'android' })
  const isOn = (name: string) => page.getByRole('switch', { name }).getAttribute('aria-checked')
  // These are the values for a member who has touched nothing: the first switch on, the other two
  // off.
  expect([await isOn('移动网络播放提醒'), await isOn('允许移动网络下载'), await isOn('语音唤醒')]).toEqual([
    'true',
    'false',
    'false',
  ])
  // One tap on each turns all three away from their first values, so a leftover of any of them
  // would show for the next member.
  for (const name of ['移动网络播放提醒', '允许移动网络下载', '语音唤醒'])
    await page.getByRole('switch', { name }).tap()
  await expect.poll(() => page.evaluate(() => window.phone.state.hearsWakeWord)).toBe(true)
  await screenshot(page, 'profile-setting')

  // Only the phone's own settings turn notifications on; the switch follows when the member comes back.
  await page.evaluate(() => void (window.phone.state.notificationsAllowed = false))
  await row(page, '消息推送').tap()
  await expect.poll(() => isOn('接收消息通知')).toBe('false')
  await page.getByRole('switch').tap()
  // The tap alone must not move the switch. It turns on only after the app has gone to the
  // background and come back.
  expect(await isOn('接收消息通知')).toBe('false')
  await page.evaluate(() => (window.phone.background(), window.phone.foreground()))
  await expect.poll(() => isOn('接收消息通知')).toBe('true')
  await page.goBack()

  await signOut(page)
  // Checked before the next member signs in: signing out itself has to stop the listening.
  expect(await page.evaluate(() => window.phone.state.hearsWakeWord)).toBe(false)
  await signIn(page, 'xuqing')
  // Changing only the hash keeps the page loaded, so values left in memory would be found as well
  // as stored ones.
  await page.evaluate(() => void (location.hash = '#/profile/setting'))
  await expect
    .poll(async () => [await isOn('移动网络播放提醒'), await isOn('允许移动网络下载'), await isOn('语音唤醒')])
    .toEqual(['true', 'false', 'false'])

  await row(page, /^语言/).tap()
  await row(page, 'English').tap()
  await press(page, '确定')
  await page.getByRole('heading', { name: 'Choose a language' }).waitFor()
})

test('a password is changed, and an account cancelled for good', async ({ open, site }) => {
  const page = await open('/profile/setting/modifyPassword', { as: 'fanglei' })
  // The new password goes into both fields, so the two can't differ in this test.
  const fill = async (current: string, next = 'Galaxy#2024') => {
    await page.fill('[name=old-password]', current)
    await page.fill('[name=new-password]', next)
    await page.fill('[name=confirm-password]', next)
    await page.locator('[type=submit]').tap()
  }
  await fill('wrong')
  await page.getByText('当前密码不正确').waitFor()
  // Taken, though the answer got lost: whoever tries again learns that the old one may be none any more.
  site.fail('POST api/v1/human/password/update', 'lost', 1)
  await fill(samplePassword)
  // The button is enabled again once the lost answer has been dealt with; a tap before that would
  // send nothing.
  await expect.poll(() => page.locator('[type=submit]').isEnabled()).toBe(true)
  // Sends the same form again. The site already holds 'Galaxy#2024', so the old password is now
  // wrong, and the message has to mention the earlier change.
  await page.locator('[type=submit]').tap()
  await page.getByText('刚才的修改可能已生效').waitFor()
  // That 'Galaxy#2024' is accepted as the current password proves that the lost change was made.
  await fill('Galaxy#2024', 'Galaxy#2025')
  await told(page, '密码修改成功')
  expect(site.company.members.find(({ name }) => name === 'fanglei')!.password).toBe('Galaxy#2025')

  await page.evaluate(() => void (location.hash = '#/profile/setting/log-off'))
  const cancel = async () => {
    await row(page, '申请注销').tap()
    await press(page, '确定注销')
  }
  // The first attempt is refused with an error code, and the member must stay signed in to be able
  // to try again.
  site.fail('POST api/v1/human/member/log-off', { status: 422, body: { errorCode: 987654 } }, 1)
  await cancel()
  await told(page, '失败')
  await cancel()
  await page.locator('[name=username]').waitFor()
  await page.fill('[name=username]', 'fanglei')
  await page.fill('[name=password]', 'Galaxy#2025')
  await page.locator('.agreement label').tap()
  const [answer] = await Promise.all([
    page.waitForResponse(/oauth\/api\/v1\/login$/),
    page.locator('[type=submit]').tap(),
  ])
  // The password is the right one, so the refusal shows that the account is gone.
  expect(answer.status()).toBe(422)
})

test('on the phone its own picker brings the picture, and a messenger is tied to the account and let go of', async ({
  open,
  site,
}) => {
  const page = await open('/profile/center/1', { as: 'member', phone: 'android' })
  const member = site.company.members.find(({ name }) => name === 'linxia')!
  const old = member.headPortraitPath
  // The picture is laid ready before the tap, since the phone's picker takes the place of a file
  // chooser here.
  await page.evaluate(() => window.phone.pick({ name: 'me.png', type: 'image/png' }))
  await row(page, '头像').tap()
  await told(page, '设置成功')
  expect(member.headPortraitPath).not.toBe(old)

  // Reads the record under the key that the site's own answers use, so it sees what binding and
  // unbinding wrote there.
  const bound = () => site.state('persons', makePersons).own.get(member.id)!.unionId
  await row(page, /^微信 未绑定/).tap()
  await row(page, /^微信 已绑定/).waitFor()
  expect(bound()).toBe('wechat-code')
  await row(page, /^微信 已绑定/).tap()
  await press(page, '解绑')
  await row(page, /^微信 未绑定/).waitFor()
  expect(bound()).toBeNull()
})
