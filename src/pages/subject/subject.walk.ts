/*
 * Walks through subjects in a browser, as members of the sample company. The tests share the
 * site's books with the service: they write progress, refusals, links or goods straight into them
 * and then look at what the page makes of it. When a book is changed matters, since several tests
 * need the page to have loaded the older state first. Rows are found by their Chinese names, which
 * come from the plans of the subject book.
 */
import { expect, type Page, type Site, scrollTo, test } from '~/local/walk/walk'
import { makeStudyBook } from '@/pages/study/shared/site/studyBook'
import { makePayBook } from '~/local/site/payBook'
import { makeOpenedSections, makeSubjectBook } from './site/subjectBook'

/**
 * The books are keyed by member id, while `open` takes the account name. An unknown name throws
 * here.
 */
const memberOf = (site: Site, account: string) => site.company.members.find(({ name }) => name === account)!.id
/**
 * Matches part of the text, so a name has to occur in one row alone before it can be tapped.
 */
const row = (page: Page, name: string) => page.locator('[data-section]').filter({ hasText: name })

/**
 * Finishes a course without playing it, by marking each of its sections in the book. A page
 * already open learns of it only when it asks the service again.
 */
function finishCourse(site: Site, account: string, courseId: string): void {
  const book = site.state('study', makeStudyBook)
  const sections = book.courses
    .find(({ id }) => id === courseId)!
    .courseChapters.flatMap(({ courseChapterSections }) => courseChapterSections)
  for (const { id } of sections) book.studyOf(memberOf(site, account), id).finishStatus = 2
}

test('from the home through a subject in order, into a course and back: the state is fresh, the place kept', async ({
  open,
  site,
}) => {
  const page = await open('/home', { as: 'linxia' })
  const entry = page.locator('.home-section').getByText('新员工成长地图')
  await scrollTo(page, entry)
  await entry.tap()
  // The welcome course before it in the same ordered chapter is required and not finished yet.
  await row(page, '车间安全生产必修课').tap()
  await page.getByText('请先完成前面的必修内容').waitFor()
  await page.getByRole('button', { name: '确定' }).tap()
  // First in its chapter, so only the order of the chapters can lock it; hence the other message.
  await row(page, '安全生产知识考试').tap()
  await page.getByText('请先完成前一章节的必修内容').waitFor()
  await page.getByRole('button', { name: '确定' }).tap()

  // Chosen by what it holds, as the page that led here may have a `.page-view` too.
  const body = page.locator('.page-view').filter({ has: page.locator('.subject-view') })
  await body.evaluate((view) => (view.scrollTop = 120))
  await row(page, '新员工入职指引').tap()
  await page.locator('.course-head').waitFor()
  // The subject's other sections stand here too, under the same order; one opens in place of the other.
  const catalogue = page.locator('.subject-catalog')
  const openCatalogue = () => page.getByRole('button', { name: '专题目录' }).tap()
  await openCatalogue()
  await catalogue.locator('[data-section]').filter({ hasText: '车间安全生产必修课' }).tap()
  await page.getByText('请先完成前面的必修内容').waitFor()
  await page.getByRole('button', { name: '确定' }).tap()
  await page.getByRole('button', { name: '关闭' }).tap()
  finishCourse(site, 'linxia', site.company.courses.welcome.id)
  await openCatalogue()
  await catalogue.locator('[data-section]').filter({ hasText: '园区地图和班车' }).tap()
  await catalogue.waitFor({ state: 'hidden' })
  await openCatalogue()
  // Opening the link was enough to finish it.
  await catalogue.locator('[data-section]').filter({ hasText: '园区地图和班车' }).getByText('已完成').waitFor()
  await catalogue.locator('[data-section]').filter({ hasText: '车间安全生产必修课' }).tap()
  await page.locator('.course-head').getByText('车间安全生产必修课').waitFor()
  await catalogue.waitFor({ state: 'hidden' })
  // Slow answers from here on: the place must be kept while the fresh state is still under way.
  site.delay(300)
  // One step leads back to the subject, because the second course took the place of the first.
  await page.locator('#backView').tap()
  await row(page, '新员工入职指引').getByText('已完成').waitFor()
  expect(await body.evaluate((view) => view.scrollTop)).toBe(120)

  // A rating stands after the next visit elsewhere too.
  const average = page.locator('.rating b')
  await page.locator('.rate').tap()
  await page.getByRole('dialog').getByRole('slider').tap()
  await page.getByRole('button', { name: '提交' }).tap()
  // 9.2 is what a subject without ratings shows. The new average arrives with an answer, so it is
  // polled for.
  await expect.poll(() => average.innerText()).not.toBe('9.2')
  const rated = await average.innerText()
  await page.getByText('专题相册').tap()
  await average.waitFor({ state: 'hidden' })
  await page.goBack()
  await average.waitFor()
  // Longer than the delay of 300 set above, so that a late answer with an older average would have
  // shown itself by now.
  await page.waitForTimeout(800)
  expect(await average.innerText()).toBe(rated)

  // Another subject was on screen meanwhile; this one comes back as itself.
  await page.evaluate((id) => void (location.hash = `/study/subject/detail/${id}`), site.company.subjects.foreman.id)
  // Neither this subject nor its chapters are in order, so even the last section opens at once.
  await row(page, '数控车床操作教练').tap()
  await page.getByRole('tab', { name: '教练项目' }).waitFor()
  await page.goBack()
  await row(page, '跨部门沟通的艺术').waitFor()
  await page.locator('#backView:visible').tap()
  await row(page, '新员工入职指引').getByText('已完成').waitFor()
  // A link names one of its courses: that opens, though the subject stands already.
  await page.evaluate(
    (to) => void (location.hash = to),
    `/study/subject/detail/${site.company.subjects.newcomer.id}?courseId=${site.company.courses.welcome.id}`,
  )
  await page.locator('.course-head').getByText('新员工入职指引').waitFor()
})

