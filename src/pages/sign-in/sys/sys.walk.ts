import { expect, test } from '~/local/walk/walk'

test('a first password of one’s own signs out, and the next member sees nothing of the first', async ({ open }) => {
  const page = await open('/rank', { as: 'linxia' })
  await page.evaluate(() => { location.hash = '/resetPass' })
  await page.waitForFunction(() => String(localStorage.localStorage_cache_user_data).includes('linxia'))
  await page.fill('[name=new-password]', 'Own!pass1')
  await page.fill('[name=confirm-password]', 'Own!pass1')
  await page.locator('[type=submit]').tap()
  await page.waitForURL((url) => url.hash.startsWith('#/login'))
  const left = () => page.evaluate(() => JSON.stringify({ ...localStorage, ...sessionStorage }) + document.cookie)
  expect(await left()).not.toContain('linxia')
  // Neither do the pages that the first one had open wait behind Back.
  await page.reload()
  await page.locator('[name=username]').waitFor()
  await page.goBack()
  await page.waitForURL((url) => url.hash === '#/login?redirect=/home')

  await page.fill('[name=username]', 'zhouheng')
  await page.fill('[name=password]', 'Starriver2024')
  await page.locator('.agreement label').tap()
  await page.locator('[type=submit]').tap()
  await page.waitForURL((url) => !url.hash.startsWith('#/login'))
  await page.waitForFunction(() => String(localStorage.localStorage_cache_user_data).includes('zhouheng'))
  expect(await left()).not.toContain('linxia')
  const member = await page.evaluate(() => (window as unknown as { mrlVue: { global: { currentUser?: { name: string } } } }).mrlVue.global.currentUser?.name)
  expect(member).toBe('zhouheng')
})

test('a forgotten password is replaced by whoever has the phone', async ({ open, site }) => {
  const page = await open('/getpass?cname=星河制造')
  await page.fill('[name=username]', 'tangyi')
  await page.fill('[name=captcha]', 'STAR')
  await page.locator('[type=submit]').tap()
  await page.fill('[name=code]', '246810')
  await page.locator('[type=submit]').tap()
  await page.fill('[name=new-password]', 'New!pass1')
  await page.fill('[name=confirm-password]', 'New!pass1')
  await page.locator('[type=submit]').tap()
  await page.getByText('密码已重置').waitFor()
  expect(site.company.members.find(({ name }) => name === 'tangyi')?.password).toBe('New!pass1')
})

test('a desktop’s code is confirmed on the phone; another company’s is refused', async ({ open, site }) => {
  const page = await open('/pcLoginConfirm?id=expired', { as: 'linxia', phone: 'android' })
  const scan = async (organization: string) => {
    await page.evaluate((text) => (window as unknown as { phone: { scan: (text: string) => void } }).phone.scan(text), `https://pc.example/login?loginUUid=fresh&organization=${organization}`)
    await page.getByRole('button', { name: '重新扫描' }).tap()
  }
  await page.getByText('确认登录').tap()
  await page.getByText('二维码已失效').waitFor()
  await scan('7')
  await page.getByText('该二维码属于其他企业').waitFor()
  await scan(site.company.organizations[0].id)
  await page.getByText('确认登录').tap()
  await page.waitForURL((url) => !url.hash.includes('pcLoginConfirm'))
  expect(site.log.filter(({ path }) => path.endsWith('login-qr-code')).map(({ query }) => (query as Record<string, string>).key)).toEqual(['expired', 'fresh'])
})
