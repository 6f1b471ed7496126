/*
 * Walks members through course pages in a browser and compares what the media element played with
 * the seconds the site's study book holds for them. `reach` and `played` read whichever video or
 * audio element stands first in the page, so the same helpers serve before and after a switch
 * between picture and sound.
 */
import { makeStudyBook } from '@/pages/study/shared/site/studyBook'
import type { Phone } from '~/local/phone/phone'
import { expect, type Page, type Site, test } from '~/local/walk/walk'

declare const phone: Phone

const bookOf = (site: Site) => site.state('study', makeStudyBook)
const sectionsOf = (site: Site, course: 'safety' | 'talk') =>
  bookOf(site)
    .courses.find(({ id }) => id === site.company.courses[course].id)!
    .courseChapters.flatMap(({ courseChapterSections }) => courseChapterSections)
const memberOf = (site: Site, account: string) => site.company.members.find(({ name }) => name === account)!.id
/**
 * A page without a media element counts as second 0, so this also waits through the moment in
 * which one element replaces the other.
 */
const reach = (page: Page, second: number) =>
  page.waitForFunction(
    (at) => (document.querySelector<HTMLMediaElement>('video, audio')?.currentTime ?? 0) >= at,
    second,
    { polling: 50 },
  )
/** What was really played, and where it stands. */
const played = (page: Page) =>
  page.evaluate(() => {
    const { played: stretches, currentTime: at } = document.querySelector<HTMLMediaElement>('video, audio')!
    // `from` opens the first stretch and `to` closes the last, so a gap between them doesn't show.
    // Before anything has played there is no range 0 and this throws, which is why `reach` comes
    // first.
    return { from: stretches.start(0), to: stretches.end(stretches.length - 1), at }
  })

test('a video goes on as its sound and comes back, each time at the same second, and every second counts once', async ({
  open,
  site,
}) => {
  const page = await open(`/study/course/detail/${site.company.courses.safety.id}`, { as: 'zhouheng' })
  await page.locator('.prism-big-play-btn').tap()
  await reach(page, 5)
  const left = (await played(page)).at
  site.delay(1000)
  await page.getByLabel('只听声音').dispatchEvent('click')
  await page.locator('audio').waitFor({ state: 'attached' })
  site.delay(0)
  // If `left` is 5, the sound has to reach 11, and the checks below want it to have begun between
  // 4 and 10.
  await reach(page, left + 6)
  const sound = await played(page)
  // The video played on until its sound was found.
  expect(sound.from).toBeGreaterThan(left - 1)
  expect(sound.from).toBeLessThan(left + 5)
  await page.getByLabel('回到视频画面').tap()
  await page.locator('video').waitFor()
  await reach(page, sound.at + 4)
  const picture = await played(page)
  // Below zero the picture repeats some of the sound, above zero it skips some: about a second of
  // the one and two of the other are let through.
  expect(picture.from - sound.to).toBeGreaterThan(-1.1)
  expect(picture.from - sound.to).toBeLessThan(2)
  await page.locator('.prism-play-btn').dispatchEvent('click')
  const { at } = await played(page)
  const told = () => bookOf(site).seconds(memberOf(site, 'zhouheng'), sectionsOf(site, 'safety')[0].id)
  await expect.poll(told).toBeGreaterThan(at - 4)
  // Seconds told twice over the two switches would push the total past this bound.
  expect(told()).toBeLessThanOrEqual(at + 2)
})

test('a locked phone hears a sound until it counts as finished, and its slides go on with it', async ({
  open,
  site,
}) => {
  const { id } = sectionsOf(site, 'talk')[1]
  const member = memberOf(site, 'hemingyuan')
  const study = () => bookOf(site).studyOf(member, id)
  bookOf(site).finishedSections.clear()
  const page = await open(`/study/course/detail/${site.company.courses.talk.id}`, {
    as: 'hemingyuan',
    phone: 'android',
  })
  await page.getByText('怎么开口说不').tap()
  await page.locator('.prism-big-play-btn').tap()
  await reach(page, 2)
  await page.evaluate(() => phone.background())
  // Nobody is told anything for nearly three minutes.
  await page.evaluate(() => {
    const { now } = Date
    // Clock and sound jump by the same 165 seconds, so they still agree. With the 2 seconds played
    // before, that makes the 167 expected below.
    Date.now = () => now() + 165_000
    document.querySelector('audio')!.currentTime += 165
  })
  await expect.poll(() => study().finishStatus).toBe(2)
  expect(Math.abs(bookOf(site).seconds(member, id) - 167)).toBeLessThan(4)
  await page.evaluate(() => phone.foreground())

  const before = bookOf(site).seconds(member, id)
  await page.getByText('看课件').tap()
  await page.locator('#pdfMove canvas').first().waitFor()
  await reach(page, 174)
  const { from } = await played(page)
  // The element begins where the sound stood, near 167, and not at 0.
  expect(from).toBeGreaterThan(166)
  // After a reload nobody holds the section in hand any more.
  await page.reload()
  await reach(page, 172)
  await page.locator('#backView').tap()
  await expect.poll(() => bookOf(site).seconds(member, id)).toBeGreaterThan(before + 1)
})
