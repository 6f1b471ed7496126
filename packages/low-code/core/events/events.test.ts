/*
 * Runs configured action lists through CompEventManager against a page built in memory and checks
 * what they leave behind: values in page.saasData, a page in page.modal, counted callbacks,
 * toasts, and the requests caught by a fake transport. A list is judged step by step, so later
 * conditions see what earlier actions have written, and a failed step ends it. What lives on the
 * page outlasts a run, because run makes a new manager for each call. The transport, the address
 * and the toast mock are shared by the whole module, so tests that change or count them have to
 * reset them.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { bus } from '@/common/bus'
import { setTransport } from '@/common/request/http'
import * as feedback from '@/common/feedback/feedback'
import { forgetMember } from '@/common/identity/forget'
import * as navigation from '@/common/navigation/navigation'
import type { EventCallbacks, PageAction, PageComponent } from '@/contracts/lowCode'
import { stepButton } from '../../site/form'
import { uploadsOf } from '../files/uploadsOf'
import { enterPage, hasStored } from '../openPages'
import { contextOf, createPage } from '../page'
import { getValueByPath } from '../values/paths'
import { CompEventManager } from './CompEventManager'
import { getUrl } from './jumps'

/**
 * Vitest hoists vi.mock above the imports, so this toast is already the vi.fn() of the mock and
 * not the real function.
 */
const { toast } = feedback
vi.mock('@/common/feedback/feedback', async (load) => ({ ...(await load<object>()), toast: vi.fn() }))
// The copy into a plain object changes no behaviour; it makes the exports replaceable, since
// vi.spyOn can't redefine those of a real ES module namespace. The spies on leavePage and openPage
// depend on it.
vi.mock('@/common/navigation/navigation', async (load) => ({ ...(await load<object>()) }))
// The fake transport is module state and would otherwise answer the requests of the next test.
// Tests that count toasts clear that mock themselves before they count.
afterEach(() => {
  setTransport()
  vi.restoreAllMocks()
  vi.unstubAllGlobals()
})

/**
 * The value travels as a formula in JSON form, so set('one', 1) computes the formula 1 and puts
 * the result in page.saasData.one. The mode 'front' keeps it off the transport; without it the
 * formula goes to the service, as the test with WorkDays shows.
 */
const set = (uid: string, rightValue: unknown): PageAction => ({
  type: 'setCalculate',
  params: { target: [2, uid], calculate: { formula: JSON.stringify(rightValue), calculateMode: 'front' } },
})
/**
 * Each call gives a page of its own, so nothing written by one test shows up in another. Its
 * single field, fld00001, can be edited, which matters to the tests that add a validator to it.
 */
const make = () => {
  const page = createPage({ pageId: '1' })
  page.pageInfor = [
    { compName: 'input', compAttr: { uid: 'fld00001', operator: 'show', editType: 'edit' } },
  ] as PageComponent[]
  // Two runs share only the page: extraData and callbacks belong to the one event they are passed
  // with.
  const run = (actions: PageAction[], callbacks?: EventCallbacks, extraData = {}) =>
    new CompEventManager(page).execute('click', [{ eventType: 'click', actions }], extraData, callbacks)
  return { page, run }
}
/**
 * executeActionsFinished and failedAction exclude each other for one run, while finallyCallback
 * comes after either of them.
 */
const counted = () => ({
  executeActionsFinished: vi.fn(),
  failedAction: vi.fn(),
  finallyCallback: vi.fn(),
})

test('a list runs in order, with its conditions, to its end or to the first no', async () => {
  const { page, run } = make()
  const callbacks = counted()
  const when = (dataOperator: string, actions: PageAction[]): PageAction => ({
    conditionGroup: { items: [{ items: [{ dataOperator, leftField: [2, 'one'] }] }] },
    actions,
  })
  // The conditions are judged in turn, not beforehand: one is still unset when the list starts,
  // yet notNull holds once the first action has written 1. The isNull branch is then skipped,
  // which isn't a failure, so the list still counts as finished.
  await run([set('one', 1), when('notNull', [set('two', 2)]), when('isNull', [set('three', 3)])], callbacks)
  expect(page.saasData).toEqual({ one: 1, two: 2 })
  expect(callbacks.executeActionsFinished).toHaveBeenCalledOnce()

  // From here on each validation that reaches fld00001 fails, in the later runs of this test too,
  // since the validator stays on the page.
  page.addSaasValidators({ uid: 'fld00001', validator: () => ({ success: false, message: '请填写称呼' }) })
  await run([{ type: 'setSystemAction', subType: 'validate' }, set('four', 4)], callbacks)
  expect(page.saasData.four).toBeUndefined()
  // The same callbacks served both runs: finallyCallback counts the good one and the failed one,
  // failedAction only the second.
  expect([callbacks.failedAction, callbacks.finallyCallback].map(({ mock }) => mock.calls.length)).toEqual([1, 2])

  // The check may stand in a logic of the page: what the button does besides waits for it.
  const actions: PageAction[] = [{ type: 'setSystemAction', subType: 'validate' }]
  // The logic is found by its id and contributes its actions for the same event type, click. Its
  // failed validation has to stop the list that called it, not just its own.
  page.logicMaps = [{ id: 'check', bindingInfo: [{ eventType: 'click', actions }] }]
  await run([{ type: 'setLogic', params: { id: 'check' } }, set('four', 4)])
  expect(page.saasData.four).toBeUndefined()

  // Nobody judges what can't be changed.
  await run([
    { type: 'setView', target: 'fld00001', value: 'disabled' },
    { type: 'setSystemAction', subType: 'validate' },
    set('four', 4),
  ])
  // The validator would still say no. Because setView disabled the field earlier in the same list,
  // it isn't asked, and the last action gets its turn.
  expect([page.saasData.four, page.pageInfor[0]!.compAttr.editType]).toEqual([4, 'disabled'])
})

