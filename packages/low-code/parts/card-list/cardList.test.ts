/*
 * Tests the card list from the shape of its records through the designer to the mounted view. The
 * mounted tests put a value into the page's saasData, let the list work on it, and read the result
 * from the same place. Reloads go through the hook that the list registers under its page and uid,
 * as an action of the page would start them. The transport is shared by the whole module, so a
 * test that depends on answers sets its own first.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'
import { nextTick } from 'vue'
import { setTransport } from '@/common/request/http'
import type { PageComponent } from '@/contracts/lowCode'
import { hookKey, mrlPaaS } from '../../core/mrlPaaS'
import { createPage, PAGE } from '../../core/page'
import { loadParts } from '../../core/registry'
import { field, text } from '../../site/build'
import { bound, container } from '../../site/form'
import { listApi, shown } from '../../site/lists'
import PageDesignCanvas from '../layout/design/PageDesignCanvas.vue'
import type { CardListValue } from './cardList.types'
import CardListView from './CardListView.vue'
import { partCompData, type ValueShape } from './valueShape'

test('a card list says what stands in its records, by the components of the card', () => {
  const name = shown('name0001', 'Name')
  // The layout must leave no level of its own: the number inside it is expected right beside the
  // name.
  const layout = container('layout', 'layout01', [
    [bound('number', 'cost0001', 'cost', 'Cost', { dataType: 'DECIMAL' })],
  ])
  // The name gets its type from fieldList, matched by uid, and the cost from its own binding. The
  // component none0001 has neither, so it is missing from the expected fields, while an id is
  // there without any component.
  const [data] = partCompData({
    dataSource: 'dataObject',
    fieldList: [{ code: 'name', rightValue: 'name0001', dataType: 'SHORT_TEXT' }],
    childList: [[name, layout, shown('none0001')]],
  })
  expect(data!.children![0]!.children!.map(({ code, dataType }) => [code, dataType])).toEqual([
    ['id', 'SHORT_TEXT'],
    ['name0001', 'SHORT_TEXT'],
    ['cost0001', 'DECIMAL'],
  ])
})

test('in the designer a card takes what a card may hold, and a list inside it its records from the card', async () => {
  const page = createPage({ pageId: '1' })
  page.pageInfor = [container('card-list', 'cards001', [[]], { colLength: 2 })]
  const canvas = mount(PageDesignCanvas, { props: { page } })
  // One list is the canvas itself, the other the inside of the card. The parts may still be
  // loading, hence the long wait.
  await expect.poll(() => canvas.findAll('.design-list').length, { timeout: 10_000 }).toBe(2)
  // A plain event is given a dataTransfer that can do no more than getData. The component travels
  // through it as JSON, and an unknown key gives empty text.
  const drop = (component: PageComponent) => {
    const data: Record<string, string> = { animation: 'move', compInfo: JSON.stringify(component) }
    const event = Object.assign(new Event('drop', { bubbles: true }), {
      dataTransfer: { getData: (key: string) => data[key] ?? '' },
    })
    // The nested selector makes the drop land in the card and not on the canvas around it.
    canvas.find('.design-list .design-list').element.dispatchEvent(event)
    return nextTick()
  }
  // Looked up anew on each call, so a list that a drop has replaced is seen too.
  const inCard = () => page.pageInfor[0]!.compAttr.childList![0]!
  await drop(bound('input', 'fld00001', 'a', 'A'))
  await drop(container('layout', 'layout01', [[bound('input', 'fld00002', 'b', 'B')]]))
  // Both drops are refused: the input itself, and the layout because of the input inside it.
  expect(inCard()).toEqual([])
  await drop(bound('select', 'sel00001', 'c', 'C'))
  // The inner list arrives bound to an interface and must lose that binding, as its records come
  // from the card around it.
  await drop(container('card-list', 'cards002', [[]], { openInterfaceBind: true }))
  expect(inCard().map(({ compAttr }) => [compAttr.uid, compAttr.openInterfaceBind])).toEqual([
    ['sel00001', undefined],
    ['cards002', false],
  ])
  const shape = () => (page.pageInfor[0]!.compAttr.definedSaaSData as ValueShape[])[0]!.children![0]!.children!
  // The list in the card says what it holds once it is drawn.
  await expect.poll(() => shape().map(({ code }) => code)).toEqual(['id', 'sel00001', 'cards002'])
})

const cards = (uid: string, template: PageComponent[], attr: object = {}) =>
  container('card-list', uid, [template], {
    paginationType: 3,
    isOpenCheckMode: true,
    checkType: 'multiple',
    ...attr,
  })
/**
 * The value is stored under cards001, so the outer list has to carry that uid. Use read() after
 * each change, as the list may put a new value in place of the old one.
 */
