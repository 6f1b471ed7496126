/*
 * Checks how references are looked up, remembered, shaped and shown, from the request functions up
 * to the mounted field and picker. Requests end in a fake transport that notes each URL and
 * answers with one department, unless a test sets its own. Time is faked as well, so waiting costs
 * nothing. What findOrganizationsByIds remembers outlives a test: one that counts requests needs
 * ids of its own or a call of forgetMember first.
 */
import { mount, shallowMount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { forgetMember } from '@/common/identity/forget'
import { setTransport } from '@/common/request/http'
import type { PageComponent } from '@/contracts/lowCode'
import { createPage, PAGE } from '../page'
import { addChildren, toTree } from './departmentTree'
import { findReferences } from './lookups'
import { toOrganizationRecord, toPersonnelRecord } from './memberRecords'
import { findOrganizationsByIds, getMembers } from './organizations.api'
import ReferenceField from './ReferenceField.vue'
import ReferencePicker from './ReferencePicker.vue'
import { referencesOf, toSelectorValue, useNames } from './useReferences'

let asked: string[] = []
/**
 * Read when a request is made, so a test can let one call fail and the next succeed.
 */
let status = 200
beforeEach(() => {
  asked = []
  status = 200
  vi.useFakeTimers()
  setTransport(({ url }) => {
    asked.push(url)
    return Promise.resolve({ status, body: '[{"id":"1","organizationName":"A->B"}]' })
  })
})
// The hash must go too, or later tests would ask as a page without the member's rights.
afterEach(() => {
  vi.useRealTimers()
  setTransport()
  location.hash = ''
})

test('the same ids are looked up once in ten seconds; a failure is forgotten, and all of it with the member', async () => {
  const find = () => findOrganizationsByIds('1,2').catch(() => [])
  status = 500
  expect(await find()).toEqual([])
  status = 200
  await Promise.all([find(), find()])
  // One request that failed and one that the pair shares.
  expect(asked).toHaveLength(2)
  vi.advanceTimersByTime(5000)
  await find()
  expect(asked).toHaveLength(2)
  // 5000 and 6000 make 11000 ms since the request, past the limit of 10000. The call in between
  // was answered from memory and didn't prolong it; otherwise this one would still find the old
  // answer.
  vi.advanceTimersByTime(6000)
  await find()
  expect(asked).toHaveLength(3)
  // No time passes here, so the fourth request comes from forgetting alone.
  forgetMember()
  await find()
  expect(asked).toHaveLength(4)
})

test('a name that got lost on the line is asked for again', async () => {
  // The record has no name of its own, so the text must come from a lookup.
  const records = [{ id: '1' }]
  const setup = () => useNames(() => [{ target: { template: 'ORG' }, nameField: 'name', records }])
  status = 500
  const field = mount(
    { setup, template: `{{ textOf({ id: '1' }, 'name') }}` },
    { global: { provide: { [PAGE as symbol]: createPage({ pageId: '1' }) } } },
  )
  await vi.advanceTimersByTimeAsync(100)
  expect(field.text()).toBe('…')
  status = 200
  // Nothing in the test asks again; the retry has to come by itself within these 2000 ms. "B" is
  // the end of the path "A->B".
  await vi.advanceTimersByTimeAsync(2000)
  expect(field.text()).toBe('B')
})

test('people are asked for by rights, or as every picker shows them', async () => {
  await getMembers({ page: 1 })
  await getMembers({ page: 1 }, false)
  // The third call wants rights, as the first does, but the page's address outweighs that: both
  // the base and the service change.
  location.hash = '#/paasrend/1?permitEnable=0'
  await getMembers({ page: 1 })
  // The query goes because it holds the time. The second pattern stops at the earliest match, so
  // "gwapi" isn't cut down to "api".
  expect(asked.map((url) => url.replace(/\?.*/, '').replace(/^.*?(gwapi|api)/, '$1'))).toEqual([
    'api/v1/human/member/members',
    'api/v1/human/member/members-picker-for-train',
    'gwapi/v1/human/member/members-picker-for-train',
  ])
})

test('records keep their ids, whatever is known of them', () => {
  expect(toOrganizationRecord({ id: '1', organizationName: 'A->B' })).toMatchObject({ id: '1', name: 'B' })
  expect([toOrganizationRecord(), toPersonnelRecord()]).toEqual([{ id: null }, {}])
  // The order comes from ids: "1" has no detail and stays as a bare id, while 2 keeps its detail
  // and its numeric id.
  expect(referencesOf({ detail: [{ id: 2, name: 'b' }], ids: '1,2' })).toEqual([{ id: '1' }, { id: 2, name: 'b' }])
  expect([referencesOf({ detail: {} }), referencesOf('5'), referencesOf(undefined)]).toEqual([[], [{ id: '5' }], []])
  expect(toSelectorValue([{ id: '1' }, { id: '2' }], true)).toEqual({ detail: [{ id: '1' }, { id: '2' }], ids: '1,2' })
  expect(toSelectorValue([], false)).toEqual({ detail: {} })
})

// "2" comes before its parent "1", so the order of the list must not matter. Parents "0" and "8"
// aren't in it, which puts "1" and "9" on top.
test('departments stand below their parents, and those that were looked for in vain are leaves', () => {
  const [top, other] = toTree([
    { id: '2', parentId: '1', name: 'B', isParent: true },
    { id: '1', parentId: '0', name: 'A' },
    { id: '9', parentId: '8', name: 'C' },
  ])
  expect([top, other]).toMatchObject([
    { id: '1', open: true, isLeaf: false, children: [{ id: '2', isLeaf: false }] },
    { id: '9', isLeaf: true },
  ])
  // "2" was no leaf because of isParent, though it had no children yet; an empty answer settles
  // it.
  addChildren(top!.children![0]!, [])
  expect(top!.children![0]!.isLeaf).toBe(true)
})

/**
 * The one parameter is "size": this service can be asked neither for ids nor for a search text.
 */
const devices = {
  template: 'CUSTOM',
  associatedType: 'ONE_TO_MANY',
  modalTableConfig: { interfaceInfo: { reqUri: '/devices', reqMethod: 'POST', reqBody: '[{"code":"size"}]' } },
}
const inPage = () => {
  const page = createPage({ pageId: '1' })
  return { page, global: { provide: { [PAGE as symbol]: page } } }
}

// The detail knows one record but ids names three; the picker must get all three, or a new choice
// would drop "2" and "3".
test('a field that holds several records lets several be chosen', async () => {
  const { page, global } = inPage()
  page.saasData.dev00001 = { detail: [{ id: '1', name: 'A' }], ids: '1,2,3' }
  const compData = { compName: 'object-selection', compAttr: { uid: 'dev00001', ...devices } } as PageComponent
  const field = shallowMount(ReferenceField, { props: { compData }, global })
  field.getComponent({ name: 'FieldRow' }).vm.$emit('click')
  // Lets waiting promises finish without moving the clock.
  await vi.advanceTimersByTimeAsync(0)
  const picker = field.getComponent(ReferencePicker)
  expect([picker.props('multiple'), picker.props('picked')!.map(({ id }) => id)]).toEqual([true, ['1', '2', '3']])
})

test('where the service takes no search text, what it gives is searched', async () => {
  setTransport(() => {
    const datas = ['Lathe', 'Press', 'Late press'].map((name, id) => ({ id, name }))
    return Promise.resolve({ status: 200, body: JSON.stringify({ code: 0, datas }) })
  })
  const picker = shallowMount(ReferencePicker, { props: { attr: devices }, global: inPage().global })
  const { find } = picker.getComponent({ name: 'EntryPicker' }).props() as { find: (query: object) => Promise<unknown> }
  // "Lat" fits two of the three names, and recordCount counts those two, not what the service
  // sent.
  expect(await find({ text: 'Lat', page: 1, pageSize: 10 })).toMatchObject({
    items: [{ name: 'Lathe' }, { name: 'Late press' }],
    recordCount: 2,
  })
})

test('what an interface gave is found again by its ids, where its author has said that it stands', async () => {
  let sent: unknown
  setTransport(({ body }) => {
    sent = JSON.parse(String(body))
    return Promise.resolve({ status: 200, body: '{"code":0,"data":{"rooms":[{"id":"5","name":"A"}]}}' })
  })
  const modalTableConfig = {
    searchInterfaceInfo: { reqUri: '/rooms', reqMethod: 'POST', reqBody: '[{"code":"ids"}]' },
    tableColSet: { key: ['answer', 'data', 'rooms'] },
  }
  // "ids" isn't declared as SHORT_TEXT, so a list is sent instead of "5". Of the key, "answer"
  // stands for the reply itself, and the records are read from data, then rooms.
  const found = await findReferences({ template: 'CUSTOM', modalTableConfig }, ['5'], inPage().page)
  expect([sent, found]).toEqual([{ ids: ['5'] }, { 5: { id: '5', name: 'A' } }])
})
