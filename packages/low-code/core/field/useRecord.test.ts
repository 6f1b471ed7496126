import { mount } from '@vue/test-utils'
import { afterEach, expect, onTestFinished, test } from 'vitest'
import { setTransport } from '@/common/request/http'
import { h } from 'vue'
import type { PageComponent } from '@/contracts/lowCode'
import { CompEventManager } from '../events/CompEventManager'
import { enterPage } from '../openPages'
import { createPage, PAGE, type LowCodePage } from '../page'
import { providePlace } from '../place'
import { copy } from '../values/copy'
import { useField, type Field } from './useField'
import { useRecord, type LeftRecord } from './useRecord'
import { workedOut } from './workedOut'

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

test.each([
  ['order', 'note'],
  ['note', 'order'],
])(
  'two forms of a page store a record each, and change their own, also when one begins the next (%s)',
  async (...uids) => {
    const sent = answerWith(...['7', '8', '7', '8'].map((data) => ({ code: 0, data })))
    const page = createPage({ pageId: '1' })
    const forms = { order: recordOf(page, 'order'), note: recordOf(page, 'note') }
    for (const record of Object.values(forms)) {
      await record.store()
      record.settle()
    }
    const [next, other] = uids.map((uid) => forms[uid as keyof typeof forms])
    next!.holder.write(`${uids[0]}-name`, 'other')
    await next!.store()
    next!.value()[`${uids[0]}-name`] = ''
    next!.settle()
    await other!.store()
    const ids = { order: '7', note: '8' }
    expect(sent.map(({ method, object, body }) => [method, object, body.id])).toEqual([
      ['POST', 'order', undefined],
      ['POST', 'note', undefined],
      ...uids.map((uid) => ['PUT', uid, ids[uid as keyof typeof ids]]),
    ])
  },
)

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
      record.value()['order-name'] = ''
      record.settle()
    }
    expect(sent.slice(-2)).toMatchObject([
      { method: formId ? 'PUT' : 'POST', body: { name: 'one' } },
      { method: 'POST', body: { name: 'two' } },
    ])
  },
)

test('so does one that is emptied in a single sub-record alone', async () => {
  const sent = answerWith({ code: 0, data: '7' }, { code: 0, data: '8' })
  const fields = ['room', 'floor'].map((uid) => ({ compName: 'input', compAttr: { uid, fieldDetail: { code: uid } } }))
  const compAttr = { uid: 'visit', renderMode: 'form', fieldCode: 'visit', childList: [fields] }
  const visit = { compName: 'sub-form-component', compAttr } as unknown as PageComponent
  const record = recordOf(createPage({ pageId: '1' }), 'order', [visit])
  for (const room of ['1', '2']) {
    record.holder.write('visit', { room, floor: 'a' })
    await record.store()
    record.value().visit = { room: '', floor: 'a' }
    record.settle()
  }
  expect(sent.map(({ method }) => method)).toEqual(['POST', 'POST'])
})

test('so does one whose button takes back a chosen person', async () => {
  const sent = answerWith({ code: 0, data: '7' }, { code: 0, data: '8' })
  const who = { compName: 'personnel', compAttr: { uid: 'who', fieldDetail: { code: 'who' } } } as PageComponent
  const record = recordOf(createPage({ pageId: '1' }), 'order', [who])
  for (const id of ['1', '2']) {
    record.holder.write('who', { detail: { id } })
    await record.store()
    // Taken back and chosen again, before the button does it.
    for (const own of ['', id]) record.holder.write('who', { detail: { id: own } })
    record.value().who = { detail: { id: '' } }
    record.settle()
  }
  expect(sent.map(({ method, body }) => [method, 'who' in body && body.who])).toEqual([
    ['POST', '1'],
    ['POST', '2'],
  ])
})

test.each([false, true])(
  'what the member empties while the button still works is a change of the same record (stored: %s)',
  async (isStored) => {
    const sent = answerWith({ code: 0, data: '7' }, { code: 0 })
    const record = recordOf(createPage({ pageId: '1' }), 'order')
    const stored = record.store()
    if (isStored) await stored
    record.holder.write('order-name', '')
    await stored
    record.settle()
    await record.store()
    expect(sent[1]).toMatchObject({ method: 'PUT', body: { id: '7', name: '' } })
  },
)

test.each([
  ['a further button empties it', undefined, undefined, false],
  ['a button empties a field of it and stores it', '7', undefined, true],
  ['the page means another one, which lacks a field', '9', '9', false],
  ['the page means none', undefined, '', false],
])('once a record is stored, and %s, the form means %s', async (_what, id, told, isStoring) => {
  const sent = answerWith({ code: 0, data: '7' }, { code: 0 })
  const page = createPage({ pageId: '1' })
  const record = recordOf(page, 'order')
  await record.store()
  record.settle()
  if (told !== undefined) page.varMap.paramList[0]!.value = told
  record.noteChanges(isStoring)
  if (told !== '') record.value()['order-name'] = ''
  if (!isStoring) record.settle()
  record.holder.write('order-note', 'b')
  await record.store()
  expect(sent[1]).toMatchObject({ method: id ? 'PUT' : 'POST', body: { note: 'b' } })
  expect(sent[1]!.body.id).toBe(id)
})

