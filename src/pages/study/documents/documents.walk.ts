/*
 * Drives the document pages and a whole course in a browser, and compares what is on screen with
 * the book, the study record on the side of the site. The first test follows one document through
 * turning pages, losing the network, zooming and reading by scroll. The second goes through the
 * sections of one course: `choose` opens a section, `read` and `play` build on it and then wait
 * for the book to call the section finished. It also changes the rule and the logs in that book
 * directly, so its steps depend on their order.
 */
import { makeStudyBook } from '../shared/site/studyBook'
import type { Locator } from 'playwright-core'
import { expect, test, type Page } from '~/local/walk/walk'

/** Dark pixels on the drawn page: text that silently disappeared leaves too few. */
const ink = (page: Page) =>
  page.evaluate(() => {
    // A canvas that is missing or has no width yet gives an empty list and so a count of 0, which
    // lets a poll go on instead of failing.
    const canvas = document.querySelector('canvas')
    // Only the band from 10% to 60% of the height is read, over the full width.
    const data = canvas?.width
      ? canvas.getContext('2d')!.getImageData(0, canvas.height * 0.1, canvas.width, canvas.height * 0.5).data
      : []
    let dark = 0
    // Four bytes make one pixel, and the fourth, its opacity, is left out of the sum. A grey of 99
    // gives 297 and counts as dark, a grey of 100 gives 300 and doesn't.
    for (let at = 0; at < data.length; at += 4) if (data[at] + data[at + 1] + data[at + 2] < 300) dark++
    return dark
  })

/**
 * Pinches with two fingers through the DevTools protocol and returns the scale of the visual
 * viewport, where 1 means not zoomed.
 */
async function zoom(page: Page): Promise<number> {
  const session = await page.context().newCDPSession(page)
  const touch = (type: string, way: number) =>
    session.send('Input.dispatchTouchEvent', {
      type: type as 'touchMove',
      touchPoints:
        type === 'touchEnd'
          ? []
          : [
              { x: 187 - way, y: 400, id: 0 },
              { x: 187 + way, y: 400, id: 1 },
            ],
    })
  // `way` is half the distance between the fingers, around x = 187: they start 60 pixels apart and
  // end 300 apart, in steps small enough to pass for a movement.
  await touch('touchStart', 30)
  for (let way = 40; way <= 150; way += 10) await touch('touchMove', way)
  // The end of a touch lists no fingers, so the 0 is not used.
  await touch('touchEnd', 0)
  return page.evaluate(() => window.visualViewport!.scale)
}

test('a document with Chinese text in a font that it lacks reads by scroll and by page, zooms, and counts its time', async ({
  open,
  site,
}) => {
  const book = site.state('study', makeStudyBook)
  const member = site.company.members.find(({ name }) => name === 'linxia')!
  const section = book.courses
    .flatMap(({ courseChapters }) => courseChapters)
    .flatMap(({ courseChapterSections }) => courseChapterSections)
    .find(({ sectionType }) => sectionType === 1)!
  // The Chinese name has to be encoded to stand in the path. The id at the end is that of the
  // section, under which the seconds are looked up below.
  const address = `/study/CoursePDF/${section.resourceId}/${encodeURIComponent('手册')}?isCloud=1&attachmentId=${section.attachmentId}&needCommitProgress=true&id=${section.id}`

  // The files of sections stand once somebody has asked the study service.
  await fetch(`${site.url}/api/v1/course-study/course-rule`, {
    headers: { Authorization: `Bearer__${site.signIn('linxia').access_token}` },
  })
  const page = await open(address, { as: 'linxia' })
  await expect.poll(() => ink(page), { timeout: 20_000 }).toBeGreaterThan(2000)
  await page.getByText('1 / 6').waitFor()
  await page.getByRole('button', { name: '下一页' }).tap()
  await page.getByText('2 / 6').waitFor()
  // In a tunnel whoever reads reads on.
  await page.context().setOffline(true)
  // Page 3 has to come from what the browser already holds, as no request gets through here.
  await page.getByRole('button', { name: '下一页' }).tap()
  await page.getByText('3 / 6').waitFor()
  await page.context().setOffline(false)
  expect(await zoom(page)).toBeGreaterThan(1.3)

  // The switch is stored per member, so the key begins with the member's id and must keep its
  // exact spelling. After the reload the six pages are expected in the document together, with no
  // button to turn them.
  await page.evaluate((id) => localStorage.setItem(`${id}_S_AllOW_DOCUMENT_PREVIEW`, '1'), member.id)
  await page.reload()
  await expect.poll(() => page.locator('.page-pdf .page').count(), { timeout: 20_000 }).toBe(6)
  await expect.poll(() => ink(page), { timeout: 20_000 }).toBeGreaterThan(2000)
  await expect.poll(() => book.seconds(member.id, section.id), { timeout: 20_000 }).toBeGreaterThan(5)
})

