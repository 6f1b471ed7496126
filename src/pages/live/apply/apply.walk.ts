/*
 * Walks through making, changing, starting and withdrawing lives in a real page, and checks the
 * result in the site's own state as well as on the screen. The books behind 'own lives' and 'live
 * rooms' are read and changed directly, to set up a live, to hurry an answer or to see what was
 * stored. Steps wait for something visible or poll the state, because a tap returns before its
 * request has been answered.
 */
import { expect, type Page, test } from '~/local/walk/walk'
import { makeMessages } from '@/pages/messages/site/messages.site'
import { makeLiveBook } from '../site/liveBook'
import { makeOwnLives } from '../site/ownLives'

/**
 * The same name can stand on several buttons at once; the last visible one is meant. exact keeps
 * longer names that contain this one out.
 */
const tap = (page: Page, name: string) =>
  page.getByRole('button', { name, exact: true }).locator('visible=true').last().tap()
/**
 * Looks inside the dialog only, since the button that opened it often has the same name, as with
 * 撤回. Waiting until it is gone keeps the next tap from meeting a dialog that is still closing.
 */
const confirm = async (page: Page, name: string) => {
  await page.getByRole('dialog').getByRole('button', { name, exact: true }).tap()
  await page.getByRole('dialog').waitFor({ state: 'detached' })
}

test('a member makes a live, shares it, starts it, and everybody finds it', async ({ open, site }) => {
  const own = site.state('own lives', makeOwnLives)
  own.making = 0
  // The size is checked further down, so lives that were there before must not count.
  own.lives.clear()
  const page = await open('/live/index', { as: 'linxia' })
  await tap(page, '申请直播')
  await page.getByRole('button', { name: '快速开播' }).tap()
  await page.getByLabel('直播名称').last().fill('夜班换刀演示')
  await page.getByRole('radio', { name: '公司同事和外部嘉宾' }).tap()
  await page
    .locator('input[type=file]')
    .setInputFiles({ name: 'a.png', mimeType: 'image/png', buffer: Buffer.from('picture') })
  await page.locator('.van-uploader__preview').waitFor()
  // The answer gets lost: it counts once all the same.
  site.fail('POST api/v1/mix-biz/own-live', 'lost', 1)
  await tap(page, '创建直播')
  await page.getByRole('status').filter({ hasText: '提交未成功' }).waitFor()
  await tap(page, '创建直播')
  await page.getByText('直播创建成功').waitFor()
  await page.getByText('口令').waitFor()
  // The button was tapped twice, and the first answer was lost after the live had been made.
  // Sending the form again must not make a second one.
  expect(own.lives.size).toBe(1)
  const [live] = own.lives.values()
  // 2 is the second choice of shareScopeCols and 60 the untouched default of the form. The pattern
  // for cover accepts any text that isn't empty, which shows that the upload's id was sent.
  expect(live!.form).toMatchObject({
    subject: '夜班换刀演示',
    shareScope: 2,
    estimateDuration: 60,
    cover: expect.stringMatching(/./),
  })

  const colleague = site.company.members.find(({ name }) => name === 'madong')!
  // The colleague has to be subscribed before the live starts, because the notice checked below
  // comes with the start.
  site.state('live rooms', makeLiveBook).get(live!.id)!.subscribed.add(colleague.id)
  await tap(page, '开始直播')
  await page.getByRole('tab', { name: '聊天' }).waitFor()
  expect(site.state('messages', makeMessages).boxOf(colleague).notices[0]).toMatchObject({
    businessType: 13,
    businessId: live!.id,
  })

  // The next form is empty.
  await page.goBack()
  await page.getByText('直播创建成功').waitFor()
  await page.goBack()
  await page.getByRole('button', { name: '快速开播' }).tap()
  expect(await page.getByLabel('直播名称').last().inputValue()).toBe('')
  await page.goBack()
  await page.getByRole('button', { name: '快速开播' }).waitFor()
  await page.goBack()
  await page.getByText('夜班换刀演示').first().waitFor()
  // Both lists are opened by changing the hash, which keeps the page loaded and adds to its
  // history. Going back then returns to the page with 直播管理, where the next round and the step
  // after the loop begin.
  for (const [path, tab] of [
    ['/activity/gensee', '全部状态'],
    ['/activity/home', '进行中和即将开始'],
  ] as const) {
    await page.evaluate((hash) => void (location.hash = hash), path)
    await page.getByRole('tab', { name: tab }).waitFor()
    await page.getByText('夜班换刀演示').locator('visible=true').first().waitFor()
    await page.goBack()
    await page.getByRole('button', { name: '直播管理' }).waitFor()
  }
  await tap(page, '直播管理')
  await tap(page, '结束直播')
  await confirm(page, '结束直播')
  await expect.poll(() => site.state('live rooms', makeLiveBook).get(live!.id)!.status).toBe(3)
}, 120_000)

