import { mount } from '@vue/test-utils'
import { afterEach, expect, test } from 'vitest'
import { setTransport } from '@/common/request/http'
import type { PageComponent } from '@/contracts/lowCode'
import { createPage, PAGE, type LowCodePage } from '../page'
import { copy } from '../values/copy'
import { useRecord, type LeftRecord } from './useRecord'

afterEach(() => setTransport())

const form = (uid: string, hidden: PageComponent[]) =>
  ({
    compName: 'form-component',
    compAttr: {
      uid,
      dataObjectCode: uid,
      childList: [
        ['name', 'note'].map((code) => ({
          compName: 'input',
          compAttr: { uid: `${uid}-${code}`, fieldDetail: { code } },
        })),
        hidden,
      ],
    },
  }) as PageComponent
function recordOf(page: LowCodePage, uid: string, hidden: PageComponent[] = []) {
  let record!: ReturnType<typeof useRecord>
  const setup = () => ((record = useRecord(form(uid, hidden))), () => null)
  mount({ setup }, { global: { provide: { [PAGE as symbol]: page } } })
  record.holder.write(`${uid}-name`, uid)
  return record
}
function answerWith(...answers: unknown[]) {
  const sent: { method?: string; object?: string; body: { id?: string; requestId?: string } }[] = []
  setTransport(({ url, method, body }) => {
    sent.push({ method, object: url.split('/').pop(), body: JSON.parse(String(body ?? '{}')) as object })
    return Promise.resolve({ status: 200, body: JSON.stringify(answers.shift()) })
  })
  return sent
}

test.each([{}, { code: 9999999 }])(
  'an answer like %j is no success, and the same record is sent again as it stands then',
  async (nothing) => {
    const sent = answerWith(nothing, { code: 5 }, { code: 0, data: '7' }, { code: 0 })
    const page = createPage({ pageId: '1' })
    // Pulled down, the page makes its form anew.
    for (const name of ['broken', 'refused', 'mended']) {
      const record = recordOf(page, 'order')
      record.holder.write('order-name', name)
      expect(await record.store()).toMatchObject({ success: name === 'mended' })
    }
    const { requestId } = sent[0]!.body
    expect(sent[2]).toMatchObject({ method: 'POST', body: { name: 'mended', requestId } })
  },
)

test('which of several tries was stored nobody knows: what they differ in is sent once more', async () => {
  const sent = answerWith({}, {}, { code: 0, data: '7' }, { code: 0 })
  const record = recordOf(createPage({ pageId: '1' }), 'order')
  record.holder.write('order-note', 'same')
  for (const name of ['a', 'b', 'a']) {
    record.holder.write('order-name', name)
    await record.store()
  }
  expect(sent[3]).toMatchObject({ method: 'PUT', body: { id: '7', name: 'a' } })
  expect(sent[3]!.body).not.toHaveProperty('note')
})

test('after a sign-in stands what was typed, and beside it what others have changed in the record meanwhile', async () => {
  async function find(data: object, left?: LeftRecord) {
    answerWith({ code: 0, data: { id: '7', name: 'a', note: null, ...data } }, { code: 0, data: '7' })
    const record = recordOf(createPage({ pageId: '1', query: { formId: '7' } }), 'order')
    record.initFormValue(await record.readStored())
    if (left) await record.takeBack(copy(left))
    return record
  }
  const record = await find({})
  record.holder.write('order-note', 'typed')
  const shown = async (data: object) => Object.values((await find(data, record.leave())).value())
  expect([await shown({}), await shown({ name: 'b', note: 'theirs' })]).toEqual([
    ['a', 'typed'],
    ['b', 'typed'],
  ])
})

test('a half record goes on in its form, whatever its service has filled in; one that is gone is a new one', async () => {
  answerWith({ code: 0, data: '7' })
  const begun = recordOf(createPage({ pageId: '1' }), 'order')
  begun.holder.write('order-name', 'a')
  await begun.store(['name'])
  begun.holder.write('order-note', 'typed')
  async function goneOn(data: unknown) {
    const sent = answerWith({ code: 0, data }, { code: 0, data: '7' })
    const record = recordOf(createPage({ pageId: '1' }), 'order')
    await record.takeBack(copy(begun.leave()))
    await record.store()
    return [...Object.values(record.value()), sent[1]]
  }
  expect([
    await goneOn({ id: '7', name: 'a', note: null }),
    await goneOn({ id: '7', name: 'b', note: 0 }),
    await goneOn(null),
  ]).toMatchObject([
    ['a', 'typed', { method: 'PUT', body: { id: '7', note: 'typed' } }],
    ['b', 'typed', { method: 'PUT', body: { id: '7', note: 'typed' } }],
    ['a', 'typed', { method: 'POST', body: { name: 'a', note: 'typed' } }],
  ])
})

test('pulled down, a form shows what others have emptied meanwhile', async () => {
  const page = createPage({ pageId: '1', query: { formId: '7' } })
  for (const note of ['old', null]) {
    answerWith({ code: 0, data: { id: '7', name: 'a', note } })
    const record = recordOf(page, 'order')
    record.initFormValue(await record.readStored())
  }
  expect(page.saasData.order).toMatchObject({ value: { 'order-note': null } })
})

