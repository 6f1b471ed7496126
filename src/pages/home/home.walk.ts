/*
 * Walks through the homes in a browser as member, guest and designer, against a site whose answers
 * can be delayed, replaced or made to fail. The tests cover which home opens and under what name,
 * what stays on the screen when the server fails or is silent, what is loaded at all, and what is
 * left behind after signing out. Changes to the site are undone within a test where they would
 * reach into the next, often in a finally block.
 */
import { guests } from './site/home.site'
import { signOut } from '~/local/walk/members'
import { expect, scrollTo, test, type Page } from '~/local/walk/walk'

/**
 * The route is in the hash: '…/#/business-home?id=1' gives '#/business-home'.
 */
const path = (page: Page) => new URL(page.url()).hash.split('?')[0]

test('a member lands on the organisation home; a section that failed offers to try again and hides no other', async ({
  open,
  site,
}) => {
  // The failure must not outlast the tap on "try again", since the section's title is awaited
  // after it.
  site.fail('GET api/v1/aggregation/rank/course/hot', { status: 500 }, 1)
  const page = await open('/', { as: 'linxia' })
  // On a busy machine other sections offer it too, while they still load.
  await page.locator('.home-section', { hasText: '加载失败' }).getByText('重新加载').tap()
  await page.getByText('大家都在学').waitFor()
  expect(await page.locator('.swiper-components').count()).toBeGreaterThan(0)
})

test('whoever belongs to a school lands on its home, and changes to another under its own name', async ({
  open,
  site,
}) => {
  const page = await open('/', { as: 'zhouheng' })
  await page.getByText('本周推荐').waitFor()
  expect(path(page)).toBe('#/business-home')
  // On the way back to it nobody has to say first which home it is.
  await page.getByRole('button', { name: '我的' }).tap()
  await page.getByText('周衡').waitFor()
  await page.getByRole('tab', { name: '车间' }).tap()
  const typed = page.getByRole('textbox').first()
  await typed.fill('三号机床')
  // A handler that neither continues nor answers leaves the request hanging. The way back to the
  // home must therefore work without asking which home is the member's.
  await page.route(/home-config\/(user-default|company)/, () => undefined)
  await page.locator('footer').getByRole('button', { name: '首页' }).tap()
  await page.getByText('本周推荐').waitFor()
  const name = page.locator('.home-header .name')
  const change = async () => {
    await name.tap()
    await page.getByRole('dialog').getByText(site.company.homes[0].name).tap()
    await page.getByRole('button', { name: '完成' }).tap()
    await page.getByText('大家都在学').waitFor()
  }
  await change()
  expect(await name.textContent()).toContain(site.company.homes[0].name)
  // Checked at once, without waiting: the home that was left must be out of sight as soon as the
  // other is there.
  expect(await page.getByText('本周推荐').isVisible()).toBe(false)
  // The second time it stands there at once, also under its name.
  await page.locator('.foot-tabs').getByRole('button', { name: '首页' }).tap()
  await page.getByText('本周推荐').waitFor()
  // With the whole API hanging, the second change can only show what the first has left in the
  // app.
  await page.route(/api\/v1/, () => undefined)
  await change()
  await expect.poll(() => name.textContent()).toContain(site.company.homes[0].name)
  await page.unroute(/api\/v1/)
  // What was being written on another tab is still there.
  await page.getByRole('button', { name: '我的' }).tap()
  await expect.poll(() => typed.inputValue()).toBe('三号机床')
})

test('"home" tapped twice opens the school’s home also while its code is still on its way', async ({ open }) => {
  const page = await open('/home/profile', { as: 'zhouheng' })
  // Holds back the code of the school's home for a second, so that the second tap falls into the
  // wait. The pattern fits both built and source files.
  await page.route(/BusinessHome[^/]*\.(js|vue)$/, (route) => void setTimeout(() => route.continue(), 1000))
  const tab = page.locator('footer').getByRole('button', { name: '首页' })
  await tab.tap()
  await tab.tap()
  await page.getByText('本周推荐').waitFor()
})

test('back from a branch, each home stands under its own name; the next start shows it while the server is silent', async ({
  open,
  site,
}) => {
  const [own, branch] = site.company.homes.map(({ name }) => name)
  const page = await open('/', { as: 'linxia' })
  const name = () => page.locator('.home-header .name').textContent()
  const entry = page.locator('.home-section').getByText(branch!)
  await scrollTo(page, entry)
  await entry.tap()
  await page.getByText('本周推荐').waitFor()
  await expect.poll(name).toContain(branch)
  await page.goBack()
  await page.getByText('大家都在学').waitFor()
  await expect.poll(name).toContain(own)
  // Not the site's own silence: that takes up the connections by which the app's files come.
  await page.route(/api\/v1/, () => undefined)
  // Forward and back with a silent server: each home has to find its own name without an answer.
  await page.goForward()
  await expect.poll(name).toContain(branch)
  await page.goBack()
  await expect.poll(name).toContain(own)
  // A reload empties the memory, so what appears now comes from what was stored on the device.
  await page.reload()
  await page.getByText('大家都在学').waitFor()
})

