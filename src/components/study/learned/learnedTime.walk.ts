/*
 * Studies a section in real pages, lets something interrupt it, and compares the seconds that the
 * service has booked with those that were studied. Each fate calls `studied` just before the study
 * ends and the function it gets once the study is surely over, which yields a lower and an upper
 * bound. Afterwards the last page of the browser context is watched until its storage holds no
 * learned time of the member, and only then is the booked total read. A fate must therefore leave
 * a signed-in page of that member as the last one.
 */
import { makeStudyBook } from '@/pages/study/shared/site/studyBook'
import type { Phone } from '~/local/phone/phone'
import { signOut } from '~/local/walk/members'
import { type Page, type Site, test } from '~/local/walk/walk'

/**
 * Exists only inside pages that run in the phone container, so it may be used in `evaluate`
 * callbacks but not in the test itself.
 */
declare const phone: Phone

type Kind = 'video' | 'document'
/** On a busy machine a page takes a while to close. */
type Studied = [least: number, most: number]
interface Visit {
  page: Page
  site: Site
  account: string
  /** Seconds studied by now; what it gives tells how many more there may be by the moment that the study has surely ended. */
  studied: (page?: Page) => Promise<() => Studied>
  section: string
  /** Where it is studied. */
  path: string
  /** Opens the app once more on this phone. */
  start: (path?: string) => Promise<Page>
  study: (page: Page, account?: string) => Promise<void>
}

const COURSE = 'safety'
/**
 * Matches progress commits but not the request that opens a log, so logs can still be opened while
 * commits fail.
 */
const COMMITS = /study-log\/\w+-progress/
const PATIENCE = 60_000
const OTHER = 'luxiaobei'
const VIDEO = 6
const DOCUMENT = 1
const bookOf = (site: Site) => site.state('study', makeStudyBook)
const sectionOf = (site: Site, kind: Kind) =>
  bookOf(site)
    .courses.find(({ id }) => id === site.company.courses[COURSE].id)!
    .courseChapters.flatMap(({ courseChapterSections }) => courseChapterSections)
    .find(({ sectionType }) => sectionType === (kind === 'video' ? VIDEO : DOCUMENT))!
/**
 * The course address names no section, which is why `studyVideo` has to tap the file; a document's
 * address leads straight to it.
 */
const pathOf = (site: Site, kind: Kind) => {
  const { id, resourceId, attachmentId } = sectionOf(site, kind)
  return kind === 'video'
    ? `/study/course/detail/${site.company.courses[COURSE].id}`
    : `/study/CoursePDF/${resourceId}/pdf?isCloud=1&attachmentId=${attachmentId}&needCommitProgress=true&id=${id}`
}
const memberOf = (site: Site, account: string) => site.company.members.find(({ name }) => name === account)!.id
const wait = (seconds: number) => new Promise((done) => setTimeout(done, seconds * 1000))

const playedIn = (page: Page) =>
  page.evaluate(() => {
    const { played } = 'phone' in window ? phone.player()!.video : document.querySelector('video')!
    // Adds up the ranges that were really played: 0 to 4 and 10 to 13 give 7, and what was skipped
    // doesn't count.
    return Array.from({ length: played.length }, (_, n) => played.end(n) - played.start(n)).reduce(
      (sum, seconds) => sum + seconds,
      0,
    )
  })
async function studyVideo(page: Page): Promise<void> {
  // The course opens where its member was last, which may be the document of another case.
  await page.getByText('扭矩扳手校准示范.mp4').tap()
  if (await page.evaluate(() => 'phone' in window)) {
    // Playing starts only once the player knows the medium's length.
    await page.waitForFunction(() => phone.player()?.duration === 200)
    await page.evaluate(() => phone.player()!.video.play())
  } else {
    await page.locator('.prism-big-play-btn').tap()
  }
  // Returns when something has been played, so the waits that follow are time studied and not time
  // loading.
  while (!(await playedIn(page))) await wait(0.1)
}

/** As a sign-on page does it. */
async function signIn(page: Page, site: Site, account: string): Promise<void> {
  // The callback runs in the browser and can't see variables from here, so the cookie's value is
  // handed in. The reload makes the app start with it.
  await page.evaluate(
    (form) => {
      document.cookie = `authorization=${form}; path=/; max-age=600`
    },
    `Bearer__${site.signIn(account).access_token}`,
  )
  await page.reload()
  // An address that comes while the app still starts would be lost.
  await page.waitForURL(({ hash }) => !hash.startsWith('#/login'))
}
/** As a service does that breaks down: it says so in words of its own. */
const failing = (page: Page, status = 500) =>
  page.context().route(COMMITS, (route) => route.fulfill({ status, json: { errorCode: status } }))
/**
 * Like `failing`, it works on the whole context and so on all of its tabs.
 */
