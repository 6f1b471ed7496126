/*
 * Walks through what stands around the home: its footer, notices, last course and what is left of
 * the member before. The app runs against the local site, whose answers are made to fail or are
 * replaced where a test needs it. Several tests wait for something visible before they count,
 * since a count doesn't wait by itself.
 */
import { signIn, signOut } from '~/local/walk/members'
import { expect, test, type Page } from '~/local/walk/walk'

const tabs = (page: Page) => page.locator('.foot-tabs nav button').allInnerTexts()

test('the next start shows the last home at once, also on a tab, while the server is still silent', async ({
  open,
}) => {
  const page = await open('/home/profile', { as: 'linxia' })
  const ranking = page.getByRole('button', { name: '排行' })
  await ranking.waitFor()
  // Not the site's own silence: that takes up the connections by which the app's files come.
  await page.route(/api\/v1/, () => undefined)
  // From here on requests to the server stay without an answer, so the ranking tab can come only
  // from the home that was kept.
  await page.reload()
  await ranking.waitFor()
})

test('a home that can’t be loaded says so and comes at the second try', async ({ open, site }) => {
  // Without the rules the frame's load fails as a whole, even if the home's record arrives. The
  // failure lasts until `mend` is called.
  const mend = site.fail('GET api/v1/system/rule-config/getkeys', { status: 500 })
  const page = await open('/home', { as: 'linxia' })
  await page.getByText('重新加载').waitFor()
  // These are the two first tabs, which stand there until a home has been loaded; the third comes
  // with the site's own record.
  expect(await tabs(page)).toHaveLength(2)
  mend()
  await page.getByText('重新加载').tap()
  await page.getByText('大家都在学').waitFor()
  expect(await tabs(page)).toHaveLength(3)
})

test('a home without a footer of its own still leads to the member’s pages', async ({ open, site }) => {
  const [{ id, organizationId, name }] = site.company.homes
  // The record lacks `homeBottomNav`, so the store is given an empty list, and the button to the
  // member's page must be there all the same.
  const mend = site.fail('GET api/v1/system/home-config/id', { status: 200, body: { id, organizationId, name } })
  const page = await open('/home', { as: 'linxia' })
  await page.getByText('大家都在学').waitFor()
  await page.getByRole('button', { name: '我的' }).tap()
  await page.getByText('林夏').waitFor()
  mend()
})

test('a notice waits for the member at home, once', async ({ open, site }) => {
  const page = await open('/', { as: 'xuqing' })
  const notice = page.getByRole('dialog').filter({ hasText: '学堂升级通知' })
  // The medals are asked for once the notices are over.
  const asked = () => site.log.filter(({ path }) => path.includes('find-obtained-medals')).length
  // The wait is set up together with the tap; begun afterwards, it could miss a quick answer.
  await Promise.all([page.waitForResponse(/find-obtained-medals/), notice.getByRole('button', { name: '关闭' }).tap()])
  const before = asked()
  await page.reload()
  // One more request for the medals shows that the start has got past the notices. Only then does
  // a count of 0 mean that the notice stayed away, rather than that it was still to come.
  await expect.poll(asked, { timeout: 30_000 }).toBe(before + 1)
  expect(await notice.count()).toBe(0)
})

// Without a reload whatever is held in memory lives on, so the first member's name would show up
// here if signing out left it behind.
test('who signs in next sees nothing of the member before, without a reload', async ({ open }) => {
  const page = await open('/home/profile', { as: 'linxia' })
  await page.getByText('林夏').waitFor()
  await signOut(page)
  await signIn(page, 'zhouheng')
  await page.getByText('本周推荐').waitFor()
  await page.getByRole('button', { name: '我的' }).tap()
  await page.getByText('周衡').waitFor()
  expect(await page.getByText('林夏').count()).toBe(0)
})

test('behind the last course, taken up from the home’s bar, stand all courses', async ({ open, site }) => {
  site.rules.HOME_FLOAT_WINDOW = { switchOpen: 1 }
  const page = await open('/home', { as: 'linxia' })
  const pathIs = (path: string) => expect.poll(() => page.url()).toContain(path)
  await page.locator('.home-fixed-pop .course').tap()
  await page.getByRole('button', { name: '学习规则' }).tap()
  await page.getByRole('dialog').waitFor()
  // What covers the course closes first.
  await page.goBack()
  await page.getByRole('dialog').waitFor({ state: 'hidden' })
  await pathIs('/study/course/detail/')
  await page.goBack()
  await pathIs('/study/course/index')
  // Another course is the last one by now.
  const items = [{ courseId: '7', courseInfo: { name: '钳工入门', businessType: 0 } }]
  // The bar has to ask again on the way back; what it showed before would still name the old
  // course.
  site.fail('GET api/v1/course-study/course-study-progress/personCourse-list', { status: 200, body: { items } })
  await page.goBack()
  await pathIs('/home')
  await page.locator('.home-fixed-pop').getByText('钳工入门').waitFor()
  // It covers no round button.
  await page.evaluate(() => void (location.hash = '#/home/ask'))
  await page.getByRole('button', { name: '发布内容' }).tap()
  await page.getByRole('dialog').waitFor()
})
