/*
 * Walks through the start of the app in a browser: sign-in and the way back, shared links, servers
 * that fail, code that gets lost, old web views and maintenance. Failures are laid on with
 * site.fail, whose result lifts them again, or with page.route. Often a page is opened well and
 * then reloaded, so that the loss meets a fresh start. Cases that need a built app are skipped
 * unless APP_BUILT is set.
 */
import { expect, test } from '~/local/walk/walk'

test('a guest who asks for a page is sent to sign in first, with the way back', async ({ open }) => {
  const page = await open('/home?id=7')
  expect(new URL(page.url()).hash).toBe('#/login?redirect=/home?id=7')
})

test('a member whose link leads through sign-in lands where it points', async ({ open }) => {
  const page = await open('/login?redirect=/home?id=7', { as: 'member' })
  await page.waitForURL(({ hash }) => hash === '#/home?id=7')
  // This time the app is already running, so the address change goes through the router and not
  // through a start.
  await page.evaluate(() => {
    location.hash = '/login?redirect=/rank?x=1'
  })
  await page.waitForURL(({ hash }) => hash === '#/rank?x=1')
  await page.getByText('排行榜').first().waitFor()
  // Back must skip the sign-in address, which would otherwise send the member forward to the rank
  // again.
  await page.goBack()
  await page.waitForURL(({ hash }) => hash === '#/home?id=7')
})

test('links that members share lead to the thing itself', async ({ open, site }) => {
  const { id } = site.company.courses.safety
  const page = await open(`/courseDetail?id=${id}&type=1`, { as: 'member' })
  // The redirect hands on only id and homeConfigId, so type=1 is gone from the address.
  await page.waitForURL(({ hash }) => hash === `#/study/course/detail/${id}`)
  await page.evaluate(() => void (location.hash = '#/studyBill?id=7&personId=8&type=1'))
  // The empty query in the redirect drops id, personId and type, so the page hears of no other
  // member.
  await page.waitForURL(({ hash }) => hash === '#/profile/mystudybill')
})

test('an address that no area has shows the not-found page and leads home', async ({ open }) => {
  const page = await open('/no/such/page', { as: 'member' })
  await page.locator('main .home').tap()
  await page.waitForURL(({ hash }) => hash.startsWith('#/home'))
})

test.for([
  ['answers with failures', { status: 500 }],
  ['loses every answer', 'lost'],
  ['never answers', 'hang'],
] as const)(
  'of a server that %s the first view tells within 3 seconds, and one tap brings the app up later',
  async ([, failure], { open, site }) => {
    // Set before the app opens, so that its very first requests meet the failure.
    const mend = site.fail('api/v1/', failure)
    const page = await open('/', { as: 'member' })
    await page.getByText('重新加载').waitFor({ timeout: 3000 })
    mend()
    await page.getByText('重新加载').tap()
    await page.locator('.sections').waitFor()
  },
)

test('a guest hears within 3 seconds that nothing answers, and signs in once it does', async ({ open, site }) => {
  const mend = site.fail('api/v1/', 'hang')
  const page = await open('/login')
  await page.getByText('网络较慢').waitFor({ timeout: 3000 })
  mend()
  await page.getByText('重新加载').tap()
  await expect.poll(() => page.getByText('网络较慢').count()).toBe(0)
})

test('an app whose first script got lost says so, and comes at the next try', async ({ open }) => {
  const page = await open('/login')
  // The entry is main.ts when the sources are served and a name like index-abc.js in a build; the
  // pattern meets both.
  await page.route(/\/(main\.ts|index-[^/]*\.js)/, (route) => route.abort())
  await page.reload()
  await page.getByText('加载失败').waitFor()
  await page.unrouteAll()
  await page.getByText('重新加载').tap()
  await page.locator('form').waitFor()
})

// The sources as they stand are loaded by the browser itself, which keeps a lost script as lost.
test.skipIf(!process.env.APP_BUILT)(
  'a first page whose code got lost on the way is offered again',
  async ({ open }) => {
    const page = await open('/login')
    await page.route(/SysLogin/, (route) => route.abort())
    await page.reload()
    await page.getByText('重新加载').waitFor()
    await page.unrouteAll()
    await page.getByText('重新加载').tap()
    await page.locator('form').waitFor()
  },
)

test.skipIf(!process.env.APP_BUILT)('a page whose code got lost opens at the next tap', async ({ open }) => {
  const page = await open('/home/profile', { as: 'member' })
  const settings = page.getByRole('button', { name: '设置', exact: true })
  await settings.waitFor()
  // Blocked only once the profile stands, so that the loss hits just what is still to be loaded.
  await page.route(/assets/, (route) => route.abort())
  await settings.tap()
  await page.getByText('加载失败').first().waitFor()
  await page.unrouteAll()
  await settings.tap()
  await page.waitForURL(/profile\/setting/)
})

