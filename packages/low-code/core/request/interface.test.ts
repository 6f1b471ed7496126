/*
 * Runs the request code against a transport that each test puts in place of the network, so what
 * is checked is the address, body or headers that would be sent and how a canned reply is taken.
 * Calls go in through `requestInterface`, `askRecords`, `getAxios` or the workflow and formula
 * services, and the assertions look at what the transport collected. Open pages, the transport,
 * the location hash, the login store and `root` are shared between tests, so whatever a test
 * enters or sets has to be undone before the next one.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { serveActions } from '@/common/dispatch'
import { onRefusedToken } from '@/common/request/expired'
import { setTransport } from '@/common/request/http'
import { root } from '@/common/root'
import { useLoginStore } from '@/common/stores/login/login.store'
import type { ApiInfo } from '@/contracts/lowCode'
import { enterPage } from '../openPages'
import { createPage } from '../page'
import { findPosition } from '../systemVariables'
import { askRecords } from '../lists/listRequest'
import { getAxios } from './getAxios.api'
import { getInterfaceUrl, requestInterface } from './interface.api'
import { calculate, startProcess } from './services.api'

afterEach(() => {
  setTransport()
  location.hash = ''
})

test('an interface is reached at its service, and never outside the site', () => {
  // The third entry is the expected base, left out where it is the usual gateway. In the last row
  // the leading slashes are stripped, so `//evil.test/…` becomes a path on the site instead of
  // naming a host.
  const addresses: [Partial<ApiInfo>, string, string?][] = [
    [{ type: 3, reqUri: '/demo/x' }, '/saas/demo/x'],
    [{ type: 3, reqUri: '/workflow/proc-inst/start' }, '/workflow/workflow/proc-inst/start'],
    [{ type: 3, reqUri: 'x', clientType: 2, version: '2.0' }, '/saas-stu/app/2.0/x'],
    [{ type: 1, reqUri: 'api/v1/x' }, '/api/v1/x', ''],
    [{ type: 2, reqUri: 'web-biz/x' }, '/saas-stu/web-biz/x'],
    [{ type: 2, reqUri: 'mgr-biz/x' }, '/saas/mgr-biz/x'],
    [{ type: 1, reqUri: '//evil.test/api/v1/x' }, '/evil.test/api/v1/x', ''],
  ]
  // The default replaces only a missing base; an empty string stays and means the site's root.
  for (const [api, url, baseUrl = 'gwapi/v1/'] of addresses)
    expect(getInterfaceUrl(api as ApiInfo)).toEqual({ url, baseUrl })
  // A portal is looked for before the version, so 2.0 no longer appears in the address.
  location.hash = '#/x?useType=portal'
  expect(getInterfaceUrl({ reqUri: 'x', clientType: 2, version: '2.0' }).url).toBe('/saas-stu/app/1/x')
})

test('pages made on the canvas ask in their older form', async () => {
  const page = createPage({ pageId: '7', query: { useType: 'personal' } })
  const leave = enterPage(page)
  const asked: [string, unknown][] = []
  setTransport(({ url, body }) => {
    asked.push([new URL(url, location.href).pathname, body && JSON.parse(String(body))])
    return Promise.resolve({ status: 200, body: '{"code":7001}' })
  })
  // A fixed value that is falsy: `isZero` drops it from unpaged calls in the older dialect and
  // keeps it in the other.
  const zero = { code: 'size', dataType: 'INTEGER', assignType: 1, rightValue: 0 }
  const call = (reqUri: string, type: number) =>
    requestInterface(
      { apiInfo: { reqUri, type, reqMethod: 'POST' }, paramsConfig: { body: [zero] }, outerPageId: '7' },
      { noPopupMessage: true },
    )
  await call('/workflow/x', 3)
  await call('mgr-biz/x', 1)
  await startProcess({ formVariables: {}, handleType: 'submit', processDefId: '5' }, '7')
  expect(await calculate('F()', {}, '7')).toBeUndefined()
  // The dialect hangs on the open page. Once page 7 is left, the same id gets the workflow service
  // again, and its zero is sent: `{}` before, `{ size: 0 }` after.
  leave()
  await call('/workflow/x', 3)
  // The lazy match stops at whichever name comes first, so a gateway prefix before `mgr-biz` would
  // show up here.
  expect(asked.map(([path]) => path.replace(/^.*?(gwapi|mgr-biz)/, '$1'))).toEqual([
    'gwapi/v1/saas/workflow/x',
    'mgr-biz/x',
    'gwapi/v1/workflow/workflow/proc-inst/start',
    'gwapi/v1/saas/formula/calculate',
    'gwapi/v1/workflow/workflow/x',
  ])
  expect([asked[0]![1], asked[4]![1]]).toEqual([{}, { size: 0 }])
  expect(asked[2]![1]).toMatchObject({ procdefId: '5' })
})

test('a list asks for its page and leaves out what nobody has chosen; the item that it stands in stays as it was', async () => {
  const bodies: unknown[] = []
  setTransport(({ body }) => {
    bodies.push(JSON.parse(String(body)))
    return Promise.resolve({ status: 200, body: '{"code":0}' })
  })
  // One value for each case in `settled`: the blank name is left out, the marker text goes out as
  // null, and the empty list stays a list.
  const partVariable = { name: '', state: 'thereMustUploadNull', tags: [] }
  const body = ['current', 'size', 'name', 'state', 'tags'].map((code) => ({ code }))
  const apiInfo = { reqUri: 'list', reqMethod: 'POST' }
  const pagination = { current: 2, pageSize: 20 }
  await requestInterface({ apiInfo, paramsConfig: { body }, partVariable, pagination, outerPageId: '1' })
  expect(bodies).toEqual([{ current: 2, size: 20, state: null, tags: [] }])
  // `tablePagination` is added to a copy; written into the item itself, it would be listed here.
  expect(Object.keys(partVariable)).toEqual(['name', 'state', 'tags'])
})

test('a record with a code of its own is no refusal; one with a message is', async () => {
  const answers = [
    '{"code":"ZJ-01","name":"总装"}',
    '{"code":200,"message":"ok","data":[]}',
    '{"code":9,"message":"no"}',
  ]
  // Each request uses up one answer, so the calls below must keep this order.
  setTransport(() => Promise.resolve({ status: 200, body: answers.shift()! }))
  const ask = (type: number) => askRecords({ reqUri: 'api/v1/x', type }, {}, createPage({ pageId: '1' }))
  expect(await ask(1)).toMatchObject({ name: '总装' })
  expect(await ask(2)).toMatchObject({ data: [] })
  // Code 9 with a message is refused. `ZJ-01` also counts as failed, since it isn't zero as a
  // number, but has no message; 200 passes in spite of its message.
  await expect(ask(1)).rejects.toThrow('no')
})

test('an answer that says the sign-in is over ends it, as a refused request does', async () => {
  const refused: string[] = []
  const stop = onRefusedToken((token) => void refused.push(token))
  useLoginStore().authorization = 'Bearer__lin'
  // The status is 200, so only the code in the body can end the sign-in.
  setTransport(() => Promise.resolve({ status: 200, body: '{"code":9000000,"message":"x"}' }))
  await requestInterface({ apiInfo: { reqUri: 'x', type: 3 } }, { noPopupMessage: true })
  stop()
  useLoginStore().authorization = ''
  expect(refused).toEqual(['Bearer__lin'])
})

test('what a company’s own component asks names the page in front', async () => {
  // Page 6 is entered last and so is in front; a client made without a page id takes it, one made
  // for 5 keeps 5.
  const leaves = ['5', '6'].map((pageId) => enterPage(createPage({ pageId })))
  const asked: unknown[] = []
  setTransport(({ headers }) => {
    asked.push(headers?.pageId)
    return Promise.resolve({ status: 200, body: '{"code":0}' })
  })
  for (const axios of [getAxios(), getAxios('5')]) await axios.get('x')
  for (const leave of leaves) leave()
  expect(asked).toEqual(['6', '5'])
})

test('only a page that names a position asks for the member’s own record', async () => {
  const person = { id: 'a', majoyPosition: { id: '7', name: '班长' } }
  const getMemberDetail = vi.fn(async () => person)
  serveActions({ getMemberDetail: async () => ({ getMemberDetail }) })
  root.global.currentUser = { id: 'a' }
  const { systemList } = createPage({ pageId: '1' })
  // A function, because the values are read after `findPosition` has filled the list.
  const read = () => systemList.filter(({ id }) => id.startsWith('job')).map(({ value }) => value)
  await findPosition(systemList, { rightValue: [6, 'fullName'] })
  expect(getMemberDetail).not.toHaveBeenCalled()
  // Here the position is named inside the markup of a text, as `6,job`, and that is enough to
  // fetch the record.
  await findPosition(systemList, { text: '<input data-params="6,job,岗位">' })
  expect(read()).toEqual(['班长', '7'])
  root.global.currentUser = undefined
})
