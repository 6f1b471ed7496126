/*
 * Drives low-code form pages in a browser against a played site, and checks both what the screen
 * shows and what the site has stored. A test puts its page definitions into the site's state
 * before it opens them, then works the fields by their accessible names. Faults and delays have to
 * be set before the tap whose request they are meant for. Screen values and records are mostly
 * polled, since saving and computing go on after a tap has returned.
 */
import { expect, type Page, screenshot, type Site, test } from '~/local/walk/walk'
import { prepare } from '@/bridge/everyPage/everyPage'
import type { EventBinding, PageAction, ValuePath } from '@/contracts/lowCode'
import { makeId } from '~/local/site/types'
import { signIn } from '~/local/walk/members'
import { makeWorkflows } from '~/src/pages/tasks/site/workflows'
import { button, field, page as makePage } from './site/build'
import { bound, container, FORM, inForm, inTab, stepButton } from './site/form'
import { makePages } from './site/lowCode.site'
import { makeRecords } from './site/recordBook'
import { pullDown } from './site/pullDown'
import { slowdown } from './site/slowdown'

const LEAVE = makeId('lowCodeLeave', 0)
const RECORDS = 'saas-stu/app/lastest/demo/leave'

/**
 * Names match exactly, because Playwright otherwise accepts a part of a name too, and one label
 * may be contained in another.
 */
const group = (page: Page, name: string) => page.getByRole('group', { name, exact: true })
const tapButton = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).tap()
/**
 * Confirms whatever the picker offers when it opens. It waits until the dialog has gone, or the
 * next pick could find two of them.
 */
async function pick(page: Page, field: string): Promise<void> {
  await group(page, field).getByRole('button').first().tap()
  await page.getByRole('dialog').getByRole('button', { name: '确定' }).tap()
  await page.getByRole('dialog').waitFor({ state: 'detached' })
}
/**
 * The bodies of the logged requests to the leave records, oldest first as far as the log is.
 * endsWith passes over paths that carry a record id at their end.
 */
const sent = (site: Site, method: string) =>
  site.log.filter((entry) => entry.method === method && entry.path.endsWith(RECORDS)).map(({ body }) => body as object)

test('a leave request is filled in from a task, saved on a bad line and changed later: one record, all else untouched', async ({
  open,
  site,
}) => {
  const { processes } = site.state('workflows', makeWorkflows)
  const me = site.company.members.find(({ name }) => name === 'linxia')!
  const mate = site.company.members.find(({ name }) => name === 'xuqing')!
  const task = processes.find(({ memberId }) => memberId === me.id)!
  // The task is pointed at the leave form in the site's state, which has to happen before the page
  // is opened.
  task.appPageId = LEAVE
  task.commentRequired = false
  const { of } = site.state('lowCodeRecords', makeRecords)
  const page = await open(`/website/workflow?taskInstId=${task.taskInstId}`, { as: 'linxia' })

  await page.getByText('今年还有 8 天年假').waitFor()
  await tapButton(page, '下一步')
  await page.getByText('请写明请假事由').waitFor()
  await screenshot(page, 'leave-faults')
  // Tapping on with faults in the form must not send anything, not even a partial record.
  expect(sent(site, 'POST')).toHaveLength(0)

  await group(page, '请假类型').getByRole('radio', { name: '病假' }).tap()
  await pick(page, '开始日期')
  await pick(page, '结束日期')
  // Both date pickers were confirmed as they opened, so the leave begins and ends on one day and
  // counts 1. The number is computed after the second pick, hence the poll.
  await expect.poll(() => group(page, '天数').getByRole('textbox').inputValue()).toBe('1')
  // The tags are typed as plain text. This wording goes out with the save whose answer is lost,
  // and is replaced before the next one.
  await group(page, '请假事由').getByRole('textbox').fill('复查 <b>膝盖</b>')
  await screenshot(page, 'leave-1')
  // A decision ends the step: what was typed into its form isn't gone with it.
  await tapButton(page, '同意')
  await page.getByText('改动还没有保存').waitFor()
  await page.getByRole('dialog').getByRole('button', { name: '取消' }).tap()

  // Stored, but the answer gets lost: tapped again, it is the same record, with what was changed meanwhile.
  site.fail(`POST gwapi/v1/${RECORDS}`, 'lost', 1)
  await tapButton(page, '下一步')
  // The record is there before the page knows of it. Only when the button is enabled again has the
  // page given up on the answer, and the form can be changed and sent once more.
  await expect.poll(() => of('demo/leave').length).toBe(1)
  await expect.poll(() => page.getByRole('button', { name: '下一步' }).isEnabled()).toBe(true)
  await group(page, '请假事由').getByRole('textbox').fill('复查膝盖')
  await tapButton(page, '下一步')

  await group(page, '交接班组').waitFor()
  await screenshot(page, 'leave-2')
  await tapButton(page, '提交')
  await group(page, '交接班组').getByText('必填数据未填写').waitFor()
  await pick(page, '交接班组')
  // The third tap goes beyond the limit of two and is refused with a message; the record below
  // therefore holds "1,2".
  for (const topic of ['设备点检', '未完工单', '安全巡查'])
    await group(page, '交接内容').getByRole('checkbox', { name: topic }).tap()
  await page.getByText('最多允许选择 2 个选项').waitFor()
  // The rich text field is no textbox, so it is found by its contenteditable attribute.
  await group(page, '交接说明').locator('[contenteditable]').fill('3 号机油位偏低')
  await group(page, '代理人').getByRole('button').first().tap()
  await page.getByRole('dialog').getByText(mate.fullName).first().tap()
  // Matched by its beginning only, so that the button is found even if more text follows the word.
  await page.getByRole('dialog').getByRole('button', { name: /^确定/ }).tap()
  await group(page, '代理人').getByText(mate.fullName).waitFor()
  // The fault stands in the other tab, which opens.
  await tapButton(page, '提交')
  await group(page, '联系电话').getByText('必填数据未填写').waitFor()
  await group(page, '联系电话').getByRole('textbox').fill('13800138000')
  await group(page, '紧急情况可来电').getByRole('switch').tap()
  await screenshot(page, 'leave-3')
  await tapButton(page, '提交')
  // The page leaves the workflow address once the last step is stored, which makes it the sign
  // that the record can be read.
  await expect.poll(() => page.url()).not.toContain('workflow')

  // `others` must be empty: the save that lost its answer and those after it may not have made a
  // second record.
  const [record, ...others] = of('demo/leave')
  expect(others).toEqual([])
  // The switch is stored as the text "true", while the days are a number. The reason is the one
  // typed after the lost answer.
  expect(record).toMatchObject({
    kind: '2',
    days: 1,
    reason: '复查膝盖',
    deputy: '1',
    topics: '1,2',
    standIn: mate.id,
    done: 0.29,
    phone: '13800138000',
    urgent: 'true',
    taskInstId: task.taskInstId,
  })
  expect(record!.noteText).toContain('3 号机油位偏低')

  // A copy, as the site may change the record in place; compared with itself it would prove
  // nothing.
  const before = { ...record }
  // Counts the updates sent so far, so that the slice below holds only those of the second visit.
  const puts = sent(site, 'PUT').length
  const again = await open(`/website/workflow?taskInstId=${task.taskInstId}`, { as: 'linxia' })
  const reason = group(again, '请假事由').getByRole('textbox')
  await expect.poll(() => reason.inputValue()).toBe('复查膝盖')
  await reason.fill('术后复查')
  await tapButton(again, '下一步')
  await expect.poll(() => of('demo/leave')[0]!.reason).toBe('术后复查')
  // An update carries the id and the changed field alone. Fields that were merely loaded stay out,
  // so they can't overwrite anything.
  expect(sent(site, 'PUT').slice(puts)).toEqual([{ id: record!.id, reason: '术后复查' }])
  expect(of('demo/leave')).toEqual([{ ...before, reason: '术后复查' }])
})

