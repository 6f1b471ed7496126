import { makeVideoGuide } from '@/pages/study/shared/site/videoGuide.site'
import type { Phone } from '~/local/phone/phone'
import { expect, type Page, type Site, test } from '~/local/walk/walk'

declare const phone: Phone

const ANSWER = 'POST api/v1/course-study/exercise/answer'
const courseOf = (site: Site) => `/study/course/detail/${site.company.courses.quality.id}`
const answersOf = (site: Site) => [...site.state('videoGuide', makeVideoGuide).answers.values()]
const answer = async (page: Page, option: string) => {
  await page.getByRole('dialog').getByText(option).tap()
  await page.getByRole('button', { name: '提交' }).tap()
}

test('a video stops at its question until that is answered, over a lost answer, and asks once', async ({
  open,
  site,
  onTestFinished,
}) => {
  // Named stretches only lie beside the video.
  onTestFinished(site.fail('course-study/segment/list', { status: 500 }))
  const page = await open(courseOf(site), { as: 'member' })
  const video = page.locator('video')
  const seek = (second: number) =>
    video.evaluate((element: HTMLVideoElement, to) => void (element.currentTime = to), second)
  const time = () => video.evaluate((element: HTMLVideoElement) => element.currentTime)
  const isPaused = () => video.evaluate((element: HTMLVideoElement) => element.paused)
  const dialog = page.getByRole('dialog')
  await page.locator('.prism-big-play-btn').tap()
  // The place is told with learned time, in whole seconds.
  await expect.poll(time).toBeGreaterThan(2)

  // Nobody gets past it: not by a jump, not by the button of a headset, not by loading the page anew. Earlier answers give way to it.
  await page.getByRole('button', { name: '答题记录' }).first().tap()
  await dialog.getByText('答题记录').waitFor()
  await seek(45)
  await dialog.getByText('哪一种工具').waitFor()
  await dialog.getByText('答题记录').waitFor({ state: 'detached' })
  await video.evaluate((element: HTMLVideoElement) => element.play().catch(() => undefined))
  await expect.poll(isPaused).toBe(true)
  await page.reload()
  await page.locator('.prism-big-play-btn').tap()
  await dialog.getByText('哪一种工具').waitFor()

  // Sent once more by itself; then it has failed, and the member's choice still stands.
  site.fail(ANSWER, 'lost', 2)
  await answer(page, '排列图')
  await page.getByText('操作失败').waitFor()
  await page.getByRole('button', { name: '提交' }).tap()
  await dialog.getByText('回答正确').waitFor()
  expect(answersOf(site)).toMatchObject([{ answerStatus: 1, times: 3 }])
  await page.getByRole('button', { name: '继续' }).tap()
  await expect.poll(isPaused).toBe(false)

  await page.reload()
  await page.locator('.prism-big-play-btn').tap()
  await seek(29)
  await expect.poll(time, { timeout: 10_000 }).toBeGreaterThan(31)
  expect(await dialog.count()).toBe(0)
})

test('the phone’s own player stops there too, and goes on in full screen', async ({ open, site }) => {
  const page = await open(courseOf(site), { as: 'hemingyuan', phone: 'android' })
  await page.waitForFunction(() => phone.player()?.duration === 200)
  await page.evaluate(() => phone.player()!.video.play())
  // Nor past it by ear: the phone's player has a button for it all the same.
  await page.evaluate(() => phone.press('audio'))
  await page.getByText('请看完本节视频').waitFor()
  await page.evaluate(() => {
    phone.press('full')
    phone.player()!.video.currentTime = 28.5
  })
  await page.getByRole('dialog').getByText('哪一种工具').waitFor()
  await page.waitForFunction(() => phone.player()?.paused)
  await answer(page, '直方图')
  await page.getByText('回答错误').waitFor()
  await page.getByRole('button', { name: '重新学习' }).tap()
  await page.waitForFunction(
    () => phone.player()!.time < 5 && !phone.player()!.paused && !document.querySelector('[role=dialog]'),
  )
  await page.evaluate(() => void (phone.player()!.video.currentTime = 29))
  await answer(page, '排列图')
  await page.getByRole('button', { name: '继续' }).tap()
  await page.waitForFunction(() => phone.player()!.time > 31 && !phone.player()!.paused)
})
