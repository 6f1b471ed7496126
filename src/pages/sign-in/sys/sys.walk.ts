/*
 * Walks through the sign-in side pages in a browser against the local site: the forced first
 * password, the forgotten one, the desktop's code and the error pages. Besides what the page
 * shows, the tests look at what is left in the browser's storage and at what the site has stored
 * or logged. Each waits for a visible or stored result before it goes on, since a check for
 * something absent would otherwise pass too early.
 */
import { passwordsDue } from '~/local/site/passwords'
import { expect, test } from '~/local/walk/walk'

test('a first password of one’s own signs out, and the next member sees nothing of the first', async ({
  open,
  site,
}) => {
  // Puts the member on the site's list of due passwords; the site allows a first update only to
  // those on it.
  passwordsDue(site).add(site.company.members.find(({ name }) => name === 'linxia')!.id)
  // Marks of previews and of outside platforms don't spare anybody the change.
  const page = await open('/rank?resourceSide=1&authPreview=1', { as: 'linxia' })
  await page.getByRole('dialog').getByRole('button').last().tap()
  await page.waitForURL((url) => url.hash.startsWith('#/resetPass'))
  // The first member's data has to be stored before the change, or its absence later would prove
  // nothing.
  await page.waitForFunction(() => String(localStorage.localStorage_cache_user_data).includes('linxia'))
  await page.fill('[name=new-password]', 'Own!pass1')
  await page.fill('[name=confirm-password]', 'Own!pass1')
  await page.locator('[type=submit]').tap()
  await page.waitForURL((url) => url.hash.startsWith('#/login'))
  // Both storages and the readable cookies as one text, so that a trace in whichever of them is
  // found.
  const left = () => page.evaluate(() => JSON.stringify({ ...localStorage, ...sessionStorage }) + document.cookie)
  expect(await left()).not.toContain('linxia')
  // Neither do the pages that the first one had open wait behind Back.
  await page.reload()
  await page.locator('[name=username]').waitFor()
  await page.goBack()
  // Back meets the sign-in page again, with the page that was asked for kept as the redirect.
  await page.waitForURL((url) => url.hash === '#/login?redirect=/home')

  await page.fill('[name=username]', 'zhouheng')
  await page.fill('[name=password]', 'Starriver2024')
  await page.locator('.agreement label').tap()
  await page.locator('[type=submit]').tap()
  await page.waitForURL((url) => !url.hash.startsWith('#/login'))
  await page.waitForFunction(() => String(localStorage.localStorage_cache_user_data).includes('zhouheng'))
  expect(await left()).not.toContain('linxia')
  // Looks at the running app as well, since its memory could still hold the first member when
  // storage doesn't.
  const member = await page.evaluate(
    () =>
      (window as unknown as { mrlVue: { global: { currentUser?: { name: string } } } }).mrlVue.global.currentUser?.name,
  )
  expect(member).toBe('zhouheng')
})

test('a forgotten password is replaced by whoever has the phone', async ({ open, site }) => {
  // The company comes from the address, which is why only the account and the captcha are filled
  // in below.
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
  // The site stores what it deciphers, so finding the plain password here also shows that page and
  // site agree on the cipher.
  expect(site.company.members.find(({ name }) => name === 'tangyi')?.password).toBe('New!pass1')
})

test('a desktop’s code is confirmed on the phone; another company’s is refused', async ({ open, site }) => {
  // A link alone confirms nothing: the desktop may be its sender's.
  const page = await open('/pcLoginConfirm?id=strangers&isScanned=true', { as: 'linxia', phone: 'android' })
  await page.getByText('尚未扫描二维码').waitFor()
  const own = site.company.organizations[0].id
  // Gives the phone its code first and then taps the button that asks for a scan. The company
  // comes second in the address, because the code is read by position.
  const scan = async (organization: string, key = 'fresh') => {
    await page.evaluate(
      (text) => (window as unknown as { phone: { scan: (text: string) => void } }).phone.scan(text),
      `https://pc.example/login?loginUUid=${key}&organization=${organization}`,
    )
    await page.getByRole('button', { name: '重新扫描' }).tap()
  }
  // The site answers this key with result "0", so the confirmation goes out and the page has to
  // report a code that is no longer valid.
  await scan(own, 'expired')
  await page.getByText('确认登录').tap()
  await page.getByText('二维码已失效').waitFor()
  await scan('7')
  await page.getByText('该二维码属于其他企业').waitFor()
  await scan(own)
  await page.getByText('确认登录').tap()
  await page.waitForURL((url) => !url.hash.includes('pcLoginConfirm'))
  // The other company's code was refused before any request, so just the two confirmed scans are
  // in the log.
  expect(
    site.log
      .filter(({ path }) => path.endsWith('login-qr-code'))
      .map(({ query }) => (query as Record<string, string>).key),
  ).toEqual(['expired', 'fresh'])
})

test('what a link puts on the error pages stays text', async ({ open }) => {
  const markup = '<iframe src="about:blank"></iframe>'
  const page = await open(`/errorPage?errorTitle=${encodeURIComponent(markup)}`)
  // Each pass checks the page that is already open and then moves on: the first looks at
  // `errorPage`, the second at `app-data-error`, and `/login` merely ends the loop.
  for (const next of [`/app-data-error?errMessage=${encodeURIComponent(markup)}`, '/login']) {
    // Finding the markup as visible text shows that it was printed and not rendered; the count of
    // frames confirms it.
    await page.getByText(markup).waitFor()
    await page.waitForLoadState('networkidle') // The sanitiser comes late.
    expect(await page.locator('iframe').count()).toBe(0)
    await page.evaluate((address) => {
      location.hash = address
    }, next)
  }
})