test('a record that cannot be read is never shown as an empty form, and one of somebody else not at all', async ({
  open,
  site,
}) => {
  const book = site.state('lowCodeRecords', makeRecords)
  const me = site.company.members.find(({ name }) => name === 'linxia')!
  const { id } = book.create('demo/leave', me.id, { reason: '搬家', kind: '1' })
  // Without a count the fault stays until recover() is called; a last argument of 1, as elsewhere,
  // limits it to one request.
  const recover = site.fail(`GET gwapi/v1/${RECORDS}`, { status: 500 })
  const page = await open(`/paasrend/${LEAVE}?formId=${id}`, { as: 'linxia' })
  const retry = page.getByRole('button', { name: /重试|重新加载|刷新/ })
  // While it is still loading the button stands there, too.
  await page.getByText('加载失败').waitFor()
  // Without the record there must be no way to go on, or an empty form could be saved over it.
  expect(await page.getByRole('button', { name: '下一步' }).count()).toBe(0)
  recover()
  // Asked for once more, it comes before the first answer, which changes nothing of what is typed then.
  let answer = () => {}
  // The promise is settled from outside through answer(), so the test decides when the held
  // request may go on.
  const late = new Promise<void>((done) => (answer = done))
  // Only the first request that fits is held back (times: 1). The second retry goes straight
  // through and overtakes it.
  await page.route(`**/demo/leave/${id}`, async (route) => late.then(() => route.continue()), { times: 1 })
  await retry.tap()
  // The page has to say that it is still loading before the second tap, which shows that the first
  // request is really hanging.
  await page.getByText('仍在加载').waitFor()
  await retry.tap()
  await expect.poll(() => group(page, '请假事由').getByRole('textbox').inputValue()).toBe('搬家')
  await screenshot(page, 'leave-own')
  await group(page, '请假事由').getByRole('textbox').fill('搬新家')
  answer()
  // A fixed wait, because there is no event to poll for: the late answer gets half a second to
  // arrive, and the typed text has to be there still.
  await page.waitForTimeout(500)
  expect(await group(page, '请假事由').getByRole('textbox').inputValue()).toBe('搬新家')
  // A link has opened it: the way back is the home, which would take its place.
  await tapButton(page, '返回')
  await page.getByText('改动还没有保存').waitFor()
  await page.getByRole('dialog').getByRole('button', { name: '取消' }).tap()
  await page.getByRole('dialog').waitFor({ state: 'detached' })
  // A message leads elsewhere, and another one back to the form.
  await page.evaluate(prepare, {})
  // Both ways go through the page's own router, without a reload. On return the form must show the
  // typed "搬新家" and not the stored "搬家".
  for (const path of ['/message', `/paasrend/${LEAVE}?formId=${id}`])
    await page.evaluate((to) => window.appRouter.push(to), path)
  await expect.poll(() => group(page, '请假事由').getByRole('textbox').inputValue()).toBe('搬新家')
  // The record was created with a reason and a kind only, so the dates are picked before the step
  // can be left.
  for (const field of ['开始日期', '结束日期']) await pick(page, field)
  await tapButton(page, '下一步')
  await group(page, '交接班组').waitFor()
  // Sorted, so the order of the keys doesn't matter. The kind is missing because it was loaded and
  // not changed; the days are there because the new dates set them.
  expect(Object.keys(sent(site, 'PUT').pop()!).sort()).toEqual(['days', 'from', 'id', 'reason', 'to'])

  // Decoded, this id reads "../../members", a path instead of a record id. The page may show its
  // notice, but no field to type into.
  const other = await open(`/paasrend/${LEAVE}?formId=..%2F..%2Fmembers`, { as: 'xuqing' })
  await other.getByText('今年还有 8 天年假').waitFor()
  expect(await other.getByRole('textbox').count()).toBe(0)
})

