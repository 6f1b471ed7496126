/*
 * Drives real pages in a browser through the face checks: three walks watch the course's first
 * video, and one takes an exam. The course walks start with `askForFaces`, which sets the rule,
 * puts one check into the first section and clears the member's study and face, so it has to run
 * before the page opens. From then on a walk plays the video, hands photos to the file input and
 * answers the dialogs by their visible names. The third and fourth walks also read the site's
 * state at the end, to see what the service recorded and not just what the page showed.
 */
import type {} from '~/local/phone/phone'
import { makeExamFaces } from '@/pages/exam/site/examFaces'
import { makeStudyBook } from '@/pages/study/shared/site/studyBook'
import { facesOf } from '@/pages/study/site/faceFile'
import { samplePassword } from '~/local/site/people'
import { expect, type Page, screenshot, type Site, test } from '~/local/walk/walk'

/**
 * The walks need two different pictures: the exam walk registers this one, is refused with the
 * other, and then passes with this one again.
 */
const OWN = 'local/media/pictures/city.webp'
const OTHER = 'local/media/pictures/forest.webp'
/**
 * The second of the video at which its only check stands. The walks measure against it: playing
 * beyond 6 proves that the check let go, and a stored position below 4 that it held.
 */
const CHECK = 4

const bookOf = (site: Site) => site.state('study', makeStudyBook)
const addressOf = (site: Site) => `/study/course/detail/${site.company.courses.machine.id}`
/** One check in the first video of the course, for a member who hasn't been here. */
function askForFaces(site: Site, account: string): { section: string; member: string } {
  // With 1 as pick service, photos are compared with the registered face, so a member without one
  // is asked for the password but not for a name and identity card.
  site.rules.FACE_CONFIG = { faceContrastCourse: 1, faceContrastCoursePickService: 1 }
  const book = bookOf(site)
  const { id: section } = book.courses.find(({ id }) => id === site.company.courses.machine.id)!.courseChapters[0]
    .courseChapterSections[0]
  const { id: member } = site.company.members.find(({ name }) => name === account)!
  book.faces.seconds.set(section, [CHECK])
  book.faces.forget(member, section)
  // `loadFaceChecks` returns nothing for a section that counts as finished, so the study is put
  // back to its beginning.
  Object.assign(book.studyOf(member, section), { finishStatus: 0, lessonLocation: 0, stretches: [] })
  // Without a face on file the first photo has to be registered. A walk that wants one on file
  // must set it after this call.
  facesOf(site).delete(member)
  return { section, member }
}
/** Not a tap: a check that is open already covers the button. */
const play = (page: Page) => page.locator('.prism-big-play-btn').dispatchEvent('click')
const medium = (page: Page) =>
  page.locator('video').evaluate(({ currentTime, paused }: HTMLVideoElement) => ({ currentTime, paused }))
/**
 * Dialogs can lie over each other, so the last button of that name is the one tapped.
 */
const tap = (page: Page, name: string) =>
  page.getByRole('dialog').getByRole('button', { name, exact: true }).last().tap()
const photo = (page: Page, file: string | { name: string; mimeType: string; buffer: Buffer }) =>
  page.locator('[capture=user]').setInputFiles(file)

test('a video stops for a face, tells what failed, and goes on after a pass', async ({ open, site }) => {
  askForFaces(site, 'linxia')
  const page = await open(addressOf(site), { as: 'linxia' })
  await play(page)
  await tap(page, '检查摄像头')
  expect((await medium(page)).paused).toBe(true)
  const password = page.getByLabel('登记人脸前')
  // A wrong password leaves the question open, so the right one can be filled into the same field.
  await password.fill('wrong')
  await tap(page, '确定')
  await page.getByText('密码不正确').waitFor()
  await password.fill(samplePassword)
  await tap(page, '确定')
  // The same button stands below the question for the password.
  await password.waitFor({ state: 'hidden' })
  await page.getByRole('button', { name: '开始识别' }).waitFor()

  // Bytes that are no picture are turned down with a message, and the next photo can follow
  // without reopening the check.
  await photo(page, { name: 'a.jpg', mimeType: 'image/jpeg', buffer: Buffer.from('not a picture') })
  await page.getByText('没有拍到照片').waitFor()
  // Only one request fails, so the retry below gets through. It sends the same photo, which is why
  // none is set again.
  site.fail('cropper-upload', { status: 503 }, 1)
  await photo(page, OWN)
  await page.getByText(/重试 \(\d\)/).waitFor()
  await screenshot(page, 'face-failed')
  // The label carries a digit at first; the exact name matches only once that digit is gone.
  await page.getByRole('button', { name: '重试', exact: true }).tap()
  await tap(page, '我知道了')
  await play(page)
  // Two seconds beyond the check: the passed point doesn't stop the video again, although a pass
  // sets it back a little.
  await expect.poll(async () => (await medium(page)).currentTime).toBeGreaterThan(CHECK + 2)
}, 120_000)