const well = (page: Page) => page.context().unroute(COMMITS)

/** What happens while somebody studies; each leaves a page of the same member open. */
const fates: [name: string, phone: 'android' | undefined, happen: (visit: Visit) => Promise<Studied>][] = [
  [
    'the page is left by an address',
    undefined,
    async ({ page, studied, start }) => {
      const end = await studied()
      await page.goto('about:blank')
      // Taken after the page has gone: whatever was studied while it was leaving falls between the
      // two bounds.
      const seconds = end()
      await start()
      return seconds
    },
  ],
  [
    'the browser breaks down',
    undefined,
    async ({ page, studied, start }) => {
      const devtools = await page.context().newCDPSession(page)
      const end = await studied()
      // Listening starts before the crash is sent, or the event could be missed. The command
      // itself may fail with the page, so its rejection is swallowed.
      const crashed = page.waitForEvent('crash')
      devtools.send('Page.crash').catch(() => undefined)
      await crashed
      const seconds = end()
      await start()
      return seconds
    },
  ],
  [
    'the phone ends the app in the background',
    'android',
    async ({ page, studied, start }) => {
      const end = await studied()
      await page.evaluate(() => phone.background())
      const seconds = end()
      await page.close()
      await start()
      return seconds
    },
  ],
  [
    'the network goes, and the phone ends the app',
    'android',
    async ({ page, studied, start }) => {
      await page.evaluate(() => void phone.network('none'))
      // These seconds are studied entirely after the network went.
      await wait(5)
      const end = await studied()
      await page.evaluate(() => phone.background())
      const seconds = end()
      await page.close()
      const next = await start()
      await next.evaluate(() => void phone.network('wifi'))
      return seconds
    },
  ],
  [
    'the service fails until the member has left',
    undefined,
    async ({ page, studied }) => {
      await failing(page)
      await wait(5)
      const end = await studied()
      await page.evaluate(() => {
        location.hash = '#/rank'
      })
      // The ranking is on screen, so the study page has been left and no more seconds can be
      // added.
      await page.getByText('本月').first().waitFor()
      const seconds = end()
      // Leaves the parting commit time to meet the failure before the service recovers.
      await wait(2)
      await well(page)
      return seconds
    },
  ],
  [
    'the sign-in runs out',
    undefined,
    async ({ page, site, account, studied }) => {
      await failing(page, 401)
      const end = await studied()
      await page.evaluate(() => {
        location.hash = '#/rank'
      })
      await page.locator('[name=username]').waitFor()
      const seconds = end()
      // The service has to recover before the new sign-in, or the kept time would be met with 401
      // again.
      await well(page)
      await signIn(page, site, account)
      return seconds
    },
  ],
  [
    'the member signs out in another tab',
    undefined,
    async ({ page, site, account, start, studied }) => {
      // A tab of the same context shares cookies and storage with the studying page. It is also
      // the page that remains once that one is closed.
      const other = await start('/home/profile')
      await signOut(other)
      const end = await studied()
      await page.close()
      const seconds = end()
      await signIn(other, site, account)
      return seconds
    },
  ],
  [
    'another member studies on this phone in between',
    undefined,
    async ({ page, site, account, path, section, study, studied }) => {
      await failing(page)
      const end = await studied()
      await signOut(page)
      const seconds = end()
      await well(page)
      await signIn(page, site, OTHER)
      await page.evaluate((to) => {
        location.hash = to
      }, path)
      // For a document this replaces the page's starting moment with that of the other member's
      // log, so the next `studied` measures only their time.
      await study(page, OTHER)
      await wait(3)
      const endOther = await studied()
      await page.evaluate(() => {
        location.hash = '#/rank'
      })
      await wait(2)
      const [, most] = endOther()
      const told = bookOf(site).seconds(memberOf(site, OTHER), section)
      // If the first member's kept seconds were told in the other's name, the total would rise
      // above what the other can have studied.
      if (told > most + 2) throw new Error(`the next member was told ${told} s of their own ${most}`)
      // Kept time waits for its own member, so the first one has to come back before it can
      // arrive.
      await signIn(page, site, account)
      return seconds
    },
  ],
  [
    'two tabs are closed while the service fails',
    undefined,
    async ({ page, path, start, study, studied }) => {
      const other = await start(path)
      await study(other)
      await failing(page)
      await wait(4)
      const ends = [await studied(), await studied(other)]
      await Promise.all([page.close(), other.close()])
      // Both tabs count for the same section, so the bounds are added: [6, 7] and [4, 5] give [10,
      // 12].
      const [[a, b], [c, d]] = ends.map((end) => end())
      const seconds: Studied = [a + c, b + d]
      await well(page)
      await start()
      return seconds
    },
  ],
]
/**
 * Taken by the index of the fate, so there must be at least as many accounts as fates. The video
 * and the document case of one fate share an account.
 */