test('a designer’s preview leaves the phone’s own sign-in alone, and its token leaves the address', async ({
  open,
  site,
}) => {
  // The token belongs to another member than the one signed in on the phone, so a mix-up of the
  // two would be noticed.
  const { access_token } = site.signIn('zhouheng')
  const page = await open(`/business-home?id=${site.company.homes[1].id}&token=${access_token}`, { as: 'linxia' })
  await page.getByText('本周推荐').waitFor()
  expect(page.url()).not.toContain(access_token)
  // The token must have been used all the same: the site's log shows it in the header of the
  // validating request.
  expect(
    site.log.some(
      ({ path, headers }) =>
        path.includes('business-home-config/validate') && headers.authorization?.includes(access_token),
    ),
  ).toBe(true)
  expect(await page.evaluate(() => JSON.stringify(localStorage) + document.cookie)).not.toContain(access_token)
})

test('of thirty blocks only those near the screen load their code and their data', async ({ open, site }) => {
  // Row 3 gets the key '3x3-0x3' and the id 'block3'. Only the last row, 29, is an AppSmallBanner,
  // so a request for that code tells that the end of the list came near.
  const block = (row: number) => ({
    [`${row}x${row}-0x3`]: {
      name: row < 29 ? 'AppCustom' : 'AppSmallBanner',
      h: 420,
      compAttr: {},
      extraParam: { moduleUniqeId: `block${row}`, nameIsShow: true, name: `第${row}块` },
    },
  })
  const layout = JSON.stringify({ renderList: Array.from({ length: 30 }, (_, row) => block(row)) })
  const mend = site.fail('GET api/v1/system/page/', { status: 200, body: { id: 'page', client: 2, layout } })
  // Starts on another page so that the request listener is in place before the home begins to
  // load.
  const page = await open('/home/profile', { as: 'linxia' })
  // Counts the requests for data of the blocks, told from others by the ids given in the layout.
  const asked = () => site.log.filter(({ query }) => String(query.moduleHomeConfigId).startsWith('block')).length
  const code: string[] = []
  page.on('request', (request) => code.push(request.url()))
  const hasLast = () => code.some((url) => url.includes('AppSmallBanner'))
  try {
    await page.evaluate((id) => {
      location.hash = `/business-home?id=${id}`
    }, site.company.homes[1].id)
    await page.locator('.cube-view .cell').first().waitFor()
    await page.waitForTimeout(1000) // Whatever loads without being seen would have asked by now.
    expect(asked()).toBeLessThan(5)
    expect(hasLast()).toBe(false)
    const list = page.locator('.list-wrapper', { has: page.locator('.cube-view') })
    await expect
      .poll(
        async () => {
          // The height is read anew in each round, because the list may grow while its blocks
          // load.
          await list.evaluate((element) => {
            element.scrollTop = element.scrollHeight
          })
          return hasLast()
        },
        { timeout: 10_000 },
      )
      .toBe(true)
    // Jumping to the end passes over the middle: even with both ends loaded, fewer than 15 of the
    // 30 blocks may have asked.
    expect(asked()).toBeLessThan(15)
  } finally {
    mend()
  }
})

test('a refused home says so, a lost network offers to try again', async ({ open, site }) => {
  const id = site.company.homes[1].id
  // Whoever may not see the home doesn't get its configuration either.
  const mend = site.fail('GET api/v1/system/business-home-config/', { status: 403, body: { errorCode: 1 } })
  const refused = await open(`/business-home?id=${id}`, { as: 'linxia' })
  await refused.getByText('权限').waitFor()
  await expect.poll(() => refused.locator('.home-header .name').textContent()).toContain(site.company.homes[1].name)
  // The refusal has to be lifted first, or the second page would meet it instead of the lost
  // connection.
  mend()
  site.fail('business-home-config/validate', 'lost', 1)
  const lost = await open(`/business-home?id=${id}`, { as: 'linxia' })
  await lost.getByText('重新加载').tap()
  await lost.getByText('本周推荐').waitFor()
})

test('signing out leaves nothing of the member, and the next one sees nothing of the first', async ({ open }) => {
  const page = await open('/home/profile', { as: 'linxia' })
  await page.getByText('林夏').waitFor()
  await signOut(page)
  await expect.poll(() => path(page)).toBe('#/login')
  // Looks for the member's name, the account and any bearer token in what the browser keeps.
  expect(await page.evaluate(() => JSON.stringify(localStorage) + document.cookie)).not.toMatch(/林夏|linxia|Bearer/)
})