function mountList(list: PageComponent, value: CardListValue) {
  const page = createPage({ pageId: '1' })
  page.saasData.cards001 = value
  const view = mount(CardListView, { props: { compData: list }, global: { provide: { [PAGE as symbol]: page } } })
  return { page, view, read: () => page.saasData.cards001 as CardListValue }
}

test('what an action ticks stands in the cards, and a tap on a card inside a card means that one alone', async () => {
  // Services know their ids as numbers, too: they go back as they came.
  const data = [{ id: 1, inner001: [{ id: 'a' }] }, { id: '2' }]
  const { view, read } = mountList(cards('cards001', [cards('inner001', [])]), { data })
  const ticks = () => view.findAll('.tick')
  // Two cards and the one inside the first make three ticks.
  await expect.poll(() => ticks().length, { timeout: 4000 }).toBe(3)
  read().selectedRowKeys = '2'
  await nextTick()
  expect(ticks().map((tick) => tick.attributes('aria-checked'))).toEqual(['false', 'false', 'true'])
  // One of these two clicks falls on the inner card. If it reached the outer one as well, record 1
  // would be ticked and unticked again, and its key would be missing below.
  await ticks()[1]!.trigger('click')
  await ticks()[0]!.trigger('click')
  expect(read()).toMatchObject({ selectedRowKeys: '2,1', selectedRows: [{ id: '2' }, { id: 1 }] })
})

test('one card loads the list again: what was entered in the others stays, and no tick that nobody sees', async () => {
  const rows = [
    { id: 1, many: 1, inner001: [{ id: 1 }] },
    { id: 2, many: 1 },
  ]
  // The body is written anew for each request, so every load brings fresh objects without anything
  // that was entered before.
  setTransport(() => Promise.resolve({ status: 200, body: JSON.stringify({ code: 0, datas: rows }) }))
  const list = cards('cards001', [shown('many'), cards('inner001', [shown('read')])], {
    openInterfaceBind: true,
    interfaceInfo: listApi('device'),
  })
  // It was hidden on a further page.
  const { page, read } = mountList(list, { data: [{ id: '9' }], loadedDataLength: 1, selectedRowKeys: '2,9' })
  await expect.poll(() => read().data).toHaveLength(2)
  // Record 9 isn't among the loaded rows, so its tick goes; that of 2 stays.
  expect(read().selectedRowKeys).toBe('2')
  const [first, second] = read().data!
  Object.assign(first!, { many: 5 })
  Object.assign((first!.inner001 as object[])[0]!, { read: 3 })
  Object.assign(second!, { many: 7 })
  // Passing the second row marks it as the card that asks for the reload. It falls back to the
  // stored 1, while the first keeps its 5 and the 3 entered in its inner card.
  mrlPaaS().resetTable![hookKey(page, 'cards001')]!('refresh', second)
  await expect.poll(() => read().data!.map(({ many }) => many)).toEqual([5, 1])
  expect(read().data![0]!.inner001).toMatchObject([{ read: 3 }])
})

test('the first rows of a page that is just refreshing its list stand there', async () => {
  const { page, view, read } = mountList(cards('cards001', []), { data: [] })
  await flushPromises()
  mrlPaaS().resetTable![hookKey(page, 'cards001')]!('refresh')
  // Gives way for a single microtask, so that the rows are set while the refresh is still under
  // way.
  await Promise.resolve()
  read().data = [{ id: '1' }]
  await expect.poll(() => view.findAll('.cell').length).toBe(1)
})

