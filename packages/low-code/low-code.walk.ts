/*
 * Opens whole low-code pages and follows what they do: checking and sending forms, handing results
 * between pages, running formulas, page events, and coming back through the history. Pages are
 * looked up in the site's state by id, and many tests change or add one there before opening it.
 * Moving on through the location's hash keeps the running app and its history, which the tests
 * about coming back depend on. What a page did unseen is read from the site's log of requests.
 */
import { expect, screenshot, test } from '~/local/walk/walk'
import type { PageAction } from '@/contracts/lowCode'
import { makeId } from '~/local/site/types'
import { signIn, signOut } from '~/local/walk/members'
import { makeWorkflows } from '~/src/pages/tasks/site/workflows'
import { buildinActionsIn } from './parts/form-component/design/buildinConditions'
import { button, field, page as makePage, text } from './site/build'
import { bound, container, stepButton } from './site/form'
import { makePages } from './site/lowCode.site'
import { pullDown } from './site/pullDown'
import { slowdown } from './site/slowdown'

const ROOM = `/paasrend/${makeId('lowCodeRoom', 0)}`
const FEEDBACK = '/paasrend/1900000000000000001'

test('a page of the company takes a value, judges it, sends it and shows what comes back', async ({ open, site }) => {
  const page = await open(`${FEEDBACK}?formId=7&titleName=意见反馈`, { as: 'linxia' })
  const name = page.getByRole('textbox', { name: '称呼' })
  const save = page.getByRole('button', { name: '保存' })
  await save.tap()
  await page.getByText('请填写称呼').waitFor()
  // The empty name is refused on the page itself, before any request is made.
  expect(site.log.filter(({ path }) => path.endsWith('demo/feedback'))).toHaveLength(0)

  await name.fill('重复')
  await save.tap()
  await page.getByText('名称已存在').waitFor()
  await name.fill('小李')
  await save.tap()
  await page.getByText('已收到小李的反馈').waitFor()
  await screenshot(page, 'low-code')
  // One request for the name that was turned down and one for the name that was accepted, so a
  // duplicate is judged by the service and not on the page.
  expect(site.log.filter(({ path }) => path.endsWith('demo/feedback'))).toHaveLength(2)
})

test('a page over a page hands its result to the one that opened it, however it is closed', async ({ open }) => {
  const page = await open(ROOM, { as: 'linxia' })
  const room = page.getByRole('textbox', { name: '教室' })
  const choose = page.getByRole('button', { name: '选择教室' })
  const layer = page.getByRole('dialog')
  const type = (name: string) => layer.getByRole('textbox', { name: '房间号' }).fill(name)

  await choose.tap()
  await type('302')
  await screenshot(page, 'low-code-modal')
  // What was typed there outlives a look at another page.
  await page.evaluate(() => void (location.hash = '/rank'))
  // Hidden and not detached: the layer has to stay alive behind the other page, or the 302 typed
  // into it would be lost.
  await layer.waitFor({ state: 'hidden' })
  await page.goBack()
  await layer.getByRole('button', { name: '选定' }).tap()
  await page.getByText('教室已选定').waitFor()
  expect(await room.inputValue()).toBe('302')

  // Both ways of leaving are kept as functions, so that each runs only after the layer has been
  // opened and filled. Neither may pass on the 405; the room keeps the 302 chosen before.
  for (const leave of [() => page.goBack(), () => layer.getByRole('button', { name: '关闭' }).tap()]) {
    await choose.tap()
    await type('405')
    await leave()
    await page.getByText('没有改动').waitFor()
    await layer.waitFor({ state: 'detached' })
    expect(await room.inputValue()).toBe('302')
  }
})

test('formulas and scripts of the page run, what a member types does not', async ({ open }) => {
  const page = await open(ROOM, { as: 'linxia' })
  await page.getByRole('textbox', { name: '天数' }).fill('3')
  await page.getByRole('textbox', { name: '每天费用' }).fill('200')
  await page.getByRole('button', { name: '计算费用' }).tap()
  // 3 days at 200 each make 600.
  await page.getByText('合计 600 元').waitFor()

  // If this were run as part of a formula or put into the page as markup, it would set a variable
  // named hit on the window. The test ends by checking that there is none.
  const attack = '"+(window.hit=1)+"<img src=x onerror=hit=1>'
  await page.getByRole('textbox', { name: '每天费用' }).fill(attack)
  await page.getByRole('button', { name: '计算费用' }).tap()
  // The typed text is not a number, so the sum stays empty between the two words.
  await page.getByText('合计 元').waitFor()
  await page.getByRole('button', { name: '选择教室' }).tap()
  await page.getByRole('dialog').getByRole('textbox').fill(attack)
  await page.getByRole('button', { name: '选定' }).tap()
  await page.getByRole('button', { name: '写明用途' }).tap()
  // The text has to appear character by character, as plain text after the member's name.
  await page.getByText(`林夏借用${attack}`).waitFor()
  expect(await page.evaluate(() => 'hit' in window)).toBe(false)
  await screenshot(page, 'low-code-room')
})

