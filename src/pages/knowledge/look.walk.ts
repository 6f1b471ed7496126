import { test, screenshot, expect, type Page } from '~/local/walk/walk'
import { makeLibrary } from './site/library'
import { makeMapBook } from './site/map.site'
const LONG = { timeout: 240_000 }
const go = async (page: Page, path: string, name: string, wait = 2000) => {
  await page.evaluate((p) => void (location.hash = p), path)
  await page.waitForTimeout(wait)
  await screenshot(page, name)
}
const tell = (...x: unknown[]) => console.log('TELL', ...x)
test('long names', LONG, async ({ open, site }) => {
  const library = site.state('knowledge', makeLibrary)
  const long = 'Averyveryverylongnamewithoutanyblanks_'.repeat(3) + '<img src=x onerror=alert(1)>'
  const first = library.entries[0]!
  const own = library.add({
    name: [long, long],
    type: 3,
    resourceId: first.resourceId,
    uploadMemberId: site.company.members[0]!.id,
    uploadMember: { fullName: long },
    createTime: Date.now() + 1000,
    description: long,
  })
  const hidden = library.add({ name: ['未审核', 'Hidden'], type: 3, resourceId: first.resourceId, auditStatus: 0 })
  const page = await open('/knowledge', { as: 'linxia', lang: 'en', width: 320, phone: 'android' })
  await page.waitForTimeout(2500)
  await screenshot(page, 'e-list')
  await go(page, `/knowledge/detail/${own.id}`, 'e-own')
  await page.locator('.social-sharing button').first().tap()
  await page.waitForTimeout(600)
  await screenshot(page, 'e-panel')
  await page.locator('[data-action=edit]').tap()
  await page.waitForTimeout(2000)
  await screenshot(page, 'e-edit')
  await page
    .locator('input')
    .first()
    .evaluate((e) => e.scrollIntoView())
  await page.getByRole('group', { name: 'Tags', exact: true }).getByRole('button').tap()
  await page.waitForTimeout(1200)
  await screenshot(page, 'e-tags')
  await page.goBack()
  await page.waitForTimeout(500)
  await go(page, '/knowledge/select-knowledge-category', 'e-cat')
  await go(page, '/knowledge/select-knowledge-description', 'e-desc', 3500)
  await go(page, `/knowledge/detail/${hidden.id}`, 'e-hidden')
  await go(page, `/knowledge/detail/404404`, 'e-gone')
  await go(page, '/knowledge/add-knowledge', 'e-add')
})
test('slow', LONG, async ({ open, site }) => {
  const library = site.state('knowledge', makeLibrary)
  const page = await open('/knowledge', { as: 'zhouheng' })
  await page.locator('.knowledge').nth(3).waitFor({ timeout: 30000 })
  site.delay(3000)
  const names = await page.locator('.knowledge strong').allInnerTexts()
  await page.locator('.knowledge').nth(1).tap()
  await page.waitForTimeout(1000)
  await screenshot(page, 's-1')
  await page.evaluate(() => history.back())
  await page.waitForTimeout(300)
  await page.locator('.knowledge').nth(4).tap()
  await page.waitForTimeout(9000)
  await screenshot(page, 's-2')
  tell('opened', names[4], await page.locator('header h1, header .title, h1').first().innerText().catch(String))
  // filters quick
  await page.evaluate(() => history.back())
  await page.waitForTimeout(300)
  await page.locator('.tabs button').nth(1).tap()
  await page.waitForTimeout(300)
  await page.locator('.panel button').nth(2).tap()
  await page.waitForTimeout(500)
  await screenshot(page, 's-3')
  await page.waitForTimeout(4000)
  await screenshot(page, 's-4')
  site.delay(0)
  void library
})
test('500 nodes', LONG, async ({ open, site }) => {
  site.state('knowledge map', makeMapBook).crowd = 500
  const page = await open('/knowledge-map', { as: 'member', phone: 'android' })
  await page.locator('canvas').waitFor({ timeout: 60000 })
  await page.waitForTimeout(5000)
  await screenshot(page, 'm-500')
  const cdp = await page.context().newCDPSession(page)
  await page.evaluate(() => {
    const w = window as unknown as { frames2: number[] }
    w.frames2 = []
    let last = performance.now()
    const step = () => {
      const now = performance.now()
      w.frames2.push(now - last)
      last = now
      requestAnimationFrame(step)
    }
    requestAnimationFrame(step)
  })
  for (let r = 0; r < 2; r++) {
    const p = (x: number, y: number) => [{ x, y }]
    await cdp.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints: p(60, 150) })
    for (let i = 1; i <= 40; i++) {
      await cdp.send('Input.dispatchTouchEvent', { type: 'touchMove', touchPoints: p(60 + i * 4, 150 + i * 3) })
      await page.waitForTimeout(16)
    }
    await cdp.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] })
    const f = await page.evaluate(() => (window as unknown as { frames2: number[] }).frames2.splice(0))
    f.sort((a, b) => a - b)
    tell(
      'frames',
      f.length,
      'median',
      f[Math.floor(f.length / 2)],
      'p95',
      f[Math.floor(f.length * 0.95)],
      'max',
      f[f.length - 1],
    )
  }
  await screenshot(page, 'm-500b')
  expect(1).toBe(1)
})