test('activities that a page hands back one by one all stay', () => {
  const { page } = make()
  const chosen: unknown[] = []
  // One manager serves both assignments, because the list of activities grows in what it holds
  // between the calls. A new manager for each would hand over one activity at a time.
  const manager = new CompEventManager(page)
  // assign is called directly here, so what execute would take as arguments has to be put on the
  // manager by hand.
  manager.extraData = { compName: 'select-activity', partVariable: {} }
  manager.callbacks = { currentObjchanged: (value, key) => void chosen.push([key, value]) }
  const children = [{ dataType: 'OBJECT', children: [{ code: 'name', assignType: 2, rightValue: ['name'] }] }]
  for (const name of ['A', 'B'])
    manager.assign([{ code: [5, 'courses'], dataType: 'ARRAY', assignType: 6, children }], { name })
  // Only the last call is read. It must carry the whole list so far, A and B, since the receiver
  // gets the full value for courses and not just the addition.
  expect(chosen.pop()).toEqual(['courses', [{ name: 'A' }, { name: 'B' }]])
})

test('an event without actions still tells that it is over: forms save through it', async () => {
  const callbacks = counted()
  // With no action to run, both callbacks still have to come exactly once; a form that waits for
  // them would otherwise never save.
  await make().run([], callbacks)
  expect([callbacks.executeActionsFinished, callbacks.finallyCallback].map(({ mock }) => mock.calls.length)).toEqual([
    1, 1,
  ])
})

test('what is to be done about a failed save is done to its end, and the event waits for it', async () => {
  const { page, run } = make()
  // The answer decides the branch: false leads to the fail list, an object with code 0 to the
  // success list.
  const save = (answer: unknown): PageAction => ({
    type: 'setData',
    isBuildinAction: true,
    buildinAction: () => answer,
    returnActions: { success: [set('saved', 1)], fail: [set('one', 1), set('two', 2)] },
  })
  // The fail list runs through both of its actions, but the save still counts as failed, so three
  // is never set. The values can be checked right after the await because run includes the branch.
  await run([save(false), set('three', 3)])
  expect(page.saasData).toEqual({ one: 1, two: 2 })
  await run([save({ code: 0 })])
  expect(page.saasData.saved).toBe(1)
})

test('a form changes its record or creates one, never both, whatever becomes of the id', async () => {
  const { page, run } = make()
  // With an id of 7 present, the conditions of the button choose the update.
  page.varMap.paramList = [{ id: 'formId', name: 'formId', dataType: 'SHORT_TEXT', value: '7' }]
  const { actions } = stepButton('save').eventBindingConfigList[0]!
  const stored: unknown[] = []
  const forget = set('', '')
  // The helper aims at the page's values, so the target is pointed at the parameter formId
  // instead. As the success list of either branch, this changes the id that the conditions look at
  // while the button's list is still running.
  forget.params.target = [1, 'formId']
  // The first action of each branch is the one that stores. Its replacement notes the branch's
  // label and reports success, so stored shows which branches really ran.
  for (const { label, actions: own } of actions)
    Object.assign(own[0]!, {
      buildinAction: () => (stored.push(label), { code: 0 }),
      returnActions: { success: [forget] },
    })
  await run(actions)
  // The create branch comes up for judgement after the id has changed. It must stay out all the
  // same, or one tap would store the record twice.
  expect(stored).toEqual(['更新数据'])
})

test('a fault inside an action is told, and the button is free again', async () => {
  const { run } = make()
  const callbacks = counted()
  vi.spyOn(console, 'error').mockImplementation(() => undefined)
  // No script declares gone, so the call fails inside the action. run still resolves: the fault
  // ends in a toast and not in a rejected promise, and finallyCallback is reached.
  await run([{ type: 'setCustomCode', actionFunc: 'gone', params: '[]' }], callbacks)
  expect(toast).toHaveBeenCalled()
  expect(callbacks.finallyCallback).toHaveBeenCalledOnce()
})

