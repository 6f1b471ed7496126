/*
 * Walks through the class teacher's pages in a browser against the local site, and compares what
 * they show with the site's state. The first test takes a lottery from its draft to its winner,
 * the second a notice from writing to deletion, and the third follows the panel's figures to the
 * pages behind them. `site.state` gives the very lists that the handlers change, so their length
 * tells whether a retry has made a second record. Within a test each step builds on those before
 * it, so their order matters.
 */
import { makeClassBook } from '@/pages/classes/site/classBook'
import { makeLotteryBook } from '@/pages/mall/site/lotteryBook'
import { expect, type Page, screenshot, test } from '~/local/walk/walk'
import { makeDraws } from './site/drawBook'
import { makeNotices } from './site/noticeBook'

/**
 * `exact` keeps `发布` from also matching `发布公告`. Where several buttons bear the name, the last in
 * the document is meant.
 */
const tap = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).last().tap()
const CLASS_STATE = /class-info\/is-end/
/**
 * A toast that still stands would satisfy the next wait for one, so it has to be gone before the
 * next step that brings one up.
 */
const whenToastIsOver = (page: Page) => page.locator('.ui-toast').waitFor({ state: 'detached' })
/** Opens a field's sheet and takes what it begins with, or the next year. */
async function choose(page: Page, field: string, isNextYear = false): Promise<void> {
  await page.getByRole('group', { name: field, exact: true }).getByRole('button').tap()
  const sheet = page.getByRole('dialog')
  if (isNextYear) {
    const years = sheet.locator('select').first()
    // Goes by the place in the list and not by a year's number, so the walk works in whichever
    // year it runs. The list needs an entry after the chosen one.
    const now = await years.evaluate((list: HTMLSelectElement) => list.selectedIndex)
    // `force` skips the check whether the list can be operated by hand.
    await years.selectOption({ index: now + 1 }, { force: true })
  }
  await sheet.locator('.confirm').tap()
  // Without this, the next `choose` could still meet the closing sheet as its dialog.
  await sheet.waitFor({ state: 'detached' })
}