test('the form of a workflow step is a low-code page inside the step', async ({ open, site }) => {
  const { processes } = site.state('workflows', makeWorkflows)
  const me = site.company.members.find(({ name }) => name === 'xuqing')!
  // Needs a process that belongs to this member and has a page of its own as its form; one without
  // such a page would not test anything here.
  const { taskInstId, appPageId } = processes.find((process) => process.memberId === me.id && process.appPageId)!
  const toDo = text('todo0001', '请核对金额')
  const isToDo = { items: [{ leftField: [6, 'processStatus'], dataOperator: 'eq', rightValue: '0' }] }
  // The text shows only while the status of the process is "0". Seeing it later proves that the
  // form learns the state of the step it stands in.
  Object.assign(toDo.compAttr, { operator: 'dynamicShow', dynamicShowRules: isToDo })
  site.state('lowCodePages', makePages)[appPageId]!.PageInfor!.push(toDo)
  const page = await open(`/website/workflow?taskInstId=${taskInstId}`, { as: 'xuqing' })
  await page.getByRole('group', { name: '课程' }).getByText('激光切割进阶').waitFor()
  await page.getByText('请核对金额').waitFor()
  await screenshot(page, 'low-code-workflow')
  // The form must not bring a second page header into the step.
  expect(await page.getByRole('banner').count()).toBeLessThan(2)
})

test('a page that is damaged, unknown or refused says so, with a way back', async ({ open, site }) => {
  const pages = site.state('lowCodePages', makePages)
  const id = makeId('lowCodeFaults', 0)
  // An object stands where the list of components belongs. The cast lets this through the type
  // check.
  pages[id] = { PageInfor: { a: 1 } as never }
  const page = await open('/home', { as: 'linxia' })
  // Changes the address inside the running app, so each faulty page adds an entry to the history
  // that the last step can go back to.
  const go = (path: string) => page.evaluate((to) => void (location.hash = to), path)
  await go(`/paasrend/${id}`)
  await page.getByText('页面的内容已损坏').waitFor()
  // Decoded, this part of the address reads ../../x, which has no form of an id. The message
  // differs from the one for an unknown page below.
  await go('/paasrend/..%2F..%2Fx')
  await page.getByText('页面不存在，或链接不完整').waitFor()
  // A well-formed id under which this test stores nothing.
  await go(`/paasrend/${makeId('lowCodeFaults', 1)}`)
  await page.getByText('页面不存在或已下线').waitFor()
  await page.getByRole('button', { name: '返回' }).last().tap()
  // Going back leads to the entry before, which is the malformed address again.
  await page.getByText('页面不存在，或链接不完整').waitFor()
})

test('components of the company: built outside and loaded from its file cloud or the component host, or put together in the designer', async ({
  open,
  site,
}) => {
  const id = makeId('lowCodeOwn', 0)
  const parts = site.state('lowCodePages', makePages)[id]!.PageInfor!
  // Puts the last component on the page a second time under another uid, to see whether two of a
  // kind keep apart.
  parts.push({ ...parts.at(-1)!, compAttr: { uid: 'card0002' } })
  const page = await open(`/paasrend/${id}`, { as: 'linxia' })
  await page.getByText('早班 18 人在岗').waitFor()
  await page.getByText('晚班 18 人在岗').waitFor()
  // Its parts have a script of their own, and act on each other: not on those of the same component further down.
  const night = page.getByRole('button', { name: '夜间电话' })
  await expect.poll(() => night.count()).toBe(2)
  await night.first().tap()
  await page.getByText('值班室 8000').waitFor()
  // Only the button that was tapped has gone. The one in the copy stays.
  await expect.poll(() => night.count()).toBe(1)
  await page.getByText('车间主任 8021').waitFor()
  // Takes the copy out of the site's state again, since the same page is opened once more below.
  parts.pop()

  const asked: string[] = []
  const next = await open('/home', { as: 'linxia' })
  // Set up before the page is opened, so that any request to that host is written down and
  // stopped.
  await next.route('**/evil.test/**', (route) => {
    asked.push(route.request().url())
    return route.abort()
  })
  site.state('lowCodePages', makePages)[id]!.PageInfor![0]!.compAttr.origin = 'https://evil.test/'
  await next.evaluate((to) => void (location.hash = to), `/paasrend/${id}`)
  await next.getByText('车间主任 8021').waitFor()
  await next.getByText('加载失败').waitFor()
  // The component with the foreign address reports a failure while the rest of the page stands.
  // The list is empty because the address was never even asked.
  expect(asked).toEqual([])
})