test.skipIf(!process.env.APP_BUILT)(
  'after a release the app begins anew, and Back and Forward lead on',
  async ({ open }) => {
    const page = await open('/profile/setting', { as: 'member' })
    const settings = page.getByRole('button', { name: '退出登录' })
    await settings.waitFor()
    // Puts a second entry into the history. The reload below then drops the code of the settings
    // page from memory, so Back has to fetch it.
    await page.evaluate(() => void (location.hash = '#/rank'))
    const rank = page.getByRole('heading', { name: '排行榜' })
    await rank.waitFor()
    await page.reload()
    await rank.waitFor()
    // Stands for a server that has replaced its files: assets answer 404 until the app loads the
    // document anew, and from then on all requests go through.
    let isOld = true
    await page.route('**/*', (route) => {
      if (route.request().isNavigationRequest()) isOld = false
      return isOld && /assets/.test(route.request().url()) ? route.fulfill({ status: 404 }) : route.continue()
    })
    // Waited for from before the step back, or the load could be over before anyone listens.
    const begun = page.waitForEvent('load')
    await page.goBack()
    await begun
    // The new start is expected on the rank again, with the settings still one step back in the
    // history.
    await rank.waitFor()
    await page.goBack()
    await settings.waitFor()
    await page.goForward()
    await rank.waitFor()
  },
)

test.skipIf(!process.env.APP_BUILT)('icons that got lost on the way come by themselves', async ({ open }) => {
  const page = await open('/login')
  const whenLost = page.waitForEvent('requestfailed', (request) => request.url().includes('virtual_icons'))
  let isLost = true
  // A route that is taken away would hold the next try, if that has just begun.
  await page.route(/virtual_icons/, (route) => (isLost ? route.abort() : route.continue()))
  await page.reload()
  await whenLost
  isLost = false
  const icon = page.locator('[class*=icon-com-]').first()
  // insistOn in start.ts asks again after a second, then after twice as long, so the mask image
  // turns up without a tap or a reload.
  await expect.poll(() => icon.evaluate((element) => getComputedStyle(element).webkitMaskImage)).toContain('svg')
})

test.skipIf(!process.env.APP_BUILT)(
  'sign-in stands without the texts that all pages share, and has them as soon as they arrive',
  async ({ open }) => {
    const page = await open('/login')
    let isLost = true
    await page.route(/zh_cn/, async (route) => {
      const answer = await route.fetch()
      // Several files match zh_cn, so the shared one is told by a text it holds; the others pass
      // unchanged.
      const isShared = (await answer.text()).includes('你的好友邀请你来一场答题对战')
      return isShared && isLost ? route.abort() : route.fulfill({ response: answer })
    })
    const whenLost = page.waitForEvent('requestfailed', (request) => request.url().includes('zh_cn'))
    await page.reload()
    await page.getByRole('button', { name: '登录', exact: true }).waitFor()
    await whenLost
    // Text keys begin with 'mrl.', so one on the page would be a text shown by its bare key.
    expect(await page.locator('body').innerText()).not.toContain('mrl.')
    isLost = false
    await expect
      .poll(() =>
        page.evaluate(() => (window as unknown as { $t: (key: string) => string }).$t('mrl.294309318910676992')),
      )
      .toContain('答题对战')
    // Other texts may still be on their way when the phone closes.
    await page.unrouteAll({ behavior: 'ignoreErrors' })
  },
)

test('the home stands in the oldest web views, which lack the newer functions', async ({ open }) => {
  const page = await open('/home', { as: 'member' })
  // An init script works from the next document on, hence the reload.
  await page.addInitScript(() => {
    const newer: [object, string[]][] = [
      [Array.prototype, ['at', 'findLast', 'toSorted', 'toReversed']],
      [String.prototype, ['at']],
      [Object, ['hasOwn', 'groupBy']],
      [Promise, ['withResolvers']],
      [AbortSignal, ['timeout', 'any']],
      [URL, ['canParse']],
      [Crypto.prototype, ['randomUUID']],
      [window, ['structuredClone', 'requestIdleCallback', 'BroadcastChannel']],
    ]
    for (const [owner, names] of newer) for (const name of names) Reflect.deleteProperty(owner, name)
  })
  await page.reload()
  await page.locator('.sections').waitFor()
  // Shows that the removal took hold; otherwise the test could pass with the newer functions still
  // there.
  expect(await page.evaluate(() => 'at' in [])).toBe(false)
})

test('on a page opened by its address its own styles win over those of shared parts', async ({ open, site }) => {
  const page = await open(`/study/course/detail/${site.company.courses.safety.id}`, { as: 'member' })
  await page.getByText('上岗之前').waitFor()
  const [tabs, chapter] = await Promise.all([
    page.getByRole('tablist').boundingBox(),
    page.getByText('上岗之前').boundingBox(),
  ])
  // The tabs have to end above the chapter: with y 200 and height 44 they end at 244, and a
  // chapter at 260 passes.
  expect(tabs!.y + tabs!.height).toBeLessThan(chapter!.y)
})

test('maintenance covers a half-filled form, and gives it back', async ({ open, site }) => {
  const page = await open('/register')
  const field = page.getByRole('textbox').first()
  await field.fill('liming')
  const end = site.fail('GET api/v1/system/maintenance/current', {
    status: 200,
    body: { message: 'x', endTime: Date.now() + 60_000 },
  })
  // Plays the container's resume event, which onResume in lifecycle.ts answers with
  // checkUpdateServer, among other actions.
  await page.evaluate(() => document.dispatchEvent(new Event('resume')))
  const notice = page.locator('.servicing')
  await notice.waitFor()
  end()
  await notice.tap()
  await notice.waitFor({ state: 'detached' })
  // The typed text is still in the field, so the form was covered and not begun anew.
  expect(await field.inputValue()).toBe('liming')
})
