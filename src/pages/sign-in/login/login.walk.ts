/*
 * Walks through the sign-in pages in a browser against the simulated site: password with captcha,
 * a second code, a first start on a phone, leaving before the answer, binding a messenger and
 * choosing a company. Each test prepares its rules or failures before it opens the page that
 * depends on them. Waits for requests and answers are set up before the tap that causes them,
 * since a quick answer would otherwise be missed.
 */
import { guests } from '@/pages/home/site/home.site'
import { samplePassword } from '~/local/site/people'
import { expect, screenshot, test } from '~/local/walk/walk'

test('a guest who mistypes the password gets in with the captcha, to the page that was asked for, also after a reload', async ({
  open,
  site,
}) => {
  const page = await open('/home?x=1')
  const printed: string[] = []
  page.on('console', (message) => printed.push(message.text()))
  await page.fill('[name=username]', 'linxia')
  await page.fill('[name=password]', 'wrong')
  await page.locator('.agreement label').tap()
  // useAccount counts from 1 and shows the captcha at 5, so four refusals are enough: 2, 3, 4, 5.
  for (let tries = 0; tries < 4; tries++) {
    const answered = page.waitForResponse(/oauth\/api\/v1\/login$/)
    // The selector waits for an enabled button, so a tap does not fall into the attempt before it.
    await page.locator('[type=submit]:enabled').tap()
    await answered
  }
  await page.locator('#captchaImg').waitFor()
  await screenshot(page, 'login-captcha')
  await page.fill('[name=captcha]', 'star')
  await page.fill('[name=password]', samplePassword)
  await page.locator('[type=submit]').tap()
  // The query of the page asked for must survive the detour through the sign-in.
  await page.waitForURL((url) => url.hash.startsWith('#/home?x=1'))
  await page.reload()
  await page.locator('.sections').waitFor()
  expect(page.url()).toContain('#/home?x=1')

  const { access_token } = JSON.parse(await page.evaluate(() => localStorage.token as string)) as {
    access_token: string
  }
  // Neither the password nor the token may reach the console; the password may not be in local
  // storage or in a logged query either.
  expect(printed.filter((text) => text.includes(samplePassword) || text.includes(access_token))).toEqual([])
  expect(JSON.stringify(await page.evaluate(() => ({ ...localStorage })))).not.toContain(samplePassword)
  expect(site.log.filter(({ query }) => JSON.stringify(query).includes(samplePassword))).toEqual([])
})

test('some accounts want a code from the phone as well; an expired one may be asked for again', async ({ open }) => {
  const page = await open('/login?redirect=/rank', { lang: 'en', width: 320 })
  await page.fill('[name=username]', 'qiaoan')
  await page.fill('[name=password]', samplePassword)
  await page.locator('.agreement label').tap()
  await page.locator('[type=submit]').tap()
  const popup = page.getByRole('dialog')
  await popup.getByText('Get a code').tap()
  // A countdown such as "42s" shows that the request for a code was accepted.
  await popup.getByText(/^\d+s$/).waitFor()
  await popup.locator('input').fill('111')
  await popup.getByText('OK').tap()
  // After the wrong code the button must be back in place of the countdown before the right code
  // is typed.
  await popup.getByText('Get a code').waitFor()
  await popup.locator('input').fill('246810')
  await popup.getByText('OK').tap()
  await page.waitForURL((url) => url.hash.startsWith('#/rank'))
})

test('a new phone shows the agreements and the guide, and a code signs in; its next start leads to the home', async ({
  open,
  site,
}) => {
  const page = await open('/', { phone: 'android' })
  await page.getByRole('dialog').getByRole('button', { name: '同意', exact: true }).tap()
  // As a finger swipes them.
  await page.locator('.guide ul').evaluate((pictures) => pictures.scrollTo({ left: pictures.scrollWidth }))
  await page.getByRole('button', { name: '开始使用' }).tap()
  await page.getByRole('tab', { name: '验证码登录' }).tap()
  for (const account of ['zhouheng', 'linxia']) {
    // A corrected number gets its code at once.
    await page.fill('[name=username]', site.company.members.find(({ name }) => name === account)!.mobile)
    await page.getByText('获取验证码').tap()
    await page.getByText(/^\d+s$/).waitFor()
  }
  await page.fill('[name=code]', '246810')
  await page.locator('.agreement label').tap()
  await page.locator('[type=submit]').tap()
  await page.waitForURL((url) => url.hash === '#/home')
  // The address has no hash, so the app itself must choose the home; local storage still holds the
  // sign-in from before.
  await page.goto(`${site.url}/?phone=android`)
  await page.waitForURL((url) => url.hash === '#/home')
})