test('a form of 200 fields opens within twice the time of one of 20, and typing in it never lags', async ({
  open,
  site,
}) => {
  const pages = site.state('lowCodePages', makePages)
  const options = { dataType: 'RADIO', attrVals: { options: [{ code: 1, label: '早班' }] } }
  // Field ids are built from n and 1000 + at: make(0, 20) gives f01000 to f01019, make(1, 200)
  // gives f11000 to f11199. The five kinds of field take turns, so both forms have the same
  // mixture.
  const make = (n: number, count: number) => {
    const id = makeId('lowCodeForms', n)
    const fields = Array.from({ length: count }, (_, at) =>
      bound(
        ['input', 'number', 'radio', 'datetime', 'select'][at % 5]!,
        `f${n}${1000 + at}`,
        `c${at}`,
        `字段${at}`,
        options,
      ),
    )
    const form = container('form-component', `form000${n}`, [fields], {
      dataObjectCode: 'long',
      functionList: [stepButton('save')],
    })
    pages[id] = makePage(id, '长表', [form], { permissionsInfo: { long: [2] } })
    return `/paasrend/${id}`
  }
  // Both pages are defined before the browser opens anything; slowdown then gets the first and the
  // last field of each to watch.
  const [short, long] = [make(0, 20), make(1, 200)]
  const page = await open('/home', { as: 'linxia' })
  const { times, isWhole } = await slowdown(
    page,
    { path: short, first: 'f01000', last: 'f01019' },
    { path: long, first: 'f11000', last: 'f11199' },
  )
  expect(isWhole).toBe(false)
  // Ten times the fields may cost less than twice the time, which rules out a cost that grows in
  // step with their number.
  expect(times).toBeLessThan(2)

  await page.evaluate((to) => void (location.hash = to), long)
  await page.locator('#f11199').waitFor()
  // Of the pages that were opened and left nothing stays: what lives is what stands, and the home behind it.
  const browser = await page.context().newCDPSession(page)
  await browser.send('Performance.enable')
  const nodesPerShown = async () => {
    // Garbage is collected first, or nodes that are merely waiting for it would count as kept.
    await browser.send('HeapProfiler.collectGarbage')
    const { metrics } = await browser.send('Performance.getMetrics')
    const shown = await page.evaluate(() => {
      const nodes = document.createTreeWalker(document)
      // Starts at 1 for the document itself, which is the walker's root and isn't returned by
      // nextNode().
      let count = 1
      while (nodes.nextNode()) count++
      return count
    })
    // Living nodes divided by those in the document: 1 would mean that nothing detached is held,
    // and 1.25 allows a quarter more.
    return metrics.find(({ name }) => name === 'Nodes')!.value / shown
  }
  await expect.poll(nodesPerShown).toBeLessThan(1.25)

  // The measuring runs inside the page, so the time the test needs to talk to the browser isn't in
  // it.
  const typed = await page.evaluate(async () => {
    // Field 195 of the long form is a text input, as 195 % 5 is 0; its id is f1 followed by 1195.
    const input = document.querySelector<HTMLInputElement>('#f11195 input')!
    const waits: number[] = []
    for (const text of ['a', 'ab', 'abc', 'abcd', 'abcde']) {
      const started = performance.now()
      input.value = text
      // Setting the value from a script fires no event, so the page would not notice the text
      // without this one.
      input.dispatchEvent(new Event('input', { bubbles: true }))
      // The timer runs after the pending microtasks, so updates queued there by the input event
      // are part of the measured time.
      await new Promise((drawn) => setTimeout(drawn))
      waits.push(performance.now() - started)
    }
    // The median of five, so that one slow run doesn't decide. The compare function is needed
    // because sort() would otherwise order the numbers as text.
    return waits.sort((one, other) => one - other)[2]!
  })
  expect(typed).toBeLessThan(50)
})

test('a container docked at the edge takes its room when an action shows it, and gives it back', async ({
  open,
  site,
}) => {
  const pages = site.state('lowCodePages', makePages)
  const id = makeId('lowCodeDocks', 0)
  // Makes a button that sets the view of the dock to `value`. One such button stands on the page
  // to show it, the other in the dock itself to hide it.
  const show = (uid: string, text: string, value: string) =>
    button(uid, text, [{ type: 'setView', target: 'dock0002', value }])
  // It starts hidden (operator "hide"), so the height measured first is that of the page without
  // it.
  const dock = container(
    'bottom-docked-container',
    'dock0002',
    [[show('hide0001', '收起', 'hide')], [button('send0001', '上报', [])]],
    {
      typeVal: '1:2',
      operator: 'hide',
    },
  )
  // Twelve fields, note1000 to note1011; the last one is the one the dock could cover.
  const fields = Array.from({ length: 12 }, (_, at) => field('input', `note${1000 + at}`, `第 ${at + 1} 项`))
  pages[id] = makePage(id, '巡检记录', [show('show0001', '展开', 'show'), ...fields, dock])
  const page = await open(`/paasrend/${id}`, { as: 'linxia' })
  const last = page.locator('#note1011')
  const scroller = page.locator('.page-container')
  const height = () => scroller.evaluate((element) => element.scrollHeight)
  await last.waitFor()
  // Measured only after the last field is there, as a page still being built would give too small
  // a number.
  const before = await height()
  await tapButton(page, '展开')
  await page.getByRole('button', { name: '上报' }).waitFor()
  // The scrolled content must grow by more than 40 pixels, so the dock takes up room and doesn't
  // just lie over the fields.
  await expect.poll(height).toBeGreaterThan(before + 40)
  await last.scrollIntoViewIfNeeded()
  await page.locator('#dock0002').evaluate((element) => element.scrollIntoView())
  const [field_, bar] = await Promise.all([last.boundingBox(), page.locator('#dock0002').boundingBox()])
  // The lower edge of the last field may not lie below the upper edge of the dock; one pixel is
  // left for rounding.
  expect(field_!.y + field_!.height).toBeLessThanOrEqual(bar!.y + 1)
  await screenshot(page, 'low-code-docked')
  await tapButton(page, '收起')
  // Exactly the first height: room that stayed reserved after hiding would show here.
  await expect.poll(height).toBe(before)
})