const EMPTIED: Record<string, (record: ReturnType<typeof useRecord>, empty: () => void) => void> = {
  'after another one': (record, empty) => {
    record.noteChanges(false)
    record.settle()
    empty()
  },
  'while the member types': (record, empty) => {
    record.noteChanges(false)
    record.holder.write('order-note', 'b')
    empty()
    record.settle()
  },
  'before another one fills it': (record, empty) => {
    empty()
    window.dispatchEvent(new Event('click'))
    record.value()['order-name'] = 'next'
  },
}
test.each(Object.entries(EMPTIED))(
  'a button that empties the stored form %s begins the next record',
  async (_when, press) => {
    const sent = answerWith({ code: 0, data: '7' }, { code: 0, data: '8' })
    const record = recordOf(createPage({ pageId: '1' }), 'order')
    for (let count = 0; count < 2; count++) {
      record.noteChanges()
      await record.store()
      record.settle()
      press(record, () => (record.value()['order-name'] = ''))
    }
    expect(sent.map(({ method }) => method)).toEqual(['POST', 'POST'])
  },
)

test.each(['refused', 'held back', 'ended by a reload'])(
  'a stored form whose next save is %s, and that a button then empties, begins the next record',
  async (what) => {
    const read = { code: 0, data: { id: '7', name: 'order' } }
    const between = { refused: [{ code: 5 }], 'ended by a reload': [read] }[what] ?? []
    const sent = answerWith({ code: 0, data: '7' }, ...between, { code: 0, data: '8' })
    let record = recordOf(createPage({ pageId: '1' }), 'order')
    await record.store()
    record.settle()
    record.holder.write('order-note', 'corrected')
    if (what === 'ended by a reload') {
      const left = copy(record.leave())
      record = recordOf(createPage({ pageId: '1' }), 'order')
      await record.takeBack(left)
    } else {
      record.noteChanges()
      // What a button that fails has emptied before is a change of the same record.
      record.value()['order-note'] = ''
      if (what === 'refused') await record.store()
      record.settle()
    }
    window.dispatchEvent(new Event('click'))
    record.value()['order-name'] = ''
    record.holder.write('order-name', 'next')
    record.noteChanges()
    await record.store()
    expect(sent.at(-1)).toMatchObject({ method: 'POST', body: { name: 'next' } })
  },
)

test.each([false, true])(
  'what the member has chosen on another page is theirs, also a field that is empty there (guarded: %s)',
  async (isGuarded) => {
    const sent = answerWith({ code: 0, data: '7' }, { code: 0 })
    const page = createPage({ pageId: '1' })
    onTestFinished(enterPage(page))
    const record = recordOf(page, 'order')
    record.holder.write('order-note', 'a')
    await record.store()
    record.settle()
    const returnConfig = ['name', 'note'].map((code) => {
      const path = [2, 'order', 'formChildComponent', `order-${code}`]
      return { code: path, dataType: 'SHORT_TEXT', assignType: 2, rightValue: [code] }
    })
    const guarded = [{ conditionGroup: { items: [] }, paramMaps: returnConfig }]
    const params = { jumpWay: 1, targetPage: { id: '2', returnConfig: isGuarded ? guarded : returnConfig } }
    const actions = [{ type: 'setSystemAction', subType: 'jumpPage', params }]
    await new CompEventManager(page).execute('click', [{ eventType: 'click', actions }])
    page.modal!.returned({ name: 'b', note: '' })
    record.noteChanges()
    await record.store()
    expect(sent[1]).toMatchObject({ method: 'PUT', body: { id: '7', name: 'b', note: '' } })
  },
)

test('what is tapped while a record is on its way waits for it', async () => {
  const sent = answerWith({ code: 0, data: '7' }, { code: 0, data: '8' })
  const page = createPage({ pageId: '1' })
  const record = recordOf(page, 'order')
  const stored = record.store()
  await workedOut(page)
  record.value()['order-name'] = ''
  await stored
  record.settle()
  await record.store()
  expect(sent.map(({ method }) => method)).toEqual(['POST', 'POST'])
})

