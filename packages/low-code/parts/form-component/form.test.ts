/*
 * Mounts the real form on a page with a fake service, presses its button and checks what is sent,
 * which buttons remain and what counts as unsent. The tests share one mounting helper, which
 * queues the service's answers and collects the records sent. A click returns before the save has
 * ended, so results are mostly polled for. The signed-in member and localStorage are global and
 * outlive a single test.
 */
import { mount } from '@vue/test-utils'
import { expect, onTestFinished, test, vi } from 'vitest'
import { forgetMember } from '@/common/identity/forget'
import { setTransport } from '@/common/request/http'
import { root } from '@/common/root'
import type { PageAction } from '@/contracts/lowCode'
import { enterPage } from '../../core/openPages'
import { createPage, PAGE } from '../../core/page'
import { loadParts } from '../../core/registry'
import { bound, container, inForm, stepButton } from '../../site/form'
import FormComponent from './form-component.vue'

/** A form whose only button does this before it saves; `answers`: of the service, one after the other. */
async function mountForm(first: PageAction, button: object, ...answers: (() => unknown)[]) {
  // Holds the bodies sent to the claim interface only; other requests use up an answer but leave
  // no trace here.
  const sent: object[] = []
  setTransport(async ({ url, body }) => {
    if (url.includes('/claim')) sent.push(JSON.parse(String(body)) as object)
    // Each request takes the next answer, so their order must match that of the requests. An
    // answer may be a pending promise, which keeps the request open until the test resolves it.
    return { status: 200, body: JSON.stringify(await answers.shift()!()) }
  })
  const save = stepButton('save')
  // Placed before the built-in groups, so that what it sets is already in the form when the record
  // is stored.
  save.eventBindingConfigList[0]!.actions.unshift(first as never)
  const fields = [
    bound('input', 'name0001', 'name', 'Name', { required: true }),
    bound('input', 'stat0001', 'state', 'State'),
  ]
  await loadParts(fields)
  const page = createPage({ pageId: '1' })
  page.permissionsInfo = { all: [2] }
  page.pageInfor = [
    container('form-component', 'form0001', [fields], {
      dataObjectCode: 'claim',
      enableBuildinTableDataAction: true,
      functionList: [{ ...save, ...button }],
    }),
  ]
  // What entering returns is run when the test finishes, so the page does not stay open for the
  // next one.
  onTestFinished(enterPage(page))
  const provide = { [PAGE as symbol]: page }
  const form = mount(FormComponent, { props: { compData: page.pageInfor[0]! }, global: { provide } })
  await expect.poll(() => form.findAll('input').length, { timeout: 10_000 }).toBe(2)
  return { page, form, sent, tap: () => form.find('.bottom-buttons button').trigger('click') }
}

/**
 * The inner quotes belong to the formula: it yields the text "sent".
 */
const params = { target: inForm('stat0001'), calculate: { calculateMode: 'front', formula: '"sent"' } }
/**
 * The button stands only while the state is empty, so its own first action makes its rule fail.
 */
const rules = { items: [{ leftField: inForm('stat0001'), dataOperator: 'isNull' }] }
/** Its button sets the state by which it stands there. */
const mountStated = (...answers: (() => unknown)[]) =>
  mountForm({ type: 'setCalculate', params }, { isShowByRule: true, rules }, ...answers)

test('a button that has set the state by which it stands is there for the next try', async () => {
  const answers = [() => ({ code: 5, message: 'no' }), () => ({ code: 0, data: '7' })]
  const { form, sent, tap } = await mountStated(...answers)
  await form.findAll('input')[0]!.setValue('a')
  // The first try is refused, so one button must be usable again (2 - 1). The second is accepted,
  // the state stays "sent", and none is left (2 - 2).
  for (const count of [1, 2]) {
    await tap()
    await expect.poll(() => sent[count - 1]).toMatchObject({ name: 'a', state: 'sent' })
    await expect
      .poll(() => form.findAll('.bottom-buttons button:not([disabled])').length, { timeout: 4000 })
      .toBe(2 - count)
  }
}, 20_000)

test('so it is after a sign-in, where the last one has ended with the save', async () => {
  const signIn = () => (root.global.currentUser = { id: 'me' } as never)
  signIn()
  // The member is forgotten while the save is still under way, and the save itself is refused.
  const { form, sent, tap } = await mountStated(() => (forgetMember(), { code: 5 }))
  await form.findAll('input')[0]!.setValue('a')
  await tap()
  await expect.poll(() => sent).toHaveLength(1)
  form.unmount()
  signIn()
  const next = (await mountStated()).form
  // The same member finds the typed name again in a newly mounted form. The button is there too,
  // which its rule allows only if the state "sent" was not brought back with it.
  await expect.poll(() => next.find('input').element.value).toBe('a')
  expect(next.findAll('.bottom-buttons button')).toHaveLength(1)
})

