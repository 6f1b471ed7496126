/*
 * Walks through the mall in a browser as a member would, against a local site whose books the
 * tests read and change directly. Each test takes the books it needs by name, opens a page as some
 * member, makes requests fail or lag where that matters, and then checks both what the page says
 * and what the books hold. The main rule under test is that a repeated request leaves one order,
 * address, comment or prize. Since the books are live, a change to them must come before the step
 * that is meant to see it.
 */
import { makeCommentBook } from '@/components/social/Comments/site/commentBook'
import { EARNED, makePointsBook } from '~/local/site/points'
import { signIn, signOut } from '~/local/walk/members'
import { expect, type Page, test } from '~/local/walk/walk'
import { makeGoodsBook } from './site/goodsBook'
import { makeLotteryBook } from './site/lotteryBook'
import { makeOrderBook } from './site/orderBook'

/**
 * Takes the last match, as the same name may stand on several buttons at once.
 */
const tap = (page: Page, name: string | RegExp) => page.getByRole('button', { name }).last().tap()
const said = (page: Page, text: string | RegExp) => page.getByRole('status').filter({ hasText: text }).first().waitFor()
/**
 * The `$` keeps the list at `order/front/list` from matching.
 */
const ORDER = /POST .*mall\/order\/front$/

test('a member orders once, whatever the line does, gets it and rates it; the next one on the phone finds nothing', async ({
  open,
  site,
}) => {
  // `orders` grows at its end, so the length noted in `before` is also the index at which the new
  // order will appear.
  const { goods } = site.state('mall goods', makeGoodsBook)
  const book = site.state('mall orders', makeOrderBook)
  const { entries } = site.state('points', makePointsBook)
  const flask = goods[1]!
  const before = { orders: book.orders.length, inventory: flask.inventory }
  const page = await open('/integral-mall/index', { as: 'linxia' })
  await page.getByRole('button', { name: flask.name }).first().tap()
  await tap(page, '立即兑换')
  // The default address stands further down the list.
  await page.getByText('湖滨花园').tap()
  // Picks an address other than the default, which the order must carry later on.
  await page.getByText('收发室').tap()

  // What tells that the order stands is there before anything is paid.
  await page.route(/ImallOrderResult/, (route) => route.abort())
  // Two taps, and the answer gets lost; then the member wants two pieces, and the service breaks down once it has them.
  site.fail(ORDER, 'lost', 1)
  await page.getByRole('button', { name: '立即兑换' }).dblclick()
  await said(page, '不会重复扣积分')
  await tap(page, '增加一件')
  // Two pieces at 560 points each make 1120.
  await page.getByText('1120').waitFor()
  await page.route(
    /order\/front$/,
    async (route) => {
      // The request really reaches the service before the page is told 500, so the order is on the
      // books while the member believes it failed. `times: 1` lets the next try through.
      await route.fetch()
      await route.fulfill({ status: 500, json: { errorCode: 500 } })
    },
    { times: 1 },
  )
  await tap(page, '立即兑换')
  // Waits until the service has taken the second piece; setting the inventory to 0 any earlier
  // could refuse this very request.
  await expect.poll(() => book.orders[before.orders]?.goodsCount).toBe(2)
  // What is left now says nothing about the order that stands already.
  flask.inventory = 0
  await tap(page, '立即兑换')
  await page.getByText('商品会尽快送到').waitFor()
  // Several requests have gone out by now, yet one order stands and 1120 points are taken once.
  // The order has the two pieces of the later tries, not the one piece of the first.
  expect(book.orders.length).toBe(before.orders + 1)
  const order = book.orders[before.orders]!
  expect(order).toMatchObject({ goodsCount: 2, recipientAddress: expect.stringContaining('收发室') })
  expect(entries.reduce((sum, { score }) => sum + score, 0)).toBe(-1120)

  await tap(page, '查看订单')
  await page.getByText('待发货').last().waitFor()
  // Nobody ships anything here, so the test moves the order on by hand; the next tab then finds it
  // among those to be received.
  order.status = 2
  await page.getByRole('tab', { name: '待收货' }).tap()
  // A locator is looked up anew at each use, so `row` serves for every tab below.
  const row = page.locator('section').filter({ hasText: flask.name })
  await row.getByRole('button', { name: '确认收货' }).tap()
  // The dialog's button has the same name as the one in the row, hence the search inside the
  // dialog.
  await page.getByRole('dialog').getByRole('button', { name: '确认收货' }).tap()
  await row.waitFor({ state: 'detached' })
  await page.getByRole('tab', { name: '待评价' }).tap()
  await row.getByRole('button', { name: '去评价' }).tap()
  const words = page.getByPlaceholder('说说这件商品怎么样')
  // The `<` shows that the draft comes back as plain text, unchanged.
  await words.fill('保温 <6 小时')
  // Whoever goes back by mistake finds them again.
  await page.goBack()
  await row.getByRole('button', { name: '去评价' }).tap()
  await expect.poll(() => words.inputValue()).toBe('保温 <6 小时')
  // The first attempt to send the rating fails with 500 and the second goes through; the comment
  // book must then hold exactly one entry for the flask.
  site.fail(/PUT .*evaluation/, { status: 500 }, 1)
  await tap(page, '提交')
  await said(page, '再提交一次')
  await tap(page, '提交')
  await page.getByText('返回积分商城').waitFor()
  const comments = site.state('comments', makeCommentBook).said.filter(({ businessId }) => businessId === flask.id)
  expect(comments).toHaveLength(1)
  await tap(page, '返回积分商城')
  await page.getByText('为您推荐').waitFor()

  // Too dear: the member is told, and nothing is sent.
  await page.getByRole('button', { name: '降噪耳机' }).first().tap()
  await tap(page, '立即兑换')
  // The points earned are counted apart from `entries`, so what is left is `EARNED` less the 1120
  // spent above.
  await page.getByText(`可用 ${EARNED - 1120} 积分`).waitFor()
  await tap(page, '立即兑换')
  await said(page, '积分不足')
  expect(book.orders.length).toBe(before.orders + 1)

  // A line that has lost its order, its goods, their number and their points takes no page down.
  const line = { id: '1', mallGoods: null, mallOrder: null, goodsCount: null, goodsIntegral: null }
  const list = /order\/front\/list/
  await page.route(list, (route) => route.fulfill({ json: { items: [line], recordCount: 1 } }))
  // Changing the hash moves the app to another page without reloading it.
  await page.evaluate(() => void (location.hash = '#/profile/mall-order'))
  await page.getByText('0 积分 x1').waitFor()
  // The made-up line has to go, or the next member would see it instead of an empty list.
  await page.unroute(list)

  // The second member uses the same browser page, so anything kept from the first, such as a
  // chosen address or the orders, would show up here.
  await signOut(page)
  await signIn(page, 'madong')
  await page.evaluate((id) => void (location.hash = `#/integral-mall/order/${id}`), goods[0]!.id)
  await page.getByText('请选择收货地址').waitFor()
  await page.evaluate(() => void (location.hash = '#/profile/mall-order'))
  await page.getByText('用积分兑换的商品会出现在这里').waitFor()
}, 120_000)

