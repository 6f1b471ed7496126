/*
 * Walks through live rooms in real browser pages against the test site, as members and as the
 * lecturer at the desk. Each test takes a room out of the site's state, sets it up, opens pages on
 * it, and then checks both what the pages show and what the room has recorded. What passes between
 * pages arrives late, so steps wait or poll before they compare. The helpers at the top type,
 * press and stand in for the microphone.
 */
import { expect, type Page, type Site, test } from '~/local/walk/walk'
import { makeLiveBook, tellRoom } from './site/liveBook'

/**
 * Fills the labelled field and taps the send button that is visible, since a hidden one may carry
 * the same name.
 */
const say = async (page: Page, field: string, text: string) => {
  await page.getByLabel(field).fill(text)
  await page.getByRole('button', { name: '发送' }).locator('visible=true').tap()
}
/**
 * Takes the first visible match. With `exact` false a part of the name is enough, as for buttons
 * that hold more than a title.
 */
const press = (page: Page, name: string, exact = true) =>
  page.getByRole('button', { name, exact }).locator('visible=true').first().tap()
/**
 * Hands out the room itself and no copy of it: tests write to it before pages open and read from
 * it afterwards. An unknown id gives undefined, which fails at the first use.
 */
const roomOf = (site: Site, id: string) => site.state('live rooms', makeLiveBook).get(id)!

/** A microphone that tells whether it still listens. */
const giveMicrophone = (page: Page) =>
  page.evaluate(() => {
    // A destination node without any source gives a silent stream with a real audio track, so no
    // device or permission is needed.
    const stream = new AudioContext().createMediaStreamDestination().stream
    // Kept on the window so that isListening can look at the very same tracks later.
    Object.assign(window, { ownStream: stream })
    // Lasts only as long as the document, so it has to be set after the page has opened and before
    // the page asks for a microphone.
    navigator.mediaDevices.getUserMedia = () => Promise.resolve(stream)
  })
/**
 * A stopped track reads "ended", so false means that each track was let go. It needs
 * giveMicrophone to have run on the same page.
 */
const isListening = (page: Page) =>
  page.evaluate(() =>
    (window as unknown as { ownStream: MediaStream }).ownStream
      .getTracks()
      .some(({ readyState }) => readyState === 'live'),
  )