test('a class teacher runs a lottery from the first draft to its winner; whatever fails makes no second one', async ({
  open,
  site,
}) => {
  const draws = site.state('class draws', makeDraws)
  // Compared with later, so the walk doesn't depend on how many lotteries the site begins with.
  const before = draws.length
  const page = await open('/center/teacher/draws', { as: 'teacher' })
  await page.getByText('结班抽奖').waitFor()
  await tap(page, '新建抽奖')
  await choose(page, '培训班')
  await page.getByRole('textbox', { name: '抽奖名称' }).fill('毕业抽奖')
  await choose(page, '开始时间')
  // The end moves on by a year because it has to lie after the beginning: taken as offered, both
  // could be the same.
  await choose(page, '结束时间', true)
  await page.getByRole('textbox', { name: '奖品 1' }).fill('保温杯')

  // Half-way the teacher goes, and comes back.
  await page.goBack()
  await page.getByText('结班抽奖').waitFor()
  await tap(page, '新建抽奖')
  await expect.poll(() => page.getByRole('textbox', { name: '抽奖名称' }).inputValue()).toBe('毕业抽奖')
  await tap(page, '发布')
  // Award and number are both missing, but `drawFault` stops at the first fault, and within a
  // prize the award comes before the number.
  await page.getByText('请填写第 1 个奖品的奖项').waitFor()
  await page.getByRole('textbox', { name: '奖项' }).fill('一等奖')
  // The highest number that `drawFault` accepts.
  await page.getByRole('textbox', { name: '数量' }).fill('9999')
  await screenshot(page, 'teacher-draw')

  // Saved by whoever goes back at once, it is found there again as long as nobody knows.
  let answer = () => {}
  // Stays open until `answer` is called, so the page can be left while the request is still
  // waiting.
  const held = new Promise<void>((done) => (answer = done))
  await page.route(CLASS_STATE, (route) => held.then(() => route.continue()))
  // Listens before the tap: set up afterwards, it could miss a request that has already gone out.
  const asked = page.waitForRequest(CLASS_STATE)
  await tap(page, '保存')
  await asked
  await page.goBack()
  await tap(page, '新建抽奖')
  await expect.poll(() => page.getByRole('textbox', { name: '数量' }).inputValue()).toBe('9999')
  answer()
  // The sign that the held save has come to its end; only then may the next failure be set up.
  await page.locator('.ui-toast').waitFor()
  await whenToastIsOver(page)

  // The answer to the first try gets lost, publishing fails at the second: still one lottery, with its last name.
  site.fail(/POST .*lottery\/manage$/, 'lost', 1)
  await tap(page, '发布')
  await page.locator('.ui-toast').waitFor()
  await whenToastIsOver(page)
  await page.getByRole('textbox', { name: '抽奖名称' }).fill('毕业大抽奖')
  site.fail(/POST .*manage\/publish/, { status: 500 }, 1)
  await tap(page, '发布')
  await page.locator('.ui-toast').waitFor()
  await whenToastIsOver(page)
  expect(draws).toHaveLength(before + 1)
  // `saveDraw` puts a new lottery in front, so it is the first. Saving got through under the new
  // name and publishing didn't, hence `isPublished` is still false.
  expect(draws[0]).toMatchObject({ name: '毕业大抽奖', isPublished: false })
  await tap(page, '发布')
  await page.getByText('已发布').first().waitFor()
  expect(draws).toHaveLength(before + 1)
  await screenshot(page, 'teacher-draws')

  // Members draw, and the teacher sees who won.
  const { id } = draws[0]!
  // The published lottery has the same id in the members' book. Its blanks are emptied below,
  // which leaves the cup as the only thing to draw, so the result doesn't hang on chance.
  const { lotteries, draws: drawn } = site.state('lotteries', makeLotteryBook)
  // Nobody is out of luck.
  for (const prize of lotteries.find((one) => one.id === id)!.prizes) if (prize.kind === undefined) prize.left = 0
  // A second page for the member; the teacher's stays open on its list and is used again below.
  const member = await open(`/lottery/2/${id}`, { as: 'linxia' })
  await tap(member, '开始抽奖')
  // Waits until the site has booked the draw, or the teacher's list might be fetched too early and
  // stay empty.
  await expect.poll(() => drawn.filter((one) => one.activityId === id).length).toBe(1)
  await tap(page, '中奖名单')
  await page.getByText('林夏').waitFor()
  await screenshot(page, 'teacher-winners')
  await tap(page, '查看')
  await page.getByText('保温杯').waitFor()

  // A running one shows only with what the server has, and keeps what members count on.
  site.fail(/GET .*manage\/detail/, { status: 500 }, 1)
  // The status has to be in the address, because the site's answer for a single lottery leaves it
  // out.
  await page.evaluate((draw) => (location.hash = `/center/teacher/draw/edit?id=${draw}&status=1`), id)
  await page.getByRole('button', { name: '重新加载' }).waitFor()
  expect(await page.getByRole('textbox').count()).toBe(0)
  await tap(page, '重新加载')
  // With status 1 `drawLocks` locks the prizes, but only once the record has filled the form,
  // hence the polling.
  await expect.poll(() => page.getByRole('textbox', { name: '奖品 1' }).isDisabled()).toBe(true)
  expect(await page.getByRole('button', { name: '发布', exact: true }).count()).toBe(0)
  // A prize that somebody has won stays; one that was just added can go again.
  await tap(page, '添加奖品')
  await page.getByRole('textbox', { name: '奖品 2' }).waitFor()
  expect(await page.getByRole('button', { name: '删除', exact: true }).count()).toBe(1)
  await tap(page, '删除')
  // Saved under another name, it is still the same one.
  await page.getByRole('textbox', { name: '抽奖名称' }).fill('毕业抽奖二')
  await tap(page, '保存')
  // `saveDraw` writes into the stored object, so the first entry is still this lottery and just
  // its name changes.
  await expect.poll(() => draws[0]!.name).toBe('毕业抽奖二')
  expect(draws).toHaveLength(before + 1)
}, 180_000)