test('an order goes to the address that was just written and corrected; the next one to a station', async ({
  open,
  site,
}) => {
  const book = site.state('mall orders', makeOrderBook)
  const { id } = site.state('mall goods', makeGoodsBook).goods[11]!
  const page = await open(`/integral-mall/order/${id}`, { as: 'sunyue' })
  await page.getByText('请选择收货地址').tap()
  await tap(page, '新增收货地址')
  // `fill` replaces the whole text, so writing a field again corrects it.
  const write = (name: string, text: string) => page.getByRole('textbox', { name }).fill(text)
  await write('收货人', '孙悦')
  await write('联系电话', '13800001111')
  await write('详细地址', '港口路 1 号')
  // The first save gets no answer, and the member changes the street number before saving again.
  // The retry and the later edit must all end in the same address.
  site.fail(/POST .*address\/front$/, 'lost', 1)
  await tap(page, '保存')
  await said(page, '网络')
  await write('详细地址', '港口路 2 号')
  await tap(page, '保存')
  await tap(page, '编辑')
  await write('详细地址', '港口路 3 号')
  await tap(page, '保存')
  await page.getByText('港口路 3 号').tap()
  await tap(page, '立即兑换')
  await page.getByText('商品会尽快送到').waitFor()
  expect(book.orders.at(-1)).toMatchObject({ recipient: '孙悦', recipientAddress: '港口路 3 号' })
  // Numbers 1, 2 and 3 were written in turn; a single address may remain, and the order has to
  // carry the last.
  expect(book.addresses.filter(({ memberId }) => memberId === book.orders.at(-1)!.memberId)).toHaveLength(1)

  // The function runs in the browser and cannot see the test's variables, so the path is handed
  // over as an argument.
  await page.evaluate((to) => void (location.hash = to), `/integral-mall/order/${id}`)
  await page.getByRole('radio', { name: '到点自提' }).check()
  // Each field opens a dialog of its own name, and confirming at once accepts what the dialog
  // already has selected.
  for (const field of ['自提区域', '自提点']) {
    await page.getByRole('group', { name: field }).getByRole('button').tap()
    await page.getByRole('dialog', { name: field }).getByRole('button', { name: '确定' }).tap()
  }
  await tap(page, '立即兑换')
  await page.getByText('请到自提点领取').waitFor()
  // Picking up at a station is stored as `expressType` 2, with the area and the point by name.
  expect(book.orders.at(-1)).toMatchObject({ expressType: 2, area: '总装园区', pickUpPoint: '一号门服务台' })
})

