/*
 * Walks through the catalogue in a browser, against a site whose state each test can set and whose
 * requests it can make fail. Answers arrive at their own pace, so the steps wait for or poll what
 * should appear instead of reading it at once.
 */
import { expect, test } from '~/local/walk/walk'
import { makePositionAudits, makeShelf } from './site/catalogue.site'

test('hundreds of courses: filtered, scrolled, opened, and as they were left', async ({ open, site }) => {
  // Set before the page opens, since the list is built from this number when it is asked for.
  site.state('shelf', makeShelf).lessons = 500
  site.fail('GET api/v1/course-study/course-front/member-company', { status: 503 }, 1)
  const page = await open('/study/course/index', { as: 'member' })
  const rows = page.locator('.item')
  await rows.first().waitFor()
  // One request has failed: its filter says so, and the next try brings the categories.
  const panel = page.locator('.panel')
  await page.locator('.tabs button').nth(1).tap()
  await panel.getByRole('button', { name: '重新加载' }).tap()
  await panel.getByRole('button', { name: '生产', exact: true }).waitFor()
  await page.locator('.tabs button').nth(1).tap()
  site.fail('GET api/v1/course-study/course-front/course-info-progress', { status: 500 })
  await page.getByRole('button', { name: '全部类型' }).tap()
  await panel.getByRole('button', { name: site.company.topics.safety.name }).tap()
  // Polled, because the old rows may stand until the filtered answer arrives.
  await expect.poll(() => rows.filter({ hasText: site.company.courses.lean.name }).count()).toBe(0)
  // States that can't be asked leave the list standing; only rows near the screen are drawn, so the last one tells how far it is.
  for (const lesson of ['60', '120', '180', '240']) {
    // A topic leaves every fourth lesson, so number 60 itself may be missing. "60" becomes `微课
    // 6\d`, any of 60 to 69, and ten in a row hold at least two of the topic.
    const row = rows.filter({ hasText: new RegExp(`微课 ${lesson.slice(0, -1)}\\d`) }).first()
    await expect
      .poll(async () => {
        // `rows.last()` is looked up anew at each try: scrolling to it draws further rows, and the
        // next try starts from a later one.
        await rows.last().scrollIntoViewIfNeeded()
        return row.count()
      })
      .toBeGreaterThan(0)
  }
  const names = await rows.allInnerTexts()
  // The first line of a row's text is enough to find the same row again after coming back.
  const middle = rows.filter({ hasText: names[Math.floor(names.length / 2)]!.split('\n')[0] }).first()
  await middle.scrollIntoViewIfNeeded()
  const place = (await middle.boundingBox())!.y
  // Changing only the hash keeps the program loaded, without which no list could be kept alive.
  await page.evaluate(() => void (location.hash = '#/study/share-list'))
  await page.getByText('共享资源').first().waitFor()
  await page.goBack()
  // A row that isn't drawn counts as -999, far off its place, so the poll goes on.
  await expect.poll(async () => Math.abs(((await middle.boundingBox())?.y ?? -999) - place)).toBeLessThan(5)
})

test('courses and subjects stand as tabs where a footer names them', async ({ open, site }) => {
  const page = await open('/home/course', { as: 'member' })
  await page.getByRole('button', { name: site.company.courses.safety.name }).waitFor()
  await page.getByRole('navigation').getByRole('button', { name: '我的' }).waitFor()
  await page.evaluate(() => void (location.hash = '#/home/subject'))
  await page.getByRole('heading', { name: '专题' }).waitFor()
  expect(await page.getByRole('button', { name: '返回' }).count()).toBe(0)
})

test('whoever answers a position audit may look at what was learned, and says why it isn’t passed', async ({
  open,
  site,
}) => {
  // This is the very object in the site's state, so the decision sent by the page can be read from
  // it at the end.
  const [audit] = site.state('positionAudits', makePositionAudits)
  const page = await open(`/study/post-learning/audit/${audit!.id}`, { as: 'expert' })
  const refuse = page.getByRole('button', { name: '不通过', exact: true })
  await refuse.tap()
  await page.getByText('请写明不通过的原因').waitFor()
  await page.getByRole('textbox').fill('还差实操')
  await page.getByRole('button', { name: /必修/ }).first().tap()
  await page.waitForURL(/course\/detail/)
  await page.goBack()
  // The reason isn't typed again: it has to have outlasted the visit to the course.
  await refuse.tap()
  await page.getByRole('dialog').getByRole('button', { name: '不通过' }).tap()
  await refuse.first().waitFor({ state: 'detached' })
  expect(audit).toMatchObject({ status: 4, opinion: '还差实操' })
})