test('where the company has to agree its answer arrives, and the live is changed and withdrawn', async ({
  open,
  site,
}) => {
  const own = site.state('own lives', makeOwnLives)
  const page = await open('/live/index', { as: 'qiaoan' })
  await tap(page, '申请直播')
  await page.getByLabel('直播名称').last().fill('华东客户回访')
  // Sent without a start time on purpose: the form has to show an error at the field. Only after a
  // time is chosen does the second try go through.
  await tap(page, '提交')
  await page.locator('.field-error').waitFor()
  await page.getByRole('button', { name: '请选择' }).tap()
  await page.getByRole('dialog').locator('.confirm').tap()
  await page.getByRole('dialog').waitFor({ state: 'detached' })
  await page.getByLabel('计划人数').last().fill('5000')
  await tap(page, '提交')
  const card = page.locator('article').filter({ hasText: '华东客户回访' })
  await card.getByText('待审核').waitFor()
  // This object is kept for the whole test, and answer sets due on it again after the edit. That
  // works only as long as a change keeps the same object in the book.
  const live = [...own.lives.values()].find(({ form }) => form.subject === '华东客户回访')!

  const answer = async () => {
    // With due at 0 the company's answer no longer has to be waited for. Switching to another tab
    // and back makes the page show the list afresh.
    live.due = 0
    await page.getByRole('tab', { name: '未开始' }).tap()
    await page.getByRole('tab', { name: '全部' }).tap()
  }
  await answer()
  await card.getByText('未通过').waitFor()
  await card.getByText('人数超过 1000').waitFor()
  await tap(page, '编辑')
  // 5000 was over the limit of 1000 and got refused; 50 is below it. A changed live waits for
  // approval again, so a second answer is needed.
  await page.getByLabel('计划人数').last().fill('50')
  await tap(page, '保存')
  await card.getByText('待审核').waitFor()
  await answer()
  await card.getByText('未开始').waitFor()
  await tap(page, '撤回')
  await confirm(page, '撤回')
  await expect.poll(() => card.count()).toBe(0)
  // Withdrawing has to clear both books, the application and its room.
  expect([own.lives.has(live.id), site.state('live rooms', makeLiveBook).has(live.id)]).toEqual([false, false])
}, 120_000)

test('a live that was made for later begins before its time only for whoever says so', async ({ open, site }) => {
  const { id: memberId } = site.company.members.find(({ name }) => name === 'linxia')!
  // One hour ahead, in milliseconds, so that starting now is early and the page has to ask first.
  const form = { subject: '对刀', startTime: Date.now() + 3_600_000, estimateDuration: 45 }
  site
    .state('own lives', makeOwnLives)
    .lives.set('8', { id: '8', memberId, service: 'vhall', form, isAsked: false, due: 0 })
  // A function, so that poll reads the room's status anew at each try.
  const status = () => site.state('live rooms', makeLiveBook).get('8')!.status
  const page = await open('/live/share/8', { as: 'linxia' })
  await tap(page, '开始直播')
  await confirm(page, '取消')
  // Cancelling leaves the live at 1, not started; only the confirmed second try brings it to 2.
  expect(status()).toBe(1)
  await tap(page, '开始直播')
  await confirm(page, '开始直播')
  await expect.poll(status).toBe(2)
})

