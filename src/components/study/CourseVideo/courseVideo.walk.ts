/*
 * Plays course videos in a browser and holds the stretches and seconds in the site's study book
 * against what the video element says it played. The first walk speeds up video and clock together
 * and puts failures in the way of the commits, the second reloads the page in the middle, and the
 * third reads the players that the phones bring along. Since commits arrive after the action that
 * causes them, the totals in the book are polled.
 */
import { makeStudyBook } from '@/pages/study/shared/site/studyBook'
import type { Phone } from '~/local/phone/phone'
import { expect, type Page, type Site, test } from '~/local/walk/walk'

declare const phone: Phone

const bookOf = (site: Site) => site.state('study', makeStudyBook)
const firstVideo = (site: Site) => bookOf(site).courses[0].courseChapters[0].courseChapterSections[0].id
const courseOf = (site: Site) => `/study/course/detail/${site.company.courses.safety.id}`

/** The video runs five times as fast, and the app's clock with it: four time updates for each second of the video, however busy the machine is. */
const hurry = (page: Page) =>
  page.evaluate(() => {
    const UPDATE = 0.25
    // A tick that finds the video more than 40 seconds from `told` takes this for a seek and moves
    // on without advancing the clock. Smaller steps forward count as played, even if a busy
    // machine has held the ticks up.
    const JUMP = 40
    const video = document.querySelector('video')!
    let now = Date.now()
    let told = video.currentTime
    // From here on the app's clock stands still except for the 250 ms that go with each update
    // below, so a pause costs no time.
    Date.now = () => now
    video.playbackRate = 5
    setInterval(() => {
      if (Math.abs(video.currentTime - told) > JUMP) told = video.currentTime
      // At five times the speed 40 ms hold 0.2 seconds of video, so a punctual tick sends one
      // update or none. A tick that comes 2 seconds late finds 10 seconds of video and sends 40.
      for (; told + UPDATE <= video.currentTime; told += UPDATE) {
        now += UPDATE * 1000
        video.dispatchEvent(new Event('timeupdate'))
      }
    }, 40)
  })
const playedOf = (page: Page) =>
  page.evaluate((): [number, number][] => {
    const { played } = document.querySelector('video')!
    // TimeRanges can't leave the page as they are, so they are copied into plain pairs.
    return Array.from({ length: played.length }, (_, n) => [played.start(n), played.end(n)])
  })
const reach = (page: Page, second: number) =>
  page.waitForFunction((at) => (document.querySelector('video')?.currentTime ?? 0) >= at, second, { polling: 50 })

test('75 seconds are counted as they were played, over a pause, a jump, a refusal and a lost answer', async ({
  open,
  site,
}) => {
  const book = bookOf(site)
  const page = await open(courseOf(site), { as: 'member' })
  await page.locator('.prism-big-play-btn').tap()
  await reach(page, 1)
  await hurry(page)
  const commits = () => site.log.filter(({ path }) => path.endsWith('/video-progress')).length

  await reach(page, 20)
  site.fail('POST api/v1/course-study/study-log/video-progress', 'lost', 1)
  await page.locator('.prism-play-btn').dispatchEvent('click')
  await expect.poll(commits).toBe(1)
  // Queued only after the first commit is out, so that the refusal is left for a later one.
  book.refusals.push(41000)
  await page.locator('.prism-play-btn').dispatchEvent('click')
  await reach(page, 35)
  // The skipped part has to be longer than `JUMP`, or `hurry` would pass it off as played time.
  await page.locator('.prism-progress').dispatchEvent('keydown', { key: 'PageUp' })
  await reach(page, 135)
  // An empty queue shows that a commit did meet the refusal.
  expect(book.refusals).toEqual([])
  await page.locator('.prism-play-btn').dispatchEvent('click')

  const played = await playedOf(page)
  const seconds = played.reduce((sum, [from, to]) => sum + to - from, 0)
  // About 35 seconds lie before the jump, so the second stretch, which ends near 135, must have
  // begun at about 96 or earlier.
  expect(seconds).toBeGreaterThan(74)
  const [member, section] = [site.company.members[0].id, firstVideo(site)]
  await expect.poll(() => Math.abs(book.seconds(member, section) - Math.floor(seconds))).toBeLessThanOrEqual(1)
  // The book keeps a start and a span whose last second is included: [0, 34] covers the seconds 0
  // to 34 and so ends at 35.
  const told = book.studyOf(member, section).stretches.map(([start, span]) => [start, start + span + 1])
  // The jump alone parts the stretches; the pause, the lost answer and the refusal leave no gap.
  expect(told).toHaveLength(2)
  // The second in hand may be told or not.
  for (const [n, bounds] of played.entries())
    for (const end of [0, 1]) expect(Math.abs(told[n][end] - bounds[end])).toBeLessThanOrEqual(1.2)
})

test('a page that is loaded anew loses nothing: neither the place nor the time', async ({ open, site }) => {
  const [book, section] = [bookOf(site), firstVideo(site)]
  const page = await open(courseOf(site), { as: 'annareed' })
  await page.locator('.prism-big-play-btn').tap()
  await reach(page, 7)
  await page.reload()
  await reach(page, 7)
  const member = site.company.members.find(({ name }) => name === 'annareed')!.id
  await expect.poll(() => book.seconds(member, section)).toBeGreaterThanOrEqual(5)
  // The first stretch still begins at 0, so the seconds from before the reload are in the book
  // too.
  expect(book.studyOf(member, section).stretches[0][0]).toBe(0)
})

test('the phones play a course video themselves and tell the same study', async ({ open, site }) => {
  // Only companies that stream their videos have them played by iPhones.
  site.rules.VIDEO_STREAM_CONFIG = { open: 1 }
  const [book, section] = [bookOf(site), firstVideo(site)]
  const accounts = { android: 'hemingyuan', ios: 'zhouheng', harmony: 'sunyue' } as const
  const kinds = Object.keys(accounts) as (keyof typeof accounts)[]
  // One after the other: three starts at once are too much for a busy machine.
  const pages: Page[] = []
  for (const kind of kinds) pages.push(await open(courseOf(site), { as: accounts[kind], phone: kind }))
  await Promise.all(
    kinds.map(async (kind, n) => {
      const page = pages[n]
      await page.waitForFunction(() => phone.player()?.duration === 200)
      await page.evaluate(() => phone.player()!.video.play())
      await page.waitForFunction(() => phone.player()!.time > 7)
      // Paused before the place is read, so that it can't move on in between.
      const time = await page.evaluate(() => {
        const { video } = phone.player()!
        video.pause()
        return video.currentTime
      })
      const member = site.company.members.find(({ name }) => name === accounts[kind])!.id
      // What the pause tells may come a moment later.
      await expect
        .poll(() => {
          // As long as the book has no stretch, NaN makes the comparison fail and the poll goes
          // on.
          const [[start = NaN, span = NaN] = []] = book.studyOf(member, section).stretches
          return Math.max(...[book.seconds(member, section), start + span].map((told) => Math.abs(told - time)))
        })
        .toBeLessThanOrEqual(1.3)
      expect(book.studyOf(member, section).stretches).toHaveLength(1)

      // The page says on the phone's last picture what follows.
      await page.evaluate(() => {
        const { video } = phone.player()!
        // Two seconds before the end of the 200, so that the tip is soon due.
        video.currentTime = 198
        return video.play()
      })
      await page.waitForFunction(() => phone.player()?.tip)
    }),
  )
})
