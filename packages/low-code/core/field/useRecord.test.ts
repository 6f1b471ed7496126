import { mount } from '@vue/test-utils'
import { afterEach, expect, test } from 'vitest'
import { setTransport } from '@/common/request/http'
import type { PageComponent } from '@/contracts/lowCode'
import { createPage, PAGE, type LowCodePage } from '../page'
import { copy } from '../values/copy'
import { useRecord, type LeftRecord } from './useRecord'

afterEach(() => setTransport())

const form = (uid: string) =>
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
      ],
    },
  }) as PageComponent
function recordOf(page: LowCodePage, uid: string) {
  let record!: ReturnType<typeof useRecord>
  const setup = () => ((record = useRecord(form(uid))), () => null)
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

test('an answer that says nothing is no success, and the same record is sent again', async () => {
  const sent = answerWith({}, { code: 0, data: '7' })
  const record = recordOf(createPage({ pageId: '1' }), 'order')
  expect(await record.store()).toMatchObject({ success: false })
  expect(await record.store()).toMatchObject({ success: true })
  expect(sent.map(({ method }) => method)).toEqual(['POST', 'POST'])
  expect(sent[0]!.body.requestId).toBe(sent[1]!.body.requestId)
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

test('two forms of a page store a record each, and change their own', async () => {
  const sent = answerWith(...['7', '8', '7'].map((data) => ({ code: 0, data })))
  const page = createPage({ pageId: '1' })
  const [order, note] = [recordOf(page, 'order'), recordOf(page, 'note')]
  for (const record of [order, note]) {
    await record.store()
    record.settleId()
  }
  order.holder.write('order-name', 'other')
  await order.store()
  expect(sent.map(({ method, object, body }) => [method, object, body.id])).toEqual([
    ['POST', 'order', undefined],
    ['POST', 'note', undefined],
    ['PUT', 'order', '7'],
  ])
})
