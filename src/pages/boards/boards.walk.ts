/*
 * Walks through the boards in a browser. The first test takes every way in that a director has, by
 * the list, the personal page, a link and a reload, and scrolls to the end so that the widgets
 * draw. The second makes answers slow to see that a late one doesn't replace the last choice,
 * reads and taps a chart, and sees a member without boards turned away.
 */
import { expect, type Page, screenshot, test } from '~/local/walk/walk'

/** Down the page as a member goes: each widget draws when it comes near. */
async function readAll(page: Page): Promise<void> {
  const view = page.locator('.page-view')
  for (let isEnd = false; !isEnd;) {
    // Widgets that have just come near need a moment to show their spinners; counted at once,
    // there might be none yet.
    await page.waitForTimeout(250)
    await expect.poll(() => page.locator('.board .ui-spinner').count(), { timeout: 15_000 }).toBe(0)
    isEnd = await view.evaluate((element) => {
      const before = element.scrollTop
      // Steps are 60 pixels shorter than the view, so they overlap. When `scrollTop` no longer
      // changes, the end is reached.
      element.scrollTop += element.clientHeight - 60
      return element.scrollTop === before
    })
  }
}

test('both boards open from "me" and from their list, by a link and after a reload, with all their widgets', async ({
  open,
}) => {
  const page = await open('/dashList', { as: 'director' })
  await page.getByRole('button', { name: '团队学习看板' }).tap()
  // The title may be a heading or plain text; `first` is needed because both may match, and a wait
  // takes just one element.
  await page.getByRole('heading', { name: '学习人数' }).or(page.getByText('学习人数')).first().waitFor()
  await readAll(page)
  expect(await page.getByText('页面加载失败').count()).toBe(0)
  await page.reload()
  await page.getByRole('heading', { name: '团队学习看板' }).waitFor()
  await page.goBack()
  await page.getByRole('button', { name: '培训质量看板' }).tap()
  await page.getByRole('heading', { name: '培训质量看板' }).waitFor()
  await readAll(page)

  const me = await open('/business-home?id=AppStudentInfoPanel', { as: 'director' })
  await me.getByRole('button', { name: '数据看板' }).tap()
  await me.getByRole('button', { name: '培训质量看板' }).tap()
  await me.getByRole('heading', { name: '培训质量看板' }).waitFor()

  const english = await open('/dashIndex/team', { as: 'director', lang: 'en', width: 320 })
  await english.getByRole('heading', { name: 'Team study' }).waitFor()
  await screenshot(english, 'board')
  await readAll(english)
})

test('quick changes of boards and tabs show only what was chosen last; strangers are refused', async ({
  open,
  site,
}) => {
  const page = await open('/dashIndex/team', { as: 'director' })
  const card = page.getByRole('region', { name: '热门学习' })
  // The card isn't there until the page has come near it, so each poll scrolls 300 further and
  // counts again.
  await expect
    .poll(async () => {
      await page.locator('.page-view').evaluate((element) => (element.scrollTop += 300))
      return card.count()
    })
    .toBe(1)
  await card.scrollIntoViewIfNeeded()
  await card.getByText('车间安全生产必修课').waitFor()
  // With 400 ms for an answer, that for the exams is still on its way when the next tab is tapped.
  site.delay(400)
  await card.getByRole('tab', { name: '考试' }).tap()
  await card.getByRole('tab', { name: '专题' }).tap()
  await card.getByText('新员工成长地图').waitFor()
  expect(await card.getByText('安全生产知识考试').count()).toBe(0)
  site.delay(0)

  // Who can't see a chart hears its figures, and a tap tells them to everybody.
  const people = page.getByRole('region', { name: '登录人群' })
  await expect
    .poll(async () => {
      await page.locator('.page-view').evaluate((element) => (element.scrollTop += 300))
      return people.count()
    })
    .toBe(1)
  await people.scrollIntoViewIfNeeded()
  const pie = people.getByRole('img', { name: /^男 \d+, 女 \d+$/ })
  await pie.locator('svg').waitFor()
  const { width, height } = (await pie.boundingBox())!
  await expect
    .poll(async () => {
      // The pie's centre is at 28 % of the width and half the height. 20 to the right and 10 up is
      // past the hole and inside the first slice, which starts at the top and runs clockwise.
      await pie.tap({ position: { x: width * 0.28 + 20, y: height / 2 - 10 } })
      return people.getByText(/^男: \d+ \(/).count()
    })
    .toBe(1)

  const stranger = await open('/dashIndex/team', { as: 'linxia' })
  await stranger.getByText('您没有查看这个数据看板的权限').waitFor()
  await stranger.evaluate(() => void (location.hash = '#/dashList'))
  await stranger.getByText('暂无可查看的数据看板').waitFor()
})