const accounts = ['linxia', 'zhouheng', 'sunyue', 'hemingyuan', 'annareed', 'xuqing', 'madong', 'tangyi', 'fanglei']
const cases = fates.flatMap(([name, kind, happen], n) =>
  (['video', 'document'] as const).map((what) => [what, name, { happen, phone: kind, account: accounts[n] }] as const),
)

test.concurrent.for(cases)(
  'the time of a %s arrives although %s',
  { timeout: 3 * PATIENCE },
  async ([kind, , { happen, phone: container, account }], { open, site, expect }) => {
    const section = sectionOf(site, kind)
    const member = memberOf(site, account)
    const begun = new Map<Page, number>()
    // Logs already matched to a page. Without it a second tab of the same member would find the
    // first tab's log and its starting moment.
    const known = new Set<string>()
    async function study(page: Page, who = account): Promise<void> {
      if (kind === 'video') return studyVideo(page)
      const opened = () =>
        bookOf(site).logs.find(
          ({ id, sectionId, memberId }) =>
            sectionId === section.id && memberId === memberOf(site, who) && !known.has(id),
        )
      // A document has no player to ask; its study begins when the service has opened a log.
      while (!opened()) await wait(0.1)
      const { id, seen } = opened()!
      known.add(id)
      begun.set(page, seen)
    }
    const path = pathOf(site, kind)
    // The files of sections stand once somebody has asked the study service.
    await fetch(`${site.url}/api/v1/course-study/course-rule`, {
      headers: { Authorization: `Bearer__${site.signIn(account).access_token}` },
    })
    // The container is chosen in the query, which has to stand before the hash route.
    const addressOf = (to: string) => `${site.url}/${container ? `?phone=${container}` : ''}#${to}`
    // A whole address: several apps that start at once may take long on a busy machine.
    const page = await open(addressOf(path), { as: account })
    page.context().setDefaultTimeout(PATIENCE)
    await study(page)
    // Longer than the tolerance of 3 s below, so that losing all of the time can't pass.
    await wait(6)
    const [least, most] = await happen({
      page,
      site,
      account,
      path,
      section: section.id,
      study,
      async studied(tab = page) {
        // Noted before the page is asked, so the time this takes also counts towards the upper
        // bound. With 6 s played and the end 1.5 s later the result is [6, 7.5].
        const asked = Date.now()
        const seconds = kind === 'video' ? await playedIn(tab) : (asked - begun.get(tab)!) / 1000
        return () => [seconds, seconds + (Date.now() - asked) / 1000]
      },
      async start(to = '/rank') {
        const next = await page.context().newPage()
        await next.goto(addressOf(to))
        return next
      },
    })
    const last = page.context().pages().pop()!
    await expect
      .poll(
        () =>
          last.evaluate((id) => Object.keys(localStorage).filter((key) => key.startsWith(`learnedTime_${id}`)), member),
        { timeout: 30_000 },
      )
      .toEqual([])
    const told = bookOf(site).seconds(member, section.id)
    // Each page counts whole seconds of its own; here are up to two.
    const roughly = 3
    // Bounds of [6, 7.5] accept 3 to 10.5 s: less means lost time, more means time told twice.
    expect(told, `studied ${least} to ${most}`).toBeGreaterThanOrEqual(least - roughly)
    expect(told, `studied ${least} to ${most}`).toBeLessThanOrEqual(most + roughly)
  },
)

test(
  'what another device has held back arrives once the member studies here again',
  { timeout: 3 * PATIENCE },
  async ({ open, site, expect }) => {
    site.rules.ANTI_BRUSH_COURSE_MECHANISM = { enableUnique: 1 }
    const [account, path] = ['qiaoan', pathOf(site, 'video')]
    const page = await open(path, { as: account })
    // Commits fail from the start, so the seconds are still on the phone when the second device
    // takes over.
    await failing(page)
    await studyVideo(page)
    await wait(5)
    const seconds = await playedIn(page)
    await open(path, { as: account })
    const back = page.getByText('在本机学习')
    await back.waitFor()
    // Only the recovered service can give the refusal that is awaited next; until then commits get
    // a plain 500.
    await well(page)
    // The phone tries, and is refused.
    await expect
      .poll(
        () => site.log.filter(({ status, memberId }) => status === 422 && memberId === memberOf(site, account)).length,
        { timeout: 20_000 },
      )
      .toBeGreaterThan(0)
    // Studying here again opens a new log, which is what held-back time waits for. Only a lower
    // bound is checked after it, since playing may go on.
    await back.tap()
    await expect
      .poll(() => bookOf(site).seconds(memberOf(site, account), sectionOf(site, 'video').id), { timeout: 20_000 })
      .toBeGreaterThanOrEqual(seconds - 2)
  },
)