test('scripts are called by the names that they declare, never by those of the browser', async () => {
  const { page, run } = make()
  vi.spyOn(console, 'error').mockImplementation(() => undefined)
  const alerted = vi.fn()
  vi.stubGlobal('alert', alerted)
  // The script names its own parameters first and receives the page's tools as one more argument
  // behind them. Helpers such as Add are in its scope without being declared.
  page.pageActions = 'const forms = { total: (a, superVar) => superVar.setDataValue.saasData("sum", Add(a, 1)) }'
  // The parameters travel as JSON text. Here a becomes 2, so forms.total stores Add(2, 1), which
  // is 3, under sum.
  const call = (actionFunc: string, code = 'a'): PageAction => ({
    type: 'setCustomCode',
    actionFunc,
    params: JSON.stringify([{ code, assignType: 1, rightValue: 2 }]),
  })
  await run([call('forms.total')])
  expect(page.saasData.sum).toBe(3)
  // Four ways past the declared names: a global, a property of window, a call with code behind it,
  // and a member that forms merely inherits. Each has a run to itself, so the outcome of one can't
  // keep the next from being tried.
  for (const name of ['alert', 'window.alert', 'alert(1);x', 'forms.constructor']) await run([call(name)])
  expect(alerted).not.toHaveBeenCalled()
})

test('what a script keeps in a cache of the page is there for the next one', async () => {
  const { page, run } = make()
  page.varMap.cacheList = [{ id: 'c1', name: 'low-code-kept', type: 'session' }] as typeof page.varMap.cacheList
  // The first element of the path names the cache and the rest are keys inside it, created on the
  // way. Reading goes by the id c1 instead and gives the whole cache as JSON text.
  page.pageActions = 'const keep = (to, { setDataValue }) => setDataValue.cache(["low-code-kept", "hall", "to"], to)'
  const params = JSON.stringify([{ code: 'to', assignType: 1, rightValue: '总装' }])
  await run([{ type: 'setCustomCode', actionFunc: 'keep', params }])
  expect(getValueByPath(contextOf(page), [4, 'c1'])).toBe('{"hall":{"to":"总装"}}')
})

test('a service gets the values, its answer goes where it belongs, and a refusal runs what it should', async () => {
  const { page, run } = make()
  const sent: unknown[] = []
  // The answers are used up in order: the first request succeeds, the second is refused by its
  // code although its HTTP status is 200. The id is a string because a JavaScript number can't
  // hold 1900000000000000001 exactly.
  const answers: unknown[] = [
    { code: 0, data: { id: '1900000000000000001' } },
    { code: 7, message: 'no' },
  ]
  setTransport(({ url, method, body }) => {
    sent.push([method, new URL(url, location.href).pathname, JSON.parse(String(body))])
    return Promise.resolve({ status: 200, body: JSON.stringify(answers.shift()) })
  })
  // The slash and the question mark would change the route if they went into the address as they
  // are; encoded, they stay one segment, a%2Fb%3Fc.
  page.saasData.fld00001 = 'a/b?c'
  const ask: PageAction = {
    type: 'setInterface',
    interfaceInfo: { reqUri: '/orders/{name}', reqMethod: 'POST' },
    inputParams: {
      params: [{ code: 'name', assignType: 2, rightValue: [2, 'fld00001'] }],
      body: [{ code: 'gone', assignType: 2, rightValue: [2, 'gone'] }],
    },
    outputParams: [{ code: [2, 'id'], assignType: 2, rightValue: ['data', 'id'] }],
    returnActions: { success: [set('done', 1)], fail: [set('refused', 1)] },
  }
  // The refused first step would end the list, so the order counts: the success comes first and
  // writes id and done, then the refusal writes refused and leaves the id alone.
  await run([ask, ask])
  const path = '/gwapi/v1/saas/orders/a%2Fb%3Fc'
  // A body parameter whose source holds nothing is sent as null and not left out. The parameter
  // used up by the path doesn't appear in the body again.
  expect(sent).toEqual([path, path].map((one) => ['POST', one, { gone: null }]))
  expect(page.saasData).toMatchObject({ id: '1900000000000000001', done: 1, refused: 1 })

  // What stops the list behind an answer stops the event, also where no other action follows.
  const callbacks = counted()
  page.addSaasValidators({ uid: 'fld00001', validator: () => ({ success: false }) })
  // The refusal runs this list, and the validation in it fails on purpose, after an ordinary
  // action that succeeds.
  const returnActions = { fail: [set('failed', 1), { type: 'setSystemAction', subType: 'validate' }] }
  // Each kind of request gets a run in which it is the last action. The stop inside its fail list
  // has to be passed up, or the event would be reported as finished.
  for (const last of [ask, { type: 'setLogicflow', params: { reqUri: 'flow' } }]) {
    answers.push({ code: 7, message: 'no' })
    await run([{ ...last, returnActions }], callbacks)
  }
  expect(callbacks.executeActionsFinished).not.toHaveBeenCalled()
  expect(callbacks.failedAction).toHaveBeenCalledTimes(2)
})

