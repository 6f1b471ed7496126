/*
 * Walks through the page in a browser as two members: one chooses interests and columns and later
 * adds another interest, the other goes through the first questions about the profile. Each step
 * relies on the state the steps before it left on the site, so their order matters.
 */
import { expect, test } from '~/local/walk/walk'

test('a newcomer chooses interests, is told when that fails, and gets recommendations for them; what needs a computer says so', async ({
  open,
  site,
}) => {
  const page = await open('/home/recommend', { as: 'linxia' })
  const save = page.getByRole('button', { name: '保存' })
  await page.getByRole('button', { name: '精益' }).first().tap()
  const mend = site.fail('POST api/v1/aggregation/recommend/topic', { status: 500 })
  // The wait starts together with the tap, so a quick answer can't slip past it.
  await Promise.all([page.waitForResponse((answer) => answer.status() === 500), save.tap()])
  await page.locator('.ui-toast').waitFor()
  // A failed save must leave the choice standing, so that the second tap on save sends it again.
  expect(await page.getByText('已选（1）').count()).toBe(1)
  mend()
  await save.tap()
  await page.getByRole('button', { name: '专题' }).tap()
  await save.tap()
  await page.getByRole('tab', { name: '专题' }).waitFor()
  const titles = page.locator('article strong')
  // `allInnerTexts` doesn't wait by itself and would give an empty list before the rows are there.
  await titles.first().waitFor()
  const forLean = await titles.allInnerTexts()
  expect(forLean[0]).toBe('新员工入职指引')

  // Other interests, other recommendations: what stood goes.
  await page.getByRole('button', { name: '栏目与兴趣' }).tap()
  await page.getByRole('button', { name: '选择兴趣' }).tap()
  await page.getByRole('button', { name: '安全' }).first().tap()
  await save.tap()
  await page.getByRole('heading', { name: '我的兴趣' }).waitFor()
  await save.tap()
  // One more interest lets more rows through, and they arrive some time after the save, hence the
  // polling.
  await expect.poll(async () => (await titles.allInnerTexts()).length).toBeGreaterThan(forLean.length)

  await page.getByRole('tab', { name: '专题' }).tap()
  await page.getByRole('button', { name: '走进数字化工厂' }).tap()
  await page.getByText('该资源只支持在PC端学习').waitFor()
})

test('a new member looks through their profile once, and follows topics there', async ({ open, site }) => {
  const member = site.company.members[5]!
  // Set before the page opens, because this value decides whether the questions come up.
  member.initSetting = 0
  const page = await open('/home', { as: member.name })
  await page.getByRole('button', { name: '下一步' }).tap({ timeout: 30_000 })
  await page.getByRole('button', { name: '# 质量' }).tap()
  await page.getByRole('button', { name: '完成' }).tap()
  await page.getByText('完善您的资料').waitFor({ state: 'detached' })
  await expect.poll(() => member.initSetting).toBe(1)
  await expect.poll(() => page.getByRole('heading', { name: '您关注哪些话题？' }).count()).toBe(0)
})
