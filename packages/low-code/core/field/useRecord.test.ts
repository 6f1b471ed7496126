/*
 * Tests how a form's record is read, saved, left and taken up again, mostly by the requests it
 * sends. recordOf mounts a small form on a page, and answerWith queues the server's answers, whose
 * order has to follow that of the requests. A save is expected to send what isn't known to be
 * stored, as a POST for a new record and as a PUT with its id for an existing one. Whether a test
 * draws its form again on the same page or on a fresh one matters, since the page is what outlives
 * the form.
 */
import { mount } from '@vue/test-utils'
import { afterEach, expect, test } from 'vitest'
import { setTransport } from '@/common/request/http'
import type { PageComponent } from '@/contracts/lowCode'
import { createPage, PAGE, type LowCodePage } from '../page'
import { copy } from '../values/copy'
import { hasMade } from './recordId'
import { useRecord, type LeftRecord } from './useRecord'
import { workedOut } from './workedOut'

afterEach(() => setTransport())

/**
 * A field's uid and the code it is stored under differ: a test writes "order-name" into the
 * holder, and the request carries "name". What is passed as hidden becomes a second child list.
 */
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
/**
 * useRecord has to run inside a component's setup, where it finds the provided page. The name is
 * filled with the form's uid so that there is something to save, until initFormValue or a test
 * replaces it.
 */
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
    // Answers go out in turn, whatever was asked. A request beyond the last one gets no body, as
    // shift then gives undefined.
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
    // The form was made three times, so the requestId has to outlast the first one: it marks the
    // third POST as the same record, though its name has changed.
    const { requestId } = sent[0]!.body
    expect(sent[2]).toMatchObject({ method: 'POST', body: { name: 'mended', requestId } })
  },
)

test('which of several tries was stored nobody knows: what they differ in is sent once more', async () => {
  // After the tries with a and b either name may be stored, while both say the same note. The
  // third try brings the id 7, and a PUT follows that has the name but not the note.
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
    if (left) record.takeBack(copy(left))
    return record
  }
  const record = await find({})
  record.holder.write('order-note', 'typed')
  const shown = async (data: object) => Object.values((await find(data, record.leave())).value())
  // The others' name b shows, as none was typed here after the reading; their note gives way to
  // the typed one.
  expect([await shown({}), await shown({ name: 'b', note: 'theirs' })]).toEqual([
    ['a', 'typed'],
    ['b', 'typed'],
  ])
})

