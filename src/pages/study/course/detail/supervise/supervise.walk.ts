/*
 * Walks a real page through a supervised course against the local site, then through the guide to
 * a video. The site's books are both the stage and the witness: a walk sets them up before the
 * page opens, and reads from them afterwards what has arrived. Requests are made to fail on
 * purpose along the way, to see that the page recovers.
 */
import { expect, type Page, screenshot, test } from '~/local/walk/walk'
import type {} from '~/local/phone/phone'
import { storeOf } from '~/local/site/store'
import { makeCoach } from '@/pages/study/site/documentGuide.site'
import { makeSuperviseBook } from '@/pages/study/site/superviseBook'

const time = (page: Page) => page.locator('video').evaluate((video: HTMLVideoElement) => video.currentTime)
const seek = (page: Page, second: number) =>
  page.locator('video').evaluate((video: HTMLVideoElement, to) => void (video.currentTime = to), second)
const isPaused = (page: Page) => page.locator('video').evaluate((video: HTMLVideoElement) => video.paused)
const popup = (page: Page, title: string) => page.getByRole('dialog', { name: title })
const button = (page: Page, name: string) => page.getByRole('button', { name })

/** What the member holds before the camera: its first bytes. */
const film = (page: Page, name: string, type: string, bytes: number[]) =>
  page.evaluate(
    ([called, kind, start]) => window.phone.pick({ name: called, type: kind, content: Uint8Array.from(start) }),
    [name, type, bytes] as const,
  )
/**
 * The walk expects a picture that starts like this to pass, and one that starts with 1, 2, 3 to be
 * turned down.
 */
const PNG = [0x89, 0x50, 0x4e, 0x47]
const MP4 = [0, 0, 0, 24, 0x66, 0x74, 0x79, 0x70]

/** Width and height, as a JPEG without metadata tells them. */
function jpegSize(bytes: Buffer): number[] {
  // The frame header starts with the marker (2 bytes), its length (2) and the precision (1), so
  // the height is at 5 and the width at 7. An empty list, for Exif or a missing baseline frame,
  // can't equal an expected size.
  const frame = bytes.indexOf(Buffer.from([0xff, 0xc0]))
  return bytes.includes('Exif') || frame < 0 ? [] : [bytes.readUInt16BE(frame + 7), bytes.readUInt16BE(frame + 5)]
}

test('a supervised video asks for face, code and recording, is got round by nothing, and tells its study once', async ({
  open,
  site,
}) => {
  const { courses, subjects } = site.company
  const book = site.state('supervision', makeSuperviseBook)
  // Emptied in place, so that `studies[0]` below is the study this walk begins and no earlier
  // count passes a check for it.
  book.studies.length = 0
  // Codes fall due at 3 and 60 and the recording at 120, so each seek below lands just past one of
  // them.
  Object.assign(book.subjects.get(subjects.foreman.id)!, { videoPlayRecord: 1, config: [3, 60], videoStartPoint: 120 })
  const page = await open('/rank', { as: 'linxia', phone: 'android' })
  await page.evaluate((path) => {
    location.hash = path
  }, `/study/course/detail/${courses.machine.id}?isSupervise=true&subjectId=${subjects.foreman.id}`)

  await popup(page, '人脸比对').waitFor()
  await screenshot(page, 'supervise-face')
  await film(page, 'wall.png', 'image/png', [1, 2, 3])
  await button(page, '拍照').tap()
  await page.getByText('这次没有通过').waitFor()
  await film(page, 'me.png', 'image/png', PNG)
  await button(page, '拍照').tap()
  await popup(page, '人脸比对').waitFor({ state: 'detached' })

  // The face is asked for before the start, the first code at second 3. Until it is passed the
  // video has to stand still.
  await popup(page, '输入验证码').waitFor()
  const left = await time(page)
  expect(left).toBeGreaterThanOrEqual(3)
  expect(await isPaused(page)).toBe(true)
  await page.locator('[name=verificationCode]').fill('0')
  await button(page, '提交').tap()
  await page.getByText('验证码不对').waitFor()
  await screenshot(page, 'supervise-code')

  // Loaded anew, and moved ahead: the same code is still due, the face isn't.
  await page.reload()
  await page.locator('.prism-big-play-btn').tap()
  // Four digits never contain "none", so the first round takes whatever code is shown. The second
  // leaves out the code just used and so waits for the new popup.
  let code = 'none'
  for (const passed of [0, 1]) {
    // The popup that has just been passed may still be fading.
    const shown = page.locator('output').filter({ hasText: /\d{4}/, hasNotText: code })
    code = await shown.innerText()
    // Jumping to 61 passes both points, yet neither may count as done: `codeTimes` moves only with
    // a code that was accepted, from 0 to 1 and then to 2.
    await seek(page, 61)
    expect(book.studies[0]!.codeTimes).toBe(passed)
    await page.locator('[name=verificationCode]').last().fill(code)
    await button(page, '提交').last().tap()
    await expect.poll(() => book.studies[0]!.codeTimes).toBe(passed + 1)
  }

  await expect.poll(() => isPaused(page)).toBe(false)
  await seek(page, 121)
  await popup(page, '录制学习视频').waitFor()
  // The proof is sent, but its answer is lost once. `post` tries again after a second, so the
  // popup must still close without the member doing anything.
  site.fail('POST api/v1/supervise-adapter/check/video/commit', 'lost', 1)
  await film(page, 'me.mp4', 'video/mp4', MP4)
  await button(page, '开始录制').tap()
  await popup(page, '录制学习视频').waitFor({ state: 'detached', timeout: 10_000 })
  await expect.poll(() => time(page)).toBeGreaterThan(123)

  // The last report gets lost on its way back, and the member leaves.
  site.fail('POST api/v1/supervise-adapter/study/hour', 'lost', 1)
  await page.locator('#backView').tap()
  // `faceTimes` and `hasFaceRecord` are copied at this moment, while `ended` and `logs` are still
  // the book's own objects, which lets the poll below see later entries.
  const [{ logs, ended, faceTimes, hasFaceRecord }] = book.studies as [(typeof book.studies)[0]]
  await expect.poll(() => ended.length).toBe(logs.size)
  // One face in all: the refused picture didn't count, and loading the page anew didn't ask for
  // another.
  expect([faceTimes, hasFaceRecord]).toEqual([1, true])
  const seconds = [...logs.values()].reduce((sum, one) => sum + one, 0)
  // About three seconds play before the first code and two more after 121. Had the jumps to 61 and
  // 121 counted as study, the sum would be far above 20.
  expect(seconds).toBeGreaterThanOrEqual(5)
  expect(seconds).toBeLessThan(20)
}, 120_000)