test('a form that only saves once its button is done stores one record, with what the button has set, and closes', async () => {
  // Two answers are ready though one record is expected: a second save would be answered and show
  // up in `sent` instead of failing unseen.
  const answers = ['7', '8'].map((data) => () => ({ code: 0, data }))
  const { page, form, sent, tap } = await mountForm({ type: 'setCalculate', params }, {}, ...answers)
  const close = vi.fn()
  page.opener = { close }
  page.pageInfor[0]!.compAttr.enableBuildinTableDataAction = false
  await form.find('input').setValue('a')
  await tap()
  await expect.poll(() => form.findAll('.bottom-buttons button:not([disabled])').length, { timeout: 4000 }).toBe(1)
  // The match on an array also compares its length, so this proves a single record as well as its
  // content.
  expect(sent).toMatchObject([{ name: 'a', state: 'sent' }])
  expect(close).toHaveBeenCalledOnce()
})

test('a form that was left while its button asked a service is judged all the same', async () => {
  let answer!: (reply: object) => void
  const ask = { type: 'setInterface', interfaceInfo: { reqUri: '/free', reqMethod: 'GET' } }
  const { form, sent, tap } = await mountForm(ask, {}, () => new Promise((done) => (answer = done)))
  await tap()
  // The resolver exists only once the request has reached the transport; unmounting earlier would
  // test another case.
  await expect.poll(() => answer).toBeTruthy()
  form.unmount()
  answer({ code: 0 })
  // That nothing is sent cannot be polled for, so the test gives the form a moment to do it
  // wrongly.
  await new Promise((done) => setTimeout(done, 50))
  // The required name was never filled in, so the check must still stop the save although the form
  // is gone.
  expect(sent).toEqual([])
})

test.each([false, true])('only what was typed while the form was being stored is unsent (%s)', async (isTyped) => {
  let answer!: (reply: object) => void
  const { page, form, sent, tap } = await mountForm({ type: 'none' }, {}, () => new Promise((done) => (answer = done)))
  const input = form.find('input')
  await form.trigger('focusin')
  await input.setValue('a')
  await tap()
  await expect.poll(() => sent).toHaveLength(1)
  // The request already carries "a"; this later "ab" is in the form but not in the stored record.
  if (isTyped) await input.setValue('ab')
  answer({ code: 0, data: '7' })
  await expect.poll(() => form.findAll('.bottom-buttons button:not([disabled])').length, { timeout: 4000 }).toBe(1)
  // The checks are called only now, after the answer. Exactly one is expected, and it reports
  // unsent input only where something was typed after sending.
  expect([...page.unsent].map((isUnsent) => isUnsent())).toEqual([isTyped])
})

test('between its steps a new record is unsent, but not where the last one only tells that all is done', async () => {
  root.global.currentUser = { id: 'you' } as never
  const { page, form, tap } = await mountForm({ type: 'none' }, {}, () => ({ code: 0, data: '7' }))
  const functionList = [stepButton('down-step')]
  // The last step has neither fields nor buttons: nothing is left to fill in there.
  const tabOptions = [{ fieldCodes: ['name'], functionList }, { fieldCodes: ['state'], functionList }, {}]
  Object.assign(page.pageInfor[0]!.compAttr, {
    enableStepMode: true,
    tabOptions: tabOptions.map((step, at) => ({ key: String(at), ...step })),
  })
  await form.trigger('focusin')
  await form.find('input').setValue('a')
  // The first round goes to the step with the state, where the record is half done; the second
  // reaches the empty last step, where it counts as finished.
  for (const [at, isHalf] of [true, false].entries()) {
    await expect.poll(() => form.findAll('.bottom-buttons button:not([disabled])').length, { timeout: 4000 }).toBe(1)
    await tap()
    await expect.poll(() => form.findAll('.steps > li')[at + 1]!.attributes('aria-current')).toBe('step')
    // Leaving the page is simulated so that a draft, if there is one to keep, is in localStorage
    // under the member's id before the keys are read.
    window.dispatchEvent(new Event('pagehide'))
    const isKept = Object.keys(localStorage).some((key) => key.startsWith('lowCode_you'))
    expect([isKept, ...[...page.unsent].map((isUnsent) => isUnsent())]).toEqual([isHalf, isHalf])
    // Otherwise the draft of the first round would still be found in the second.
    localStorage.clear()
  }
})
