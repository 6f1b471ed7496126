/*
 * Tests paying for courses, documents, cards, classes and coins, and the invoices and refunds that
 * follow. Each test acts on the page as a member and then reads the local site's books, payBook or
 * papers, to see what was really stored. Most of them break one answer with site.fail and repeat
 * the step, to show that nothing is charged or filed twice. Amounts in the books are hundredths:
 * 1990 there is 19.90 on the page.
 */
import { makeClassBook } from '@/pages/classes/site/classBook'
import { makePayBook } from '~/local/site/payBook'
import { expect, type Page, type Site, test } from '~/local/walk/walk'
import { makePapers } from './site/papers'

const PAID = 2
/**
 * A name that isn't among the members throws here, before it can turn into an empty result further
 * on.
 */
const idOf = (site: Site, name: string) => site.company.members.find((member) => member.name === name)!.id
/**
 * Narrowed to one member and one article, so that comparing with a list of one entry also proves
 * that there is no second order.
 */
const ordersOf = (site: Site, name: string, goodsId: string) =>
  site
    .state('payBook', makePayBook)
    .orders.filter((order) => order.goodsId === goodsId && order.memberId === idOf(site, name))
/**
 * Takes the last match, as a page or popup further down in the document can repeat a button's
 * name.
 */
const tap = (page: Page, name: string | RegExp) => page.getByRole('button', { name }).last().tap()

/**
 * The checkout is a document of its own inside an iframe; locators on the page don't reach into
 * it.
 */
const checkout = (page: Page) => page.frameLocator('iframe[src*="mrl-cloud-pay"]')
/** The phone's own bar over the payment site. */
const leaveCheckout = (page: Page) => page.getByRole('button', { name: 'close' }).last().tap()
/**
 * Needs a checkout that is already open in the iframe. It waits for the success text before
 * closing, since closing earlier could leave the order unpaid.
 */
async function pay(page: Page): Promise<void> {
  await checkout(page).getByRole('button', { name: '确认支付' }).tap()
  await checkout(page).getByText('支付成功').waitFor()
  await leaveCheckout(page)
}

test('a course is bought with money, once: after a lost answer, a refusal, a way back and two taps', async ({
  open,
  site,
}) => {
  const { english } = site.company.courses
  // Tapped before its price is there.
  site.delay(600)
  const page = await open(`/study/course/detail/${english.id}`, { as: 'zhouheng', phone: 'android' })
  const section = page.getByText('At the Front Desk.mp3')
  await section.tap()
  await page.getByRole('button', { name: '19.9元购买' }).waitFor()
  site.delay(0)
  // Breaks the answer to the first order. The app shows its network message, and the button has to
  // become usable again for another try.
  site.fail('POST api/v1/knowledge-operation/pay/pre-order', 'lost', 1)
  const buy = page.getByRole('button', { name: '19.9元购买' })
  await buy.tap()
  await page.getByRole('status').filter({ hasText: '网络' }).waitFor()
  // Polled, because the button is disabled for a while after the failure.
  await expect.poll(() => buy.isEnabled(), { timeout: 4000 }).toBe(true)
  // Two quick taps must lead to one order; the count at the end of the test proves it.
  await buy.dblclick()
  await checkout(page).getByRole('button', { name: '会被拒绝' }).tap()
  await checkout(page).getByText('银行拒绝').waitFor()
  await leaveCheckout(page)
  // Not paid: the app offers it again, and the service starts no study for anybody who asks by hand.
  await expect.poll(() => buy.isEnabled(), { timeout: 4000 }).toBe(true)
  // Sent past the page but with its cookies, so the service sees the same member. It has to refuse
  // by itself, whatever the app's buttons allow.
  const started = await page.request.post(`${site.url}/api/v1/course-study/course-register`, {
    data: { courseId: english.id },
  })
  expect(started.status()).toBe(422)
  await buy.tap()
  await pay(page)
  await page.getByText('可以学习了').waitFor()
  // Once the course is paid the offer goes away, so it can't be bought again from here.
  await buy.waitFor({ state: 'detached' })
  // The list must have exactly this one entry, although the order was asked for several times.
  // 19.9 yuan are stored as 1990.
  expect(ordersOf(site, 'zhouheng', english.id)).toMatchObject([{ status: PAID, amount: 1990 }])
  await section.tap()
  await page.locator('.stage.playing').waitFor()
})