test('a save without an answer leaves the page as it is, and two taps on a slow line store one record', async ({
  open,
  site,
}) => {
  const id = makeId('lowCodeForms', 2)
  // What the page looks up at each change has sent nothing.
  const lookUp: PageAction = {
    type: 'setInterface',
    interfaceInfo: { reqUri: '/auto-number/demo/note/number', reqMethod: 'GET', type: 3 },
  }
  const fields = [
    bound('input', 'name0001', 'name', '设备名称', { events: [{ eventType: 'change', actions: [lookUp] }] }),
    bound('switch', 'stop0001', 'stopped', '已停机', { dataType: 'LOGICAL', required: true }),
  ]
  const form = container('form-component', 'form0001', [fields], {
    dataObjectCode: 'device-note',
    enableBuildinTableDataAction: true,
    functionList: [stepButton('save')],
  })
  site.state('lowCodePages', makePages)[id] = makePage(id, '设备备注', [form], { permissionsInfo: { notes: [2] } })
  const { of } = site.state('lowCodeRecords', makeRecords)
  // The page behind the form is one of the same kind: Back asks all the same, and finds it as it was left.
  const page = await open(`/paasrend/${makeId('lowCodeRoom', 0)}`, { as: 'linxia' })
  const days = page.getByRole('textbox', { name: '天数' })
  // Left unsaved on the page behind, and read again at line's end of the way back, after the form
  // in front has been stored.
  await days.fill('3')
  await page.evaluate((to) => void (location.hash = to), `/paasrend/${id}`)
  const name = group(page, '设备名称').getByRole('textbox')
  await name.fill('三号冲床')
  // The look-up triggered by the change must have gone out before the fault is set, so that the
  // warnings below are tested with a request already behind them.
  await expect.poll(() => site.log.filter(({ path }) => path.endsWith('demo/note/number')).length).toBeGreaterThan(0)
  const recover = site.fail('device-note', { status: 422, body: { errorCode: 999001 } })
  const save = page.getByRole('button', { name: '提交' })
  await save.tap()
  // An empty status region may stand in the page all the time, so only one with some text counts
  // as the message.
  await page.getByRole('status').filter({ hasText: /./ }).first().waitFor()
  expect(await name.inputValue()).toBe('三号冲床')
  // Another record of the same page would take its place.
  const showOther = () => page.evaluate((to) => void (location.hash = to), `/paasrend/${id}?formId=7`)
  // Going back and opening another record are both stopped by the question. Each round cancels it
  // and waits for the dialog to go, so the next one starts from the form as it was.
  for (const leave of [() => page.goBack(), showOther]) {
    await leave()
    await page.getByText('改动还没有保存').waitFor()
    await page.getByRole('dialog').getByRole('button', { name: '取消' }).tap()
    await page.getByRole('dialog').waitFor({ state: 'detached' })
  }
  recover()

  // With 700 ms for an answer the second tap falls into the time in which the first save is still
  // open.
  site.delay(700)
  await expect.poll(() => save.isEnabled()).toBe(true)
  await save.tap()
  // force skips Playwright's wait for an enabled button; without it the tap would be held back
  // until the first save is over.
  await save.tap({ force: true })
  await save.waitFor({ state: 'detached' })
  site.delay(0)
  // One element expected means one record in the book, as toMatchObject compares the length of
  // arrays. The required switch was never touched and is stored as "false".
  expect(of('demo/device-note')).toMatchObject([{ name: '三号冲床', stopped: 'false' }])
  expect(await days.inputValue()).toBe('3')

  // Whoever is signed out meanwhile isn't asked to stay, and finds their words when they are back.
  await page.evaluate((to) => void (location.hash = to), `/paasrend/${id}`)
  await name.fill('四号冲床')
  site.fail('device-note', { status: 401 }, 1)
  await save.tap()
  // The sign-in page has to come up without the question about unsaved changes, which nobody here
  // answers.
  await page.locator('[name=username]').waitFor()
  await signIn(page, 'linxia')
  await expect.poll(() => name.inputValue()).toBe('四号冲床')
})

/** The next request that fits finds the sign-in over. */
async function signOutBy(page: Page, site: Site, request: string, tap: () => Promise<void>): Promise<void> {
  // The count of 1 matters: the same request has to succeed after the new sign-in. The fault is
  // set before the tap, or the request might slip through.
  site.fail(request, { status: 401 }, 1)
  await tap()
  await page.locator('[name=username]').waitFor()
}

test('a request that is sent in steps stays one record, however often answers and sign-ins are lost', async ({
  open,
  site,
}) => {
  const { of } = site.state('lowCodeRecords', makeRecords)
  // The book may hold leave records already, so the test works with the number it finds and looks
  // only at what comes after it.
  const count = of('demo/leave').length
  const page = await open(`/paasrend/${LEAVE}`, { as: 'linxia' })
  const reason = group(page, '请假事由').getByRole('textbox')
  await group(page, '请假类型').getByRole('radio', { name: '病假' }).tap()
  await pick(page, '开始日期')
  await pick(page, '结束日期')
  await reason.fill('复查')
  const next = page.getByRole('button', { name: '下一步' })
  // Three sends of the first step follow: one is stored with its answer lost, one is refused for
  // the sign-in, and one goes through. All of them belong to one record.
  site.fail(`POST gwapi/v1/${RECORDS}`, 'lost', 1)
  await next.tap()
  await expect.poll(() => of('demo/leave').length).toBe(count + 1)
  await expect.poll(() => next.isEnabled()).toBe(true)
  await signOutBy(page, site, RECORDS, () => next.tap())
  await signIn(page, 'linxia')
  await expect.poll(() => reason.inputValue()).toBe('复查')
  await next.tap()
  // Nothing is typed yet into the second step.
  await group(page, '代理人').waitFor()
  // Whoever leaves now would begin anew.
  await page.evaluate((to) => void (location.hash = to), `/paasrend/${LEAVE}?formId=7`)
  await page.getByText('改动还没有保存').waitFor()
  await page.getByRole('dialog').getByRole('button', { name: '取消' }).tap()
  await page.getByRole('dialog').waitFor({ state: 'detached' })
  // Here it is opening the member picker, not a save, that finds the sign-in over, and the form
  // stands in its second step.
  await signOutBy(page, site, 'human/member/members', () => group(page, '代理人').getByRole('button').first().tap())
  await signIn(page, 'linxia')
  // The form comes back at its first step with the typed reason, so the step is taken again, now
  // as a change to the stored record.
  await expect.poll(() => reason.inputValue()).toBe('复查')
  await next.tap()
  await group(page, '代理人').waitFor()
  // A reload drops everything held in memory; the reason must come from what was stored.
  await page.reload()
  await expect.poll(() => reason.inputValue()).toBe('复查')
  await next.tap()
  await pick(page, '交接班组')
  // The phone number stands under another tab, whose fields have to be shown before they can be
  // filled.
  await page.getByRole('tab', { name: '联系方式' }).tap()
  await group(page, '联系电话').getByRole('textbox').fill('13800138000')
  await tapButton(page, '提交')
  // The slice must hold exactly one record, with the reason of the first step and the phone number
  // of the last.
  await expect.poll(() => of('demo/leave').slice(count)).toMatchObject([{ reason: '复查', phone: '13800138000' }])
})

