import { type Page, type Site, expect, screenshot, test } from '~/local/walk/walk'
import type {} from '~/local/phone/phone'

/** What the course page puts on the list: three sections, here as they stand after a restart. */
async function openDownloads(page: Page, site: Site) {
  const { files, courses: { quality: course } } = site.company
  const list = [files.video, files.sound, files.pdf].map((file, index) => ({
    type: 'course', userId: '', childId: `section${index}`, childName: String(file.filename), parentName: String(course.name), cover: course.cover,
    url: `${site.url}/files/${file.path}`, resourceId: file.id, extention: file.extention, total: file.size, index, totalTime: 200, status: 11,
  }))
  await page.evaluate(([sections, courseId]) => {
    const userId = (JSON.parse(localStorage.getItem('token')!) as { userid: string }).userid
    const kept = sections.map((section) => ({ ...section, userId, parentId: userId + courseId }))
    localStorage.setItem('downloadInfo', JSON.stringify(Object.fromEntries(kept.map((entry) => [entry.type + entry.parentId + entry.childId, entry]))))
  }, [list, course.id] as const)
  await page.reload()
  return list
}

const files = (page: Page) => page.evaluate(async () => (await window.phone.files.list()).map(({ path, size }) => [path.split('/').pop()!, size] as const))
const ranges = (site: Site) => site.log.filter(({ path, range }) => path.startsWith('files/') && range).map(({ path, range }) => `${path.split('/').pop()} ${range}`)
const ring = (page: Page, n: number) => page.locator('.ring').nth(n)

test('three sections load one after another; one stopped half-way goes on after a restart', async ({ open, site }) => {
  const page = await open('/profile/download', { as: 'member', phone: 'android' })
  const list = await openDownloads(page, site)
  await page.evaluate(() => window.phone.speed(500_000))
  await ring(page, 0).tap()
  await expect.poll(async () => (await files(page))[0]?.[1] ?? 0).toBeGreaterThan(100_000)
  await screenshot(page, 'downloading')
  await page.evaluate(() => window.phone.network('none'))
  await expect.poll(() => page.getByText('已中断').count()).toBe(3)
  expect(await page.getByText('下载失败').count()).toBe(0)

  await page.reload()
  await page.evaluate(() => window.phone.network('wifi'))
  const [[, partial]] = await files(page) as [[string, number]]
  await ring(page, 0).tap()
  await expect.poll(() => page.locator('.section').count()).toBe(0)
  expect(ranges(site)).toEqual(['lesson.mp4 bytes=0-', `lesson.mp4 bytes=${partial}-`, 'talk.mp3 bytes=0-', 'manual.pdf bytes=0-'])
  const isSame = await page.evaluate((addresses) => Promise.all(addresses.map(async (address) => {
    const { path } = (await window.phone.files.list()).find((file) => file.path.endsWith(address.split('/').pop()!))!
    const [kept, source] = await Promise.all([window.phone.files.read(path).then((file) => file.arrayBuffer()), fetch(address).then((answer) => answer.arrayBuffer())])
    const bytes = new Uint8Array(source)
    return kept.byteLength === bytes.length && new Uint8Array(kept).every((byte, at) => byte === bytes[at])
  })), list.map(({ url }) => url))
  expect(isSame).toEqual([true, true, true])
})
