/*
 * Plays a course video in a browser against a simulated site and compares two accounts of the same
 * study. The video element's own `played` ranges say what ran; the study book says what the site
 * counted from the page's commits. `hurry` shortens the wait by speeding up the clocks and the
 * video together, so that both accounts still agree.
 */
import { makeStudyBook } from '@/pages/study/service/site/studyBook'
import { expect, type Page, type Site, test } from '~/local/walk/walk'

/**
 * Opening the page and judging the result both rest on the site's state, so refusals are put into
 * this book and seconds read from it.
 */
const bookOf = (site: Site) => site.state('study', makeStudyBook)
const firstVideo = (site: Site) => bookOf(site).courses[0].courseChapters[0].courseChapterSections[0].id
const courseOf = (site: Site) => `/study/course/detail/${site.company.courses.safety.id}`

/** For the app and its video alike time runs five times as fast. */
const hurry = (page: Page) => page.evaluate(() => {
  const RATE = 5
  const now = performance.now.bind(performance)
  // Both clocks go on from their present values, so nothing jumps at the change: two real seconds
  // later they show ten more.
  const [begin, then] = [now(), Date.now()]
  performance.now = () => begin + (now() - begin) * RATE
  Date.now = () => Math.floor(then + (now() - begin) * RATE)
  const video = document.querySelector('video')!
  video.playbackRate = RATE
  // Browsers may send this event only every 250 ms, which is 1.25 seconds of video at this rate;
  // every 40 ms makes it 0.2.
  setInterval(() => video.paused || video.dispatchEvent(new Event('timeupdate')), 40)
})
/**
 * The ranges are copied into plain pairs, since a `TimeRanges` object can't be handed out of the
 * page as it is.
 */
const playedOf = (page: Page) => page.evaluate((): [number, number][] => {
  const { played } = document.querySelector('video')!
  return Array.from({ length: played.length }, (_, n) => [played.start(n), played.end(n)])
})
const reach = (page: Page, second: number) => page.waitForFunction((at) => document.querySelector('video')!.currentTime >= at, second, { polling: 50 })

test('75 seconds are counted as they were played, over a pause, a jump, a refusal and a lost answer', async ({ open, site }) => {
  const book = bookOf(site)
  const page = await open(courseOf(site), { as: 'member' })
  await page.locator('.prism-big-play-btn').tap()
  await reach(page, 1)
  await hurry(page)
  const commits = () => site.log.filter(({ path }) => path.endsWith('/video-progress')).length

  await reach(page, 20)
  site.fail('POST api/v1/course-study/study-log/video-progress', 'lost', 1)
  await page.locator('.prism-play-btn').dispatchEvent('click')
  // The lost commit must have been logged before play goes on, or the failure could strike another
  // one.
  await expect.poll(commits).toBe(1)
  book.refusals.push(41000)
  await page.locator('.prism-play-btn').dispatchEvent('click')
  await reach(page, 35)
  await page.locator('.prism-progress').dispatchEvent('keydown', { key: 'PageUp' })
  await reach(page, 135)
  // The refusal has been used up, so the page did meet it.
  expect(book.refusals).toEqual([])
  await page.locator('.prism-play-btn').dispatchEvent('click')

  const played = await playedOf(page)
  // Two ranges add up here: the start to about 35, and from where the jump lands to about 135.
  const seconds = played.reduce((sum, [from, to]) => sum + to - from, 0)
  expect(seconds).toBeGreaterThan(74)
  const [member, section] = [site.company.members[0].id, firstVideo(site)]
  await expect.poll(() => Math.abs(book.seconds(member, section) - seconds)).toBeLessThanOrEqual(1)
  // A stretch includes its last second: start 0 with span 34 reaches to 35.
  const told = book.studyOf(member, section).stretches.map(([start, span]) => [start, start + span + 1])
  expect(told).toHaveLength(2)
  // The second in hand may be told or not.
  for (const [n, bounds] of played.entries()) for (const end of [0, 1]) expect(Math.abs(told[n][end] - bounds[end])).toBeLessThanOrEqual(1.2)
})