test('what a service has answered reaches each action behind it, and those that wait for the member', async () => {
  const { page, run } = make()
  const sent: Record<string, unknown> = {}
  // Every request gets the same answer, and its body is kept under its path, so one look at sent
  // covers all the kinds of action.
  setTransport(({ url, body }) => {
    const { requestId: _own, ...record } = JSON.parse(String(body)) as Record<string, unknown>
    sent[new URL(url, location.href).pathname.replace('/gwapi/v1/', '')] = record
    return Promise.resolve({ status: 200, body: JSON.stringify({ code: 0, data: { id: '7', name: '三号冲床' } }) })
  })
  vi.mocked(toast).mockClear()
  const confirmBox = vi.spyOn(feedback, 'confirmBox').mockResolvedValue(true)
  // The page has to count as open: jumps and confirm boxes are dropped for a page that has been
  // left.
  const leave = enterPage(page)
  // A path that starts with 9 reads the latest answer, so this one gives 7 and the one inside the
  // text gives the name. The actions below all depend on it, each through its own kind of
  // configuration.
  const id = [9, 'data', 'id']
  const given = [{ code: 'id', name: 'id', assignType: 2, rightValue: id }]
  const text = '已保存 <input type="button" data-params="9,data,name">'
  const api = (reqUri: string) => ({ reqUri, reqMethod: 'POST' })
  const jump = (jumpWay: number): PageAction => ({
    type: 'setSystemAction',
    subType: 'jumpPage',
    params: { jumpWay, targetPage: { id: '2', paramConfig: given }, jumpPopConfig: { titleWay: 3, title: id } },
  })
  const customFileterConfig = { subCriteria: [{ subCriteria: [{ code: 'id', rightType: 2, rightFieldPath: id }] }] }
  const behind: PageAction[] = [
    { type: 'setInterface', interfaceInfo: api('next'), inputParams: { body: given } },
    { type: 'setWorkfSubmit', params: { id: 'p', inputParams: given } },
    { type: 'setLogicflow', params: { reqUri: 'flow', paramsConfig: given } },
    { type: 'copyData', params: { dataObjectConfig: { interfaceInfo: api('copy'), customFileterConfig } } },
    { type: 'setImExport', subType: 'export', params: { bindInfo: api('export'), inputParams: { body: given } } },
    { type: 'warningTip', params: { content: text } },
    jump(1),
    {
      type: 'setSystemAction',
      subType: 'confirm',
      params: {
        content: text,
        showCancel: true,
        ok: { actions: [{ type: 'setInterface', interfaceInfo: api('later'), inputParams: { body: given } }] },
      },
    },
  ] as PageAction[]
  await run([{ type: 'setInterface', interfaceInfo: api('first'), returnActions: { success: behind } }])
  // The request behind the confirm box starts only after the member's answer, so it is waited for
  // separately. It must still find the answer of the first request by then.
  await vi.waitFor(() => expect(sent).toHaveProperty(['saas/later']))
  leave()
  expect(sent).toMatchObject({
    'saas/next': { id: '7' },
    'workflow/workflow/proc-inst/start': { formVariables: { id: '7' } },
    'saas/flow': { id: '7' },
    'saas/copy': { data: { id: '7' } },
    'saas/export': { id: '7' },
    'saas/later': { id: '7' },
  })
  // Way 1 opens the page within this one, as page.modal, so its query and title can be read there.
  expect(page.modal).toMatchObject({ query: { id: '7' }, title: '7' })
  expect(toast).toHaveBeenCalledWith(expect.stringContaining('已保存 三号冲床'), expect.anything())
  expect(confirmBox.mock.calls[0]![0]).toMatchObject({ message: '已保存 三号冲床' })
})

test.each([
  ['a page that is to hand back a new record is told so by an empty one', '', ['formData'], { formData: '' }],
  ['a record with an id is the server’s', '7', ['formData'], { formId: '7' }],
  ['so is one that nobody takes back', '', [], {}],
])('%s', async (_, rightValue, returned, query) => {
  const { page, run } = make()
  const leave = enterPage(page)
  const empty = ['formData', 'name'].map((code) => ({ code, assignType: 3, dataType: 'SHORT_TEXT' }))
  const paramConfig = [...empty, { code: 'formId', assignType: 1, rightValue }]
  // The right side names the parameter that is taken back. Only this link, not the declaration in
  // paramConfig, makes formData something the opened page has to hand back.
  const returnConfig = returned.map((name) => ({ code: [2, 'fld00001'], assignType: 2, rightValue: [name] }))
  const params = { jumpWay: 1, targetPage: { id: '2', paramConfig, returnConfig } }
  await run([{ type: 'setSystemAction', subType: 'jumpPage', params }])
  leave()
  // The parameter name is declared just like formData but is never taken back, so it appears in
  // none of the queries. With formId 7 the id goes alone, even though formData is taken back.
  expect(page.modal?.query).toEqual(query)
})

