/*
 * Walks members through the course page against the sample site: watching and coming back, tapping
 * early, reading in the phone's view, links to files, buying, moving between courses, and learning
 * on two devices. Pages are driven by taps, and results are read from the video element, the
 * simulated phone or the study book that the site keeps. Several walks bend the surroundings
 * first, with slow or failing answers, changed rules or a shifted clock, so the order of these
 * steps matters.
 */
import type {} from '~/local/phone/phone'
import { samplePassword } from '~/local/site/people'
import { expect, type Page, screenshot, type Site, test } from '~/local/walk/walk'
import { makeStudyBook } from '../shared/site/studyBook'

const addressOf = (site: Site, name: keyof Site['company']['courses']) =>
  `/study/course/detail/${site.company.courses[name].id}`
const time = (page: Page) => page.locator('video').evaluate((video: HTMLVideoElement) => video.currentTime)
const isPaused = (page: Page) => page.locator('video').evaluate((video: HTMLVideoElement) => video.paused)
const play = (page: Page) => page.locator('.prism-big-play-btn').tap()
/** Seconds that the bar under the player shows as watched. */
const shownAsWatched = (page: Page, length = 200) =>
  page.locator('#study-bar').evaluate((bar: HTMLCanvasElement, all) => {
    // One row of pixels is enough: each has four bytes, the last being its opacity, and a column
    // with any colour counts as watched. With 36 of 360 columns coloured and a length of 200, that
    // makes 20 seconds.
    const { data } = bar.getContext('2d')!.getImageData(0, 4, bar.width, 1)
    return (data.filter((value, n) => n % 4 === 3 && value > 0).length / bar.width) * all
  }, length)

test('from sign-in a member opens a course, watches, leaves, and goes on where they were', async ({ open, site }) => {
  const page = await open(`/login?redirect=${encodeURIComponent(addressOf(site, 'safety'))}`)
  await page.fill('[name=username]', 'linxia')
  await page.fill('[name=password]', samplePassword)
  await page.locator('.agreement label').tap()
  await page.locator('[type=submit]').tap()

  await play(page)
  await expect.poll(() => time(page), { timeout: 20_000 }).toBeGreaterThan(7)
  await page.locator('video').tap()
  await page.locator('.prism-play-btn').tap()
  await expect.poll(() => isPaused(page)).toBe(true)
  // The place where the video was paused; the checks after the file, after leaving and after
  // coming back measure against it.
  const left = await time(page)

  // A file beside the course lies over it: the video waits where it was.
  async function readFile(): Promise<void> {
    await page.getByText('上锁挂牌检查表').tap()
    await page.getByText('1 / 6').waitFor()
    await page.locator('#backView').tap()
  }
  await readFile()
  await expect.poll(() => time(page)).toBe(left)

  await page.locator('#backView').tap()
  // The page has to be gone before the book is read, as leaving is part of what is tested here.
  await expect.poll(() => page.locator('video').count()).toBe(0)

  const book = site.state('study', makeStudyBook)
  const member = site.company.members.find(({ name }) => name === 'linxia')!.id
  const section = book.courses.find(({ id }) => id === site.company.courses.safety.id)!.courseChapters[0]
    .courseChapterSections[0].id
  // A second of slack is left: paused at 7.6, the book must hold at least 6. The poll gives the
  // last commit time to arrive.
  await expect.poll(() => book.seconds(member, section)).toBeGreaterThanOrEqual(Math.floor(left) - 1)

  // Setting the hash moves within the running app, where `goto` after a blank page would start it
  // anew.
  await page.evaluate(
    (path) => {
      location.hash = path
    },
    addressOf(site, 'safety'),
  )
  await page.locator('video').waitFor()
  await expect.poll(() => time(page)).toBeGreaterThanOrEqual(Math.floor(left) - 1)
  expect(await shownAsWatched(page)).toBeGreaterThan(left - 3)
  await screenshot(page, 'course')
  await play(page)
  await expect.poll(() => time(page)).toBeGreaterThan(left + 1)
  // One that plays goes on afterwards.
  await readFile()
  await expect.poll(() => isPaused(page)).toBe(false)
})

test('a section tapped while the course is still asked about opens, not the one studied last', async ({
  open,
  site,
}) => {
  // This first visit leaves a section studied last, which the second one could wrongly open.
  const page = await open(addressOf(site, 'safety'), { as: 'member' })
  await page.locator('video').waitFor()
  // Without the blank page in between, the same address with its hash would not load the app
  // again.
  await page.goto('about:blank')
  // Answers now take a second, so the tap falls while the course is still being asked about.
  site.delay(1000)
  await page.goto(`${site.url}/#${addressOf(site, 'safety')}`)
  await page.getByText('消防器材怎么用').tap()
  await page.getByRole('heading', { name: '消防器材怎么用', level: 1 }).waitFor()
  site.delay(0)
  await play(page)
  await expect.poll(() => time(page), { timeout: 20_000 }).toBeGreaterThan(0)
  expect(await page.getByRole('heading', { level: 1 }).innerText()).toContain('消防器材怎么用')
})