test(
  'one course has a section of every kind: each opens, counts, and is finished when its rule says so',
  { timeout: 180_000 },
  async ({ open, site }) => {
    const book = site.state('study', makeStudyBook)
    // Two seconds of a medium are enough.
    Object.assign(book.rule.processRule!, { videoCompletionRule: 1 })
    const { id: member } = site.company.members.find(({ name }) => name === 'linxia')!
    const { id, courseChapters } = book.courses.find((course) => course.id === site.company.courses.safety.id)!
    const sections = courseChapters.flatMap(({ courseChapterSections }) => courseChapterSections)
    const page = await open(`/study/course/detail/${id}`, { as: 'linxia' })
    // Asks the book and not the screen, and repeats until the status is 2. The section's name
    // serves as the message, so a timeout tells which one got stuck. A name that no section has
    // throws at once.
    const isFinished = (name: string) =>
      expect
        .poll(() => book.studyOf(member, sections.find((section) => section.name === name)!.id).finishStatus, {
          timeout: 20_000,
          message: name,
        })
        .toBe(2)
    // If several pages with a back button stand in the document, the last one is meant.
    const back = () => page.locator('#backView').last().tap()
    const inFrame = (text: string) => page.frameLocator('#canvas-wp iframe').getByText(text)

    async function choose(name: string): Promise<void> {
      // The catalogue takes taps within a second for one.
      await page.evaluate(() => {
        // The original clock is bound first because the replacement calls it. The replacements
        // stack up: without a reload in between, the third choice leaves the clock three seconds
        // ahead.
        const now = performance.now.bind(performance)
        performance.now = () => now() + 1000
      })
      await page.locator('.section-row').getByText(name).tap()
    }
    // The content must be visible before the times are moved, and they are moved before closing,
    // so that whatever is reported on leaving is measured against the earlier moment. Pass `close`
    // where a section is left by something other than the back button.
    async function read(name: string, text: Locator, close = back): Promise<void> {
      await choose(name)
      await text.first().waitFor({ timeout: 20_000 })
      // Half a minute goes by for the service, which times it.
      const { id: sectionId } = sections.find((section) => section.name === name)!
      // `seen` is in milliseconds, and only the logs of this section move; if it has none yet,
      // nothing happens.
      for (const log of book.logs) if (log.sectionId === sectionId) log.seen -= 30_000
      await close()
      await isFinished(name)
    }
    async function play(name: string): Promise<void> {
      await choose(name)
      await page.locator('.prism-big-play-btn').tap()
      // Waits for three seconds of the medium itself, not of the clock, so slow loading doesn't
      // shorten what was played.
      await page.waitForFunction(() => document.querySelector<HTMLMediaElement>('video, audio')!.currentTime > 3)
      // A dispatched event skips Playwright's check for visibility, so the control can be reached
      // even while the player hides its bar.
      await page.locator('.prism-play-btn').dispatchEvent('click')
      await isFinished(name)
    }

    await read('装配作业指导书', page.getByText(/\d \/ 6/))
    // Pictures lie in a viewer with a cross of its own, which takes the place of the back button.
    await read('车间平面图', page.locator('.photos .pswp__img'), () => page.locator('.photos .icon-com-close').tap())
    await read('应急疏散路线', inFrame('听到警报后'))
    await read('班组长手记', page.getByText(/^\d \/ \d/))
    await read('星河安全手册', page.frameLocator('#epub-wp iframe').getByText('星河的由来'))
    await read('每日点检表', inFrame('急停按钮'))
    await read('疏散小课堂', inFrame('听到警报后'))
    await choose('上锁挂牌互动练习')
    // The exercise sits in a frame within the frame of the page, so both have to be passed.
    const practice = page.frameLocator('#canvas-wp iframe').frameLocator('iframe')
    // A tap waits for its button and fails if several match, so each of the six steps must offer
    // exactly one.
    for (let step = 0; step < 6; step++) await practice.getByRole('button').tap()
    await practice.getByText('完成').waitFor()
    await isFinished('上锁挂牌互动练习')
    await back()
    await play('安全早会录音')
    await play('消防器材怎么用')
    await play('扭矩扳手校准示范')

    // The catalogue shows it. Exam, questionnaire and homework are left: they have pages of their own.
    await expect.poll(() => page.locator('.section-row:not(.done)').count(), { timeout: 10_000 }).toBe(3)
    // These kinds are the three rows that the count above left undone. `Number` lets the kind be a
    // text or a number.
    for (const { name, sectionType } of sections.filter((one) => [8, 9, 12].includes(Number(one.sectionType)))) {
      await choose(name)
      // Leaving the address of the course is the proof that the section opened, whatever page it
      // leads to.
      await expect.poll(() => page.url(), { message: `kind ${sectionType}` }).not.toContain('/study/course/detail')
      if (Number(sectionType) === 12) await page.locator('[data-question]').first().waitFor()
      await back()
      // The catalogue must be back before the next round taps a row in it.
      await page.locator('.section-row').first().waitFor()
    }
    // A picture beside the course has a page of its own: Back closes both at once.
    await page.getByText('车间平面图').last().tap()
    await page.locator('.photos .pswp__img').first().waitFor()
    await page.goBack()
    await page.locator('.section-row').first().waitFor()
    // The `$` insists that the address ends with the course's id, so nothing of the picture may be
    // left behind it.
    await page.waitForURL(new RegExp(`/study/course/detail/${id}$`))
    // So does the page of documents, for links that name a picture.
    await page.evaluate(
      (file) => void (location.hash = `/study/CoursePDF/${file}/plan?cName=c-image`),
      site.company.files.picture.id,
    )
    await page.locator('.photos .pswp__img').first().waitFor()
    await page.goBack()
    await page.waitForURL(new RegExp(`/study/course/detail/${id}$`))
  },
)
