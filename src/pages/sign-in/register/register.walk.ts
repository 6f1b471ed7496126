import { expect, type Page, test } from '~/local/walk/walk'

/** As far as the sheet that asks who they are. */
async function register(page: Page, phone: string) {
  await page.fill('[name=username]', phone)
  await page.getByText('获取验证码').tap()
  await page.getByText('验证码已发送至您的手机').waitFor()
  await page.fill('[name=code]', '246810')
  await page.locator('.agreement label').tap()
  await page.locator('[type=submit]').tap()
  return page.getByRole('dialog')
}

test('a newcomer registers by phone, tells about themselves, and is in', async ({ open }) => {
  const page = await open('/register?redirect=/rank')
  const sheet = await register(page, '13900001111')
  await sheet.getByPlaceholder('请输入姓名').fill('新同学')
  await sheet.getByPlaceholder('请设置账号').fill('linxia')
  await sheet.getByPlaceholder('请输入密码').fill('abc12345')
  await sheet.getByPlaceholder('请再次输入密码').fill('abc12345')
  await sheet.getByText('该账号已被使用').waitFor()
  await sheet.getByPlaceholder('请设置账号').fill('newcomer')
  await sheet.getByText('选择部门').tap()
  await page.getByText('质量管理部').tap()
  await sheet.getByText('提交并登录').tap()
  await page.waitForURL((url) => url.hash.startsWith('#/rank'))
  // Whoever has learned nothing yet stands in no ranking.
  await page.evaluate(() => void (location.hash = '/home/profile'))
  await page.getByText('新同学').first().waitFor()
})

test('a registration whose answer got lost ends in one account', async ({ open, site }) => {
  const page = await open('/register?redirect=/rank')
  const sheet = await register(page, '13900003333')
  const fill = async (fields: Record<string, string>) => {
    for (const [label, text] of Object.entries(fields)) await sheet.getByPlaceholder(label).fill(text)
  }
  await fill({ 请输入姓名: '新来的', 请设置账号: 'latecomer', 请输入密码: 'abc12345', 请再次输入密码: 'abc12345' })
  await sheet.getByText('选择部门').tap()
  await page.getByText('质量管理部').tap()
  const send = sheet.getByRole('button', { name: '提交并登录' })
  const all = () => site.log.filter(({ path }) => path.endsWith('submit-confirm-info')).length
  const before = all()
  const sent = () => all() - before
  // Only the last one counts.
  const full = { status: 422, body: { errorCode: 999001 } }
  for (const [at, failure] of ([full, { status: 503 }, 'lost'] as const).entries()) {
    site.fail('POST oauth/api/v1/submit-confirm-info', failure, 1)
    await send.tap()
    await expect.poll(sent).toBe(at + 1)
    await expect.poll(() => sheet.getByRole('button', { name: '跳过' }).isEnabled()).toBe(true)
  }

  // A service that is full says so, and the sheet stays.
  site.fail('POST oauth/api/v1/login', full, 1)
  await send.tap()
  await page.getByText('当前访问人数较多').waitFor()
  // Where the company wants more than the password, only the sign-in page can tell whose account it is.
  site.fail('POST oauth/api/v1/login', { status: 422, body: { errorCode: 90151, needCaptcha: true } }, 1)
  await send.tap()
  await page.getByText('刚才的注册可能已成功').waitFor()
  await send.tap()
  await page.waitForURL(/#\/rank/)
  const own = site.company.members.filter(({ mobile }) => mobile === '13900003333')
  expect(own.map(({ name }) => name)).toEqual(['latecomer'])
})