test('a page of 200 fields opens as fast as a short one, and closed again it leaves nothing behind', async ({
  open,
  site,
}) => {
  const pages = site.state('lowCodePages', makePages)
  // Builds two pages that differ in length only. Starting at 1000 keeps the ids equally long: the
  // last field of the long page is f11199, and its button is b0001.
  const [short, long] = [20, 200].map((fields, n) => {
    const id = makeId('lowCodeLong', n)
    const parts = Array.from({ length: fields }, (_, at) => field('input', `f${n}${1000 + at}`, `字段${at}`))
    pages[id] = makePage(id, '长表', [...parts, button(`b000${n}`, '保存', [])])
    return { path: `/paasrend/${id}`, first: `f${n}1000`, last: `b000${n}` }
  })

  const page = await open('/home', { as: 'linxia' })
  const browser = await page.context().newCDPSession(page)
  // Without this the browser reports no metrics to read.
  await browser.send('Performance.enable')
  const count = async () => {
    // Nodes that are merely waiting to be collected would otherwise count as left behind.
    await browser.send('HeapProfiler.collectGarbage')
    const { metrics } = await browser.send('Performance.getMetrics')
    const of = (name: string) => metrics.find((metric) => metric.name === name)!.value
    return { nodes: of('Nodes'), listeners: of('JSEventListeners') }
  }
  // A first round, whose result is not used, loads whatever is kept after the first opening.
  // Counted before and after the second round, the nodes show only what each further opening
  // leaves.
  await slowdown(page, short!, long!)
  const before = await count()
  const { times, isWhole } = await slowdown(page, short!, long!)
  const after = await count()
  expect(isWhole).toBe(false)
  expect(times).toBeLessThan(2)
  expect(after.nodes).toBeLessThanOrEqual(before.nodes)
})

/**
 * Turns an event into a request that can be found in the log: created becomes a call to
 * /demo/life/created.
 */
const note = (event: string): PageAction => ({
  type: 'setInterface',
  interfaceInfo: { reqUri: `/demo/life/${event}`, reqMethod: 'GET', type: 3 },
})
const LIFE = ['beforeCreated', 'created', 'pageVisible', 'beforeDestroy']

test('a page lives through its events, and pulled down it is there anew', async ({ open, site }) => {
  const id = makeId('lowCodeLife', 0)
  const pages = site.state('lowCodePages', makePages)
  pages[id] = makePage(id, '班次', [text('txt00001', '今天'), field('input', 'fld00001', '备注')], {
    pageEvents: LIFE.map((eventType) => ({ eventType, actions: [note(eventType)] })),
  })
  pages[id].AppInfor!.default!.pullRefresh = {
    openAutoRefresh: true,
    event: { eventType: 'refresh', actions: [note('refresh')] },
  }
  // Lists the events in the order their requests came in. Other requests give undefined and are
  // dropped.
  const seen = () => site.log.map(({ path }) => path.match(/demo\/life\/(\w+)/)?.[1]).filter(Boolean)
  const page = await open('/home', { as: 'linxia' })
  await page.evaluate((to) => void (location.hash = to), `/paasrend/${id}`)
  await page.getByText('今天').waitFor()
  // The first opening does not count as becoming visible; that event is kept for a return.
  await expect.poll(seen).toEqual(['beforeCreated', 'created'])
  // Changed on the site while the page is open, so the new text can appear only if pulling down
  // fetches the page again.
  pages[id].PageInfor![0]!.compAttr.customDetail.defaultValue = '明天'
  await pullDown(page)
  await page.getByText('明天').waitFor()
  await page.getByText('刷新成功').waitFor()
  // Behind another page it is unseen, until the member comes back to it.
  await page.evaluate(() => void (location.hash = '/rank'))
  await page.getByText('明天').waitFor({ state: 'detached' })
  // Sent while another page is in front. If the hidden page took this as its own return,
  // pageVisible would stand twice in the final list.
  await page.evaluate(() => void document.dispatchEvent(new Event('visibilitychange')))
  await page.goBack()
  await page.getByText('明天').waitFor()
  await expect.poll(seen).toContain('pageVisible')
  // The second step back leaves the page for good, which ends it.
  await page.goBack()
  // The whole list is compared: refreshing brings no second created, and leaving for the rank page
  // does not end the page.
  await expect.poll(seen).toEqual(['beforeCreated', 'created', 'refresh', 'pageVisible', 'beforeDestroy'])
})