test('the guide to a video opens the part that plays; without the coach there is none, and a browser takes photos by its file field', async ({
  open,
  site,
}) => {
  site.state('coach', makeCoach).isThere = true
  site.state('supervision', makeSuperviseBook).studies.length = 0
  const { courses, subjects } = site.company
  const path = `/study/course/detail/${courses.machine.id}`
  const page = await open(path, { as: 'linxia' })
  await page.getByRole('tab', { name: '导学' }).tap()
  await page.locator('.prism-big-play-btn').tap()
  await expect.poll(() => time(page)).toBeGreaterThan(0)
  // The video goes on where the member was, and the guide with it.
  await seek(page, 2)
  await page.getByText('再合总电源').waitFor()
  await seek(page, 85)
  await page.getByText('工件夹紧后').waitFor()
  // Fails once only: the first tap has to show the error, and the second has to bring the text.
  site.fail(/GET api\/v1\/exam\/coach-project\/front\/paragraph-guidance/, { status: 500 }, 1)
  const part = button(page, '试切法')
  await part.tap()
  await page.getByRole('status').getByText('操作失败').waitFor()
  await part.tap()
  await page.getByText('切一刀').waitFor()
  await screenshot(page, 'guide')
  await button(page, '练一练').first().tap()
  await page.waitForURL(/#\/ai\/coach\/practise\//)
  // Once there are questions the practice asks before it is left.
  await page.getByText(/^1 \/ \d+\./).waitFor()
  await page.goBack()
  await page.getByRole('dialog').getByRole('button', { name: '确定' }).tap()
  await page.getByRole('tab', { name: '导学' }).tap()
  await button(page, '首件不合格，先查什么？').tap()
  await page.waitForURL(/#\/aigc/)

  // Counts only requests that already have a status, so a rise by one means that the answer is
  // there.
  const asked = () => site.log.filter(({ path: of, status }) => of.includes('document-guide') && status).length
  const before = asked()
  site.state('coach', makeCoach).isThere = false
  const other = await open('/rank', { as: 'member', lang: 'en', width: 320 })
  await other.evaluate((to) => {
    location.hash = to
  }, `${path}?isSupervise=true&subjectId=${subjects.foreman.id}`)
  // Waited for before the tabs are counted, since the page can't know that there is no guide until
  // it has been answered.
  await expect.poll(asked).toBe(before + 1)
  await expect.poll(() => other.getByRole('tab').count()).toBe(4)

  // A browser has no camera of ours, but a file field: the picture goes out small, and without what the camera wrote into it.
  const picture = await other.evaluate(() => {
    // Twice as wide and high as the picture expected at the end: 400 by 300 must arrive as 200 by
    // 150, with its proportions kept.
    const canvas = Object.assign(document.createElement('canvas'), { width: 400, height: 300 })
    canvas.getContext('2d')!.fillRect(0, 0, 9, 9)
    return canvas.toDataURL('image/png').split(',')[1]!
  })
  // The wait has to begin before the tap, or the event could be over before anybody listens.
  const [field] = await Promise.all([other.waitForEvent('filechooser'), button(other, 'Capture').tap()])
  await screenshot(other, 'supervise-field')
  await field.setFiles({ name: 'me.png', mimeType: 'image/png', buffer: Buffer.from(picture, 'base64') })
  await popup(other, 'Compare faces').waitFor({ state: 'detached' })
  // The newest record is the last one, as long as nothing else is stored after the photo.
  const stored = [...storeOf(site).records.values()].pop()!
  expect(jpegSize(storeOf(site).bytesOf(stored))).toEqual([200, 150])
}, 120_000)
