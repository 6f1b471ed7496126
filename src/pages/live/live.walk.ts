import { expect, type Page, test } from '~/local/walk/walk'
import { hostOf, makeLiveBook } from './site/liveBook'

const say = async (page: Page, field: string, text: string) => {
  await page.getByLabel(field).fill(text)
  await page.getByRole('button', { name: '发送' }).locator('visible=true').tap()
}

test('members meet in a live room: they chat, ask, speak, and rate the live once it has ended', async ({ open, site }) => {
  const { id } = site.company.liveClasses.excel
  const room = site.state('live rooms', makeLiveBook).get(id)!
  const host = hostOf(site.emit, room)
  const [first, second] = [await open(`/activity/gensee/${id}`, { as: 'linxia' }), await open(`/activity/gensee/${id}`, { as: 'madong' })]
  for (const page of [first, second]) await page.getByRole('tab', { name: '聊天' }).tap()
  await say(first, '说点什么…', '老师好 <b>1</b>')
  await second.getByText('老师好 <b>1</b>').waitFor()
  // A line that got no answer stays with its writer, and counts once when it is sent again.
  site.fail('POST api/v1/course-study/sensitive-word/check', 'lost', 1)
  await say(second, '说点什么…', '听得很清楚')
  await second.getByText('未发送').tap()
  await first.getByText('听得很清楚').waitFor()
  expect(room.chat.map(({ text }) => text)).toEqual(['老师好 <b>1</b>', '听得很清楚'])

  await first.getByRole('tab', { name: '问答' }).tap()
  await say(first, '向讲师提问…', '数据透视表怎么刷新？')
  await expect.poll(() => room.questions.length).toBe(1)
  host.answer(room.questions[0]!.id, '何明远', '右键，选择刷新。')
  await first.getByText('右键，选择刷新。').waitFor()
  host.openQuestions(false)
  await expect.poll(() => first.getByRole('tab', { name: '问答' }).count()).toBe(0)
  host.mute(site.company.members.find(({ name }) => name === 'madong')!.id, true)
  await expect.poll(() => second.getByLabel('说点什么…').isDisabled()).toBe(true)

  await first.evaluate(() => {
    const stream = new AudioContext().createMediaStreamDestination().stream
    Object.assign(window, { ownStream: stream })
    navigator.mediaDevices.getUserMedia = () => Promise.resolve(stream)
  })
  await first.getByRole('tab', { name: '聊天' }).tap()
  await first.getByRole('button', { name: '申请上麦' }).tap()
  await first.getByRole('button', { name: '同意' }).tap()
  await second.locator('.mic').getByText('林夏').waitFor()
  await expect.poll(() => room.speakers.length).toBe(1)
  await first.getByRole('button', { name: '下麦' }).tap()
  await expect.poll(() => room.speakers.length).toBe(0)
  expect(await first.evaluate(() => (window as unknown as { ownStream: MediaStream }).ownStream.getTracks().map(({ readyState }) => readyState))).toEqual(['ended'])

  host.end()
  await first.getByRole('button', { name: '扭矩扳手校准示范' }).tap()
  await expect.poll(() => first.locator('video').count()).toBe(1)
  await first.getByRole('button', { name: '评分' }).tap()
  for (let star = 0; star < 4; star++) await first.getByRole('slider', { name: '评分' }).press('ArrowRight')
  await first.getByRole('dialog').getByRole('button').last().tap()
  await expect.poll(() => [...room.scores.values()]).toEqual([8])
})

test('whoever leaves is out of the room at once; a room of the other service opens there', async ({ open, site }) => {
  const { id } = site.company.lives.strategy
  const room = site.state('live rooms', makeLiveBook).get(id)!
  const page = await open(`/activity/gensee/${id}`, { as: 'member' })
  await page.getByRole('tab', { name: '聊天' }).tap()
  await expect.poll(() => page.url()).toContain('/activity/vhall-live/')
  await expect.poll(() => room.here.size).toBe(1)
  await page.locator('#backView').tap()
  await expect.poll(() => room.here.size).toBe(0)
})
