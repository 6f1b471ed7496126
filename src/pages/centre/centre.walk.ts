/*
 * Walks through the member's centre in a browser while a simulated site answers: the composed "me"
 * pages, the exchange of points, and the records and what can be given up. Tests use `open` to get
 * a page for some account and `site` to prepare or read what the services hold.
 * `site.state('centre', makeCentreBook)` hands out the live book, so a test changes it before a
 * page loads and looks into it again after the taps.
 */
import { guests } from '@/pages/home/site/home.site'
import { centrePages } from '~/packages/center-components/site/centrePages'
import { expect, test } from '~/local/walk/walk'
import { makeCentreBook } from './site/centre.site'

test('"me" shows the pages that the company composed for the member’s roles, and the member’s own entries where there are none', async ({
  open,
  site,
}) => {
  const book = site.state('centre', makeCentreBook)
  // Both the layout and the extra parameters travel as JSON text inside an entry, so each is
  // turned into a string of its own.
  const layout = JSON.stringify({ renderList: [{ 1: { configName: 'AppQuickNav', extraParam: {} } }] })
  const own = (id: string, pageSort: number, identity: string[]) => ({
    id,
    client: 2,
    layout,
    extraParam: JSON.stringify({ pageSort, identity, labelKey: id }),
  })
  // The entries are stored in the order 2, 1, 3. The lecturer is to see 1 and then 3: sorted by
  // `pageSort`, and without the director's page.
  book.pages = [own('主管页', 2, ['director']), own('学员页', 1, ['student']), own('讲师页', 3, ['lecturer'])]
  // The last argument limits the failure to one request, so that the tap on the reload button
  // below can succeed.
  site.fail('GET api/v1/system/page-config/front/center', { status: 500 }, 1)
  const page = await open('/home/profile', { as: 'lecturer' })
  // What was downloaded is to be found also when the company's pages can't be had.
  await page.getByText('我的下载').waitFor()
  await page.getByRole('button', { name: '重新加载' }).tap()
  const tabs = page.getByRole('tab')
  await expect.poll(() => tabs.allInnerTexts()).toEqual(['学员页', '讲师页'])
  book.pages = []
  await page.reload()
  await page.getByRole('button', { name: '我的问答' }).waitFor()
  await page.getByRole('button', { name: '退出登录' }).tap()
  await page.getByRole('dialog').getByRole('button', { name: '退出登录' }).tap()
  await page.locator('[name=username]').waitFor()

  // Guests find it where the company's home is open to them.
  site.state('guests', guests).isHomeOpen = true
  const guest = await open('/')
  // The hash may change only once the rules are stored; before that the app may not know yet that
  // the home is open to guests.
  await guest.waitForFunction(() => localStorage.getItem('guestRules')?.includes('"isHomeOpen":true'))
  await guest.evaluate(() => {
    location.hash = '/home/profile'
  })
  await guest.locator('.profile').getByRole('button', { name: '登录' }).waitFor()
  // `count()` doesn't wait. Asked before the sign-in button is there, it would give 0 for a page
  // that is merely unfinished.
  expect(await guest.getByText('退出登录').count()).toBe(0)
})

test.skipIf(!process.env.APP_BUILT)(
  'own entries whose code got lost on the way can be asked for again',
  async ({ open, site }) => {
    site.state('centre', makeCentreBook).pages = []
    // Another page comes first, so that the interception is in place before the code of "me" is
    // asked for.
    const page = await open('/profile/setting', { as: 'member' })
    await page.route(/profileMain/, (route) => route.abort())
    await page.evaluate(() => (location.hash = '/home/profile'))
    const retry = page.getByRole('button', { name: '重新加载' })
    await retry.waitFor()
    await page.unroute(/profileMain/)
    await retry.tap()
    await page.getByText('我的下载').waitFor()
  },
)