test('a guest who goes Back before the answer stays a guest on that page; after signing in it is there once', async ({
  open,
  site,
}) => {
  site.state('guests', guests).isHomeOpen = true
  const page = await open('/')
  // The guest rules must be stored before the hash changes, because the profile page is to open
  // for a guest.
  await page.waitForFunction(() => localStorage.getItem('guestRules')?.includes('"isHomeOpen":true'))
  await page.evaluate(() => {
    location.hash = '/home/profile'
  })
  const signIn = async () => {
    await page.locator('.profile').getByRole('button', { name: '登录' }).tap()
    await page.fill('[name=username]', 'linxia')
    await page.fill('[name=password]', samplePassword)
    await page.locator('.agreement label').tap()
    await page.locator('[type=submit]').tap()
  }
  // The promise's resolver is kept outside, so the test decides when the held request may go on.
  let answer = () => undefined as void
  const isAnswered = new Promise<void>((resolve) => (answer = resolve))
  await page.route(
    /oauth\/api\/v1\/login$/,
    async (route) => {
      await isAnswered
      await route.continue()
    },
    { times: 1 },
  )
  // Going Back makes sense only once the request is under way; otherwise there would be no late
  // answer to ignore.
  const asked = page.waitForRequest(/oauth\/api\/v1\/login$/)
  await signIn()
  await asked
  await page.goBack()
  await page.locator('.profile').waitFor()
  const answered = page.waitForResponse(/oauth\/api\/v1\/login$/)
  answer()
  // Waits for the whole body, so the late answer has arrived before the guest signs in again.
  await (await answered).finished()

  // signIn starts at the button on the profile page, so it also proves that the late answer signed
  // nobody in. The route handler served one request, so this one is not held.
  await signIn()
  await page.locator('.info-panel').getByText('林夏').waitFor()
  // A single step Back must reach the home: a second profile entry or a leftover login entry in
  // the history would stop it.
  await page.goBack()
  await page.waitForURL((url) => url.hash === '#/home')
})

test('whoever comes by WeCom for the first time binds an account, also one that wants a code from the phone', async ({
  open,
  site,
}) => {
  // WeCom is closed in the default list, so the tenant's rules have to open it before the page
  // loads.
  site.rules.ACCOUNT_SCHEME_CONFIGURE = { loginConfiguration: [{ field: 'workWechatAuthorize', order: 1, isOpen: 1 }] }
  // This refusal leads to the offer to bind an existing account.
  site.fail(/third-authorized\/login$/, { status: 422, body: { errorCode: 90105 } }, 1)
  const page = await open('/login?redirect=/rank', { phone: 'android' })
  await page.locator('.agreement label').tap()
  await page.getByRole('button', { name: '企业微信' }).tap()
  await page.getByRole('button', { name: '绑定已有账号' }).tap()
  const sheet = page.getByRole('dialog', { name: '绑定已有账号' })
  await sheet.locator('[name=username]').fill('qiaoan')
  await sheet.locator('[name=password]').fill(samplePassword)
  await sheet.locator('[type=submit]').tap()
  const popup = page.getByRole('dialog', { name: '安全验证' })
  await popup.locator('input').fill('246810')
  await popup.getByText('确定').tap()
  await page.waitForURL((url) => url.hash === '#/rank')
  await page.getByText('乔安').first().waitFor()
})

test('an edition of several companies asks for the member’s own before it signs in', async ({ open, site }) => {
  const page = await open('/login')
  // An init script runs only on later page loads, so the page already open is unaffected until the
  // goto below.
  await page.addInitScript(() => {
    // The getter keeps both names empty, and the empty setter swallows what the page assigns;
    // without a setter, an assignment in strict mode would throw.
    for (const name of ['companyId', 'companyName'])
      Object.defineProperty(window, name, { get: () => '', set: () => undefined })
  })
  // Clears what the first load stored, so that no company is remembered from it.
  await page.evaluate(() => localStorage.clear())
  // The changed query forces a real load; a change of the hash alone would not run the init
  // script.
  await page.goto(`${site.url}/?several#/login?redirect=/rank`)
  const signIn = async () => {
    await page.fill('[name=username]', 'linxia')
    await page.fill('[name=password]', samplePassword)
    await page.locator('.agreement label').tap()
    await page.locator('[type=submit]').tap()
  }
  await signIn()
  await page.fill('[name=organization]', '星河')
  await page.locator('[type=submit]').tap()
  await page.getByText('企业不存在').waitFor()
  await page.fill('[name=organization]', site.company.name)
  await page.locator('[type=submit]:enabled').tap()
  await page.getByRole('button', { name: '切换企业' }).waitFor()
  // The first attempt only led to the question for the company, so the account is typed again.
  await signIn()
  await page.waitForURL((url) => url.hash === '#/rank')
})
