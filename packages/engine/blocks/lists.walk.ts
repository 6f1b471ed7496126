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
