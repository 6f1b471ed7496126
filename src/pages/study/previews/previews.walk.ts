/*
 * Walks through the previews of courses as a guest, as somebody who approves a course and as a
 * member coming from the resource platform. The first two open sections and then check that the
 * study service was told nothing. The last one does count: it changes the shared book to get past
 * the required order, then looks there for the time that was read. `watch` and `told` serve the
 * first two tests.
 */
import { expect, type Page, type Site, test } from '~/local/walk/walk'
import { makeStudyBook } from '../shared/site/studyBook'

const time = (page: Page) => page.locator('video').evaluate((video: HTMLVideoElement) => video.currentTime)
/**
 * A position beyond one second shows that the video really plays; a visible player alone would
 * not.
 */
async function watch(page: Page): Promise<void> {
  await page.locator('.prism-big-play-btn').tap()
  await expect.poll(() => time(page), { timeout: 20_000 }).toBeGreaterThan(1)
}
/** What the study service was told by whoever came. */
const told = (site: Site) => site.log.filter(({ method, path }) => method !== 'GET' && path.includes('course-study'))

test('a guest sees a course of the list, and nobody is asked who they are; a course for members says so', async ({
  open,
  site,
}) => {
  const page = await open('/preview/course/list')
  // Gathers from here on the address of each request that carries an authorization header. For a
  // guest it must still be empty at the end.
  const signed: string[] = []
  page.on('request', (request) => {
    if (request.headers().authorization) signed.push(request.url())
  })
  await page.getByText('精益生产入门').tap()
  await watch(page)

  // It is studied in order, which nobody can fulfil for whom nothing counts.
  await page.getByText('七种浪费').tap()
  await page.getByText('1 / 6').waitFor()
  await page.locator('#backView').tap()
  await page.getByText('从十分钟到三分钟').tap()
  await watch(page)
  await page.locator('video').evaluate((video: HTMLVideoElement) => {
    video.currentTime = video.duration - 0.5
  })
  await page.getByRole('heading', { name: '改善故事', exact: true }).waitFor()
  await page.getByRole('tab', { name: '评论' }).tap()
  await page.getByRole('button', { name: '点赞' }).first().tap()
  await page.getByRole('dialog').getByRole('button', { name: '取消' }).tap()
  // The like above ended in a dialog that was cancelled, so no refused call may show up in the log
  // either.
  expect(site.log.filter(({ status }) => status === 401)).toEqual([])
  expect([...signed, ...told(site)]).toEqual([])

  // Changing only the hash keeps the running app and the same guest, with no fresh load of the
  // page.
  await page.evaluate((id) => {
    location.hash = `/preview/course/detail/${id}`
  }, site.company.courses.talk.id)
  await page.getByText('该课程仅对企业成员开放').waitFor()
})

test('whoever approves a course looks at it, and nothing counts as studied', async ({ open, site }) => {
  const book = site.state('study', makeStudyBook)
  const page = await open(`/study/course/preview/${site.company.courses.safety.id}`, { as: 'linxia' })
  await watch(page)
  await page.getByText('装配作业指导书').tap()
  await page.getByText('1 / 6').waitFor()
  await page.locator('#backView').tap()
  await page.getByText('上锁挂牌互动练习').tap()
  await page.frameLocator('#canvas-wp iframe').frameLocator('iframe').getByText('下一步').waitFor()
  await page.locator('#backView').tap()
  await page.getByText('车间平面图.webp').tap()
  await page.locator('.photos .icon-com-close').tap()
  await page.locator('#backView').tap()
  // Joining the three lists lets one comparison cover them all, and a failure prints the entries
  // that should not be there.
  expect([...told(site), ...book.logs, ...book.registered]).toEqual([])
})

test('from the resource platform a course keeps its order and counts what was read', async ({ open, site }) => {
  const book = site.state('study', makeStudyBook)
  const member = site.company.members.find(({ name }) => name === 'linxia')!.id
  const {
    id,
    courseChapters: [chapter],
  } = book.courses.find((course) => course.id === site.company.courses.lean.id)!
  // Relies on the course's first chapter beginning with the video and then the reading, since the
  // second is locked by the first.
  const [video, reading] = chapter.courseChapterSections
  const addressOf = (course: string) => `/study/course/out-resource/${site.company.organizations[0].id}/${course}`
  const page = await open(addressOf(id), { as: 'linxia' })
  await page.getByText('七种浪费').tap()
  await page.getByText('请先完成').waitFor()
  // The hint has to be gone before the next try, so that it can't be in the way of the tap.
  await page.getByText('请先完成').waitFor({ state: 'hidden' })

  // Written straight into the book, which spares playing the video; the next tap must then open
  // the reading without a reload.
  book.studyOf(member, video.id).finishStatus = 2
  await page.getByText('七种浪费').tap()
  await page.getByText('1 / 6').waitFor()
  // The service counts whole seconds.
  for (const log of book.logs) log.seen -= 2000
  await page.locator('#backView').tap()
  await expect.poll(() => book.seconds(member, reading.id)).toBeGreaterThan(0)

  const forComputers = book.courses.find((course) => course.id === site.company.courses.machine.id)!
  // Changes the course in the book before the page asks for it, so that the answer already carries
  // the new value.
  Object.assign(forComputers, { publishClient: 1 })
  // The function runs in the browser and can't see the test's variables, so the path is passed in
  // as an argument.
  await page.evaluate((path) => {
    location.hash = path
  }, addressOf(forComputers.id))
  await page.getByText('电脑').waitFor()
})
