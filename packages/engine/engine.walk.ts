import { expect, test } from '~/local/walk/walk'

test('back on a home with many blocks only those on the screen load again, and what stood stays when that fails', async ({
  open,
  site,
}) => {
  const ROWS = 24
  const renderList = Array.from({ length: ROWS }, (_, row) => ({
    [`${row}x${row}-0x3`]: { name: 'AppSmallBanner', h: 110, compAttr: {}, extraParam: { moduleUniqeId: `row${row}` } },
  }))
  site.fail('GET api/v1/system/canvas/AppSmallBanner', {
    status: 200,
    body: { id: 'AppSmallBanner', client: 2, layout: JSON.stringify({ renderList }) },
  })
  const page = await open('/business-home?id=AppSmallBanner', { as: 'linxia' })
  const asked = (from: number) =>
    new Set(
      site.log
        .slice(from)
        .flatMap(({ query }) =>
          String(query.moduleHomeConfigId).startsWith('row') ? [String(query.moduleHomeConfigId)] : [],
        ),
    ).size
  const list = page.locator('.list-wrapper', { has: page.locator('.cube-view') })
  await expect
    .poll(
      async () => {
        await list.evaluate((element) => {
          element.scrollTop += 200
        })
        return asked(0)
      },
      { interval: 250 },
    )
    .toBe(ROWS)

  await page.evaluate(() => {
    location.hash = '/home/profile'
  })
  await page.getByText('林夏').waitFor()
  const from = site.log.length
  const mend = site.fail('GET api/v1/system/home-advertisement', { status: 500 })
  await page.goBack()
  await expect.poll(() => asked(from)).toBeGreaterThan(0)
  await page.waitForTimeout(1500) // Whatever asks without being seen would have done so by now.
  expect(asked(from)).toBeLessThan(12)
  expect(await page.locator('.small-banner .picture').count()).toBeGreaterThanOrEqual(ROWS)
  mend()
  await list.evaluate((element) => {
    element.scrollTop = 0
  })
  await expect.poll(() => asked(from)).toBeGreaterThan(8)
})

// The sources as they stand are loaded by the browser itself, which keeps a lost script as lost.
test.skipIf(!process.env.APP_BUILT)('a block whose code got lost on the way can be tried again', async ({ open }) => {
  const page = await open('/home/profile', { as: 'linxia' })
  await page.getByText('林夏').waitFor()
  const code = /AppQuickNav[^/]*\.js/
  await page.route(code, (route) => route.abort())
  await page.evaluate(() => {
    location.hash = '/business-home?id=AppQuickNav'
  })
  await page.getByText('重新加载').waitFor()
  await page.unroute(code)
  await page.getByText('重新加载').tap()
  await page.locator('.quick-nav').waitFor()
})