test('a form that has sent a record and opened the next page is empty on the way back, one that is being filled in stays', async ({
  open,
  site,
}) => {
  const [id, next] = [0, 1].map((n) => makeId('lowCodeSent', n)) as [string, string]
  const save = stepButton('save')
  const jump = { type: 'setSystemAction', subType: 'jumpPage', params: { jumpWay: 3, targetPage: { id: next } } }
  // The jump is added to the actions of the one save button that serves both the plain form and
  // the last step, so both go on to the next page after a successful sending.
  for (const { params } of buildinActionsIn(save.eventBindingConfigList[0]!.actions))
    Object.assign(params!, { returnActions: { success: [jump] } })
  const settings = {
    dataObjectCode: 'guest',
    enableBuildinTableDataAction: true,
    functionList: [save],
    tabOptions: [
      { key: 'who', label: '访客', fieldCodes: ['name'], functionList: [stepButton('down-step')] },
      { key: 'done', label: '确认', functionList: [save] },
    ],
  }
  const form = container('form-component', 'form0001', [[bound('input', 'name0001', 'name', '访客')]], settings)
  Object.assign(site.state('lowCodePages', makePages), {
    [id]: makePage(id, '登记', [form, button('look0001', '查看', [jump])], {
      params: ['formId'],
      permissionsInfo: { guest: [2] },
    }),
    [next]: makePage(next, '结果', [text('done0001', '已登记')]),
  })
  for (const taps of [['提交'], ['下一步', '提交']]) {
    // The same form is tried in one piece and in steps. This works only while the stored page
    // holds this very object and not a copy of it.
    Object.assign(form.compAttr, { enableStepMode: taps.length > 1 })
    const page = await open(`/paasrend/${id}`, { as: 'linxia' })
    const name = page.getByRole('textbox', { name: '访客' })
    await name.fill('小李')
    for (const tapped of taps) await page.getByRole('button', { name: tapped }).tap()
    await page.getByText('已登记').waitFor()
    await page.goBack()
    // The record was sent, so the page that comes back must not offer it for a second sending.
    await expect.poll(() => name.inputValue()).toBe('')
    await name.fill('小王')
    // This button makes the same jump without sending anything. The name still being there
    // afterwards shows that it is the sending, not the leaving, that empties the form.
    await page.getByRole('button', { name: '查看' }).tap()
    await page.getByText('已登记').waitFor()
    await page.goBack()
    await expect.poll(() => name.inputValue()).toBe('小王')
  }
})

test('the next member on the phone finds nothing of the last one', async ({ open, site }) => {
  // The last part of the address is the id under which the page is stored. The event is added
  // before opening, so that ending the page leaves a trace in the log.
  site.state('lowCodePages', makePages)[ROOM.split('/').pop()!]!.pageEvents = [
    { eventType: 'beforeDestroy', actions: [note('beforeDestroy')] },
  ]
  const page = await open(ROOM, { as: 'linxia' })
  const days = page.getByRole('textbox', { name: '天数' })
  const describe = page.getByRole('button', { name: '写明用途' })
  await days.fill('3')
  await describe.tap()
  await page.getByText('林夏借用').waitFor()

  const go = (path: string) => page.evaluate((to) => void (location.hash = to), path)
  // The request made when the page ends has to go out while the member's authorization still
  // holds. The check below looks for any that left without it.
  await signOut(page)
  // The page has ended with the session: its services would refuse whoever is there now.
  expect(site.log.filter(({ path, headers }) => path.includes('demo/life') && !headers.authorization)).toEqual([])
  await signIn(page, 'xuqing')
  await page.locator('.sections').waitFor()
  await go(ROOM)
  await describe.waitFor()
  // Neither the 3 days nor the name of the first member may be left when the second opens the same
  // address.
  expect([await days.inputValue(), await page.getByText('林夏').count()]).toEqual(['', 0])
  // Runs the same action again, to see that it takes the name from the new session.
  await describe.tap()
  await page.getByText('许青借用').waitFor()
})

test('a widget of the homes stands on a page of one’s own', async ({ open }) => {
  const page = await open(`/paasrend/${makeId('lowCodeBoard', 0)}`, { as: 'linxia' })
  await page.getByText('讲师风采').waitFor()
  await screenshot(page, 'low-code-board')
})