test('a script gets the answer that came with the event, and what it makes of it counts from then on', async () => {
  const { page, run } = make()
  // The script receives the answer as text and has to parse it. What it returns takes the place of
  // the answer for the actions that follow.
  page.pageActions = 'const first = (text) => JSON.parse(text).rows[0]'
  // This path fits only the new answer: name sits at the top after the script has returned the
  // first row, whereas before it was inside rows.
  const isFirst = { items: [{ dataOperator: 'eq', leftField: [9, 'name'], rightValue: '三号冲床' }] }
  await run(
    [
      {
        conditionGroup: { items: [{ dataOperator: 'notNull', leftField: [9, 'rows'] }] },
        actions: [{ type: 'setCustomCode', actionFunc: 'first', params: JSON.stringify([{ code: 'responseData' }]) }],
      },
      { conditionGroup: isFirst, actions: [set('known', 1)] },
    ],
    undefined,
    { interfaceResponse: { rows: [{ name: '三号冲床' }] } },
  )
  expect(page.saasData.known).toBe(1)
})

test('a field for numbers takes a result as members would write it', async () => {
  const { page, run } = make()
  const number = (uid: string, fieldDetail: object) => ({ compName: 'number', compAttr: { uid, fieldDetail } })
  page.pageInfor = [
    number('amount', { dataType: 'DECIMAL', attrVals: { precision: 2 } }),
    number('pieces', { dataType: 'INTEGER' }),
  ] as unknown as PageComponent[]
  // As the rows of a table hold them.
  page.varMap.variableConfig = [
    { id: 'price', name: 'price', value: '3.50' },
    { id: 'fee', name: 'fee', value: '2.00' },
  ]
  // The stored values are text, and the declared type makes numbers of them. Without it, price +
  // fee would join 3.50 and 2.00 into one string instead of giving 5.5.
  const refrenceVars = ['price', 'fee'].map((name) => ({ dataName: name, dataType: 'DECIMAL', code: [3, name] }))
  const compute = (target: (number | string)[], formula: string): PageAction => ({
    type: 'setCalculate',
    params: { target, calculate: { formula, refrenceVars, calculateMode: 'front' } },
  })
  // The four targets differ on purpose: a field inside a form, a field addressed through $value,
  // and two names without a field, which have no precision to round to.
  await run([
    compute([2, 'form', 'formChildComponent', 'amount'], '17.9 * 0.25'),
    compute([2, 'pieces', '$value'], '-7 / 2'),
    compute([2, 'share'], '1 / 8'),
    compute([2, 'sum'], 'price + fee'),
  ])
  // 17.9 * 0.25 is 4.475, but its floating point value lies just below, so toFixed(2) would give
  // 4.47. -3.5 goes away from zero to -4, where Math.round gives -3. share keeps all of 0.125.
  expect(page.saasData).toEqual({ form: { value: { amount: 4.48 } }, pieces: -4, share: 0.125, sum: 5.5 })
})

test('the formula service gets moments without a zone, the hour that the member reads, and no zero for a missing number', async () => {
  const { page, run } = make()
  const sent = vi.fn()
  setTransport(async ({ body }) => {
    sent((JSON.parse(String(body)) as { paraMap: object }).paraMap)
    return { status: 200, body: '{"code":0,"data":2}' }
  })
  const day = new Date(2027, 0, 5)
  // from and till are the same day, once as text and once as milliseconds, and must reach the
  // service as the same moment.
  Object.assign(page.saasData, { from: '2027-01-05', till: day.getTime(), at: '08:30', days: '3', rest: '' })
  const types = { from: 'DATE', till: 'DATE', at: 'TIME', days: 'INTEGER', rest: 'DECIMAL', none: 'DATE' }
  const refrenceVars = Object.entries(types).map(([dataName, dataType]) => ({
    dataName,
    dataType,
    code: [2, dataName],
  }))
  // No calculateMode is given, so the formula goes to the transport with its values in paramMap,
  // and the 2 in the answer lands in fld00001.
  await run([
    { type: 'setCalculate', params: { target: [2, 'fld00001'], calculate: { formula: 'WorkDays()', refrenceVars } } },
  ])
  // Local midnight is expressed in UTC and loses only its Z. In a zone eight hours ahead, this day
  // becomes 2027-01-04T16:00:00.000. The time 08:30 isn't shifted like that; it keeps the hour as
  // read.
  const moment = day.toISOString().replace('Z', '')
  expect(sent).toHaveBeenCalledWith({
    ...{ from: moment, till: moment, days: 3, rest: null, none: '' },
    at: expect.stringMatching(/^\d{4}-\d\d-\d\dT08:30:00\.000$/) as string,
  })
  expect(page.saasData.fld00001).toBe(2)
})