test('two forms of a page store a record each, and change their own, also when one begins the next', async () => {
  const sent = answerWith(...['7', '8', '7', '8'].map((data) => ({ code: 0, data })))
  const page = createPage({ pageId: '1' })
  const [order, note] = [recordOf(page, 'order'), recordOf(page, 'note')]
  for (const record of [order, note]) {
    await record.store()
    record.settleId()
  }
  order.holder.write('order-name', 'other')
  await order.store()
  order.holder.write('order-name', '')
  order.settleId(true)
  await note.store()
  expect(sent.map(({ method, object, body }) => [method, object, body.id])).toEqual([
    ['POST', 'order', undefined],
    ['POST', 'note', undefined],
    ['PUT', 'order', '7'],
    ['PUT', 'note', '8'],
  ])
})

test('of several fields for one code the one that stands there is stored, also after a change of mind', async () => {
  const sent = answerWith({ code: 0, data: '7' }, { code: 0 }, { code: 0 }, { code: 0 })
  const reason = (uid: string) =>
    ({ compName: 'input', compAttr: { uid, tabKey: '1', fieldDetail: { code: 'reason' } } }) as PageComponent
  const fields = ['ill', 'move'].map(reason)
  const tabOptions = [{ key: '1', isHideByRule: true }]
  const tabs = {
    compName: 'tabs',
    compAttr: { uid: 'tabs', tabOptions, childList: [[reason('gone')]] },
  } as PageComponent
  const record = recordOf(createPage({ pageId: '1' }), 'order', [...fields, tabs])
  for (const uid of ['ill', 'move', 'gone']) record.holder.write(uid, uid)
  for (const seen of ['ill', 'move', 'ill', 'none']) {
    for (const { compAttr } of fields) compAttr.operator = compAttr.uid === seen ? 'show' : 'hide'
    await record.store()
  }
  expect(sent.map(({ body }) => 'reason' in body && body.reason)).toEqual(['ill', 'move', 'ill', false])
})

test.each([undefined, '7'])(
  'a form that its button empties after the save begins the next record (%s)',
  async (formId) => {
    const sent = answerWith(
      ...(formId ? [{ code: 0, data: { id: '7', name: 'old' } }] : []),
      { code: 0, data: '7' },
      { code: 0 },
    )
    const record = recordOf(createPage({ pageId: '1', query: formId ? { formId } : {} }), 'order')
    if (formId) record.initFormValue(await record.readStored())
    for (const name of ['one', 'two']) {
      record.holder.write('order-name', name)
      await record.store()
      record.holder.write('order-name', '')
      record.settleId(true)
    }
    expect(sent.slice(-2)).toMatchObject([
      { method: formId ? 'PUT' : 'POST', body: { name: 'one' } },
      { method: 'POST', body: { name: 'two' } },
    ])
  },
)

test('what the member empties while the record is on its way is a change of the same one', async () => {
  const sent = answerWith({ code: 0, data: '7' }, { code: 0 })
  const record = recordOf(createPage({ pageId: '1' }), 'order')
  const stored = record.store()
  record.holder.write('order-name', '')
  await stored
  record.settleId(true)
  await record.store()
  expect(sent[1]).toMatchObject({ method: 'PUT', body: { id: '7', name: '' } })
})

test('the next record has a sub-record of its own', async () => {
  const visit = { id: '70', room: 'A' }
  const sent = answerWith(...[{ id: '7', name: 'old', visit }, '7', '8', '8'].map((data) => ({ code: 0, data })))
  const room = { compName: 'input', compAttr: { uid: 'room', fieldDetail: { code: 'room' } } }
  const compAttr = { uid: 'visit', renderMode: 'form', fieldCode: 'visit', childList: [[room]] }
  const query = { formId: '7' }
  const record = recordOf(createPage({ pageId: '1', query }), 'order', [{ compName: 'sub-form-component', compAttr }])
  record.initFormValue(await record.readStored())
  for (const [name, next] of ['', 'two', 'two'].entries()) {
    record.holder.write('visit', { room: String(name) })
    await record.store()
    record.holder.write('order-name', next)
    record.settleId(true)
  }
  expect(sent.slice(1).map(({ body }) => (body as { visit?: object }).visit)).toEqual([
    { id: '70', room: '0' },
    { room: '1' },
    { room: '2' },
  ])
})

test('a field that was changed and set back is sent: an action may have stored it in between', async () => {
  const sent = answerWith({ code: 0, data: { id: '7', name: 'sent', note: 'a' } }, { code: 0 })
  const record = recordOf(createPage({ pageId: '1', query: { formId: '7' } }), 'order')
  record.initFormValue(await record.readStored())
  for (const name of ['draft', 'sent']) record.holder.write('order-name', name)
  await record.store()
  expect(sent[1]!.body).toEqual({ id: '7', name: 'sent' })
})

test('a record that was changed on another page is read again, but for what was typed here', async () => {
  answerWith(...['a', 'b'].map((name) => ({ code: 0, data: { id: '7', name, note: name } })))
  const record = recordOf(createPage({ pageId: '1', query: { formId: '7' } }), 'order')
  record.initFormValue(await record.readStored())
  record.holder.write('order-note', 'typed')
  await record.readAgain()
  expect(Object.values(record.value())).toEqual(['b', 'typed'])
})