test('learners see first what is due, and find all that is theirs a tap away', async ({ open, site }) => {
  site.state('centre', makeCentreBook).pages = centrePages()
  const page = await open('/home/profile', { as: 'linxia', width: 320 })
  const task = page.locator('.home-index-section').first().getByRole('listitem').first()
  await task.getByText(/\d (截止|开始)$/).waitFor()
  const { y, height } = (await task.boundingBox())!
  // The task's lower edge has to lie above the tabs: with y 400 and height 80, they must begin
  // below 480.
  expect(y + height).toBeLessThan((await page.locator('.foot-tabs').boundingBox())!.y)
  await page.getByRole('button', { name: '我的问答' }).tap()
  await page.waitForURL(/profile\/myAsk/)
  await page.goBack()
  await page.getByRole('button', { name: '设置', exact: true }).tap()
  await page.getByRole('button', { name: '退出登录' }).waitFor()
})

test('points are changed into credits once, however often the member taps, and when an answer gets lost', async ({
  open,
  site,
}) => {
  const page = await open('/center/student/integral?type=3', { as: 'member' })
  await page.getByRole('button', { name: '增加' }).tap()
  const name = '积分兑换'
  const [button, sure] = [page.locator('.exchange'), page.getByRole('dialog')].map((part) =>
    part.getByRole('button', { name }),
  )
  // The second tap comes when the first has its answer.
  for (const target of [button!, sure!]) {
    await target.waitFor()
    // Taps at a fixed point hit whatever lies there by then. A tap on the locator would wait until
    // the button is ready again, and so miss the case.
    const { x, y } = (await target.boundingBox())!
    await page.touchscreen.tap(x + 20, y + 20)
    await page.waitForTimeout(400)
    await page.touchscreen.tap(x + 20, y + 20)
  }
  await page.getByText('2820').waitFor()
  expect([...site.state('centre', makeCentreBook).spent.values()]).toEqual([2])

  site.delay(300)
  site.fail('POST api/v1/system/integral-exchange/front', 'lost', 1)
  await button!.tap()
  await sure!.dblclick()
  await page.getByText('2800').waitFor()
  await button!.tap()
  await sure!.tap()
  await page.getByText('兑换成功').waitFor()
  // The balance went from 2820 to 2800 and the book from 2 to 3: one exchange, though it was
  // confirmed by a double click and again after the lost answer.
  expect([...site.state('centre', makeCentreBook).spent.values()]).toEqual([3])
})

test('where a service answers nothing, its page says so', async ({ open }) => {
  const page = await open('/center/student/study', { as: 'member' })
  await page.route(/credit\/front\/records|integral-exchange\/front\/rules|member\/other\/detail/, (route) =>
    route.fulfill({ json: null }),
  )
  for (const [path, text] of [
    ['/center/student/course', '这段时间没有记录'],
    ['/center/student/integral?type=3', '积分兑换暂未开放'],
    ['/center/personal-home-page/1', '暂无数据'],
  ] as const) {
    await page.evaluate((to) => void (location.hash = to), path)
    await page.getByText(text).waitFor()
  }
})

test('what the member has taken up is filtered from the page’s header, and can be given up', async ({ open, site }) => {
  const page = await open('/center/student/study', { as: 'member' })
  const rows = page.locator('.item')
  // A finished row has to be seen first, or the count of 0 after filtering could come from a list
  // that is still empty.
  await rows.filter({ hasText: '已完成' }).first().waitFor()
  await page.getByRole('button', { name: '筛选' }).tap()
  await page.getByRole('radio', { name: '未开始' }).tap()
  await page.getByRole('dialog').getByRole('button', { name: '确定' }).tap()
  await expect.poll(() => rows.filter({ hasText: '已完成' }).count()).toBe(0)
  expect(await rows.filter({ hasText: '未开始' }).count()).toBeGreaterThan(0)

  // One of them is given up.
  const left = await rows.count()
  const more = page.getByRole('button', { name: /^放弃/ }).first()
  // The label is kept because `more` means "the first such button" and would point at the next row
  // once this one is gone.
  const about = (await more.getAttribute('aria-label'))!
  await more.tap()
  await page.getByRole('dialog').getByRole('button', { name: '放弃' }).tap()
  // The confirmation is a second dialog with a button of the same name; the text of its cancel
  // button tells the two apart.
  await page.getByRole('dialog').filter({ hasText: '取消' }).getByRole('button', { name: '放弃' }).tap()
  await expect.poll(() => page.getByRole('button', { name: about }).count()).toBe(0)
  expect(await rows.count()).toBe(left - 1)
  expect(site.state('centre', makeCentreBook).givenUp.size).toBe(1)
})
