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

test('after a sign-in only what was not stored is laid over the record that the page finds, unless others have changed it', async () => {
  const stored = (name: string) => ({ code: 0, data: { id: '7', name, note: null } })
  async function find(name: string, left?: LeftRecord) {
    answerWith(stored(name), { code: 0, data: '7' })
    const record = recordOf(createPage({ pageId: '1', query: { formId: '7' } }), 'order')
    await record.initFormValue()
    if (left) record.takeBack(copy(left))
    return record
  }
  const record = await find('a')
  record.holder.write('order-note', 'typed')
  const shown = async (name: string) => Object.values((await find(name, record.leave())).value())
  expect([await shown('a'), await shown('b')]).toEqual([
    ['a', 'typed'],
    ['b', null],
  ])
  // A step was stored: what has changed since is its own.
  answerWith({ code: 0, data: '7' })
  await record.store()
  record.holder.write('order-note', 'typed on')
  expect(await shown('b')).toEqual(['b', 'typed on'])
})

test('a half record goes on in its form only as long as nobody has finished or deleted it', async () => {
  answerWith({ code: 0, data: '7' })
  const begun = recordOf(createPage({ pageId: '1' }), 'order')
  begun.holder.write('order-name', 'a')
  await begun.store(['name'])
  const left = begun.leave()
  const found = async (data: unknown) => {
    answerWith({ code: 0, data })
    return recordOf(createPage({ pageId: '1' }), 'order').hasGoneOn(left)
  }
  expect([
    await found({ id: '7', name: 'a', note: null }),
    await found({ id: '7', name: 'a', note: 'done' }),
    await found(null),
  ]).toEqual([false, true, true])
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
