/*
 * Drives the search in a browser against the local site, as a member. The first walk types a word
 * from the home, gets over one failed area, opens results and comes back. The second opens one
 * result from each of six areas by its name. The third speaks to the page and ends in the text
 * search with the word that was understood.
 */
import { expect, test } from '~/local/walk/walk'

test('every area is searched, one that can’t be reached says so, and a look at a result loses nothing', async ({
  open,
  site,
}) => {
  // The exam search answers 500, and the reload below has to succeed for the exam's name to
  // appear.
  site.fail('GET api/v1/aggregation/search/exam', { status: 500 }, 1)
  const page = await open('/', { as: 'member' })
  await page.locator('.home-header .search').tap()
  await page.getByRole('searchbox').fill('安全')
  await page.keyboard.press('Enter')
  await page.getByText('“考试”暂时无法搜索').waitFor()
  await page.getByRole('button', { name: '重新加载' }).tap()
  await page.getByText(site.company.exams.safety.name).waitFor()
  await page.getByText(site.company.knowledge.sound.name).tap()
  await expect.poll(() => page.url()).toContain('/knowledge/detail/')
  await page.goBack()
  await page.getByRole('tab', { name: '课程', exact: true }).tap()
  await page.getByText(site.company.courses.safety.name).last().tap()
  await expect.poll(() => page.url()).toContain('/course/detail/')
  // Counts the search requests in the site's log. The count taken on the course page must still
  // hold after going back, so results that are asked for again would fail the walk.
  const asked = () => site.log.filter(({ path }) => path.includes('aggregation/search')).length
  const before = asked()
  await page.goBack()
  // Waits until the search stands there again with its tab still chosen; counting earlier could
  // miss a late request.
  await page.getByRole('tab', { name: '课程', exact: true, selected: true }).waitFor()
  expect([await page.getByRole('searchbox').inputValue(), asked()]).toEqual(['安全', before])

  // From the home it begins afresh, and remembers.
  await page.goBack()
  await page.locator('.home-header .search').tap()
  await expect.poll(() => page.getByRole('searchbox').inputValue()).toBe('')
  await page.getByText('搜索历史').waitFor()
})

test('whatever was found opens its own page', async ({ open }) => {
  const page = await open('/fullSearch/all?id=1', { as: 'member' })
  for (const [name, address] of [
    ['直播课堂：报表提速', '/activity/gensee/'],
    ['扭矩扳手校准示范', '/knowledge/detail/'],
    ['微课大赛', '/match/detail/'],
    ['外出培训的差旅如何报销？', '/qDetails/'],
    ['装配钳工（中级）', '/paasrend/1675683069762457602'],
    ['设备点检教练', '/ai/coach/detail/'],
  ]) {
    await page.getByRole('searchbox').fill(name!)
    await page.keyboard.press('Enter')
    await page.getByText(name!, { exact: true }).last().tap()
    await expect.poll(() => page.url()).toContain(address)
    // Back to the same search page, where the next round fills the box anew.
    await page.goBack()
  }
})

test('spoken: the wake word greets, an answer is found, and goes on as text', async ({ open, site }) => {
  const page = await open('/fullSearch/all?id=2&isAwaken=1', { as: 'member', phone: 'android' })
  await page.getByText(/来啦|在呢|啥事儿|咋了/).waitFor()
  await page.evaluate(() =>
    (window as unknown as { phone: { say: (text: string) => void } }).phone.say('我想学安全课程'),
  )
  await page.getByText(site.company.courses.safety.name).waitFor()
  await page.getByRole('button', { name: '输入文字搜索' }).tap()
  // The sentence says 我想学安全课程; the site's dialogue takes 课程 as the kind and drops 我想 and 学, which
  // leaves 安全.
  await expect.poll(() => page.getByRole('searchbox').inputValue()).toBe('安全')
  await page.getByText(site.company.courses.safety.name).first().waitFor()
})