test('a repair request on "me" outlives the sign-in, and is sent once', async ({ open, site }) => {
  const page = await open('/home/profile', { as: 'zhouheng' })
  const place = page.getByRole('tab', { name: '车间', exact: true })
  // The form lies under this tab, which isn't open at first; after the sign-in it is tapped again
  // for the same reason.
  await place.tap()
  const device = group(page, '设备').getByRole('textbox')
  await device.fill('激光切割机 2')
  await group(page, '故障现象').getByRole('textbox').fill('切口发黑')
  await signOutBy(page, site, 'demo/repair', () => tapButton(page, '报修'))
  await signIn(page, 'zhouheng')
  await place.tap()
  await expect.poll(() => device.inputValue()).toBe('激光切割机 2')
  await tapButton(page, '报修')
  // The field is emptied once the report has been taken, so nothing remains that could be sent a
  // second time.
  await expect.poll(() => device.inputValue()).toBe('')
  const reports = site.state('lowCodeRecords', makeRecords).of('demo/repair')
  // The refused attempt may not have left a report of its own: one entry, with both texts.
  expect(reports).toMatchObject([{ device: '激光切割机 2', what: '切口发黑' }])
})

/** A field's "change" that computes another one. */
const computes = (target: ValuePath, formula: string, codes: Record<string, ValuePath>): EventBinding => ({
  eventType: 'change',
  actions: [
    {
      type: 'setCalculate',
      params: {
        target,
        calculate: {
          calculateMode: 'front',
          formula,
          refrenceVars: Object.entries(codes).map(([dataName, code]) => ({ dataName, dataType: 'INTEGER', code })),
        },
      },
    },
  ],
})

test('sums are right after a sign-in that ran out, and across the steps of a form', async ({ open, site }) => {
  const [trip, goods] = [makeId('lowCodeForms', 4), makeId('lowCodeForms', 5)]
  const pages = site.state('lowCodePages', makePages)
  const counted = (uid: string, label: string, ...events: EventBinding[]) => ({
    ...field('number', uid, label),
    actionModel: { actionData: events },
  })
  // Fare and hotel share this event, so the sum is worked out anew whichever of the two changes
  // last.
  const sum = computes([2, 'sum00001'], 'Add(fare, hotel)', { fare: [2, 'fare0001'], hotel: [2, 'hotl0001'] })
  pages[trip] = makePage(trip, '差旅', [
    counted('kilo0001', '里程', computes([2, 'fare0001'], 'km * 2', { km: [2, 'kilo0001'] })),
    counted('fare0001', '车费', sum),
    counted('nght0001', '晚数', {
      eventType: 'change',
      actions: [
        {
          type: 'setInterface',
          interfaceInfo: { reqUri: '/demo/leave-left', reqMethod: 'GET', type: 3 },
          returnActions: {
            success: computes([2, 'rate0001'], 'nights * 150', { nights: [2, 'nght0001'] }).actions!,
            fail: [],
          },
        },
      ],
    }),
    counted(
      'rate0001',
      '房价',
      computes([2, 'hotl0001'], 'nights * rate', { nights: [2, 'nght0001'], rate: [2, 'rate0001'] }),
    ),
    counted('hotl0001', '住宿', sum),
    counted('sum00001', '合计'),
    button('send0001', '报销', [
      {
        type: 'setInterface',
        interfaceInfo: { reqUri: '/demo/agreement', reqMethod: 'POST', type: 3 },
        inputParams: { body: [{ code: 'sum', dataType: 'INTEGER', assignType: 2, rightValue: [2, 'sum00001'] }] },
      },
    ]),
    button('ask00001', '作废', [], { required: 1, requiredText: '作废 <input data-params="2,sum00001"> 元？' }),
  ])
  const page = await open(`/paasrend/${trip}`, { as: 'linxia' })
  const value = (name: string) => group(page, name).getByRole('textbox')
  await value('里程').fill('25')
  await value('晚数').fill('2')
  // Traced: 25 km * 2 = 50 for the fare; 2 nights * 150 = 300 for the rate, 2 * 300 = 600 for the
  // hotel, and 50 + 600 = 650. The nights go through a service first, so the sum settles late.
  await expect.poll(() => value('合计').inputValue()).toBe('650')
  await signOutBy(page, site, 'demo/agreement', () => tapButton(page, '报销'))
  await signIn(page, 'linxia')
  // Values that come back must not set off the chain with half of the fields still empty, which
  // would leave wrong sums.
  await expect.poll(() => value('住宿').inputValue()).toBe('600')
  await expect.poll(() => value('合计').inputValue()).toBe('650')
  // Sent at once, while a service still works it out.
  site.delay(300)
  await value('晚数').fill('3')
  await tapButton(page, '报销')
  // 3 nights make a rate of 450 and a hotel of 1350, and with the fare of 50 that is 1400.
  // Anything less would mean that the button sent before the chain was done. findLast passes over
  // the refused attempt before it.
  await expect.poll(() => site.log.findLast(({ path }) => path.endsWith('demo/agreement'))?.body).toEqual({ sum: 1400 })
  await value('晚数').fill('2')
  await tapButton(page, '作废')
  // The placeholder in the question is filled with the sum as it stands after the chain, back at
  // 650 for two nights, though the answer was again delayed.
  await page.getByText('作废 650 元？').waitFor()
  await tapButton(page, '取消')
  site.delay(0)

  // With the starting values 2 and 3 this gives 2 * 3 + 3 = 9. The fee belongs to the second step,
  // yet it has to count while only the first one is shown.
  const all = computes(inForm('sum00001') as ValuePath, 'Add(count * 3, fee)', {
    count: inForm('coun0001') as ValuePath,
    fee: inForm('fee00001') as ValuePath,
  })
  // Each such field brings a starting value and recomputes the sum when it changes.
  const number = (uid: string, code: string, label: string, first: number) =>
    bound('number', uid, code, label, {
      dataType: 'INTEGER',
      events: [all],
      attr: { defaultValueSelectType: 1, defaultValueForCustom: first },
    })
  const fields = [
    number('coun0001', 'count', '件数', 2),
    bound('number', 'sum00001', 'sum', '总价', { dataType: 'INTEGER' }),
    number('fee00001', 'fee', '运费', 3),
  ]
  // Kept by the page alone, then by the service.
  for (const useFrontendData of [true, false]) {
    const form = container('form-component', FORM, [fields], {
      useFrontendData,
      dataObjectCode: 'goods',
      enableBuildinTableDataAction: true,
      enableStepMode: true,
      tabOptions: [
        { key: 'one', label: '货物', fieldCodes: ['count', 'sum'], functionList: [stepButton('down-step')] },
        { key: 'two', label: '送货', fieldCodes: ['fee', 'sum'], functionList: [stepButton('save')] },
      ],
    })
    pages[goods] = makePage(goods, '订货', [form], { permissionsInfo: { goods: [2] } })
    pages[goods].AppInfor!.default!.pullRefresh = { openAutoRefresh: true }
    // The `kept` part makes the two addresses differ, so the second round opens the page anew with
    // its changed definition.
    await page.evaluate((to) => void (location.hash = to), `/paasrend/${goods}?kept=${useFrontendData}`)
    await tapButton(page, '下一步')
    // Nothing was typed: the sum comes from the starting values alone and must still be there in
    // the second step.
    await expect.poll(() => value('总价').inputValue()).toBe('9')
  }
  // Pulled down in the middle it is the same record, whose next steps are still to come.
  await pullDown(page)
  await tapButton(page, '下一步')
  await expect.poll(() => value('运费').inputValue()).toBe('3')
  await expect.poll(() => value('总价').inputValue()).toBe('9')
  await tapButton(page, '提交')
  const { of } = site.state('lowCodeRecords', makeRecords)
  // One record only: the round in which the page keeps the data itself has stored none, and
  // pulling down hasn't begun a second.
  await expect.poll(() => of('demo/goods').map((one) => one.sum)).toEqual([9])
})

