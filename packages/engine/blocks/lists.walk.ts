import { expect, test } from '~/local/walk/walk'

test('activities of all kinds in one list: a lost one is fetched later, filters ask anew, a row opens', async ({
  open,
  site,
}) => {
  const { exams, lives } = site.company
  const mend = site.fail('GET api/v1/exam/resource-pool/find-exams', { status: 500 })
  const page = await open('/business-home?id=AppActivity', { as: 'member' })
  const rows = page.locator('.e-list-page .cell')
  // The others are all there; what is missing can be asked for again below them.
  await page.getByText('重新加载').waitFor()
  expect(await rows.count()).toBe(8)
  mend()
  await page.getByText('重新加载').tap()
  await rows.filter({ hasText: exams.yearly.name }).waitFor()

  await page.getByRole('button', { name: '筛选' }).tap()
  await page.locator('.panel').getByRole('button', { name: '直播' }).tap()
  await page.locator('.panel').getByRole('button', { name: '确定' }).tap()
  await expect
    .poll(() =>
      rows
        .allInnerTexts()
        .then((texts) => texts.map((text) => text.includes(lives.robots.name) || text.includes(lives.strategy.name))),
    )
    .toEqual([true, true])
  await page.getByRole('tab', { name: '考试' }).tap()
  await rows.filter({ hasText: exams.safety.name }).tap()
  await page.waitForURL(new RegExp(`/activity/basic/exam/${exams.safety.id}`))
})

test('a home of many blocks draws what is near, and its lives can be subscribed to', async ({ open, site }) => {
  const page = await open('/business-home?id=learning-home', { as: 'member', lang: 'en' })
  await page.getByText('Applications').waitFor()
  await page.locator('.schedule').getByRole('tab').nth(1).scrollIntoViewIfNeeded()
  expect(site.log.some(({ path }) => path.includes('resource-pool/course/front'))).toBe(false)
  await page.locator('.schedule').getByRole('tab').nth(3).tap()
  await expect.poll(() => page.locator('.schedule').getByRole('button', { name: 'Subscribe' }).count()).toBe(1)
  await page.locator('.schedule').getByRole('button', { name: 'Subscribe' }).tap()
  await page.locator('.schedule').getByRole('button', { name: 'Unsubscribe' }).waitFor()
})

test('back from a course far down in a long list, all of which loads again: the place is kept', async ({
  open,
  site,
}) => {
  const page = await open('/rank', { as: 'member' })
  await page.route('**/resource-pool/course/front?**', (route) => {
    const query = new URL(route.request().url()).searchParams
    const [at, size] = [Number(query.get('page')), Number(query.get('pageSize'))]
    const { id } = site.company.courses.safety
    const items = Array.from({ length: size }, (_, n) => ({
      id,
      name: `第 ${(at - 1) * size + n + 1} 门课`,
      visits: 3,
    }))
    return route.fulfill({ json: { items, recordCount: 1000 } })
  })
  let asked = 0
  page.on('response', (answer) => void (/course\/front\?/.test(answer.url()) && asked++))
  await page.evaluate(() => void (location.hash = '/business-home?id=AppStudyList'))
  const row = page.getByRole('button', { name: '第 90 门课' })
  await expect
    .poll(
      async () => {
        await page
          .locator('.list-wrapper:visible')
          .first()
          .evaluate((element) => element.scrollTo(0, element.scrollHeight))
        return row.count()
      },
      { interval: 100, timeout: 30_000 },
    )
    .toBe(1)
  await row.scrollIntoViewIfNeeded()
  const place = await row.boundingBox()
  const pages = asked
  await row.tap()
  await page.waitForURL(/\/course\/detail\//, { timeout: 20_000 })

  asked = 0
  await page.goBack()
  await expect.poll(() => asked).toBeGreaterThanOrEqual(pages)
  await expect.poll(() => row.boundingBox()).toEqual(place)
})

test('an application whose code comes late opens nothing over the page that was chosen meanwhile', async ({ open }) => {
  const page = await open('/business-home?id=AppApplication', { as: 'teacher' })
  const loaded = page.waitForResponse(/\/applications\b/)
  await page.route(/\/applications\b/, async (route) => {
    await page.waitForURL(/home\/profile/)
    await route.continue()
  })
  await page.getByText('班级通知').tap()
  await page.locator('footer').getByRole('button', { name: '我的' }).tap()
  await loaded
  await page.waitForTimeout(1000) // It would have opened by now.
  expect(page.url()).toContain('/home/profile')
})