test('an order without an answer stands once, also from its page opened anew; the next visit orders anew', async ({
  open,
  site,
}) => {
  const { orders } = site.state('mall orders', makeOrderBook)
  const before = orders.length
  const address = `/integral-mall/order/${site.state('mall goods', makeGoodsBook).goods[11]!.id}`
  const page = await open(address, { as: 'linxia' })
  site.fail(ORDER, 'lost', 1)
  await tap(page, '立即兑换')
  await said(page, '不会重复扣积分')
  // Reloading wipes the page's memory, so whatever ties the second try to the first order has to
  // outlast it.
  await page.reload()
  await tap(page, '立即兑换')
  await page.getByText('商品会尽快送到').waitFor()
  expect(orders.length).toBe(before + 1)
  // Once the order is confirmed, a fresh visit to the same item is a new wish: the count goes from
  // `before + 1` to `before + 2`.
  await page.evaluate((to) => void (location.hash = to), address)
  await tap(page, '立即兑换')
  await page.getByText('商品会尽快送到').waitFor()
  expect(orders.length).toBe(before + 2)
})

test('a lottery shows what was drawn though its answer got lost, and gives the prize once', async ({ open, site }) => {
  const { lotteries, draws } = site.state('lotteries', makeLotteryBook)
  const { entries } = site.state('points', makePointsBook)
  // Takes the first and the third lottery: one that runs and one that has ended.
  const [running, , over] = lotteries
  // Leaves nothing to win but the prizes worth 100 points, so the outcome is known beforehand.
  for (const prize of running!.prizes) if (prize.integral !== 100) prize.left = 0
  const count = draws.length
  const page = await open('/integral-mall/index', { as: 'annareed' })
  site.fail(/POST .*draw$/, 'lost', 1)
  await page.getByText(running!.name).tap()
  await page.getByText('还可以抽 2 次').waitFor()
  await tap(page, '开始抽奖')
  await said(page, '不会多用机会')
  // Holds the answer back long enough to leave the page in the middle of the draw. The page then
  // asks first, and cancelling stays to see the result.
  site.delay(3000)
  await tap(page, '开始抽奖')
  await page.goBack()
  await page.getByText('抽奖进行中').waitFor()
  await tap(page, '取消')
  site.delay(0)
  await page.getByText('恭喜中奖').waitFor()
  // The lost try and the repeated one count as a single draw.
  expect(draws.length).toBe(count + 1)
  await page.getByRole('dialog').getByRole('button', { name: '立即兑换' }).tap()
  site.fail(/POST .*exchange$/, 'lost', 1)
  await tap(page, '立即兑换')
  await said(page, '再试一次')
  await tap(page, '立即兑换')
  await said(page, '兑换成功')
  // The exchange was sent twice as well, but the 100 points may be credited once.
  expect(entries.filter(({ score }) => score === 100)).toHaveLength(1)

  // While the service is full no turn is taken.
  site.fail(/POST .*draw$/, { status: 422, body: { errorCode: 999001 } }, 1)
  // One of the two turns is used up; the same number is awaited again after the refusal, which
  // shows that being turned away costs nothing.
  await page.getByText('还可以抽 1 次').waitFor()
  await tap(page, '开始抽奖')
  await said(page, '访问人数较多')
  await page.getByText('还可以抽 1 次').waitFor()
  // With no prize left the draw is refused for another reason, and the member is told that one.
  for (const prize of running!.prizes) prize.left = 0
  await tap(page, '开始抽奖')
  await said(page, '奖品已抽完')
  await page.evaluate((id) => void (location.hash = `#/lottery/1/${id}`), over!.id)
  await page.getByText('抽奖活动已结束').waitFor()
})