test('a document of a course opens for coins; the coins are gone once', async ({ open, site }) => {
  const { drawing } = site.company.courses
  const book = site.state('payBook', makePayBook)
  // Read before buying, so that the test doesn't depend on how many coins the member starts with.
  const before = book.balance(idOf(site, 'sunyue'))
  const page = await open(`/study/course/detail/${drawing.id}`, { as: 'sunyue', phone: 'ios' })
  const buy = page.getByRole('button', { name: '立即购买' })
  await buy.tap()
  // Paid, but the app doesn't hear of it: the next tap buys nothing, and tells.
  site.fail('GET api/v1/knowledge-operation/goods/price', { status: 503 }, 1)
  await pay(page)
  // The payment went through but the question after it failed, so the offer is still there and can
  // be tapped.
  await expect.poll(() => buy.isEnabled(), { timeout: 4000 }).toBe(true)
  await buy.tap()
  await page.getByText('可以学习了').waitFor()
  await page.getByText('三视图.pdf').tap()
  await page.locator('canvas').first().waitFor()
  // 88 coins are 8800 hundredths. A second charge by the second tap would make the difference
  // 17600.
  expect(book.balance(idOf(site, 'sunyue'))).toBe(before - 8800)
})

test('a subject comes with a card, and opens as soon as that is paid', async ({ open, site }) => {
  const { digital } = site.company.subjects
  const page = await open(`/study/subject/detail/${digital.id}`, { as: 'xuqing', phone: 'android' })
  await page.getByRole('button', { name: '一天的产线' }).tap()
  await page.getByRole('dialog').getByRole('button', { name: '开通会员' }).tap()
  await page.getByText('数字化学习月卡').tap()
  // Tapped without the agreement on purpose: the page asks for it first. The same tap works after
  // the box is checked.
  await tap(page, /立即开通 120 星币/)
  await page.getByText('请先同意支付协议').waitFor()
  await page.locator('.ui-foot').getByRole('checkbox').check()
  await tap(page, /立即开通 120 星币/)
  // The failure below is set up once the checkout stands there, so a status request made earlier
  // can't use it up.
  await checkout(page).getByRole('button', { name: '确认支付' }).waitFor()
  // Nobody knows yet whether it was paid: then it isn't sold again.
  site.fail('GET api/v1/knowledge-operation/vip/package-status', { status: 503 }, 1)
  await pay(page)
  // The page offers to load again instead of selling again; this time the status arrives.
  await tap(page, '重新加载')
  await page.getByText('可以学习了').waitFor()
  // What was paid for is the card, yet the book must count the subject as owned through it.
  expect(site.state('payBook', makePayBook).owns(idOf(site, 'xuqing'), digital.id)).toBe(true)
  await page.getByRole('button', { name: '一天的产线' }).tap()
  await page.locator('iframe[src*="sample-page"]').waitFor()
})

test('a class is bought in a browser, which comes back by itself; then the member signs up', async ({ open, site }) => {
  const { lecturer } = site.company.classes
  // Opened without a phone, so the checkout takes the place of the page: its buttons are found on
  // the page itself, and the pay helper with its iframe isn't used.
  const page = await open(`/class/signup/${lecturer.id}`, { as: 'madong' })
  await page.getByText('¥128.00').waitFor()
  await tap(page, '立即购买')
  await page.getByRole('button', { name: '确认支付' }).tap()
  await page.getByRole('button', { name: '返回' }).tap()
  await page.getByRole('button', { name: '报名', exact: true }).waitFor()
  // ¥128.00 is stored as 12800, in a single order.
  expect(ordersOf(site, 'madong', lecturer.id)).toMatchObject([{ status: PAID, amount: 12_800 }])

  // Whoever was let in by a manager finds the class for sale too.
  site
    .state('classes', makeClassBook)
    .enrolments.push({ memberId: idOf(site, 'zhouheng'), classId: lecturer.id, status: 2 })
  // A second member in a page of their own. The enrolment was written straight into the site's
  // state, with no order behind it.
  const other = await open('/activity/classes/list', { as: 'zhouheng' })
  await other.getByText(lecturer.name).tap()
  await other.getByRole('button', { name: '立即购买' }).waitFor()
})

/** The answer gets lost; then the member corrects what was written, and sends it again. */
async function sendTwice(page: Page, site: Site, path: string, correct: () => Promise<void>): Promise<void> {
  // The failure is set up just before sending, so it hits the first attempt and the second goes
  // through. Callers check afterwards that one record exists and that it holds the corrected text.
  site.fail(`POST api/v1/knowledge-operation/${path}`, 'lost', 1)
  await tap(page, '提交')
  await page.getByRole('status').filter({ hasText: '网络' }).waitFor()
  await correct()
  await tap(page, '提交')
}