test('what is left of a list when its page has gone, or its member, touches nobody else', async () => {
  const { page, run } = make()
  const leavePage = vi.spyOn(navigation, 'leavePage').mockResolvedValue()
  const leave: PageAction = { type: 'setSystemAction', subType: 'closePage' }
  // The page hasn't been entered yet, so closing it would take away whatever is open in its place.
  await run([leave])
  expect(leavePage).not.toHaveBeenCalled()
  const gone = enterPage(page)
  await run([leave])
  expect(leavePage).toHaveBeenCalledOnce()
  // Of two quick taps the page that opens first stays: the member is reading there.
  const jump = (id: string) => ({
    type: 'setSystemAction',
    subType: 'jumpPage',
    params: { jumpWay: 1, targetPage: { id } },
  })
  // Both lists pass an action before they jump, so they are under way together. The second jump
  // finds a page already open and gives way.
  await Promise.all(['2', '3'].map((id) => run([set('one', 1), jump(id)])))
  expect(page.modal?.pageId).toBe('2')
  gone()
  const confirmBox = vi.spyOn(feedback, 'confirmBox').mockResolvedValue(true)
  await run([{ type: 'setSystemAction', subType: 'confirm', params: { showCancel: true } }])
  expect(confirmBox).not.toHaveBeenCalled()
  // What closes the page itself means the one below.
  const refresh: PageAction = { type: 'setSystemAction', subType: 'refresh' }
  const reload = vi.spyOn(location, 'reload').mockReturnValue()
  // The page was left from outside, so nothing is reloaded here. The single reload counted further
  // down belongs to the list that closes its own page.
  await run([refresh])
  // The arrow reads isIn only when leavePage is called, which is after the next line has set it.
  // Like a real close, it makes the page count as left before the list goes on.
  leavePage.mockImplementation(async () => isIn())
  const isIn = enterPage(page)
  const openPage = vi.spyOn(navigation, 'openPage').mockResolvedValue()
  const next: PageAction = { type: 'setSystemAction', subType: 'jumpLink', params: { targetPage: '#/home' } }
  await run([leave, refresh, next, set('two', 2)])
  expect([reload, openPage].map(({ mock }) => mock.calls.length)).toEqual([1, 1])
  expect(page.saasData.two).toBe(2)

  const sent = vi.fn()
  setTransport(() => {
    sent()
    // Signed out while the first answer is on its way.
    forgetMember()
    return Promise.resolve({ status: 200, body: '{"code":0}' })
  })
  const ask: PageAction = { type: 'setInterface', interfaceInfo: { reqUri: '/x', reqMethod: 'POST' } }
  // The second request has to be held back after the first answer arrives, as the member it would
  // be sent for has been forgotten by then.
  await run([ask, ask])
  expect(sent).toHaveBeenCalledOnce()
})

test('a link leads to web pages and to the app’s own, and says so where it leads nowhere', async () => {
  const { page, run } = make()
  const leave = enterPage(page)
  const openPage = vi.spyOn(navigation, 'openPage').mockResolvedValue(undefined as never)
  vi.mocked(toast).mockClear()
  // A space, an ampersand and a hash would each break the query apart; encoded, they stay within
  // the one parameter hall.
  page.saasData.hall = '研发&测试 #2'
  const hall = '#/home?hall=<input type="button" data-params="2,hall">'
  const links = ['example.com/a b', '#/home', hall, '//example.com/x', 'javascript:alert(1)', 'https://[', 'a b']
  // Every link has a list of its own, so one that leads nowhere doesn't hold up those behind it.
  // Four of the seven open something and three end in a toast.
  for (const targetPage of links) await run([{ type: 'setSystemAction', subType: 'jumpLink', params: { targetPage } }])
  leave()
  // Web pages go through /jumpOut/ with the whole address as one segment, so the space is encoded
  // twice: first as %20, then its percent sign again. An address without a scheme gets https.
  expect(openPage.mock.calls.map(([target]) => target)).toEqual([
    `/jumpOut/${encodeURIComponent('https://example.com/a%20b')}`,
    '/home',
    `/home?hall=${encodeURIComponent('研发&测试 #2')}`,
    `/jumpOut/${encodeURIComponent('https://example.com/x')}`,
  ])
  expect(toast).toHaveBeenCalledTimes(3)
})

test('what is stored only after the member has gone back is heard of where they are now', async () => {
  const { page, run } = make()
  const heard = vi.fn()
  const end = bus.on('overBehind', heard)
  // Does nothing at first, so the first request is answered with the page still open. Once it is
  // replaced by gone, the page is left while the second request is under way.
  let leave = () => {}
  setTransport(() => {
    leave()
    return Promise.resolve({ status: 200, body: '{"code":0}' })
  })
  const send: PageAction = { type: 'setInterface', interfaceInfo: { reqUri: '/x', reqMethod: 'POST' } }
  const gone = enterPage(page)
  await run([send])
  expect(heard).not.toHaveBeenCalled()
  leave = gone
  await run([send])
  expect(heard).toHaveBeenCalledOnce()
  end()
})