test('an announcement of any kind opens from the list of all', async ({ open, site }) => {
  // The list is filled before the page opens, so the first load already brings the announcement.
  site
    .state('announcements', () => ({ read: new Set<string>(), list: [] as object[] }))
    .list.push({ id: '2', type: 2, title: '夏季作息', content: '<p>下午两点上班。</p>' })
  const page = await open('/profile/notice', { as: 'linxia' })
  await page.getByText('夏季作息').tap()
  await page.getByText('下午两点上班').waitFor()
})

test('three thousand goods scroll, sort and filter at once', async ({ open, site }) => {
  const { goods, categories } = site.state('mall goods', makeGoodsBook)
  const [sample] = goods
  // The same `n` sets name, points and shelf time, so the name on screen tells where sorting and
  // filtering have led. A stock of 1 keeps every item available.
  for (let n = 0; n < 3000; n++)
    goods.push({ ...sample!, id: `many${n}`, name: `第 ${n} 件`, integral: n, shelfTime: n, inventory: 1 })
  const { id, categoryName } = categories[0]!
  // The category's name is part of the path, so it has to be encoded.
  const page = await open(`/integral-mall/list/${id}/${encodeURIComponent(categoryName)}`, { as: 'linxia' })
  const list = page.locator('.list-wrapper')
  await page.getByText('第 2999 件').waitFor()
  // Each call goes to the bottom as it is at that moment, which moves down as more goods arrive.
  const scrollOn = () => list.evaluate((box) => box.scrollTo(0, box.scrollHeight))
  for (let n = 0; n < 12; n++) {
    await scrollOn()
    await page.waitForTimeout(120)
  }
  // On a busy machine fewer have come by then than a list draws whole.
  await expect.poll(() => scrollOn().then(() => page.locator('.item').count())).toBeLessThan(60)
  // Sorting by shelf time turns the list round, from number 2999 at the top to number 0.
  await tap(page, /^上架时间/)
  await page.getByText('第 0 件', { exact: true }).waitFor()
  await tap(page, '积分范围')
  // Items cost `n` points, so a minimum of 2500 leaves numbers 2500 to 2999 of those added, and
  // the bound itself is included.
  await page.getByLabel('最低').last().fill('2500')
  await tap(page, '确定')
  await page.getByText('第 2500 件').waitFor()
})