test('what was finished on another device opens the next section at the second tap', async ({ open, site }) => {
  const page = await open(`/study/subject/detail/${site.company.subjects.newcomer.id}`, { as: 'madong' })
  // The page must have its state before the course is finished; otherwise the first tap would not
  // be refused.
  await row(page, '园区地图和班车').waitFor()
  finishCourse(site, 'madong', site.company.courses.welcome.id)
  await row(page, '园区地图和班车').tap()
  await page.getByText('请先完成前面的必修内容').waitFor()
  // The refused tap has made the page ask again: the mark appears while the message is still open.
  await row(page, '新员工入职指引').getByText('已完成').waitFor()
  await page.getByRole('button', { name: '确定' }).tap()
  // The wait for the new tab starts together with the tap, or the event could be missed.
  const [tab] = await Promise.all([page.context().waitForEvent('page'), row(page, '园区地图和班车').tap()])
  await tab.close()
})

test('a learning map of sixty sections leads to the next open one', async ({ open, site }) => {
  const [member, opened] = [memberOf(site, 'linxia'), site.state('openedSections', makeOpenedSections)]
  // Index 2 is the digital subject, the third key of the plans. Its optional sections are left out
  // of the count.
  const steps = site
    .state('subjects', makeSubjectBook)
    .subjects[2]!.subjectChapters.flatMap(({ courseChapterSections }) => courseChapterSections)
    .filter(({ required }) => required === 1)
  expect(steps).toHaveLength(60)
  // Member and section, joined by one space, as the study service writes them. With twenty done,
  // the twenty-first is next.
  for (const { id } of steps.slice(0, 20)) opened.add(`${member} ${id}`)

  const { length: before } = site.log
  const page = await open(`/study/subject/detail/${site.company.subjects.digital.id}`, { as: 'linxia' })
  const next = page.locator('[data-next]')
  await expect.poll(() => next.getAttribute('aria-label')).toBe('班次对比')
  // The page that has led here has asked already.
  expect(site.log.slice(before).filter(({ path }) => path.includes('subject/front/detail'))).toHaveLength(1)
  const placeOf = () => next.evaluate((block) => Math.round(block.getBoundingClientRect().top))
  // Two readings 200 ms apart must both lie between 150 and 500, so a block that is merely
  // scrolling past does not pass.
  await expect
    .poll(
      async () =>
        [await placeOf(), await new Promise((done) => setTimeout(done, 200)).then(placeOf)].every(
          (top) => top > 150 && top < 500,
        ),
      { timeout: 8000 },
    )
    .toBe(true)

  // What is optional lies on the planet of its chapter.
  await page.getByRole('button', { name: '会说话的设备' }).tap()
  await row(page, '传感器小史').waitFor()
  await page.goBack()
  await row(page, '传感器小史').waitFor({ state: 'detached' })

  const [tab] = await Promise.all([page.context().waitForEvent('page'), next.tap()])
  await tab.getByText('三分钟读完').waitFor()
  await tab.close()
  // A locked one stays closed.
  await page.getByRole('button', { name: '节拍怎么算' }).evaluate((block: HTMLElement) => block.click())
  // There is no event for a tab that does not open, so the test gives it half a second to appear.
  await page.waitForTimeout(500)
  expect(page.context().pages()).toHaveLength(1)
})