test('two orders go on one invoice, one is refunded to the hundredth, and the invoice is given back', async ({
  open,
  site,
}) => {
  const papers = site.state('papers', makePapers)
  // The papers may already hold invoices, so the test compares with this count and not with a
  // fixed number.
  const invoices = papers.invoices.length
  const page = await open('/knowledge-operation/my-order', { as: 'linxia' })
  await tap(page, '批量开票')
  await page.getByRole('checkbox', { name: '全选' }).check()
  await page.getByText('已选：3 个').waitFor()
  await tap(page, '去开票')
  // The sum of all three orders. The class costs 128.00, so without it 237.00 - 128.00 = 109.00
  // must show below.
  await page.getByText('¥237.00').waitFor()
  // Left by another way than Back, it is still open when the next one begins.
  await page.evaluate(() => void (location.hash = '/knowledge-operation/my-order'))
  await page.getByRole('checkbox', { name: /内部讲师认证班/ }).uncheck()
  await tap(page, '去开票')
  // Proves that the form took over the second choice and doesn't still show the sum of the first.
  await page.getByText('¥109.00').waitFor()
  // The member's usual title stands there by itself.
  await page.getByText('星河制造有限公司').waitFor()
  const email = page.getByRole('textbox', { name: '接收邮箱' })
  await email.fill('lixia@starriver.example')
  await sendTwice(page, site, 'invoice/apply', () => email.fill('linxia@starriver.example'))
  await page.getByText('待开票').waitFor()
  await page.getByText('¥109.00').waitFor()
  await page.getByText('linxia@starriver.example').waitFor()
  // Two sendings, one new invoice. The corrected address was checked on the page just before.
  expect(papers.invoices).toHaveLength(invoices + 1)

  await page.goBack()
  await page.getByText('数字化学习年卡').tap()
  await page.getByText('订单编号').waitFor()
  await page.goBack()
  // This order was left out of the invoice, so it can still be refunded.
  await page.getByText('内部讲师认证班').tap()
  await tap(page, '申请退款')
  // One hundredth too much: 12801 is more than 12800, so the form names the limit, 128, and the
  // amount is corrected.
  await page.getByRole('textbox', { name: '退款金额' }).fill('128.01')
  await page.getByRole('textbox', { name: '退款原因' }).fill('时间冲突')
  await tap(page, '提交')
  await page.getByText('退款金额不能大于 128').waitFor()
  const amount = page.getByRole('textbox', { name: '退款金额' })
  await amount.fill('9.9')
  // The lost attempt asked for 9.9 and the next for 19.9. A single refund of 1990 shows that the
  // later amount counts and that the two don't add up.
  await sendTwice(page, site, 'refund/apply', () => amount.fill('19.9'))
  await page.getByText('退款审核中').waitFor()
  expect(papers.refunds).toMatchObject([{ amount: 1990 }])

  await page.evaluate(() => void (location.hash = '/knowledge-pay/my-after-sale'))
  await page.getByText('¥19.90').waitFor()
  await tap(page, '撤销申请')
  // The button in the list and the one that confirms have the same name, so the second is looked
  // for inside the dialog.
  await page.getByRole('dialog').getByRole('button', { name: '撤销申请' }).tap()
  // The text of the empty list: withdrawing loads the list again, and the application must be gone
  // from it.
  await page.getByText('您申请的退款和退票会出现在这里').waitFor()

  await page.evaluate(() => void (location.hash = '/knowledge-pay/my-invoice'))
  // Matches the whole text, so that an element which merely contains this amount isn't tapped.
  await page.getByText('金额 ¥10.00', { exact: true }).tap()
  await tap(page, '申请退票')
  const reason = page.getByRole('textbox')
  await reason.fill('抬头有')
  // The first reason is cut short, the second complete; the papers must hold one request with the
  // complete one.
  await sendTwice(page, site, 'invoice/refund', () => reason.fill('抬头有误'))
  await page.getByText('退票中').waitFor()
  expect(papers.ticketRefunds).toMatchObject([{ reason: '抬头有误' }])
  await page.evaluate(() => void (location.hash = '/knowledge-pay/my-after-sale'))
  // Invoices given back stand under their own heading, apart from the refunds of orders.
  await page.getByText('发票退票').tap()
  await tap(page, '撤销申请')
  await page.getByRole('dialog').getByRole('button', { name: '撤销申请' }).tap()
  await page.getByText('您申请的退款和退票会出现在这里').waitFor()
})

