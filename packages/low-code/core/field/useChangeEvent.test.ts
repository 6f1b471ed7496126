/*
 * Checks when a field's change event runs and what it may overwrite, on small forms mounted with a
 * page and a value holder of their own. The shared field doubles count into sum, so the sum tells
 * whether the event ran. A test opens the form, waits for settled, and often alters the record and
 * waits again, because the watcher and the action behind it finish later than the assignment.
 */
import { mount } from '@vue/test-utils'
import { expect, test } from 'vitest'
import { h, nextTick, reactive, ref } from 'vue'
import type { PageAction, PageComponent, SaasValidator } from '@/contracts/lowCode'
import { createPage, PAGE } from '../page'
import { providePlace, type ValueHolder } from '../place'
import { useField } from './useField'

const inForm = (uid: string) => [2, 'form', 'formChildComponent', uid]
const twice: PageAction = {
  type: 'setCalculate',
  params: {
    target: inForm('sum'),
    calculate: { calculateMode: 'front', formula: 'n * 2', refrenceVars: [{ dataName: 'n', code: inForm('count') }] },
  },
}
const count = {
  compName: 'number',
  actionModel: { actionData: [{ eventType: 'change', actions: [twice] }] },
  compAttr: { uid: 'count' },
} as PageComponent

/** A field in a form, which a step or a rule may take away for a while. */
function open(record: Record<string, unknown>, isStored: boolean, fields = [count]) {
  const page = createPage({ pageId: '1' })
  page.saasData.form = { value: record }
  const value = () => (page.saasData.form as { value: Record<string, unknown> }).value
  const judges: SaasValidator[] = []
  const holder: ValueHolder = {
    addValidator: (entry) => void judges.push(entry),
    read: (uid) => value()[uid],
    write: (uid, data) => (value()[uid] = data),
    told: new Map(),
    isStored: () => isStored,
  }
  const isThere = ref(true)
  // The fields live in a child of their own: taking it away ends their watchers, while the holder
  // and its told map stay with Form, as the redrawing test needs.
  const Field = { setup: () => (fields.forEach((compData) => useField({ compData })), () => null) }
  const Form = { setup: () => (providePlace({ holder }), () => (isThere.value ? h(Field) : null)) }
  mount(Form, { global: { provide: { [PAGE as symbol]: page } } })
  const settled = () => new Promise((done) => setTimeout(done))
  const faults = async () =>
    (await Promise.all(judges.map(({ validator }) => validator()))).flatMap((result) => result?.message || [])
  return { value, isThere, settled, faults }
}

test.each([
  ['a new record gets what its fields compute', { count: 3, sum: 1 }, false, 6],
  ['a stored one keeps its own values', { count: 3, sum: 5 }, true, 5],
  ['and gets what it lacks', { count: 3, sum: null }, true, 6],
])('%s', async (_name, record, isStored, sum) => {
  const { value, settled } = open(reactive(record), isStored)
  await settled()
  expect(value().sum).toBe(sum)
})

test('what a stored record lacks is worked out, but takes the place of nothing that follows from it', async () => {
  // Makes a field sum that doubles itself into total, so count 3 gives sum 6, which would give
  // total 12. The stored 5 has to stand against that, until sum itself is set to 7.
  const total = JSON.parse(
    JSON.stringify(count).replace('"sum"', '"total"').replaceAll('"count"', '"sum"'),
  ) as PageComponent
  const { value, settled } = open(reactive({ count: 3, sum: null, total: 5 }), true, [total, count])
  await settled()
  expect(value()).toMatchObject({ count: 3, sum: 6, total: 5 })
  value().sum = 7
  await settled()
  expect(value().total).toBe(14)
})

test('a value that was corrected stays when its field is drawn again; a new one computes it anew', async () => {
  const { value, isThere, settled } = open({ count: 3 }, false)
  await settled()
  // Without the told map the redrawn field would take its 3 for news and put 6 back over this 5.
  value().sum = 5
  isThere.value = false
  await nextTick()
  isThere.value = true
  await settled()
  expect(value().sum).toBe(5)
  value().count = 4
  await settled()
  expect(value().sum).toBe(8)
})

test('what follows from a person is worked out anew where an action puts another one there', async () => {
  // The calculation now reads who.detail.id. Only detail is replaced below, so who stays the same
  // object, and the watcher has to notice the new id by its second part.
  const text = JSON.stringify(count).replace('"count"]', '"who","detail","id"]').replace('"uid":"count"', '"uid":"who"')
  const { value, settled } = open({ who: { detail: { id: 3 } } }, false, [JSON.parse(text) as PageComponent])
  await settled()
  expect(value().sum).toBe(6)
  ;(value().who as { detail: object }).detail = { id: 4 }
  await settled()
  expect(value().sum).toBe(8)
})

test('the rules of a closed field hold for what is worked out here, not for what its record has brought', async () => {
  const rules = [{ type: 'MAX_VALUE', value: 6, message: 'too many' }]
  const sum: PageComponent = { compName: 'number', compAttr: { uid: 'sum', editType: 'disabled', rules } }
  // The stored 8 breaks the limit of 6 but came with the record, so it is no fault. Count 5 then
  // makes 10, which is judged; count 3 makes 6, which just fits.
  const { value, settled, faults } = open({ count: 4, sum: 8 }, true, [count, sum])
  await settled()
  expect(await faults()).toEqual([])
  for (const [next, wanted] of [
    [5, ['too many']],
    [3, []],
  ] as const) {
    value().count = next
    await settled()
    expect(await faults()).toEqual(wanted)
  }
})