test('on a slow line nothing counts as failed, and whoever keeps tapping "try again" gets the home all the same', async ({
  open,
  site,
}) => {
  site.delay(1500)
  try {
    const page = await open('/', { as: 'linxia' })
    await page.getByText('仍在加载').waitFor()
    // Collects what each round of the poll sees. One sight of the failure text would add 'failed'
    // and break the comparison with ['calm'] at the end.
    const faces = new Set<string>()
    await expect
      .poll(
        async () => {
          faces.add((await page.locator('main').innerText()).includes('加载失败') ? 'failed' : 'calm')
          // The button isn't there in every round; after 200 ms the tap gives up and the poll goes
          // on.
          await page
            .getByText('重新加载')
            .first()
            .tap({ timeout: 200 })
            .catch(() => undefined)
          return page.getByText('大家都在学').count()
        },
        { timeout: 25_000, interval: 300 },
      )
      .toBe(1)
    expect([...faces]).toEqual(['calm'])
  } finally {
    site.delay(0)
  }
})

test('what stands on a home stays when the server answers with failures on the way back', async ({ open, site }) => {
  const page = await open('/', { as: 'linxia' })
  await page.getByText('大家都在学').waitFor()
  await page.evaluate(() => {
    location.hash = '/rank'
  })
  await page.getByRole('tab').first().waitFor()
  const mend = site.fail('api/v1/', { status: 500 })
  // Set up before going back, as a response that came earlier than the waiting would be missed.
  const failed = page.waitForResponse((response) => response.status() === 500)
  await page.goBack()
  await failed
  // Leaves the page time to show a failure, so that finding none means something.
  await page.waitForTimeout(500)
  expect(await page.locator('.home-section').count()).toBeGreaterThan(2)
  expect(await page.locator('main').innerText()).not.toContain('加载失败')
  mend()
})

test('guests see the company’s home where it is open to them, and the courses that it opens, also after a reload', async ({
  open,
  site,
}) => {
  // This state is shared with the other tests: the next one expects the home to be closed to
  // guests, so the finally block closes it again.
  const company = site.state('guests', guests)
  company.isHomeOpen = true
  // A section that only members see says so.
  const mend = site.fail('GET api/v1/aggregation/rank/course/new', { status: 401 })
  try {
    const page = await open('/')
    // On a busy machine the answer comes too late for the first start, and counts from then on.
    await page.waitForFunction(() => localStorage.getItem('guestRules')?.includes('"isHomeOpen":true'))
    // The first start may already have led to the sign-in page, so the home is opened anew, now
    // with the rules stored.
    await page.evaluate(() => {
      location.hash = '/home'
    })
    await scrollTo(page, page.getByText('登录后即可查看'))
    const section = page.locator('.home-section', { hasText: '大家都在学' })
    await section.getByRole('button', { name: '查看全部' }).tap()
    await page.waitForURL(/newAndHotList/)
    await page.getByText(site.company.courses.safety.name).last().tap()
    await page.waitForURL(/study\/course\/detail/)
    // After the reload the guest must still be let in to the course instead of being sent to sign
    // in.
    await page.reload()
    await page.getByText(site.company.courses.safety.name).first().waitFor()
    expect(path(page)).toContain('/study/course/detail')
  } finally {
    mend()
    company.isHomeOpen = false
  }
})

test('where the company’s home is closed to them, guests are asked to sign in', async ({ open }) => {
  // Opened without naming a member, the page belongs to a guest.
  expect(path(await open('/'))).toBe('#/login')
})

test('what was chosen for a home says of which kind it is, there and on the page with all of it', async ({
  open,
  site,
}) => {
  const section = { id: 'chosen', moduleCode: 'custom', title: '本月精选', componentsStyle: 'layout-1' }
  // The types 3, 1, 7 and 6 must come out in this order as the four labels in expected.
  const chosen = [3, 1, 7, 6].map((dataType) => ({ dataType, dataId: `${dataType}`, dataName: `第${dataType}种` }))
  // With status 200 the same call serves a made-up answer rather than a failure.
  site.fail('GET api/v1/system/home-template', { status: 200, body: { homeSortDatas: [section] } })
  site.fail('GET api/v1/system/home-content', { status: 200, body: chosen })
  const page = await open('/home', { as: 'linxia' })
  // Only visible labels count, so those of a page that is kept but hidden don't mix in.
  const kinds = page.locator('.cell em:visible')
  const expected = ['考试', '培训班', '直播', '外部活动']
  await expect.poll(() => kinds.allInnerTexts()).toEqual(expected)
  await page.getByText('查看全部').tap()
  await page.waitForURL(/home\/more\/layout/)
  await expect.poll(() => kinds.allInnerTexts()).toEqual(expected)
  // After a reload the page with all of it has to name the kinds without the home having been open
  // before it.
  await page.reload()
  await expect.poll(() => kinds.allInnerTexts()).toEqual(expected)
})