test('what a button of the page sends outlives the sign-in for its member alone, until it is sent', async ({
  open,
  site,
}) => {
  const id = makeId('lowCodeForms', 3)
  const given = { dataType: 'SHORT_TEXT', assignType: 2 }
  const api = (reqUri: string, reqMethod: string) => ({
    type: 'setInterface',
    interfaceInfo: { reqUri, reqMethod, type: 3 },
  })
  const send: PageAction = {
    ...api('/demo/agreement', 'POST'),
    returnActions: { success: [{ type: 'warningTip', params: { content: '已收到' } }], fail: [] },
  }
  // Doubles the quantity into the sum field. The test later overwrites that result by hand, to see
  // which of the two comes back.
  const double: PageAction = {
    type: 'setCalculate',
    params: {
      target: [2, 'sum00001'],
      calculate: {
        calculateMode: 'front',
        formula: 'n * 2',
        refrenceVars: [{ dataName: 'n', dataType: 'INTEGER', code: [2, 'numb0001'] }],
      },
    },
  }
  // Runs when the page is created and puts the service's text into the note, so this field is
  // never empty at the start.
  const note: PageAction = {
    ...api('/demo/leave-left', 'GET'),
    outputParams: [{ ...given, code: [2, 'form0001', 'formChildComponent', 'note0001'], rightValue: ['data'] }],
  }
  const number = field('input', 'numb0001', '件数')
  number.actionModel = { actionData: [{ eventType: 'change', actions: [double] }] }
  const form = container('form-component', 'form0001', [[field('input', 'note0001', '说明')]])
  // Each change is sent at once: nothing of it is left to come back.
  const shift = field('input', 'shft0001', '班次')
  shift.actionModel = { actionData: [{ eventType: 'change', actions: [api('/demo/agreement', 'POST')] }] }
  site.state('lowCodePages', makePages)[id] = makePage(
    id,
    '领料',
    [form, number, field('input', 'sum00001', '数量'), shift, button('send0001', '领取', [send])],
    { pageEvents: [{ eventType: 'created', actions: [note] }] },
  )
  const page = await open(`/paasrend/${id}`, { as: 'linxia' })
  const fields = ['说明', '件数', '数量'].map((name) => group(page, name).getByRole('textbox'))
  const shown = () => Promise.all(fields.map((one) => one.inputValue()))
  const show = () => page.evaluate((to) => void (location.hash = to), `/paasrend/${id}`)
  // How the page looks to somebody who has typed nothing: the note from the service, the other two
  // empty.
  const fresh = [expect.stringContaining('年假'), '', '']
  await expect.poll(shown).toEqual(fresh)
  // What the page itself had put into two of them was changed.
  await fields[0]!.fill('夜班用')
  await fields[1]!.fill('4')
  await expect.poll(shown).toEqual(['夜班用', '4', '8'])
  // 9 replaces the computed 8. If the return of the 4 set off the calculation again, the 8 would
  // be back.
  await fields[2]!.fill('9')
  // The wait is set up before the typing that causes the request; begun afterwards it could miss a
  // quick answer.
  const sent = page.waitForResponse(/demo\/agreement/)
  await group(page, '班次').getByRole('textbox').fill('夜班')
  // This request must be over before the fault is set, because both go to the same path and the
  // fault is good for one only.
  await sent
  const signOut = () => signOutBy(page, site, 'demo/agreement', () => tapButton(page, '领取'))
  await signOut()
  // Another member signs in on the same page and must find it fresh, without a word of the first
  // one.
  await signIn(page, 'xuqing')
  await show()
  await expect.poll(shown).toEqual(fresh)
  // The second member's own sign-out may not replace what is kept for the first.
  await signOut()
  await signIn(page, 'linxia')
  await show()
  await expect.poll(shown).toEqual(['夜班用', '4', '9'])
  // The shift had been sent as it was typed, so it isn't among the things that come back.
  expect(await group(page, '班次').getByRole('textbox').inputValue()).toBe('')
  await fields[0]!.fill('早班用')
  await signOut()
  await signIn(page, 'linxia')
  // What is kept is renewed at each sign-out: the note is the later wording, the other two are as
  // before.
  await expect.poll(shown).toEqual(['早班用', '4', '9'])
  await tapButton(page, '领取')
  await page.getByText('已收到').waitFor()
  // Any request of the message page will do here, so that the sign-in ends away from the form and
  // after its data was sent.
  await signOutBy(page, site, 'api/v1', () => page.evaluate(() => void (location.hash = '/message')))
  await signIn(page, 'linxia')
  await show()
  // Once sent, nothing is kept any more, and even the same member finds the fresh page.
  await expect.poll(shown).toEqual(fresh)
})