test('in the app the phone’s own camera finds the face', async ({ open, site }) => {
  askForFaces(site, 'tangyi')
  const page = await open(addressOf(site), { as: 'tangyi', phone: 'android' })
  // The page may load its player anew while it finds out where the member was.
  const time = () =>
    page.evaluate(() =>
      window.phone
        .player()
        ?.video.play()
        .then(() => window.phone.player()!.time),
    )
  // Each try also starts the player, and gives undefined while there is none, so a player loaded
  // anew is simply started by the next try.
  await expect.poll(time, { timeout: 40_000 }).toBeGreaterThan(1)
  await tap(page, '检查摄像头')
  await page.getByLabel('登记人脸前').fill(samplePassword)
  await tap(page, '确定')
  // No file is handed over here: the tap alone has to lead to the pass.
  await page.getByRole('button', { name: '开始识别' }).tap()
  await page.getByText('验证通过').waitFor()
}, 120_000)

test('no jump, reload or second device leads past a check', async ({ open, site }) => {
  const { section, member } = askForFaces(site, 'hemingyuan')
  // This comes after `askForFaces`, which deletes the face. With one on file no password is asked
  // for, and the photo follows the camera directly.
  facesOf(site).set(member, 'on file')
  // The company wants to know who studies where.
  site.rules.ONLINE_USER_NUMBER_CONTROL = { courseDetailMaxNumber: 0 }
  const page = await open(addressOf(site), { as: 'hemingyuan', lang: 'en' })
  const ask = (where: Page) => where.getByRole('dialog', { name: 'Face Check' }).waitFor()
  await play(page)
  // A jump from before second 4 to second 100 still finds the check, because a point is due at any
  // second from its own onwards.
  await page.locator('video').evaluate((video: HTMLVideoElement) => (video.currentTime = 100))
  await ask(page)
  // A headset's button.
  await page.locator('video').evaluate((video: HTMLVideoElement) => void video.play().catch(() => 'stopped again'))
  await expect.poll(async () => (await medium(page)).paused).toBe(true)
  await page.reload()
  await play(page)
  await ask(page)

  const second = await open(addressOf(site), { as: 'hemingyuan', lang: 'en' })
  // The first device hears of it and closes its dialog: its video is held all the same.
  await expect.poll(() => page.getByRole('dialog').count()).toBe(0)
  await play(page)
  await ask(page)
  await play(second)
  await tap(second, 'Check the Camera')
  await photo(second, OTHER)
  await second.getByText("doesn't match").waitFor()
  await tap(second, 'Ask for Review')
  await second.getByText('being reviewed').waitFor()
  await tap(second, 'OK')
  // Asking for a review is no pass: the page goes back, and its video goes with it.
  await expect.poll(() => second.locator('video').count()).toBe(0)
  // Despite the jump to 100, the stored position must not lie beyond the open check.
  expect(bookOf(site).studyOf(member, section).lessonLocation).toBeLessThan(CHECK)

  expect(bookOf(site).faces.of(member, section).points).toMatchObject([{ isPassed: false, failures: 1 }])
}, 120_000)

test('an exam begins with a face, and asks for it again on the way', async ({ open, site }) => {
  const { id } = site.company.exams.safety
  site.state('examFaces', makeExamFaces).rules.set(id, { faceMode: 1, faceLimitTimes: 2, faceFailedRule: 1 })
  const page = await open(`/activity/basic/exam/${id}`, { as: 'xuqing' })
  const goToExam = async () => {
    await page.getByRole('button', { name: '开始考试' }).tap()
    await page.getByRole('button', { name: '开始识别' }).waitFor()
  }
  // Run twice: leaving the first check by Back must not use up the exam or let the member in
  // without a face.
  await goToExam()
  // Without a face Back leads out, and the exam opens again.
  await page.goBack()
  await page.waitForURL(/#\/activity\/basic\//)
  await expect.poll(() => page.getByRole('dialog').count()).toBe(0)
  await goToExam()
  // Here the photo comes before the password, the other way round than in a course.
  await photo(page, OWN)
  await page.getByLabel('登记人脸前').fill(samplePassword)
  await tap(page, '确定')
  await tap(page, '登记人脸')
  const answer = page.getByLabel('您的答案').last()
  await answer.fill('先挂牌，再检修。')
  await page.getByRole('button', { name: '开始识别' }).waitFor()
  // A face that doesn't match keeps the dialog open, and the next photo goes straight in.
  await photo(page, OTHER)
  await page.getByText('未能识别人脸').waitFor()
  await photo(page, OWN)
  await tap(page, '进入考试')
  await expect.poll(() => page.getByRole('dialog').count()).toBe(0)
  // The check lies over the running exam, so what was typed before it has to be there afterwards.
  expect(await answer.inputValue()).toBe('先挂牌，再检修。')
  expect([...site.state('examFaces', makeExamFaces).done.values()]).toEqual([1])
})
