import { expect, test } from '~/local/walk/walk'
import { makeCentreBook } from './site/centre.site'

test('"me" shows the pages that the company composed for the member’s roles, and the member’s own entries where there are none', async ({ open, site }) => {
  const book = site.state('centre', makeCentreBook)
  const layout = JSON.stringify({ renderList: [{ 1: { configName: 'AppQuickNav', extraParam: {} } }] })
  const own = (id: string, pageSort: number, identity: string[]) => ({ id, client: 2, layout, extraParam: JSON.stringify({ pageSort, identity, labelKey: id }) })
  book.pages = [own('主管页', 2, ['director']), own('学员页', 1, ['student']), own('讲师页', 3, ['lecturer'])]
  site.fail('GET api/v1/system/page-config/front/center', { status: 500 }, 1)
  const page = await open('/home/profile', { as: 'lecturer' })
  await page.getByRole('button', { name: '重新加载' }).tap()
  const tabs = page.getByRole('tab')
  await expect.poll(() => tabs.allInnerTexts()).toEqual(['学员页', '讲师页'])
  book.pages = []
  await page.reload()
  await page.getByText('退出登录').waitFor()
})

test('points are changed into credits once, however often the member taps', async ({ open, site }) => {
  const page = await open('/center/student/integral?type=3', { as: 'member' })
  await page.getByRole('button', { name: '增加' }).tap()
  site.delay(300)
  const button = page.getByRole('button', { name: '积分兑换' })
  await button.dblclick()
  await page.getByText('兑换成功').waitFor()
  expect([...site.state('centre', makeCentreBook).spent.values()]).toEqual([2])
  await page.getByText('2820').waitFor()
})

test('what the member has taken up is filtered from the page’s header', async ({ open }) => {
  const page = await open('/center/student/study', { as: 'member' })
  const rows = page.locator('.item')
  await rows.filter({ hasText: '已完成' }).first().waitFor()
  await page.getByRole('button', { name: '筛选' }).tap()
  await page.getByRole('radio', { name: '未开始' }).tap()
  await page.getByRole('dialog').getByRole('button', { name: '确定' }).tap()
  await expect.poll(() => rows.filter({ hasText: '已完成' }).count()).toBe(0)
  expect(await rows.filter({ hasText: '未开始' }).count()).toBeGreaterThan(0)
})

test('looked at', async ({ open, site }) => {
  const { centrePages } = await import('~/packages/center-components/site/centrePages')
  const { screenshot } = await import('~/local/walk/walk')
  const book = site.state('centre', makeCentreBook)
  const step = async (name: string, go: () => Promise<unknown>) => { try { await go() } catch (error) { console.log('STEP', name, String(error).slice(0, 400)) } finally { site.delay(0) } }
  const wait = (ms: number) => new Promise((end) => setTimeout(end, ms))
  await step('guest', async () => { const page = await open('/home/profile'); await wait(2500); await screenshot(page, 'guest'); console.log('GUEST', page.url()) })
  book.pages = centrePages()
  for (const [as, tabs, width, lang] of [['linxia', 1, 320, 'en'], ['zhouheng', 2, 375, 'zh_cn'], ['sunyue', 2, 320, 'en'], ['hemingyuan', 3, 320, 'en']] as const) {
    await step(as, async () => {
      const page = await open('/home/profile', { as, width, lang })
      await page.setViewportSize({ width, height: 2300 })
      for (let n = 0; n < tabs; n++) {
        if (tabs > 1) await page.getByRole('tab').nth(n).tap()
        await wait(2500)
        await screenshot(page, `role-${as}-${n}`)
      }
    })
  }
  await step('next member', async () => {
    const page = await open('/home/profile', { as: 'linxia' })
    await page.locator('.info-panel').waitFor(); await wait(1500)
    await page.evaluate(() => { location.hash = '/profile/setting' })
    await page.getByRole('button', { name: '退出登录' }).tap()
    await page.getByRole('dialog').getByRole('button', { name: '确定' }).tap()
    await page.fill('[name=username]', 'madong'); await page.fill('[name=password]', 'Starriver2024')
    await page.locator('.agreement label').tap()
    await page.locator('[type=submit]').tap()
    await page.waitForURL((url) => !url.hash.includes('login')); await wait(1500)
    site.delay(3000)
    await page.evaluate(() => { location.hash = '/home/profile' })
    await wait(700); await screenshot(page, 'next-1'); await wait(3500); await screenshot(page, 'next-2')
  })
  await step('back while saving', async () => {
    const page = await open('/profile/center/1', { as: 'linxia' })
    await wait(800)
    await page.evaluate(() => { location.hash = '/profile/setting' }); await wait(800)
    await page.evaluate(() => { location.hash = '/profile/summary' })
    await page.locator('textarea').fill('hello')
    site.delay(2500)
    await page.getByText('保存').or(page.locator('.ui-action')).first().tap()
    await wait(400); await page.goBack(); await wait(300); console.log('BACK', page.url()); await wait(3500); console.log('BACK LATER', page.url())
  })
  await step('points', async () => {
    const mend = ['GET api/v1/system/integral-result/front/mine', 'GET api/v1/system/integral-exchange/front/available'].map((path) => site.fail(path, { status: 500 }))
    const page = await open('/center/student/integral?type=3', { as: 'linxia' }); await wait(1500); await screenshot(page, 'points')
    mend.forEach((end) => end())
  })
  await step('person', async () => {
    const mend = ['GET api/v1/system/integral-result/other/grade', 'GET api/v1/course-study/course-study-progress/other/history-and-now-duration', 'GET api/v1/system/certificate-record/other/count'].map((path) => site.fail(path, { status: 500 }))
    const page = await open(`/center/personal-home-page/${site.company.members[2]!.id}`, { as: 'linxia', lang: 'en', width: 320 }); await wait(1500); await screenshot(page, 'person')
    mend.forEach((end) => end())
  })
  await step('study list', async () => {
    const end = site.fail('GET api/v1/course-study/course-front/member-company', { status: 500 })
    const page = await open('/business-home?id=AppStudyList', { as: 'linxia' }); await wait(1500)
    await page.locator('.filter-bar button').first().tap(); await wait(500); await screenshot(page, 'menu')
    end()
  })
}, 200_000)