test('what a field works out counts as what has changed it: the words of the member, or their button', async () => {
  const sent = answerWith(...['7', '7', '8'].map((data) => ({ code: 0, data })))
  const page = createPage({ pageId: '1' })
  const room = { compName: 'input', compAttr: { uid: 'room', fieldDetail: { code: 'room' } } }
  const compAttr = { uid: 'visit', fieldCode: 'visit', childList: [[room]] }
  const record = recordOf(page, 'order', [{ compName: 'sub-form-component', compAttr } as unknown as PageComponent])
  const change = (changed: string, ...target: string[]) => {
    const calculate = { calculateMode: 'front', formula: '""' }
    const params = { target: [2, 'order', 'formChildComponent', ...target], calculate }
    const actions = [{ type: 'setCalculate', params }]
    return new CompEventManager(page).execute('change', [{ eventType: 'change', actions }], { changed })
  }
  record.holder.write('order-note', 'a')
  record.holder.write('visit', { room: 'a' })
  await record.store()
  // The field refuses what was typed there, and empties another one.
  record.holder.write('order-name', 'typed')
  for (const target of ['order-name', 'order-note']) await change('order-name', target)
  record.settle()
  await record.store()
  record.value().visit = { room: '' }
  await change('room', 'visit', 'room')
  record.settle()
  await record.store()
  expect(sent.map(({ method }) => method)).toEqual(['POST', 'PUT', 'POST'])
})

test('what a field does on Enter is the work of the member, also once they have tapped elsewhere', async () => {
  const sent = answerWith({ code: 0, data: '7' }, { code: 0 })
  const page = createPage({ pageId: '1' })
  const record = recordOf(page, 'order')
  record.holder.write('order-note', 'a')
  await record.store()
  record.settle()
  const params = { target: [2, 'order', 'formChildComponent', 'order-note'], calculate: { formula: '""' } }
  Object.assign(params.calculate, { calculateMode: 'front' })
  const actionModel = { actionData: [{ eventType: 'enter', actions: [{ type: 'setCalculate', params }] }] }
  const compData = { compName: 'input', compAttr: { uid: 'order-name' }, actionModel } as unknown as PageComponent
  let field!: Field
  const setup = () => ((field = useField({ compData })), () => null)
  const Form = { setup: () => (providePlace({ holder: record.holder }), () => h({ setup })) }
  mount(Form, { global: { provide: { [PAGE as symbol]: page } } })
  field.update('b')
  window.dispatchEvent(new Event('click'))
  await field.emitEventForPage('enter')
  record.noteChanges()
  await record.store()
  expect(sent[1]).toMatchObject({ method: 'PUT', body: { id: '7', name: 'b', note: '' } })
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
  for (const [name, next] of ['', 'two', 'two'].entries()) {
    record.holder.write('visit', { room: String(name) })
    await record.store()
    record.value()['order-name'] = next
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
  page.varMap.paramList[0]!.value = ''
  for (const name of ['A', 'C']) {
    record.holder.write('visit', { room: name })
    await record.store()
    record.settle()
  }
  expect(sent.slice(1).map(({ body }) => body)).toMatchObject([
    { visit: { room: 'A' }, points: [{ name: 'B' }] },
    { id: '8', visit: { room: 'C' } },
  ])
  expect(JSON.stringify(sent.slice(1).map(({ body }) => ({ ...body, requestId: '' })))).not.toMatch(/"id":"7/)
})

test('a field that was changed and set back is sent: an action may have stored it in between', async () => {
  const sent = answerWith({ code: 0, data: { id: '7', name: 'sent', note: 'a' } }, { code: 0 })
  const record = recordOf(createPage({ pageId: '1', query: { formId: '7' } }), 'order')
  record.initFormValue(await record.readStored())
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
    record.noteChanges()
    record.value()['order-note'] = 'sent'
    await record.store()
    record.undoActions()
    await record.store()
    expect(sent.at(-1)).toMatchObject({ method: 'PUT', body: { id: '7', note: null } })
  },
)

test('a record that was changed on another page is read again, but for what was typed here', async () => {
  answerWith(...['a', 'b'].map((name) => ({ code: 0, data: { id: '7', name, note: name } })))
  const record = recordOf(createPage({ pageId: '1', query: { formId: '7' } }), 'order')
  record.initFormValue(await record.readStored())
  record.holder.write('order-note', 'typed')
  await record.readAgain()
  expect(Object.values(record.value())).toEqual(['b', 'typed'])
})

test('what a record has lost at its service no button has emptied', async () => {
  const answers = [{ name: 'a', note: 'b' }, {}, { name: 'a', note: null }, {}]
  const sent = answerWith(...answers.map((data) => ({ code: 0, data: { id: '7', ...data } })))
  const page = createPage({ pageId: '1', query: { formId: '7' } })
  const [tapped, again] = [recordOf(page, 'order'), recordOf(page, 'order')]
  tapped.initFormValue(await tapped.readStored())
  await tapped.store()
  // Pulled down, the page makes its form anew.
  again.initFormValue(await again.readStored())
  tapped.settle()
  again.holder.write('order-name', 'c')
  await again.store()
  expect(sent[3]).toMatchObject({ method: 'PUT', body: { id: '7', name: 'c' } })
})