test('a description from a computer stays whole, and keeps its looks when the member writes on', async ({
  open,
  site,
}) => {
  const desc =
    '<p>现场演示，<strong>欢迎提问</strong>。</p><table><tbody><tr><th colspan="2">上午</th></tr><tr><td>九点</td><td>换刀</td></tr></tbody></table>'
  const own = site.state('own lives', makeOwnLives)
  const { id: memberId } = site.company.members.find(({ name }) => name === 'linxia')!
  const form = { subject: '对刀', startTime: Date.now() + 3_600_000, estimateDuration: 45, desc }
  own.lives.set('7', { id: '7', memberId, service: 'vhall', form, isAsked: false, due: 0 })
  const sent = () => own.lives.get('7')!.form
  const page = await open('/live/manage', { as: 'linxia' })
  // Both later names, 夜班对刀 and 换刀和对刀, still contain 对刀, so this locator goes on finding the card
  // after each change.
  const card = page.locator('article').filter({ hasText: '对刀' })
  const change = async (subject: string, words = '') => {
    await card.getByRole('button', { name: '编辑' }).tap()
    const text = page.locator('.ql-editor')
    // The stored text must be in the editor before anything is typed or saved, or the new words
    // could end up in an empty description.
    await text.getByText('现场演示，欢迎提问。').waitFor()
    if (words) await text.press('Control+End')
    await page.keyboard.type(words)
    await page.getByLabel('直播名称').last().fill(subject)
    await tap(page, '保存')
    await expect.poll(() => sent().subject).toBe(subject)
  }
  await change('夜班对刀')
  // Only the name was changed, since typing an empty string does nothing. The description has to
  // come back character for character, table and colspan included.
  expect(sent().desc).toBe(desc)
  await change('换刀和对刀', '下午换刀')
  // The cursor was moved behind the table first, so the new words form a paragraph of their own
  // and the old markup stays as it was.
  expect(sent().desc).toBe(`${desc}<p>下午换刀</p>`)
})

test('a live on the phone’s own service stands once though the answer got lost, and follows what its form says later', async ({
  open,
  site,
}) => {
  const own = site.state('own lives', makeOwnLives)
  own.lives.clear()
  const page = await open('/activity/create-gensee', { as: 'linxia' })
  const name = page.getByRole('textbox', { name: '直播名称' })
  await name.fill('夜班安全五问')
  await page.getByRole('group', { name: '开始时间' }).getByRole('button').tap()
  await confirm(page, '确定')
  await page.getByRole('textbox', { name: '预计时长' }).fill('45')
  await page.getByRole('switch', { name: '外部嘉宾可观看' }).tap()
  site.fail('POST api/v1/course-study/gensee/front/establish', 'lost', 1)
  await tap(page, '保存')
  await page.getByRole('status').filter({ hasText: '创建失败' }).waitFor()
  // The name is changed between the lost answer and the next try, so the form must count as the
  // same live even when its content differs.
  await name.fill('夜班安全六问')
  await tap(page, '保存')
  await page.getByText('口令').waitFor()
  // Back on the form: what is saved now is the same live.
  await page.goBack()
  await name.fill('夜班安全七问')
  await tap(page, '保存')
  await confirm(page, '完成')
  const [live] = own.lives.values()
  // Three saves, one live: the lost one, the repeated one and the change after going back. The
  // last name has to win.
  expect([own.lives.size, live!.form]).toMatchObject([
    1,
    { subject: '夜班安全七问', estimateDuration: 45, viewPerson: 1, viewPersonExternal: 1 },
  ])
  // The picker was confirmed as it opened, so the start should be about now; two minutes are
  // allowed for the walk itself and for rounding.
  expect(Math.abs(live!.form.startTime - Date.now())).toBeLessThan(120_000)

  await page.evaluate((id) => void (location.hash = `/activity/create-gensee/edit/${id}`), live!.id)
  // Waits until the stored live has filled the form. Tapping the switch earlier would change a
  // form that is still empty.
  await expect.poll(() => name.inputValue()).toBe('夜班安全七问')
  await page.getByRole('switch', { name: '外部嘉宾可观看' }).tap()
  await tap(page, '保存')
  await confirm(page, '完成')
  // Switched off has to arrive as 0; if it were left out as a blank, the old 1 could stay.
  expect([own.lives.size, live!.form.viewPersonExternal]).toEqual([1, 0])
})