test('a page in a window of its own stays when the one that has opened it closes itself', async () => {
  const { page, run } = make()
  const openPage = vi.spyOn(navigation, 'openPage').mockResolvedValue(undefined as never)
  const step = (subType: string, params?: object): PageAction => ({ type: 'setSystemAction', subType, params })
  const [close, open] = [step('closePage'), step('jumpPage', { jumpWay: 2, targetPage: { id: '2' } })]
  // Both orders must give the same result: closing first mustn't swallow the jump, and opening
  // first mustn't have the new page closed in place of the old one.
  for (const actions of [
    [close, open],
    [open, close],
  ]) {
    openPage.mockClear()
    const leave = enterPage(page)
    // Set anew in each round, since it has to leave the page entered in that round and not the one
    // before.
    vi.spyOn(navigation, 'leavePage').mockImplementation(async () => leave())
    await run(actions)
    expect(openPage.mock.calls).toEqual([[{ path: '/paasrend/2', query: {} }]])
  }
})

test('a page opened in place of another is asked for as that one was: its address says so', async () => {
  const { page, run } = make()
  const leave = enterPage(page)
  const openPage = vi.spyOn(navigation, 'openPage').mockResolvedValue(undefined as never)
  vi.spyOn(navigation, 'leavePage').mockImplementation(async () => {
    // A real close changes the address as well. The second jump therefore can't read useType and
    // menuId from it any more and needs what was there before the close.
    history.replaceState({}, '', '#/')
    leave()
  })
  history.replaceState({}, '', '#/paasrend/1?useType=portal&menuId=7&permitEnable=0&formId=9')
  const paramConfig = [{ name: 'formId', code: 'formId', assignType: 1, rightValue: '5' }]
  const step = (subType: string, params?: object): PageAction => ({ type: 'setSystemAction', subType, params })
  const jump = step('jumpPage', { jumpWay: 3, targetPage: { id: '2', paramConfig } })
  await run([jump, step('closePage'), jump])
  // The three values describing how the page was asked for are carried over. formId isn't: it
  // comes from the jump's own parameters as 5, not from the address as 9.
  const opened = {
    path: '/paasrend/2',
    query: { useType: 'portal', menuId: '7', permitEnable: '0', formId: '5' },
  }
  expect(openPage.mock.calls).toEqual([[opened], [opened]])
})

test('the answer to what the member has typed over since is dropped', async () => {
  const { page, run } = make()
  setTransport(() => Promise.resolve({ status: 200, body: '{"code":0,"data":"三号冲床"}' }))
  const ask: PageAction = {
    type: 'setInterface',
    interfaceInfo: { reqUri: '/name', reqMethod: 'GET' },
    outputParams: [{ code: [2, 'name'], assignType: 2, rightValue: ['data'] }],
  }
  // The request is sent and answered either way; isOvertaken decides whether its output is still
  // written.
  await run([ask], undefined, { isOvertaken: () => true })
  expect(page.saasData.name).toBeUndefined()
  await run([ask], undefined, { isOvertaken: () => false })
  expect(page.saasData.name).toBe('三号冲床')

  // Another machine, which nobody knows, hasn't the name of the last one; what the member has typed stays.
  setTransport(() => Promise.resolve({ status: 200, body: '{"code":0}' }))
  // An answer without data empties the field, because it still holds what the service itself put
  // there.
  await run([ask])
  expect(page.saasData.name).toBeNull()
  // Now the value differs from the last one the service gave, so the same empty answer leaves it
  // alone.
  page.saasData.name = '新冲床'
  await run([ask])
  expect(page.saasData.name).toBe('新冲床')

  // Nor does what the page asks as it opens take the place of it.
  page.touched.add('name')
  setTransport(() => Promise.resolve({ status: 200, body: '{"code":0,"data":"三号冲床"}' }))
  // A touched field is closed to the created event even for an answer that does bring a name,
  // whereas the click runs above could write it.
  await new CompEventManager(page).execute('created', [{ eventType: 'created', actions: [ask] }])
  expect(page.saasData.name).toBe('新冲床')
})

test.each([
  [404, true, null, 0],
  [404, false, null, 1],
  [504, true, '三号冲床', 1],
])(
  'what was found for the last choice goes with it once the service says so (%s), told only if there is a next one (%s)',
  async (status, isEmptied, name, told) => {
    const { page } = make()
    const ask: PageAction = {
      type: 'setInterface',
      interfaceInfo: { reqUri: '/name', reqMethod: 'GET' },
      outputParams: [{ code: [2, 'name'], assignType: 2, rightValue: ['data'] }],
    }
    const change = (extraData = {}) =>
      new CompEventManager(page).execute('change', [{ eventType: 'change', actions: [ask] }], extraData)
    setTransport(() => Promise.resolve({ status: 200, body: '{"code":0,"data":"三号冲床"}' }))
    // Fills the name first, so that there is something found earlier for the failing request to
    // take away or leave.
    await change()
    expect(page.saasData.name).toBe('三号冲床')
    vi.mocked(toast).mockClear()
    setTransport(() => Promise.resolve({ status, body: '' }))
    await change({ isEmptied })
    // A 404 says that there is nothing for this choice, so the old name goes, with a toast only if
    // a new choice was made. A 504 says nothing about the choice: the name stays and the failure
    // is told even when the field was emptied.
    expect([page.saasData.name, vi.mocked(toast).mock.calls.length]).toEqual([name, told])
  },
)

