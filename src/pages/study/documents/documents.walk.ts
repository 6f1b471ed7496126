import { makeStudyBook } from '../shared/site/studyBook'
import { expect, test, type Page } from '~/local/walk/walk'

/** Dark pixels on the drawn page: text that silently disappeared leaves too few. */
const ink = (page: Page) => page.evaluate(() => {
  const canvas = document.querySelector('canvas')
  const data = canvas?.width ? canvas.getContext('2d')!.getImageData(0, canvas.height * 0.1, canvas.width, canvas.height * 0.5).data : []
  let dark = 0
  for (let at = 0; at < data.length; at += 4) if (data[at] + data[at + 1] + data[at + 2] < 300) dark++
  return dark
})

async function zoom(page: Page): Promise<number> {
  const session = await page.context().newCDPSession(page)
  const touch = (type: string, way: number) => session.send('Input.dispatchTouchEvent', { type: type as 'touchMove', touchPoints: type === 'touchEnd' ? [] : [{ x: 187 - way, y: 400, id: 0 }, { x: 187 + way, y: 400, id: 1 }] })
  await touch('touchStart', 30)
  for (let way = 40; way <= 150; way += 10) await touch('touchMove', way)
  await touch('touchEnd', 0)
  return page.evaluate(() => window.visualViewport!.scale)
}

test('a document with Chinese text in a font that it lacks reads by scroll and by page, zooms, and counts its time', async ({ open, site }) => {
  const book = site.state('study', makeStudyBook)
  const member = site.company.members.find(({ name }) => name === 'linxia')!
  const section = book.courses.flatMap(({ courseChapters }) => courseChapters).flatMap(({ courseChapterSections }) => courseChapterSections).find(({ sectionType }) => sectionType === 1)!
  const address = `/study/CoursePDF/${section.resourceId}/${encodeURIComponent('手册')}?isCloud=1&attachmentId=${section.attachmentId}&needCommitProgress=true&id=${section.id}`

  // The files of sections stand once somebody has asked the study service.
  await fetch(`${site.url}/api/v1/course-study/course-rule`, { headers: { Authorization: `Bearer__${site.signIn('linxia').access_token}` } })
  const page = await open(address, { as: 'linxia' })
  await expect.poll(() => ink(page), { timeout: 20_000 }).toBeGreaterThan(2000)
  await page.getByText('1 / 6').waitFor()
  await page.getByRole('button', { name: '下一页' }).tap()
  await page.getByText('2 / 6').waitFor()
  expect(await zoom(page)).toBeGreaterThan(1.3)

  await page.evaluate((id) => localStorage.setItem(`${id}_S_AllOW_DOCUMENT_PREVIEW`, '1'), member.id)
  await page.reload()
  await expect.poll(() => page.locator('.page-pdf .page').count(), { timeout: 20_000 }).toBe(6)
  await expect.poll(() => ink(page), { timeout: 20_000 }).toBeGreaterThan(2000)
  await expect.poll(() => book.seconds(member.id, section.id), { timeout: 20_000 }).toBeGreaterThan(5)
})

test('a course opens its picture, book, sheet, package and sound, and each counts', async ({ open, site }) => {
  const book = site.state('study', makeStudyBook)
  const member = site.company.members.find(({ name }) => name === 'linxia')!.id
  const { id, courseChapters } = book.courses.find((course) => course.id === site.company.courses.safety.id)!
  const sections = courseChapters.flatMap(({ courseChapterSections }) => courseChapterSections)
  const counted = (type: number) => expect.poll(() => book.seconds(member, sections.find(({ sectionType, fileType }) => sectionType === type && (type !== 3 || fileType === 'xlsx'))!.id), { timeout: 10_000 }).toBeGreaterThan(0)
  const page = await open(`/study/course/detail/${id}`, { as: 'linxia' })

  await page.getByText('车间平面图.webp').tap()
  await page.locator('.photos .pswp__img').first().waitFor()
  await page.waitForTimeout(1200)
  await page.locator('.photos .icon-com-close').tap()
  await counted(2)

  await page.getByText('星河安全手册').tap()
  await page.frameLocator('#epub-wp iframe').getByText('星河的由来').waitFor({ timeout: 20_000 })
  await page.waitForTimeout(1200)
  await page.locator('#backView').tap()
  await counted(7)

  await page.getByText('每日点检表').tap()
  await page.frameLocator('#canvas-wp iframe').getByText('急停按钮').waitFor({ timeout: 20_000 })
  await page.waitForTimeout(1200)
  await page.locator('#backView').tap()
  await counted(3)

  await page.getByText('上锁挂牌互动练习').tap()
  const practice = page.frameLocator('#canvas-wp iframe').frameLocator('iframe')
  for (let step = 0; step < 6; step++) await practice.getByRole('button').tap()
  await practice.getByText('完成').waitFor()
  // The catalogue takes taps within a second for one.
  await page.waitForTimeout(1200)
  await expect.poll(() => book.studyOf(member, sections.find(({ sectionType }) => sectionType === 4)!.id).finishStatus).toBe(2)
  await page.locator('#backView').tap()

  await page.getByText('安全早会录音').tap()
  await page.locator('.prism-big-play-btn').tap()
  await page.waitForTimeout(3000)
  await page.locator('.own-player').tap()
  await page.locator('.prism-play-btn').tap()
  await counted(5)
})