test('a subject that is a link, or may not be studied, leaves the member where they came from', async ({
  open,
  site,
}) => {
  // Index 1 is foreman. `refusal` and `url` are set on this very object later, between the visits.
  const subject = site.state('subjects', makeSubjectBook).subjects[1]!
  const page = await open('/rank', { as: 'xuqing' })
  await page.getByText('本月').waitFor()
  // Changing the hash keeps the app running, with the ranking page behind it to return to.
  const visit = () => page.evaluate((id) => void (location.hash = `/study/subject/detail/${id}`), subject.id)
  const isBack = () => expect.poll(() => new URL(page.url()).hash).toBe('#/rank')

  subject.refusal = '2'
  await visit()
  await page.getByRole('heading', { name: '学习时长已用完' }).waitFor()
  await page.getByRole('button', { name: '我知道了' }).tap()
  await isBack()

  // Both would otherwise hold at once, and this part is about the link alone.
  subject.refusal = undefined
  subject.url = `${site.url}/api/v1/course-study/sample-page/link`
  const [tab] = await Promise.all([page.context().waitForEvent('page'), visit()])
  await tab.getByText('应急疏散路线').first().waitFor()
  await isBack()

  // Its answer comes after the member has gone back by themselves: nothing opens any more.
  site.delay(2000)
  const { length } = page.context().pages()
  await visit()
  await page.locator('#backView:visible').tap()
  // Twice the delay, so the answer has come by the time the tabs are counted.
  await page.waitForTimeout(4000)
  await isBack()
  expect(page.context().pages()).toHaveLength(length)
})

test('a subject that is sold lets a member try a course of it, and sells when that ends', async ({ open, site }) => {
  const { newcomer } = site.company.subjects
  const tips = [{ payType: 1 as const, coin: 5000, discountCoin: 5000 }]
  const { goods } = site.state('payBook', makePayBook)
  const others = goods.filter(({ id }) => id !== newcomer.id)
  const sold = { ...newcomer, goodsType: 3 as const, tips }
  // Added to the shared array itself; a new array would not reach the book.
  goods.push(sold)
  const { logs, registered } = site.state('study', makeStudyBook)
  const { length } = logs
  registered.add(`${memberOf(site, 'madong')} ${site.company.courses.welcome.id}`)
  const page = await open(`/study/subject/detail/${newcomer.id}`, { as: 'madong' })
  await row(page, '新员工入职指引').getByText('试看').waitFor()
  await row(page, '新员工入职指引').tap()
  await page.locator('.prism-big-play-btn').tap()
  const video = page.locator('video')
  // Until it runs, it still goes to where it begins.
  await expect.poll(() => video.evaluate(({ currentTime }: HTMLVideoElement) => currentTime)).toBeGreaterThan(1)
  // Two seconds before the end of the 200 that the plan gives this section.
  await video.evaluate((playing: HTMLVideoElement) => void (playing.currentTime = 198))
  await page.getByRole('dialog').getByText('选择购买方式').waitFor()
  expect(logs).toHaveLength(length)
  // From the purchase on it counts.
  goods.splice(0, goods.length, ...others)
  await page.getByRole('button', { name: '暂不购买' }).tap()
  await page.getByText('星河手册').tap()
  // Exactly one more than before the visit, so the trial itself has left no entry.
  await expect.poll(() => logs.length).toBe(length + 1)

  // One that is a link is for sale, too.
  goods.push(sold)
  site.state('subjects', makeSubjectBook).subjects[0]!.url = `${site.url}/api/v1/course-study/sample-page/link`
  // A new address that differs only in its hash does not reload the page. Leaving first makes the
  // app start afresh.
  await page.goto('about:blank')
  await page.goto(`${site.url}/#/study/subject/detail/${newcomer.id}`)
  await page.getByRole('button', { name: '立即购买' }).waitFor()
})