test('a workflow that wasn’t started is neither called so nor is its page closed; a lost answer starts no second one', async () => {
  const { page, run } = make()
  // In order: a refusal, an answer that gets lost and arrives with status 0, and a success.
  const answers = ['{"code":7,"message":"no"}', '', '{"code":0}']
  const marks: unknown[] = []
  setTransport(({ body }) => {
    marks.push((JSON.parse(String(body)) as { requestId: string }).requestId)
    const answer = answers.shift()
    return Promise.resolve({ status: answer ? 200 : 0, body: answer })
  })
  const start: PageAction = { type: 'setWorkfSubmit', params: { id: 'p' } }
  // The check before each run shows that neither the refusal nor the lost answer let the following
  // action happen. The third run uses up the last answer, and only then is started set.
  while (answers.length) {
    expect(page.saasData.started).toBeUndefined()
    await run([start, set('started', 1)])
  }
  expect(page.saasData.started).toBe(1)
  // A refusal settles the matter, so the next try gets a new requestId. After a lost answer the
  // start may have gone through, so the repeat carries the same one and can be recognised.
  expect([marks[0] === marks[1], marks[1] === marks[2]]).toEqual([false, true])
})

test('a test view sends nothing, and says so at the tap', async () => {
  const { run } = make()
  const sent = vi.fn(() => Promise.resolve({ status: 200, body: '{"code":0}' }))
  setTransport(sent)
  vi.mocked(toast).mockClear()
  // The mark stands in the query before the hash, so it belongs to the whole address and not to
  // the route of one page.
  history.replaceState({}, '', '?permitEnable=0#/paasrend/1')
  await run([{ type: 'setInterface', interfaceInfo: { reqUri: '/orders', reqMethod: 'POST' } }])
  // Put back before the checks, so that a failed one doesn't leave later tests in the test view.
  history.replaceState({}, '', '/#/')
  expect(sent).not.toHaveBeenCalled()
  expect(toast).toHaveBeenCalledOnce()
})

test('nothing is sent without the file that is on its way to it', async () => {
  const { page, run } = make()
  const leave = enterPage(page)
  const answer = vi.fn(() => Promise.resolve({ status: 200, body: '{"code":0}' }))
  setTransport(answer)
  const body = [{ code: 'photo', dataType: 'SHORT_TEXT', assignType: 2, rightValue: [2, 'phot0001', 'ids'] }]
  const send = { type: 'setInterface', interfaceInfo: { reqUri: '/a', reqMethod: 'POST' }, inputParams: { body } }
  const uploads = uploadsOf(page, 'phot0001')
  // One unfinished upload for the field that the body reads is enough to hold the request back.
  uploads.value = [{ cancel: vi.fn() } as never]
  // Holding back counts as a failure of the step: the action behind it, which would mark the
  // record as sent, doesn't run either.
  await run([send, set('sent', 1)])
  expect([answer.mock.calls.length, page.saasData.sent]).toEqual([0, undefined])
  // The first of two that are sent by their field itself: the other one may never arrive.
  await new CompEventManager(page).execute('change', [{ eventType: 'change', actions: [send] }])
  expect(answer.mock.calls.length).toBe(1)
  // The list below shows it after Back.
  expect(hasStored(page)).toBe(true)
  // With the upload gone, the same list goes through. The second call counted below is this one,
  // after the one from the change event.
  uploads.value = []
  await run([send, set('sent', 1)])
  expect([answer.mock.calls.length, page.saasData.sent]).toEqual([2, 1])
  leave()
})

test('on the platform’s own site a page finds its parameters under its id; in this window they go along', () => {
  history.replaceState({}, '', '#/paasrend/1?useType=portal')
  const paramsConfig = [{ code: 'name', assignType: 1, rightValue: '甲 & 乙' }]
  // Only the mode differs between the calls: 1 leaves the parameters out of the address and puts
  // them on window under the layout's id, 3 writes them into the query. useType comes from the
  // current address in both.
  const urlOf = (mode: number) => getUrl({ layoutId: '2', type: 0, mode, paramsConfig, host: 'https://a' })
  const query = '#/website/2/default?type=0&screen=desktop&jumpType='
  expect(urlOf(1)).toMatch(/^https:\/\/a\/vue\/paas-designer\/\?\d+#/)
  expect([urlOf(1), urlOf(3)].map((url) => url.slice(url.indexOf('#')))).toEqual([
    `${query}1&useType=portal`,
    `${query}3&name=${encodeURIComponent('甲 & 乙')}&useType=portal`,
  ])
  // The values are kept unencoded here, since they don't pass through an address.
  expect(window.mrlPaaS?.paramsToChild).toEqual({ 2: { name: '甲 & 乙' } })
  expect(() => getUrl({ layoutId: '2', type: 7, mode: 1 })).toThrow('getUrl参数缺失！')
})
