/*
 * Walks a browser through changes of who is signed in and checks that the page and what it has
 * stored agree afterwards. `who` reads the member out of the running app, `stored` the token out
 * of localStorage, and the tests compare them around reloads, hash changes and a sign-out on the
 * server. Pages load anew in the middle of this, so the name is polled until it fits instead of
 * being read once.
 */
import { expect, test, type Page } from '~/local/walk/walk'

/**
 * A page that is just loading anew destroys the context of `evaluate`, which then rejects;
 * undefined lets `expect.poll` ask again instead of failing the test.
 */
const who = (page: Page) =>
  page
    .evaluate(
      () =>
        (window as unknown as { mrlVue?: { global: { currentUser?: { name: string } } } }).mrlVue?.global.currentUser
          ?.name,
    )
    .catch(() => undefined)
/**
 * Has no catch of its own: a caller that polls it across a reload must add one.
 */
const stored = (page: Page) => page.evaluate(() => localStorage.save_cookie as string)

test('the cookie of a sign-on page signs in, in place of whoever was here before', async ({ open, site }) => {
  const page = await open('/rank', { as: 'linxia' })
  const token = `Bearer__${site.signIn('zhouheng').access_token}`
  await page.evaluate((form) => {
    document.cookie = `authorization=${form}; path=/; max-age=600`
  }, token)
  await page.reload()
  await page.waitForFunction(() => String(localStorage.localStorage_cache_user_data).includes('zhouheng'))
  expect(await page.evaluate(() => localStorage.save_cookie as string)).toBe(`authorization=${token}`)
  // Exactly one cookie of that name may be left, and a lasting one: Playwright gives -1 as
  // `expires` of a session cookie.
  const cookies = (await page.context().cookies()).filter(({ name }) => name === 'authorization')
  expect(cookies.map(({ value, expires }) => [value, expires > 0])).toEqual([[token, true]])
})

test('a tab that was left open goes on as whoever signs in next, and takes nothing from them', async ({
  open,
  site,
}) => {
  const page = await open('/rank', { as: 'linxia' })
  const left = await page.context().newPage()
  await left.goto(page.url())
  await expect.poll(() => who(left)).toBe('linxia')
  const [former, next] = [
    (await stored(page)).replace('authorization=', ''),
    `Bearer__${site.signIn('zhouheng').access_token}`,
  ]
  // Ends the session on the server alone; neither page has run its own sign-out, so both still
  // hold the old token.
  await page.request.post(`${site.url}/oauth/api/v1/logout`, { headers: { Authorization: former } })
  await page.evaluate((form) => {
    document.cookie = `authorization=${form}; path=/; max-age=600`
  }, next)
  await page.reload()
  await expect.poll(() => who(page)).toBe('zhouheng')
  // The tab may have noticed by itself, and be loading anew.
  await left
    .evaluate(() => {
      location.hash = '/home'
    })
    .catch(() => undefined)
  await expect.poll(() => who(left), { timeout: 20_000 }).toBe('zhouheng')
  await expect.poll(() => stored(left).catch(() => undefined)).toBe(`authorization=${next}`)
})

test("a preview is its designer's; with the next page the phone is its member's again, also when the token is refused", async ({
  open,
  site,
}) => {
  const page = await open('/rank', { as: 'linxia' })
  const own = await stored(page)
  const preview = (token: string) =>
    page.evaluate((address) => {
      location.hash = address
    }, `/business-home?id=${site.company.homes[1].id}&token=${token}`)
  await preview(site.signIn('zhouheng').access_token)
  await expect.poll(() => who(page)).toBe('zhouheng')
  await page.evaluate(() => {
    location.hash = '/rank'
  })
  await expect.poll(() => who(page), { timeout: 20_000 }).toBe('linxia')
  await page.waitForFunction(() => (window as unknown as { mrlVue: { initLoading: boolean } }).mrlVue.initLoading)
  expect(page.url()).toContain('#/rank')

  await preview('refused')
  await page.waitForURL(/previewFront=1/)
  await page.waitForTimeout(1000) // For the refusals to come in.
  // `own` was read before the first preview, so this shows that neither preview left its token in
  // place of the member's.
  expect(await stored(page)).toBe(own)
  await page.goBack()
  await expect.poll(() => who(page), { timeout: 20_000 }).toBe('linxia')
})

test.for([
  ['/message', '#/login?redirect=/message'],
  ['/login?redirect=/rank', '#/login?redirect=/rank'],
])(
  'a link to %s that finds the session ended leads to its page once the member has signed in',
  async ([link, signIn], { open, site }) => {
    const page = await open('/rank', { as: 'linxia' })
    const Authorization = (await stored(page)).replace('authorization=', '')
    await page.request.post(`${site.url}/oauth/api/v1/logout`, { headers: { Authorization } })
    // From `/rank` the link would differ in its hash alone, which loads no new document; the blank
    // page in between forces a fresh start.
    await page.goto('about:blank')
    await page.goto(`${site.url}/#${link}`)
    await page.locator('[name=username]').waitFor()
    expect(new URL(page.url()).hash).toBe(signIn)
  },
)