// Three browsers and the scripts of the container and the live service.
test(
  'two members, one in the container, meet their lecturer: they chat, ask, speak, sign in, and rate the replay',
  { timeout: 120_000 },
  async ({ open, site }) => {
    const { id } = site.company.liveClasses.excel
    const room = roomOf(site, id)
    // Emptied so that the whole chat can be compared with the two lines written below.
    room.chat = []
    const [first, second] = [
      await open(`/activity/gensee/${id}`, { as: 'linxia', phone: 'android' }),
      await open(`/activity/gensee/${id}`, { as: 'madong' }),
    ]
    const desk = await open(`${site.url}/live-services/host?room=${id}`, { as: 'lecturer' })
    // Has to be in place before the desk is asked to answer: without a handler the dialog would be
    // dismissed and the question left without this text.
    desk.on('dialog', (dialog) => void dialog.accept('右键，选择刷新。'))
    for (const page of [first, second]) await page.getByRole('tab', { name: '聊天' }).tap()
    // The tags have to show up as plain characters; were they taken as markup, the wait for this
    // text would fail.
    await say(first, '说点什么…', '老师好 <b>1</b>')
    await second.getByText('老师好 <b>1</b>').waitFor()
    // A line that got no answer stays with its writer, and counts once when it is sent again.
    site.fail('POST api/v1/course-study/sensitive-word/check', 'lost', 1)
    await say(second, '说点什么…', '听得很清楚')
    await second.getByText('未发送').tap()
    await first.getByText('听得很清楚').waitFor()
    // Comparing the full list shows the order too, and that the line sent twice was stored once.
    expect(room.chat.map(({ text }) => text)).toEqual(['老师好 <b>1</b>', '听得很清楚'])
    expect(await first.getByText('老师好 <b>1</b>').count()).toBe(1)

    // Behind a tunnel the picture waits for a tap.
    await second.context().setOffline(true)
    await second.getByText('网络已断开').waitFor()
    await second.context().setOffline(false)
    await second.getByText('网络已断开').tap()

    // The container's own button collects through the page, and shows what came of it.
    await press(first, '原生收藏')
    await first.getByText('♥').waitFor()

    for (const page of [first, second]) await page.getByRole('tab', { name: '问答' }).tap()
    await say(first, '向讲师提问…', '数据透视表怎么刷新？')
    await press(desk, '回答')
    for (const page of [first, second]) await page.getByText('右键，选择刷新。').waitFor()
    // Who comes in again finds each line once.
    expect(await second.getByText('听得很清楚').count()).toBe(1)
    await press(desk, '关闭问答')
    // The second member loses the whole tab, while the first keeps the field in view but can't
    // write in it.
    await expect.poll(() => second.getByRole('tab', { name: '问答' }).count()).toBe(0)
    await expect.poll(() => first.getByLabel('向讲师提问…').isDisabled()).toBe(true)
    await second.getByRole('tab', { name: '聊天' }).tap()
    // The desk has such a button on more than one line, so the search is narrowed to those of the
    // second member.
    await desk.locator('p', { hasText: '马东' }).getByRole('button', { name: '禁言' }).first().tap()
    await expect.poll(() => second.getByLabel('说点什么…').isDisabled()).toBe(true)

    await giveMicrophone(first)
    await press(first, '举手')
    await desk.locator('p', { hasText: '✋' }).getByRole('button', { name: '邀请上麦' }).tap()
    await press(first, '接听')
    await second.locator('.mic').getByText('林夏').waitFor()
    await press(first, '挂断')
    await expect.poll(() => room.speakers.length).toBe(0)
    // Leaving the list of speakers isn't enough: the device must be released as well.
    expect(await isListening(first)).toBe(false)

    await press(desk, '发起签到')
    await press(first, '立即签到')
    await press(second, '签到')
    await second.getByRole('button', { name: '确定' }).tap()
    await expect.poll(() => room.signedIn.size).toBe(2)

    await press(desk, '结束直播')
    for (const page of [first, second]) {
      await page.getByRole('button', { name: '扭矩扳手校准示范' }).tap()
      await expect.poll(() => page.locator('video').count()).toBe(1)
      await press(page, '评分')
      // Four steps to the right have to reach the room as a score of 8.
      for (let star = 0; star < 4; star++) await page.getByRole('slider', { name: '评分' }).press('ArrowRight')
      await page.getByRole('dialog').getByRole('button').last().tap()
    }
    await expect.poll(() => [...room.scores.values()]).toEqual([8, 8])
  },
)