test('opened once more, by its own button or inside a page, a form takes the next record', async ({ open, site }) => {
  const [own, around, inside] = [20, 21, 22].map((n) => makeId('lowCodeForms', n))
  const pages = site.state('lowCodePages', makePages)
  // The target is given by id, and bindCompUid names the component page0001, which the surrounding
  // page uses to show the form inside itself.
  const jump = (id: string, jumpWay: number): PageAction => ({
    type: 'setSystemAction',
    subType: 'jumpPage',
    bindCompUid: 'page0001',
    params: { jumpWay, targetPage: { id, type: 1 } },
  })
  const makeForm = (id: string, success: PageAction[]) => {
    const save = stepButton('save')
    // The follow-up actions are hung onto the save itself, so they run on its success and not at
    // the tap.
    for (const { actions } of save.eventBindingConfigList[0]!.actions)
      actions[0]!.params = { returnActions: { success } }
    const form = container('form-component', FORM, [[bound('input', 'name0001', 'name', '访客')]], {
      dataObjectCode: 'visitor',
      enableBuildinTableDataAction: true,
      functionList: [save],
    })
    pages[id] = makePage(id, '访客登记', [form], { permissionsInfo: { visitors: [2] } })
  }
  // The first form jumps to itself after saving; the second does nothing and is opened again by
  // the button around it.
  makeForm(own!, [jump(own!, 3)])
  makeForm(inside!, [])
  pages[around!] = makePage(around!, '访客', [
    button('next0001', '登记', [jump(inside!, 4)]),
    { compName: 'dynamic-page', type: 'base', compAttr: { uid: 'page0001', operator: 'show' } },
  ])
  const page = await open('/home', { as: 'linxia' })
  const { of } = site.state('lowCodeRecords', makeRecords)
  const name = group(page, '访客').getByRole('textbox')
  const count = of('demo/visitor').length
  // The first entry has no opener, so its form has to come back empty by itself; the second is
  // opened by its button for each visitor.
  for (const [id, opener] of [[own], [around, '登记']]) {
    await page.evaluate((to) => void (location.hash = to), `/paasrend/${id}`)
    for (const visitor of ['马东', '周衡']) {
      if (opener) await tapButton(page, opener)
      // The name has to be empty before it is filled, or the old record would still be standing
      // there and be changed instead.
      await expect.poll(() => name.inputValue()).toBe('')
      await name.fill(visitor)
      await tapButton(page, '提交')
      await expect.poll(() => of('demo/visitor').at(-1)?.name).toBe(visitor)
      // Before the answer is there, whoever leaves is asked.
      await expect.poll(() => page.getByRole('button', { name: '提交' }).isEnabled()).toBe(true)
    }
  }
  // Two visitors on each of two pages make four records; a smaller number would mean that a second
  // visitor had overwritten the first.
  expect(of('demo/visitor')).toHaveLength(count + 4)
})

test('a town of another province is no answer, and tabs in a form listen to the page', async ({ open, site }) => {
  const id = makeId('lowCodeForms', 9)
  // Three kinds of target: a field of the form, the options of the town field, and the number of
  // the open tab.
  const [province, town, tab] = [
    inForm('prov0001'),
    [2, 'town0001', 'attr:options'],
    [2, 'tabs0001', 'current-tab-index'],
  ]
  // The formula looks up the list by the province's code: "1" gives Hangzhou as the only town, "2"
  // gives Nanjing.
  const towns = '({ 1: [{ key: "hz", value: "杭州" }], 2: [{ key: "nj", value: "南京" }] })[province]'
  const choice = (uid: string, code: string, label: string, options: object[], ...events: EventBinding[]) =>
    bound('radio', uid, code, label, { dataType: 'RADIO', attrVals: { options }, events })
  const provinces = ['浙江', '江苏'].map((label, at) => ({ code: String(at + 1), label }))
  const tabs = container(
    'tabs',
    'tabs0001',
    [
      [
        inTab('1', choice('prov0001', 'province', '省', provinces, computes(town, towns, { province }))),
        inTab('1', choice('town0001', 'town', '市', [])),
        inTab('2', bound('input', 'road0001', 'road', '街道')),
      ],
    ],
    { tabOptions: ['1', '2'].map((key) => ({ key, label: `第${key}页` })) },
  )
  const form = container('form-component', FORM, [[tabs]], {
    dataObjectCode: 'address',
    enableBuildinTableDataAction: true,
    functionList: [stepButton('save')],
  })
  site.state('lowCodePages', makePages)[id] = makePage(
    id,
    '地址',
    [form, button('road0002', '填街道', computes(tab, '2', {}).actions!)],
    { permissionsInfo: { address: [2] } },
  )
  const page = await open(`/paasrend/${id}`, { as: 'linxia' })
  // Hangzhou is chosen while its province is, then the province changes. The new list no longer
  // has the chosen town.
  for (const name of ['浙江', '杭州', '江苏']) await page.getByRole('radio', { name }).tap()
  await page.getByRole('radio', { name: '南京' }).waitFor()
  // This button stands outside the form and sets the tab to "2", which brings up the tab with the
  // street.
  await tapButton(page, '填街道')
  await group(page, '街道').getByRole('textbox').fill('中山路')
  await tapButton(page, '提交')
  const { of } = site.state('lowCodeRecords', makeRecords)
  // The town is stored empty: the earlier choice "hz" doesn't belong to province "2" and may not
  // be saved unseen.
  await expect.poll(() => of('demo/address')).toMatchObject([{ province: '2', town: '', road: '中山路' }])
})

