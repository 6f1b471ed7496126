/*
 * Plays a course's sound in a real browser, with a simulated phone and the local site behind it.
 * The first test locks the phone, lets sections run out one after the other and compares the
 * seconds that the audio element really played with those that the site was told. The second opens
 * the listening page by an address that claims too much, and makes a request fail on the way.
 */
import type { Phone } from '~/local/phone/phone'
import { expect, type Page, type Site, test } from '~/local/walk/walk'
import { makeStudyBook } from '../shared/site/studyBook'

/**
 * These three live in the browser's window and are used inside `evaluate`; `heard` and `sum` exist
 * there only once the first test has set them.
 */
declare const phone: Phone
declare const heard: number[]
declare const sum: () => number

const PATIENCE = 30_000
const sectionsOf = (site: Site) =>
  site.state('study', makeStudyBook).courses.find(({ id }) => id === site.company.courses.talk.id)!.courseChapters[0]
    .courseChapterSections
const member = (site: Site, account: string) => site.company.members.find(({ name }) => name === account)!.id
const sound = (page: Page) => page.locator('.broast audio')
/**
 * The title alone could change before any sound comes, so the audio must also be running and past
 * its start.
 */
const isHeard = (page: Page, name: string) =>
  expect
    .poll(
      async () =>
        (await page.locator('.view-header').last().innerText()) === name &&
        sound(page).evaluate(({ paused, currentTime }: HTMLAudioElement) => !paused && currentTime > 0),
      { timeout: PATIENCE },
    )
    .toBe(true)
const moveTo = (page: Page, second: number) =>
  sound(page).evaluate((audio: HTMLAudioElement, to) => {
    audio.currentTime = to
  }, second)

test(
  'on a locked phone one section follows the other, and each has its own seconds',
  { timeout: 4 * PATIENCE },
  async ({ open, site }) => {
    site.state('study', makeStudyBook).finishedSections.clear()
    const page = await open(`/study/course/detail/${site.company.courses.talk.id}`, { as: 'linxia', phone: 'android' })
    // Skips the first two sections of the chapter; the three that follow are the ones played here.
    const [, , talk, video, minutes] = sectionsOf(site)
    await page.getByText(talk.name).tap()
    await page.getByLabel('收听课程').tap()
    await isHeard(page, talk.name)

    await sound(page).evaluate((audio: HTMLAudioElement) => {
      Object.assign(window, {
        heard: [],
        // Adds up the stretches really played, so a jump doesn't count: 0 to 3 and 194 to 200 make
        // 9 seconds.
        sum: () =>
          Array.from({ length: audio.played.length }, (_, n) => audio.played.end(n) - audio.played.start(n)).reduce(
            (all, one) => all + one,
            0,
          ),
      })
      // Before the player hears of it, and takes the next one up.
      audio.addEventListener('ended', () => heard.push(sum()), { capture: true })
      phone.background()
    })
    // Nobody taps here: jumping close to the end lets the section run out, and the next one has to
    // start by itself in the background.
    for (const next of [video, minutes]) {
      await moveTo(page, 194)
      await isHeard(page, next.name)
    }
    await page.evaluate(() => phone.foreground())
    await page.locator('.sentence').getByText('会议结束了，工作才刚刚开始').waitFor()
    await page.locator('.operation .play').tap()
    // Two sections have ended and left their sums; the third is still loaded and is measured now,
    // which makes three in playing order.
    const played = await page.evaluate(() => [...heard, sum()])
    await page.locator('#backView').last().tap()
    await expect.poll(() => page.locator('audio').count()).toBe(0)

    const seconds = () =>
      [talk, video, minutes].map(({ id }) => site.state('study', makeStudyBook).seconds(member(site, 'linxia'), id))
    expect(played).toHaveLength(3)
    // The site may hear the last seconds only after the page is left, so this is polled, with two
    // seconds of tolerance per section.
    await expect
      .poll(() => seconds().every((told, n) => Math.abs(told - played[n]) <= 2), {
        timeout: PATIENCE,
        message: `heard ${played.join()}, told ${seconds().join()}`,
      })
      .toBe(true)
  },
)

test(
  'an address gets round no face check, and a request that fails stops nobody',
  { timeout: 3 * PATIENCE },
  async ({ open, site }) => {
    // The site's rule asks for a face check while the address below denies it and names the video;
    // the member still has to pass through the course page.
    site.rules.FACE_CONFIG = { faceContrastCourse: 1 }
    const [, , talk, video, minutes] = sectionsOf(site)
    site.state('study', makeStudyBook).finishedSections.clear()
    const course = site.company.courses.talk.id
    const page = await open(`/study/broast/list/${course}?sectionId=${video.id}&courseFaceOpen=0`, { as: 'sunyue' })
    await page.getByText(talk.name).tap()
    const headset = page.getByLabel('收听课程')
    await headset.waitFor()
    // Set up before the tap, so that the request for the file fails while the section is being
    // opened; its sound must come all the same.
    site.fail('GET api/v1/file-agent/file/preview', { status: 503 }, 1)
    await headset.tap()
    await isHeard(page, talk.name)
    await page.getByRole('button', { name: '列表' }).tap()
    const list = page.getByRole('dialog')
    await list.getByText(minutes.name).waitFor()
    // Means something only because another section was awaited first: the list is filled, and the
    // video is missing from it.
    expect(await list.getByText(video.name).count()).toBe(0)
  },
)
