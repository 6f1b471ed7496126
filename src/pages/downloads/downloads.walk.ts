/*
 * Walks downloads from end to end against a test site and a simulated phone: loading and resuming
 * files, studying them without a network, and bringing that study to the server. Most tests write
 * unfinished entries into localStorage, reload so that the app finds them, and tap the first ring
 * to start the queue. Results are then checked on three sides: the files on the phone, the site's
 * request log and the study book. Site and study book are shared state, so their logs are emptied
 * before each test. The order of network changes, reloads and member changes is what is being
 * tested, so steps can't be swapped freely.
 */
import { type Page, type Site, expect, screenshot, test } from '~/local/walk/walk'
import type {} from '~/local/phone/phone'
import { signIn, signOut } from '~/local/walk/members'
import { makeStudyBook } from '../study/shared/site/studyBook'

/** The machine may be busy. */
const SOON = { timeout: 40_000 }
const LONG = { timeout: 240_000 }

type Sample = 'video' | 'sound' | 'pdf' | 'book'

const idOf = (site: Site, account: string) => site.company.members.find(({ name }) => name === account)!.id

/** What the course page puts on the list, here as it stands after a restart. The phone may hold downloads of others. */
async function openDownloads(page: Page, site: Site, names: Sample[], ...others: string[]) {
  const {
    files,
    courses: { safety: course },
  } = site.company
  const sections = site
    .state('study', makeStudyBook)
    .courses.find(({ id }) => id === course.id)!
    .courseChapters.flatMap(({ courseChapterSections }) => courseChapterSections)
  // A sample is tied to the course section whose file type equals its extension. If there is none,
  // its own name serves as the id.
  const list = names.map((name, index) => {
    const { filename, path, extention, size: total } = files[name]
    const section = sections.find(({ fileType }) => fileType === extention)
    return {
      type: 'course',
      childId: section?.id ?? name,
      resourceId: section?.resourceId ?? name,
      childName: String(filename),
      parentName: String(course.name),
      cover: course.cover,
      url: `${site.url}/files/${path}`,
      extention,
      total,
      index,
      totalTime: section?.totalTime,
      status: 11,
    }
  })
  await page.evaluate(
    ([entries, courseId, known]) => {
      const users = [(JSON.parse(localStorage.getItem('token')!) as { userid: string }).userid, ...known]
      // The parent id is the member's id followed by the course id, so the same section can lie on
      // the phone once for each member under different keys.
      const kept = users.flatMap((userId) =>
        entries.map((entry) => ({ ...entry, userId, parentId: userId + courseId })),
      )
      localStorage.setItem(
        'downloadInfo',
        JSON.stringify(Object.fromEntries(kept.map((entry) => [entry.type + entry.parentId + entry.childId, entry]))),
      )
    },
    [list, course.id, others] as const,
  )
  // The entries were written behind the running app's back; it has to start anew to take them up.
  await page.reload()
  return list
}

const files = (page: Page) =>
  page.evaluate(async () =>
    (await window.phone.files.list()).map(({ path, size }) => [path.split('/').pop()!, size] as const),
  )
const ranges = (site: Site) =>
  site.log
    .filter(({ path, range }) => path.startsWith('files/') && range)
    .map(({ path, range }) => `${path.split('/').pop()} ${range}`)
const ring = (page: Page, n: number) => page.locator('.ring').nth(n)
/** The phone's own player, with the back button that it has. */
const time = (page: Page) => page.evaluate(() => window.phone.player()?.time ?? 0)
const back = (page: Page) => page.evaluate(() => window.phone.press('back'))
const go = (page: Page, path: string) =>
  page.evaluate((to) => {
    location.hash = to
  }, path)
const network = (page: Page, type: 'wifi' | 'none') => page.evaluate((to) => void window.phone.network(to), type)

/** Whether what lies on the phone is byte for byte what the site holds. */
const isSame = (page: Page, urls: string[]) =>
  page.evaluate(
    (addresses) =>
      Promise.all(
        addresses.map(async (address) => {
          // A file that isn't on the phone makes this line throw, so the test fails there instead
          // of getting a plain false.
          const { path } = (await window.phone.files.list()).find((file) =>
            file.path.endsWith(address.split('/').pop()!),
          )!
          const [kept, source] = await Promise.all([
            window.phone.files.read(path).then((file) => file.arrayBuffer()),
            fetch(address).then((answer) => answer.arrayBuffer()),
          ])
          const bytes = new Uint8Array(source)
          // The lengths are compared first because `every` looks only at the bytes that were kept:
          // a copy cut short, or an empty one, would pass otherwise.
          return kept.byteLength === bytes.length && new Uint8Array(kept).every((byte, at) => byte === bytes[at])
        }),
      ),
    urls,
  )