test('coins come for money and for a code, each once', async ({ open, site }) => {
  const book = site.state('payBook', makePayBook)
  const id = idOf(site, 'annareed')
  const before = book.balance(id)
  const page = await open('/knowledge-operation/my-coin', { as: 'annareed', phone: 'android' })
  await page.getByRole('textbox').fill('25')
  // 25 coins for ¥2.50 means ten coins to the yuan: 25 * 100 / 10 = 250 hundredths.
  await page.getByText('¥2.50').waitFor()
  await tap(page, '立即充值')
  await pay(page)
  // The book counts hundredths and the page whole coins, hence the division by 100.
  await page.getByText(`${before / 100 + 25} 星币`).waitFor()
  await page.getByRole('tab', { name: '兑换码' }).tap()
  await page.getByRole('textbox').fill('star-2024')
  // The code is sent twice because the first answer is lost. It must be worth its coins once and
  // not be turned down as used.
  site.fail('POST api/v1/knowledge-operation/coin/exchange', 'lost', 1)
  await tap(page, '兑换')
  await page.getByRole('status').filter({ hasText: '网络' }).waitFor()
  await tap(page, '兑换')
  // 25 coins were bought and 50 come from the code, 75 in all; counted twice, the code would make
  // it 125.
  await page.getByText(`${before / 100 + 75} 星币`).waitFor()
  expect(book.balance(id)).toBe(before + 7500)
})

test('an order that waits is paid later; its invoice goes on paper to a new company at a new address', async ({
  open,
  site,
}) => {
  const { english } = site.company.courses
  const papers = site.state('papers', makePapers)
  const memberId = idOf(site, 'sunyue')
  // Puts the unpaid order straight into the book, so the test starts with an order that waits and
  // needs no broken-off purchase.
  site.state('payBook', makePayBook).order(memberId, { goodsId: english.id, goodsType: 2, payType: 2 })
  const page = await open('/knowledge-operation/my-order', { as: 'sunyue', phone: 'android' })
  await page.getByText(english.name).tap()
  await tap(page, '去支付')
  await pay(page)
  await page.getByText('已完成').waitFor()
  // Back to the list, where the order can go on an invoice now that it is paid.
  await page.goBack()
  await tap(page, '批量开票')
  await page.getByRole('checkbox', { name: '全选' }).check()
  await tap(page, '去开票')

  await page.getByText('请选择发票抬头').tap()
  await tap(page, '新增抬头')
  await page.getByRole('radio', { name: '增值税专用发票' }).check()
  const write = (name: string, text: string) => page.getByRole('textbox', { name }).fill(text)
  await write('抬头名称', '远航')
  await write('纳税人识别号', '91310000MA1K35X999')
  await write('注册地址和电话', '港口路 1 号')
  await write('开户行和账号', '港口银行 6222')
  // Saved with a short name first, then with the full one. The check at the end expects a single
  // title for this member.
  await sendTwice(page, site, 'invoice/title', () => write('抬头名称', '远航公司'))
  await page.getByText('远航公司').tap()
  await page.getByRole('radio', { name: '纸质发票' }).check()
  await page.getByText('请选择收票地址').tap()
  await tap(page, '新增地址')
  await write('收件人', '孙悦')
  await write('手机号', '13800001111')
  await write('所在地区', '上海市')
  await write('详细地址', '港口路 2 号')
  // This sends the new address, which is then chosen from the list; the same button two steps
  // later sends the application itself.
  await tap(page, '提交')
  await page.getByText('港口路 2 号').tap()
  await tap(page, '提交')
  await page.getByText('待开票').waitFor()
  // Filtered by member, since the papers hold titles of others as well.
  expect(papers.titles.filter((title) => title.memberId === memberId)).toMatchObject([{ titleName: '远航公司' }])
  // New invoices are added at the end, so the last is the one just sent. It keeps recipient,
  // region and street joined in one text.
  expect(papers.invoices.at(-1)).toMatchObject({
    memberId,
    invoiceType: 1,
    titleName: '远航公司',
    invoiceAmount: 1990,
    receiver: '孙悦 上海市 港口路 2 号',
  })
})