test('what stands in a form from the start counts like what was typed', async ({ open, site }) => {
  const id = makeId('lowCodeForms', 10)
  // The attributes that give a field a fixed starting value, used for the two numbers and the
  // state.
  const first = (text: string) => ({ defaultValueSelectType: 1, defaultValueForCustom: text })
  const number = (uid: string, code: string, label: string, attr: object, ...events: EventBinding[]) =>
    bound('number', uid, code, label, { dataType: 'INTEGER', attr, events })
  const sum = computes(inForm('sum00001') as ValuePath, 'own + spare', {
    own: inForm('own00001') as ValuePath,
    spare: inForm('spar0001') as ValuePath,
  })
  const options = ['草稿', '已提交'].map((label, at) => ({ code: String(at + 1), label }))
  // Shows the note only while the state is "1". The state is a mere text here and gets that value
  // as its starting one, so the note appears only if starting values count for rules.
  const isDraft = { items: [{ leftField: inForm('stat0001'), dataOperator: 'eq', rightValue: '1' }] }
  const fields = [
    number('own00001', 'own', '领用', first('3'), sum),
    number('spar0001', 'spare', '备用', first('2'), sum),
    number('sum00001', 'sum', '合计', {}),
    bound('datetime', 'date0001', 'date', '日期', { dataType: 'DATE', attrVals: { format: 'YEAR' }, required: true }),
    bound('radio', 'stat0001', 'state', '状态', {
      dataType: 'RADIO',
      attrVals: { options },
      attr: { editType: 'showText', ...first('1') },
    }),
    bound('input', 'note0001', 'note', '备注', { attr: { operator: 'dynamicShow', dynamicShowRules: isDraft } }),
  ]
  const form = container('form-component', FORM, [fields], {
    dataObjectCode: 'issue',
    enableBuildinTableDataAction: true,
    functionList: [stepButton('save')],
  })
  // Two buttons, named after the view they give to the whole form; the note follows it without
  // being addressed itself.
  const lock = ['disabled', 'edit'].map((value) =>
    button(`${value}01`, value, [{ type: 'setView', target: FORM, value }]),
  )
  // Only the actions are taken from the event, as they run when the page is created and not at a
  // change.
  const today = computes(inForm('date0001') as ValuePath, 'Systime()', {}).actions
  site.state('lowCodePages', makePages)[id] = makePage(id, '领用', [form, ...lock], {
    permissionsInfo: { issue: [2] },
    pageEvents: [{ eventType: 'created', actions: today }],
  })
  const page = await open(`/paasrend/${id}`, { as: 'linxia' })
  const note = group(page, '备注').getByRole('textbox')
  await note.waitFor()
  await tapButton(page, 'disabled')
  await expect.poll(() => note.isDisabled()).toBe(true)
  await tapButton(page, 'edit')
  await note.fill('夜班')
  await tapButton(page, '提交')
  const { of } = site.state('lowCodeRecords', makeRecords)
  // The date has the format YEAR, so the full time that the formula yields is stored as four
  // digits.
  const date = expect.stringMatching(/^\d{4}$/) as string
  // The sum is 3 + 2 = 5 although neither number was touched, and the state "1" is stored although
  // it can't be edited.
  await expect
    .poll(() => of('demo/issue'))
    .toMatchObject([{ own: 3, spare: 2, sum: 5, state: '1', date, note: '夜班' }])
})

test('a record that a page keeps is made in another one, and comes back with what its button has set', async ({
  open,
  site,
}) => {
  const [around, inside] = [11, 12].map((n) => makeId('lowCodeForms', n)) as [string, string]
  const pages = site.state('lowCodePages', makePages)
  const save = stepButton('save')
  // Borrows the one action that sets the shift to a fixed text, leaving out the change event
  // around it.
  const [sets] = computes(inForm('stat0001') as ValuePath, '"夜班"', {}).actions!
  // Put in front of the button's own actions, so the shift is set before the form's data is taken.
  save.eventBindingConfigList[0]!.actions.unshift(sets as never)
  const fields = [bound('input', 'name0001', 'name', '零件'), bound('input', 'stat0001', 'shift', '班次')]
  const form = container('form-component', FORM, [fields], {
    dataObjectCode: 'part',
    enableBuildinTableDataAction: true,
    functionList: [save],
  })
  const given = (code: unknown, rightValue: ValuePath) => ({ code, dataType: 'LONG_TEXT', assignType: 2, rightValue })
  pages[inside] = makePage(inside, '零件', [form], {
    params: ['formData'],
    permissionsInfo: { parts: [2] },
    returnParams: [given('formData', [1, 'formData'])] as never,
  })
  // The record travels both ways: the kept text goes in as formData, and what the inner page
  // returns is written back to the same field.
  const targetPage = {
    id: inside,
    paramConfig: [given('formData', [2, 'kept0001'])],
    returnConfig: [given([2, 'kept0001'], ['formData'])],
  }
  const jump = (jumpWay: number): PageAction => ({
    type: 'setSystemAction',
    subType: 'jumpPage',
    bindCompUid: 'page0001',
    params: { jumpWay, targetPage },
  })
  pages[around] = makePage(around, '领料', [
    field('text_area', 'kept0001', '清单'),
    button('over0001', '新增', [jump(1)]),
    button('here0001', '修改', [jump(4)]),
    { compName: 'dynamic-page', type: 'base', compAttr: { uid: 'page0001', operator: 'show' } },
  ])
  const page = await open(`/paasrend/${around}`, { as: 'linxia' })
  const name = group(page, '零件').getByRole('textbox')
  // Each row holds the button, the name expected at opening and the name typed then. The second
  // row finds the "轴承" that the first one left in the kept text.
  for (const [opener, before, after] of [
    ['新增', '', '轴承'],
    ['修改', '轴承', '轴承座'],
  ] as const) {
    await tapButton(page, opener)
    await expect.poll(() => name.inputValue()).toBe(before)
    await name.fill(after)
    await tapButton(page, '提交')
    // When the inner form has gone, its data should have been handed back, so the kept text is
    // read only then.
    await name.waitFor({ state: 'detached' })
    const kept = await group(page, '清单').getByRole('textbox').inputValue()
    // The field holds the record as JSON text. The shift was typed by nobody: it comes from the
    // action put before the save.
    expect(JSON.parse(kept)).toEqual({ name: after, shift: '夜班' })
  }
  // The record lives in the surrounding page alone; the save may not have stored it with the
  // service as well.
  expect(site.state('lowCodeRecords', makeRecords).of('demo/part')).toEqual([])
})