test('a notice is written, changed and deleted; a class that is over gets none', async ({ open, site }) => {
  const notices = site.state('class notices', makeNotices)
  const before = notices.length
  const { foreman } = site.company.classes
  const { changes } = site.state('classes', makeClassBook)
  const page = await open('/home/profile', { as: 'teacher' })
  await page.getByRole('tab', { name: '班主任' }).tap()
  await tap(page, '班级通知')
  await page.getByText('请带好安全鞋').waitFor()
  await tap(page, '发布公告')
  // Tapped on an untouched form, to see that the missing title is reported.
  await tap(page, '发布')
  await page.getByText('请填写公告标题').last().waitFor()
  await choose(page, '培训班')
  await page.getByRole('textbox', { name: '公告标题' }).fill('周五结班')
  await page.getByRole('textbox', { name: '公告内容' }).fill('下午三点，培训楼 302。')
  // Overrides the status of the class for a single try. The entry is taken out again below, as the
  // rest needs a class that still runs.
  changes.set(foreman.id, { status: 7 })
  await tap(page, '发布')
  await page.getByText('班级已结束').waitFor()
  changes.delete(foreman.id)
  site.fail(/POST .*notices$/, 'lost', 1)
  await tap(page, '发布')
  await whenToastIsOver(page)
  // The same notice once more: the first try reached the site and only its answer was lost. The
  // length below shows that it wasn't added twice.
  await tap(page, '发布')
  const card = page.locator('article').filter({ hasText: '周五结班' })
  await card.waitFor()
  expect(notices).toHaveLength(before + 1)
  await screenshot(page, 'teacher-notices')

  await card.getByRole('button', { name: '编辑' }).tap()
  await page.getByRole('textbox', { name: '公告标题' }).fill('周四结班')
  await tap(page, '编辑')
  // A locator searches anew at each use, so `card` finds nothing once the title has changed, and
  // the notice needs a second one.
  const changed = page.locator('article').filter({ hasText: '周四结班' })
  await changed.tap()
  await page.getByRole('heading', { name: '公告详情' }).waitFor()
  await page.goBack()
  await changed.getByRole('button', { name: '删除' }).tap()
  await page.getByRole('dialog').getByRole('button', { name: '删除' }).tap()
  await changed.waitFor({ state: 'detached' })
  // Back to the number at the start: the new notice is gone, and no other went with it.
  expect(notices).toHaveLength(before)
}, 120_000)

test('each figure of the class teacher leads to what it counts', async ({ open, site }) => {
  const page = await open('/home/profile', { as: 'teacher' })
  await page.getByRole('tab', { name: '班主任' }).tap()
  const figure = (name: string) => page.locator('.info-panel li').filter({ hasText: name })
  // Waits for a digit, as the number may not be there yet when the panel appears; it is read only
  // once, right after this.
  await figure('学员').locator('strong', { hasText: /^\d/ }).waitFor()
  const students = await figure('学员').locator('strong').innerText()
  await figure('学员').getByRole('button').tap()
  await page.getByRole('tab', { name: '各班人数' }).tap()
  // Adds up the numbers of the single classes: 12 and 8 give 20. As long as no row is there it
  // gives 0, so the comparison has to be polled.
  const sum = async () =>
    (await page.locator('dl dd').allInnerTexts()).reduce((total, count) => total + Number(count), 0)
  await expect.poll(sum).toBe(Number(students))
  await page.goBack()
  await figure('到课率').getByRole('button').tap()
  await page.getByText('91.7%').first().waitFor()
  await screenshot(page, 'teacher-rates')
  await page.goBack()
  await figure('已结班').getByRole('button').tap()
  await page.getByText('都还没有结班').waitFor()
  await page.evaluate(() => (location.hash = '/center/teacher/lives'))
  // Takes the name from the site's own data, so the walk needs no change when that text does.
  await page.getByText(site.company.liveClasses.excel.name).first().waitFor()
  await screenshot(page, 'teacher-lives')
}, 120_000)