test('what a field begins with is sent with its card, and what it has sent itself gives way to what is stored', async () => {
  const row = { id: 1, many: 1, inner001: [{ id: 1 }] }
  const sent: unknown[] = []
  // Every address gets the same answer, but just the requests to the count are recorded. The row
  // is read at the time of the request, so changing it later changes what the next load brings.
  setTransport(({ url, body }) => {
    if (url.includes('/device/count')) sent.push(body)
    return Promise.resolve({ status: 200, body: JSON.stringify({ code: 0, datas: [row] }) })
  })
  // A number field with a starting value; an empty one means that it starts with nothing.
  const number = (uid: string, defaultValue: string) =>
    field('number', uid, uid, { customDetail: { defaultValue, required: 0, rules: [] } })
  // A field that sends a request whenever it changes. With outputParams, part of the answer is
  // handed on to another value.
  const asks = (uid: string, reqUri: string, outputParams?: object[]) => {
    const ask = { type: 'setInterface', interfaceInfo: { reqUri, reqMethod: 'POST' }, outputParams }
    // Pages may hold it as text.
    return {
      ...number(uid, ''),
      actionModel: JSON.stringify({ actionData: [{ eventType: 'change', actions: [ask] }] }),
    }
  }
  const counted = asks('many', '/device/count')
  // The component is loaded before mounting, so the fields needn't wait for it.
  await loadParts([counted])
  // The field list ties left0001 to the record's field "left". That makes the record answer for
  // it, even when the answer leaves it out.
  const own = {
    dataSource: 'dataObject',
    dataObjectConfig: { mainCode: 'device' },
    interfaceInfo: listApi('device'),
    fieldList: [{ code: 'left', rightValue: 'left0001' }],
  }
  const template = [
    counted,
    asks('took', '/device/stock', [{ code: [5, 'stock'], assignType: 2, rightValue: ['total'] }]),
    text('note0001', 'Handle with care'),
    number('want', '2'),
    number('left0001', '3'),
    cards('inner001', [number('some', '4')]),
  ]
  const { page, read } = mountList(cards('cards001', template, own), {})
  await expect.poll(() => read().data?.[0]?.want, { timeout: 10_000 }).toBe(2)
  // A text of the card is no value, and of the other its record has the field, with nothing in it.
  expect(read().data![0]).not.toHaveProperty('note0001')
  expect(read().data![0]!.left0001).toBeUndefined()
  // Filling in starting values must not count as a change, or each load would send requests.
  expect(sent).toHaveLength(0)
  // By the member, or by a button of the card.
  Object.assign(read().data![0]!, { many: 5, want: 3, took: 2 })
  await nextTick()
  // Waits until the actions started by the changes are done; counting earlier could miss a second
  // request.
  await expect.poll(() => page.changing.size).toBe(0)
  expect(sent).toHaveLength(1)
  // From here on the service holds another number and another inner record.
  Object.assign(row, { many: 30, inner001: [{ id: 2 }] })
  const refresh = mrlPaaS().resetTable![hookKey(page, 'cards001')]!
  // The empty object is none of the rows, so no card counts as sent and entries survive. Only
  // many, which has sent itself, gives up its 5 for the stored 30; want keeps 3, and the new inner
  // record gets its starting 4.
  refresh('refresh', {})
  await expect.poll(() => read().data![0]).toMatchObject({ many: 30, want: 3, took: 2, inner001: [{ id: 2, some: 4 }] })
  // It has been sent: the card begins anew.
  refresh('refresh', read().data![0])
  // Now the card itself is passed, so the entered 3 is dropped and want starts at 2 again.
  await expect.poll(() => read().data![0]).toMatchObject({ many: 30, want: 2 })
})

test('a formatted text of the card itself stands in each', async () => {
  // The record holds nothing but an id, so the expected text can come from the component alone.
  setTransport(() => Promise.resolve({ status: 200, body: JSON.stringify({ code: 0, datas: [{ id: 1 }] }) }))
  const customDetail = { defaultValue: '<p>Handle with care</p>' }
  const text = field('quill-editor', 'text0001', '', { operator: 'showText', editType: 'showText', customDetail })
  await loadParts([text])
  const { view } = mountList(
    cards('cards001', [text], { openInterfaceBind: true, interfaceInfo: listApi('device') }),
    {},
  )
  await expect.poll(() => view.text(), { timeout: 10_000 }).toContain('Handle with care')
})

test('the second of two quick taps on a card’s menu doesn’t run the action that comes under the finger', async () => {
  // A mock, so that the test can count the requests.
  const transport = vi.fn(() => Promise.resolve({ status: 200, body: '{"code":0}' }))
  setTransport(transport)
  const check = { type: 'setInterface', interfaceInfo: { reqUri: '/device/check', reqMethod: 'POST' } }
  const itemSwipeLeftOperatorConfig = [{ label: 'Check', bindingInfo: [{ eventType: 'click', actions: [check] }] }]
  const { view } = mountList(cards('cards001', [], { itemSwipeLeftOperatorConfig }), { data: [{ id: 1 }] })
  await expect.poll(() => view.findAll('.actions button').length).toBe(1)
  const action = view.find('.actions button')
  await view.find('.card .ui-icon').trigger('click')
  // Follows the first tap at once, when the action has just come to lie under the finger.
  await action.trigger('click')
  // Long enough for a wrongly started request to show, and for the short time in which taps are
  // ignored to run out. The same button must work after it.
  await new Promise((later) => setTimeout(later, 550))
  expect(transport).not.toHaveBeenCalled()
  await action.trigger('click')
  await expect.poll(() => transport.mock.calls.length).toBe(1)
})