test.beforeEach(({ site }) => {
  // Setting the length to 0 empties the array in place, so whoever holds the same array goes on
  // writing to the one that the tests read.
  site.log.length = 0
  site.state('study', makeStudyBook).logs.length = 0
})

test(
  'three sections load one after another; one stopped half-way goes on after a restart',
  LONG,
  async ({ open, site }) => {
    const page = await open('/profile/download', { as: 'member', phone: 'android' })
    const list = await openDownloads(page, site, ['video', 'sound', 'pdf'])
    await page.evaluate(() => window.phone.speed(200_000))
    await ring(page, 0).tap()
    // More than 50,000 bytes must be there before the network goes, or there would be no part to
    // go on from.
    await expect.poll(async () => (await files(page))[0]?.[1] ?? 0, SOON).toBeGreaterThan(50_000)
    await screenshot(page, 'downloading')
    await network(page, 'none')
    // A lost network interrupts all three, also the two that were still waiting, and none of them
    // may count as failed.
    await expect.poll(() => page.getByText('已中断').count(), SOON).toBe(3)
    expect(await page.getByText('下载失败').count()).toBe(0)

    await page.reload()
    await network(page, 'wifi')
    // The size is read before the tap, since loading on would change it.
    const [[, partial]] = (await files(page)) as [[string, number]]
    await ring(page, 0).tap()
    await expect.poll(() => page.locator('.section').count(), SOON).toBe(0)
    // If 60,000 bytes were kept, the second request must ask for `bytes=60000-`. The order of the
    // log also shows that the sound and the document began only after the video was resumed.
    expect(ranges(site)).toEqual([
      'lesson.mp4 bytes=0-',
      `lesson.mp4 bytes=${partial}-`,
      'talk.mp3 bytes=0-',
      'manual.pdf bytes=0-',
    ])
    expect(
      await isSame(
        page,
        list.map(({ url }) => url),
      ),
    ).toEqual([true, true, true])
  },
)

test(
  'study without a network reaches the server once, under the member who did it',
  LONG,
  async ({ open, site, onTestFinished }) => {
    const page = await open('/profile/download', { as: 'linxia', phone: 'android' })
    const [video, document] = await openDownloads(page, site, ['video', 'pdf'])
    const { seconds } = site.state('study', makeStudyBook)
    const member = idOf(site, 'linxia')
    await ring(page, 0).tap()
    await expect.poll(() => page.locator('.section').count(), SOON).toBe(0)

    // The app starts anew on the train.
    await network(page, 'none')
    // Reloading without a network makes sure that list, player and study time work from what the
    // phone has stored.
    await page.reload()
    const study = (name: string) => page.locator('.section .text', { hasText: name }).tap()
    await study('.mp4')
    await expect.poll(() => time(page), SOON).toBeGreaterThan(3)
    await screenshot(page, 'offlineStudy')
    // The time has to be read while the player is open; without a player it is given as 0.
    const left = await time(page)
    await back(page)
    // The phone's own reader lies over the app.
    await study('.pdf')
    await page.getByRole('button', { name: 'close' }).waitFor(SOON)
    // These 2.5 seconds in the reader are what the check for at least 2 seconds at the end relies
    // on.
    await page.waitForTimeout(2500)
    await page.evaluate(() => void window.mrlContainer!.handlers.colseNativePage!())
    await expect.poll(() => page.locator('.section').count(), SOON).toBe(2)
    // Still without a network, so nothing may have been counted on the server yet.
    expect(seconds(member, video!.childId)).toBe(0)

    // The first commit is made to fail, which forces the app to send it again.
    onTestFinished(site.fail('POST api/v1/course-study/study-log/video-progress', 'lost', 1))
    await network(page, 'wifi')
    const commits = () =>
      site.log
        .filter(({ path }) => path.endsWith('/video-progress'))
        .map(({ body, memberId, status }) => ({ ...(body as { logId: string; studyTime: number }), memberId, status }))
    const accepted = () => commits().filter(({ status }) => status === 200)
    await expect.poll(() => accepted().length, SOON).toBe(1)
    const [lost, again] = commits()
    // The repeat carries the same logId and studyTime as the lost one: it is the same study sent
    // again, not a new record.
    expect(again).toMatchObject({ logId: lost!.logId, studyTime: lost!.studyTime, memberId: member })
    // Studied on, from where it was left.
    await study('.mp4')
    await expect.poll(() => time(page), SOON).toBeGreaterThan(left + 2)
    await back(page)
    await expect.poll(() => accepted().length, SOON).toBe(2)
    // The server's total must equal the accepted commits alone, so the lost one may not be added
    // on top.
    expect(seconds(member, video!.childId)).toBe(accepted().reduce((sum, { studyTime }) => sum + studyTime, 0))
    expect(seconds(member, document!.childId)).toBeGreaterThanOrEqual(2)
  },
)