test('after a sign-in a half record goes on in its form', async () => {
  const sent = answerWith({ code: 0, data: '7' }, { code: 0 })
  const begun = recordOf(createPage({ pageId: '1' }), 'order')
  // Saved with true as the second argument, the record isn't finished. What leave gives carries
  // its id 7 to another page, so the next save is a PUT and not a second POST.
  await begun.store(['name'], true)
  begun.holder.write('order-note', 'typed')
  const record = recordOf(createPage({ pageId: '1' }), 'order')
  record.takeBack(copy(begun.leave()))
  await record.store()
  expect(Object.values(record.value())).toEqual(['order', 'typed'])
  expect(sent[1]).toMatchObject({ method: 'PUT', body: { id: '7', note: 'typed' } })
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

test('the page says which record a form means: with an id each save changes that one, without it each makes a new one', async () => {
  const sent = answerWith(...['7', '8', '9', '9', '10'].map((data) => ({ code: 0, data })))
  const page = createPage({ pageId: '1' })
  const record = recordOf(page, 'order')
  // The second save for 9 has nothing left to tell but the id. Back at no id, what was known of 9
  // must not count, so the name is sent again.
  for (const id of ['', '', '9', '9', '']) {
    page.varMap.paramList[0]!.value = id
    await record.store()
    record.settle()
  }
  expect(sent.map(({ method, body: { requestId, ...body } }) => [method, Boolean(requestId), body])).toEqual([
    ['POST', true, { name: 'order' }],
    ['POST', true, { name: 'order' }],
    // All that stands there: nothing is known of that one.
    ['PUT', false, { id: '9', name: 'order' }],
    ['PUT', false, { id: '9' }],
    ['POST', true, { name: 'order' }],
  ])
})

test('a new record stands in its form from the save until somebody empties it', async () => {
  answerWith({ code: 0, data: '7' })
  const page = createPage({ pageId: '1' })
  const record = recordOf(page, 'order')
  const seen = [hasMade(page)]
  await record.store()
  seen.push(hasMade(page))
  record.holder.write('order-name', '')
  expect([...seen, hasMade(page)]).toEqual([false, true, false])
})

test('the steps of a new record go into one, beside those of another form; then the next one begins', async () => {
  const sent = answerWith(...['7', '8', '7', '8', '9', '10'].map((data) => ({ code: 0, data })))
  const page = createPage({ pageId: '1' })
  const forms = ['order', 'note'].map((uid) => recordOf(page, uid))
  // True keeps the record open for a next step, false closes it. So the first two rounds share the
  // ids 7 and 8, and the third begins with a POST again.
  for (const goesOn of [true, false, true])
    for (const record of forms) {
      record.holder.write('order-note', String(goesOn))
      await record.store(undefined, goesOn)
      record.settle()
    }
  expect(sent.map(({ method, object, body }) => [method, object, body.id])).toEqual([
    ['POST', 'order', undefined],
    ['POST', 'note', undefined],
    ['PUT', 'order', '7'],
    ['PUT', 'note', '8'],
    ['POST', 'order', undefined],
    ['POST', 'note', undefined],
  ])
})

test('of several fields for one code the one that stands there is stored, also after a change of mind', async () => {
  const sent = answerWith({ code: 0, data: '7' }, { code: 0 }, { code: 0 })
  const reason = (uid: string) =>
    ({ compName: 'input', compAttr: { uid, tabKey: '1', fieldDetail: { code: 'reason' } } }) as PageComponent
  const fields = ['ill', 'move'].map(reason)
  const tabOptions = [{ key: '1', isHideByRule: true }]
  const tabs = {
    compName: 'tabs',
    compAttr: { uid: 'tabs', tabOptions, childList: [[reason('gone')]] },
  } as PageComponent
  const record = recordOf(createPage({ pageId: '1', query: { formId: '7' } }), 'order', [...fields, tabs])
  for (const uid of ['ill', 'move', 'gone']) record.holder.write(uid, uid)
  // The values stay as they are; only which field shows changes, while "gone" sits in a hidden tab
  // throughout. The last round must send "ill" again, since "move" has been stored under the same
  // code in between.
  for (const seen of ['ill', 'move', 'ill']) {
    for (const { compAttr } of fields) compAttr.operator = compAttr.uid === seen ? 'show' : 'hide'
    await record.store()
  }
  expect(sent.map(({ body }) => 'reason' in body && body.reason)).toEqual(['ill', 'move', 'ill'])
})

test('what is tapped while a record is on its way waits for it', async () => {
  answerWith({ code: 0, data: '7' })
  const page = createPage({ pageId: '1' })
  const order: string[] = []
  // The save isn't awaited here: if workedOut didn't wait for it, order would still be empty at
  // the check.
  void recordOf(page, 'order')
    .store()
    .then(() => order.push('stored'))
  await workedOut(page)
  expect(order).toEqual(['stored'])
})

test('the next record has a sub-record and a number of its own', async () => {
  const old = { id: '7', name: 'old', number: 'N-1', visit: { id: '70', room: 'A' } }
  const sent = answerWith(...[old, '7', '8', '8'].map((data) => ({ code: 0, data })))
  const room = { compName: 'input', compAttr: { uid: 'room', fieldDetail: { code: 'room' } } }
  const compAttr = { uid: 'visit', renderMode: 'form', fieldCode: 'visit', childList: [[room]] }
  const number = { compName: 'input', compAttr: { uid: 'n', fieldDetail: { code: 'number', dataType: 'AUTO_NUMBER' } } }
  const page = createPage({ pageId: '1', query: { formId: '7' } })
  const record = recordOf(page, 'order', [{ compName: 'sub-form-component', compAttr }, number])
  record.initFormValue(await record.readStored())
  for (const room of ['0', '1', '2']) {
    // Just the room is written; the id 70 in the first body comes from the record that was read.
    // Once the page's id is emptied, that id must go too, or the new record would point at the old
    // visit.
    record.holder.write('visit', { room })
    await record.store()
    page.varMap.paramList[0]!.value = ''
    record.settle()
  }
  const bodies = sent.slice(1).map(({ body }) => body as { visit?: object; number?: string })
  expect(bodies.map(({ visit, number: own }) => [visit, own])).toEqual([
    [{ id: '70', room: '0' }, undefined],
    [{ room: '1' }, undefined],
    [{ room: '2' }, undefined],
  ])
})

test('a copy has rows and a sub-record of its own', async () => {
  const old = { id: '7', visit: { id: '70', room: 'A' }, points: [{ id: '71', name: 'B' }] }
  const sent = answerWith(...[old, '8', '8'].map((data) => ({ code: 0, data })))
  const subForm = (uid: string, more: object) =>
    ({ compName: 'sub-form-component', compAttr: { uid, fieldCode: uid, ...more } }) as unknown as PageComponent
  const room = { compName: 'input', compAttr: { uid: 'room', fieldDetail: { code: 'room' } } }
  const subForms = [
    subForm('visit', { childList: [[room]] }),
    subForm('points', { renderMode: 'table', showFields: [{ code: 'name' }] }),
  ]
  const page = createPage({ pageId: '1', query: { formId: '7' } })
  const record = recordOf(page, 'order', subForms)
  record.initFormValue(await record.readStored())
  // Emptied after the reading and before the first save, so both saves make new records. Room A is
  // sent although it reads as before, since the new record has none of it yet.
  page.varMap.paramList[0]!.value = ''
  for (const name of ['A', 'C']) {
    record.holder.write('visit', { room: name })
    await record.store()
    record.settle()
  }
  expect(sent.slice(1).map(({ body }) => body)).toMatchObject([
    { visit: { room: 'A' }, points: [{ name: 'B' }] },
    { visit: { room: 'C' }, points: [{ name: 'B' }] },
  ])
  // toMatchObject lets additional keys pass, so the old ids are looked for in the text: the
  // pattern finds 7, 70 and 71 alike.
  expect(JSON.stringify(sent.slice(1).map(({ body }) => ({ ...body, requestId: '' })))).not.toMatch(/"id":"7/)
})

test('a field that was changed and set back is sent: an action may have stored it in between', async () => {
  const sent = answerWith({ code: 0, data: { id: '7', name: 'sent', note: 'a' } }, { code: 0 })
  const record = recordOf(createPage({ pageId: '1', query: { formId: '7' } }), 'order')
  record.initFormValue(await record.readStored())
  // At the save the name equals what was read, and by that alone it would be left out. The note
  // was never touched and stays out.
  for (const name of ['draft', 'sent']) record.holder.write('order-name', name)
  await record.store()
  expect(sent[1]!.body).toEqual({ id: '7', name: 'sent' })
})

test.each([undefined, '7'])(
  'what a button has set and taken back is told, where its answer got lost (%s)',
  async (formId) => {
    const read = { code: 0, data: { id: '7', name: 'order', note: null } }
    const sent = answerWith(...(formId ? [read] : []), {}, { code: 0, data: '7' }, { code: 0 })
    const record = recordOf(createPage({ pageId: '1', query: formId ? { formId } : {} }), 'order')
    if (formId) record.initFormValue(await record.readStored())
    record.noteTap()
    record.value()['order-note'] = 'sent'
    // The answer {} leaves open whether "sent" was stored, so after undoTap the null has to be
    // told as well. The check takes the last request because a new record needs a POST before that
    // PUT.
    await record.store()
    record.undoTap()
    await record.store()
    expect(sent.at(-1)).toMatchObject({ method: 'PUT', body: { id: '7', note: null } })
  },
)

test.each(['7', '8'])(
  'a record that was changed elsewhere, or that the page means by now, is read again, but for what was typed here (%s)',
  async (id) => {
    const sent = answerWith(...['a', 'b', ''].map((name) => ({ code: 0, data: { id, name, note: name } })))
    const page = createPage({ pageId: '1', query: { formId: '7' } })
    const record = recordOf(page, 'order')
    record.initFormValue(await record.readStored())
    page.varMap.paramList[0]!.value = id
    record.holder.write('order-note', 'typed')
    // The second answer has b for both name and note. The name is taken over, the typed note
    // stays, and the save then sends the note alone, as the name b is known to be stored.
    await record.readAgain()
    expect(Object.values(record.value())).toEqual(['b', 'typed'])
    await record.store()
    expect(sent[2]!.body).toEqual({ id, note: 'typed' })
  },
)

test('a record that its opener keeps goes back with what no field shows, and without what was cleared', async () => {
  // No answers are queued: the record comes from formData and goes back into it. The price has no
  // field in the form yet must survive, while the cleared note must not return as b.
  const query = { formData: '{"id":"7","name":"a","note":"b","price":3}' }
  const page = createPage({ pageId: '1', query, opener: {} })
  const record = recordOf(page, 'order')
  record.initFormValue(await record.readStored())
  record.holder.write('order-name', 'new')
  record.holder.write('order-note', undefined)
  record.setReturnData()
  const { value } = page.varMap.paramList.find(({ name }) => name === 'formData')!
  expect(JSON.parse(String(value))).toEqual({ id: '7', name: 'new', price: 3 })
})