test('a page read in the phone’s own view counts from its opening to its closing', async ({ open, site }) => {
  const book = site.state('study', makeStudyBook)
  const page = await open(addressOf(site, 'safety'), { as: 'qiaoan', phone: 'android' })
  await page.locator('.section-row').getByText('应急疏散路线').tap()
  // The video that stands first may have one already.
  const log = () => book.logs.find(({ sectionId }) => book.sectionOf(sectionId)?.name === '应急疏散路线')
  // The phone must have been told to open its view, and the book must have an entry, before time
  // can be moved.
  await expect.poll(() => page.evaluate(() => window.phone.calls.some(({ name }) => name === 'openWebView'))).toBe(true)
  await expect.poll(log).toBeTruthy()
  // Half a minute goes by for the service, which times it.
  log()!.seen -= 30_000
  // Calls the handler that the app has registered for the closing of the phone's view; the name
  // must match its spelling there.
  await page.evaluate(() => void window.mrlContainer!.handlers.colseNativePage!())
  await page.locator('.section-row.done').getByText('应急疏散路线').waitFor()
})

test('a link to a file leads past the order of the course no more than a tap does', async ({ open, site }) => {
  const course = site.state('study', makeStudyBook).courses.find(({ id }) => id === site.company.courses.lean.id)!
  // The link names the first file of the second chapter, while the first chapter is still to be
  // done. The page must give the reason and show another section instead.
  const { attachmentId } = course.courseChapters[1].courseChapterSections[0]
  const page = await open(`${addressOf(site, 'lean')}?attachmentId=${attachmentId}&startPosition=20`, { as: 'sunyue' })
  await page.getByText('请先完成前面章节的必修内容').waitFor()
  await page.getByRole('heading', { name: '一条装配线的早晨', level: 1 }).waitFor()
})

test('the button over the cover sells what has to be bought, and opens the rest once the price is known', async ({
  open,
  site,
  onTestFinished,
}) => {
  const page = await open(addressOf(site, 'drawing'), { as: 'madong' })
  const goOn = page.locator('.go')
  await page.getByText('立即购买').waitFor()
  await goOn.tap()
  await page.getByRole('dialog').getByText('选择购买方式').waitFor()

  // Finished before: nothing comes next, and the page still leads on.
  const mend = site.fail('GET api/v1/knowledge-operation/goods/price', { status: 500 })
  // Also lifts the failure when an expectation below throws, before `mend` is reached in the walk
  // itself.
  onTestFinished(mend)
  await page.goto('about:blank')
  await page.goto(`${site.url}/#${addressOf(site, 'machine')}`)
  await page.getByText('未能打开本节').waitFor()
  mend()
  // The same button that sold the course above now opens the section, since the price can be asked
  // for again.
  await goOn.tap()
  await page.locator('video').waitFor()
})

test('over the lecturer into another course and back: the tab and the place in the video are kept', async ({
  open,
  site,
}) => {
  const page = await open(addressOf(site, 'safety'), { as: 'fanglei', phone: 'android' })
  await page.waitForFunction(() => window.phone.player()?.duration)
  await page.evaluate(() => window.phone.player()!.video.play())
  // Five seconds are played before leaving, so that a video starting over at 0 would fail the last
  // check.
  await page.waitForFunction(() => window.phone.player()!.time > 5)
  const intro = page.getByRole('tab', { name: '简介' })
  await intro.tap()
  const lecturer = page.getByText('面授课程')
  await page.getByText('何明远').tap()
  await lecturer.waitFor()
  await page.getByText('精益生产入门').tap()
  await page.locator('.course-head').getByText('精益生产入门').waitFor()
  // Two steps back, from the second course to the lecturer and from there to the first course.
  await page.goBack()
  await lecturer.waitFor()
  await page.goBack()
  await page.locator('.course-head').getByText('车间安全生产必修课').waitFor()
  expect(await intro.getAttribute('aria-selected')).toBe('true')
  await expect.poll(() => page.evaluate(() => window.phone.player()?.time)).toBeGreaterThanOrEqual(5)
})

test('with one device at a time the first one stops; a video that nobody watches stops as well', async ({
  open,
  site,
}) => {
  site.rules.ANTI_BRUSH_COURSE_MECHANISM = { enableUnique: 1, appEnableAuti: '1', appPauseTime: 1 }
  const first = await open(addressOf(site, 'machine'), { as: 'linxia' })
  await play(first)
  await expect.poll(() => time(first), { timeout: 20_000 }).toBeGreaterThan(1)

  const second = await open(addressOf(site, 'machine'), { as: 'linxia' })
  await first.getByText('在本机学习').waitFor()
  // The player is taken away altogether, not just paused.
  expect(await first.locator('video').count()).toBe(0)

  await play(second)
  await expect.poll(() => time(second), { timeout: 20_000 }).toBeGreaterThan(1)
  await second.evaluate(() => {
    const { now } = Date
    // The old clock is kept in `now`: calling `Date.now()` inside the new one would call itself
    // without end. The page believes that 61 seconds have gone by, and the walk needn't wait for
    // them.
    Date.now = () => now() + 61_000
  })
  await expect.poll(() => isPaused(second)).toBe(true)
  await second.getByRole('dialog').getByRole('button').tap()
  // Answering the dialog is enough for the video to go on, without a tap on play.
  await expect.poll(() => isPaused(second)).toBe(false)

  // The member takes the phone up again.
  await first.getByText('在本机学习').tap()
  // The roles change: the second device now shows the offer that the first one had, and the first
  // may play again.
  await second.getByText('在本机学习').waitFor()
  await play(first)
  await expect.poll(() => isPaused(first)).toBe(false)
})