async function changeMember(page: Page, account: string): Promise<void> {
  await signOut(page)
  await signIn(page, account)
  await page.locator('.sections').waitFor()
}

test(
  'each second counts for whoever studied on this phone, also with home and course page open together',
  LONG,
  async ({ open, site, onTestFinished }) => {
    const page = await open('/profile/download', { as: 'fanglei', phone: 'android' })
    // The second member's entry is written now as well, so that it is on the list after the change
    // of member.
    await openDownloads(page, site, ['video'], idOf(site, 'madong'))
    /** Gives the seconds that the player has shown. */
    async function study(): Promise<number> {
      await go(page, '/profile/download')
      await ring(page, 0).tap()
      await expect.poll(() => page.locator('.ring').count(), SOON).toBe(0)
      await page.getByText('已下载', { exact: true }).tap()
      // The network goes only after the file is loaded and before it is opened, so the study
      // happens wholly offline.
      await network(page, 'none')
      await page.locator('.section .text').tap()
      await expect.poll(() => time(page), SOON).toBeGreaterThan(3)
      const seconds = await time(page)
      await back(page)
      // The player must be gone before the network returns, so that no playing time falls into the
      // online part.
      await expect.poll(() => page.evaluate(() => Boolean(window.phone.player())), SOON).toBe(false)
      await network(page, 'wifi')
      return seconds
    }
    const { logs } = site.state('study', makeStudyBook)
    async function checkCourse(account: string, seconds: number): Promise<void> {
      // Only offline logs of this account are summed; what the course page itself plays right now
      // must not blur the result.
      const kept = () =>
        logs
          .filter((log) => log.isOffline && log.memberId === idOf(site, account))
          .reduce((sum, { studyTime }) => sum + studyTime, 0)
      await go(page, `/study/course/detail/${site.company.courses.safety.id}`)
      // The page may load its player anew while it finds out where the member was.
      await expect
        .poll(() => page.evaluate(() => window.phone.player()?.video.play()).then(() => time(page)), SOON)
        .toBeGreaterThan(2)
      await expect.poll(kept, SOON).toBeGreaterThan(0)
      // The player's clock and the recorded time may differ a little: 3.4 seconds shown and 3
      // recorded pass, while study counted twice gives about 6.8 and fails.
      expect(Math.abs(kept() - seconds), account).toBeLessThan(1.5)
    }

    // What the server refuses waits on the phone for its member.
    const mend = site.fail('POST api/v1/course-study/study-log', { status: 500 })
    // Registered as well as called below, so that a test that breaks off early doesn't leave the
    // site refusing study logs.
    onTestFinished(mend)
    const own = await study()
    await changeMember(page, 'madong')
    const theirs = await study()
    // The server recovers only after both members have studied, so the records of both have been
    // refused before either is checked. The second member, still signed in, is checked first: if
    // study went to whoever is signed in, the sum would be too high here.
    mend()
    await checkCourse('madong', theirs)
    await changeMember(page, 'fanglei')
    await checkCourse('fanglei', own)
  },
)

test('sections chosen on the course page are on the phone, each as the site has it', LONG, async ({ open, site }) => {
  const page = await open(`/study/course/detail/${site.company.courses.safety.id}`, { as: 'tangyi', phone: 'android' })
  await page.getByRole('button', { name: '下载', exact: true }).tap()
  const boxes = page.getByRole('dialog').getByRole('checkbox')
  for (const n of [0, 1, 2]) await boxes.nth(n).tap()
  await page.getByRole('dialog').getByRole('button', { name: '下载（3）' }).tap()
  // Reads what the app itself has stored. Before its first write there is nothing, which gives an
  // empty list and lets the poll go on.
  const listed = () =>
    page.evaluate(() =>
      Object.values(
        JSON.parse(localStorage.getItem('downloadInfo') ?? '{}') as Record<string, { url: string; status: number }>,
      ),
    )
  // All three must reach 12 before the bytes are compared, as a file still loading would differ
  // from its source.
  await expect.poll(async () => (await listed()).map(({ status }) => status), SOON).toEqual([12, 12, 12])
  expect(
    await isSame(
      page,
      (await listed()).map(({ url }) => url),
    ),
  ).toEqual([true, true, true])
})