test('a room of the other service opens there; whoever leaves is off the microphone and out of the room at once', async ({
  open,
  site,
}) => {
  const { id } = site.company.lives.strategy
  const room = roomOf(site, id)
  // Gifts must be allowed at first, or their button couldn't be seen to go away later.
  room.hasNoGifts = false
  room.chat = Array.from({ length: 2000 }, (_, n) => ({
    id: `old ${n}`,
    memberId: 'old',
    name: '刘洋',
    text: `第 ${n + 1} 行`,
    time: n,
  }))
  // The service's script may fail like anything else.
  site.fail('GET live-services/vhall.js', { status: 500 }, 1)
  // This live belongs to the first service, so the page has to move to the other address; the next
  // lines try the opposite way.
  const page = await open(`/activity/vhall-live/${site.company.liveClasses.drawing.id}`, { as: 'linxia' })
  await expect.poll(() => page.url()).toContain('/activity/gensee/')
  // Changing only the hash keeps the document, so the move is made inside the running app.
  await page.evaluate((room) => void (location.hash = `#/activity/gensee/${room}`), id)
  await expect.poll(() => page.url()).toContain('/activity/vhall-live/')
  // The script failed just once, so this tap makes the next try succeed.
  await page.getByText('未连接到直播间').tap()
  const other = await open(`/activity/vhall-live/${id}`, { as: 'madong' })
  for (const one of [page, other]) await one.getByRole('tab', { name: '聊天' }).tap()
  // Of a long chat only the end is drawn.
  await page.getByText('第 2000 行').waitFor()
  expect(await page.locator('.entry').count()).toBeLessThan(100)
  await say(page, '说点什么…', '明年 <招人> 吗？')
  await other.getByText('明年 <招人> 吗？').waitFor()
  // The service was told where the writer's picture is.
  await expect
    .poll(() =>
      other
        .locator('.entry', { hasText: '明年' })
        .locator('img')
        .evaluate((picture: HTMLImageElement) => picture.naturalWidth > 0 && picture.src),
    )
    .toContain('linxia')
  // A lost line comes as an error of the service's script too, which throws nobody out.
  await other.context().setOffline(true)
  await other.getByText('网络已断开').waitFor()
  await other.context().setOffline(false)
  await giveMicrophone(page)
  await press(page, '申请上麦')
  await press(page, '同意')
  await other.locator('.mic').getByText('林夏').waitFor()
  // The host's own stream takes the player's place.
  await expect.poll(() => page.locator('#remoteStreamHost video').count()).toBe(1)
  await press(page, '麦克风')
  // A speaker who turns the microphone off stays in the list, only marked as silent.
  await expect.poll(() => room.speakers[0]?.hasMicrophone).toBe(false)
  // The host takes no more gifts.
  const gifts = page.getByRole('button', { name: '礼物' })
  await gifts.waitFor()
  const desk = await open(`${site.url}/live-services/host?room=${id}`, { as: 'lecturer' })
  await press(desk, '关闭礼物')
  await gifts.waitFor({ state: 'detached' })
  // Slower answers leave the last line still under way when the page is left; it has to arrive all
  // the same.
  site.delay(300)
  await say(page, '说点什么…', '谢谢老师')
  await page.locator('#backView').tap()
  // One remains, the other member, so the leaver was taken out without closing the browser.
  await expect.poll(() => room.here.size).toBe(1)
  expect(room.chat.at(-1)?.text).toBe('谢谢老师')
  expect([room.speakers.length, await isListening(page)]).toEqual([0, false])
})

test('a live leads to its topic, and to others on the same', async ({ open, site }) => {
  const { drawing, excel } = site.company.liveClasses
  // Tags that can't be asked leave the rest standing.
  site.fail('GET api/v1/system/topic/ids', { status: 503 }, 1)
  const page = await open(`/activity/gensee/${drawing.id}`, { as: 'linxia' })
  await press(page, excel.name, false)
  await page.getByRole('heading', { name: excel.name }).first().waitFor()
  await page.getByRole('button', { name: `# ${site.company.topics.digital.name}` }).tap()
  await expect.poll(() => page.url()).toContain(`/topicDetails/${site.company.topics.digital.id}`)
})

test('a chat that grows long keeps its newest line in sight', async ({ open, site }) => {
  const { id } = site.company.lives.strategy
  const lineOf = (text: string) => ({ id: text, memberId: '', name: '唐怡', text, time: Date.now() / 1000 })
  const room = roomOf(site, id)
  room.chat = [lineOf('大家好')]
  const page = await open(`/activity/vhall-live/${id}`, { as: 'linxia' })
  await page.getByRole('tab', { name: '聊天' }).tap()
  await page.getByText('大家好').waitFor()
  // Lines come one at a time, each awaited, so the list has to follow its end fifty times over.
  for (let n = 1; n <= 50; n++) {
    tellRoom(site.emit, room, { chat: [lineOf(`第${n}句${'，夜班交接'.repeat(12)}`)] })
    await page.getByText(`第${n}句`).waitFor()
  }
  const field = (await page.getByLabel('说点什么…').boundingBox())!
  // The newest line must start above the input field; further down it would be hidden.
  await expect.poll(async () => (await page.getByText('第50句').boundingBox())!.y < field.y).toBe(true)
})
