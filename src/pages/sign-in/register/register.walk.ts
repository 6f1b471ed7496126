/*
 * Walks two ways of registering through the pages, against a simulated site: by phone number with
 * a sheet for further details, and through WeCom with a phone number added. Both ask for /rank at
 * the start and must arrive there in the end.
 */
import { expect, test } from '~/local/walk/walk'

test('a newcomer registers by phone, tells about themselves, and is in', async ({ open }) => {
  const page = await open('/register?redirect=/rank')
  await page.fill('[name=username]', '13900001111')
  await page.getByText('获取验证码').tap()
  await page.getByText('验证码已发送至您的手机').waitFor()
  // Has to equal the site's phoneCode, or its register refuses with 90151.
  await page.fill('[name=code]', '246810')
  await page.locator('.agreement label').tap()
  await page.locator('[type=submit]').tap()
  const sheet = page.getByRole('dialog')
  await sheet.getByPlaceholder('请输入姓名').fill('新同学')
  await sheet.getByPlaceholder('请设置账号').fill('linxia')
  await sheet.getByPlaceholder('请输入密码').fill('abc12345')
  await sheet.getByPlaceholder('请再次输入密码').fill('abc12345')
  // The site must already have a member called linxia; the notice is awaited before another
  // account name is tried.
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

test('whom only WeCom knows registers with a phone number, and WeCom vouches for the account', async ({
  open,
  site,
}) => {
  site.rules.ACCOUNT_SCHEME_CONFIGURE = { loginConfiguration: [{ field: 'workWechatAuthorize', order: 1, isOpen: 1 }] }
  // Refuses the WeCom sign-in as an unknown account, which brings the dialog that offers a new
  // one.
  site.fail(/third-authorized\/login$/, { status: 422, body: { errorCode: 90105 } }, 1)
  const page = await open('/login?redirect=/rank', { phone: 'android' })
  await page.locator('.agreement label').tap()
  await page.getByRole('button', { name: '企业微信' }).tap()
  await page.getByRole('dialog').getByRole('button', { name: '注册新账号' }).tap()
  const sheet = page.getByRole('dialog', { name: '绑定手机号' })
  await sheet.locator('[name=username]').fill('13900002222')
  await sheet.locator('[name=code]').fill('246810')
  await sheet.locator('[type=submit]').tap()
  // With improveInfo 1 in the site's rules the answer to the registration carries no token yet, so
  // the sheet for details has to be passed here too.
  await page.getByRole('button', { name: '跳过' }).tap()
  await page.waitForURL((url) => url.hash === '#/rank')
  // Arriving at /rank doesn't prove the tie to WeCom, so the request itself is checked for its
  // code and type.
  expect(site.log.find(({ path }) => path.endsWith('third-authorized/register'))?.body).toMatchObject({
    userName: '13900002222',
    authCode: 'wxwork-code',
    thirdAuthType: 1,
  })
})
