/*
 * Property test of the form component against a small service that is played here. Each run draws
 * one or two forms and a story of acts, mounts them on one page and lets faked seconds pass
 * between the acts. The state of each form, its side, is shared: the acts change fields and tap
 * buttons through it, while the transport stores records in it and notes what stood on the screen.
 * At the end the stored records must equal those notes, in number and order.
 */
import { flushPromises, mount, type VueWrapper } from '@vue/test-utils'
import fc from 'fast-check'
import { expect, test, vi } from 'vitest'
import { defineComponent, h, type PropType } from 'vue'
import { forgetMember } from '@/common/identity/forget'
import { siteHeaders } from '@/common/request/headers'
import { setTransport } from '@/common/request/http'
import { root } from '@/common/root'
import type { CompAttr } from '@/contracts/lowCode'
import { CompEventManager } from '../../core/events/CompEventManager'
import { useField, type Field } from '../../core/field/useField'
import { workedOut } from '../../core/field/workedOut'
import { openPages } from '../../core/openPages'
import { createPage, PAGE, type LowCodePage } from '../../core/page'
import { bound, container, stepButton } from '../../site/form'
import FormComponent from './form-component.vue'

/** What members put into fields of each kind, where actions empty it, and their settings. */
const KINDS: Record<string, [(word: string) => unknown, string[], object?]> = {
  input: [(word) => word, []],
  personnel: [(id) => ({ detail: { id } }), ['detail', 'id']],
  uploadfile: [(ids) => ({ detail: [], ids }), ['ids'], { definedSaaSData: [{ code: 'ids' }] }],
  'sub-form-component': [(name) => ({ subForm: name ? [{ name }] : [] }), ['subForm'], { renderMode: 'table' }],
  // A single sub-record.
  'sub-form-app': [(room) => ({ room }), ['room'], { childList: [[bound('input', 'room', 'room', '')]] }],
}
/**
 * The key is the code of a field. The first one-character string in its JSON counts, so
 * {"detail":{"id":"a"}} gives "a" and [{"id":"row","name":"z"}] gives "z", as "row" is too long.
 * An emptied field gives undefined.
 */
type Words = Record<string, string | undefined>
/** Of each field the one letter that it holds. */
const wordsOf = (values: object): Words =>
  Object.fromEntries(Object.entries(values).map(([code, value]) => [code, /"(\w)"/.exec(JSON.stringify(value))?.[1]]))

/**
 * "input" comes twice among the kinds, so that pairs of texts, which follow each other, are drawn
 * more often. `emptied` holds only 0 and 1, which exist in every form, as there are at least two
 * fields.
 */
const FORM = fc.record({
  kinds: fc.array(fc.constantFrom('input', ...Object.keys(KINDS)), { minLength: 2, maxLength: 4 }),
  /** By its button, once the record is stored. */
  emptied: fc.uniqueArray(fc.nat(1)),
  /** The button puts something into the last field, before or after that. */
  fills: fc.constantFrom('', 'before', 'after'),
  /** It loads the form again, too. */
  isLoaded: fc.boolean(),
  isInSteps: fc.boolean(),
})
const FORMS = fc.array(FORM, { minLength: 1, maxLength: 2 })
type Form = typeof FORM extends fc.Arbitrary<infer Drawn> ? Drawn : never
/**
 * Answers take one second, or three for "/ends". After 0 the next act meets requests that are
 * still open; 9 outlasts all that one tap asks for without failures: 1 + 1 + 1 + 3 and one more to
 * load the form again.
 */
const SECONDS = fc.constantFrom(0, 1, 2, 9)
/**
 * Each save request takes one from the front of the list. "lost" and "empty" strike once the
 * record is stored, "refused" and "broken" before it.
 */
const FAILURES = fc.array(fc.constantFrom('lost', 'empty', 'refused', 'broken'), { maxLength: 2 })
/** What the member does, and how long they wait then. */
const ACTS = fc.oneof(
  fc.tuple(fc.constant('type'), SECONDS, fc.nat(1), fc.nat(3), fc.constantFrom('', 'a', 'b')),
  { weight: 3, arbitrary: fc.tuple(fc.constant('tap'), SECONDS, fc.nat(1), fc.nat(2), FAILURES) },
  fc.tuple(fc.constant('empty'), SECONDS, fc.nat(1)),
  fc.tuple(fc.constant('be'), SECONDS, fc.constantFrom('signed out', 'reloaded', 'pulled down')),
)

/** The forms of the page differ in one digit. */
function makeForm({ kinds, emptied, fills, isLoaded, isInSteps }: Form, n: number) {
  const uid = `form${n}`
  const inField = (at: number) => [2, uid, 'formChildComponent', `field${n}${at}`]
  const ask = (reqUri: string, outputParams: object[] = []) => ({
    type: 'setInterface',
    interfaceInfo: { reqUri: `${reqUri}${n}`, reqMethod: 'POST', type: 3 },
    outputParams,
  })
  // The path goes on into the value of the field: a file field at place 1 of form 0 is emptied at
  // [2, 'form0', 'formChildComponent', 'field01', 'ids'].
  const write = (at: number, how: object) => ({ code: [...inField(at), ...KINDS[kinds[at]!]![1]], ...how })
  const last = kinds.length - 1
  // Gives an action only at the time that was drawn, and none for a field that is a table or is
  // emptied as well: two writes to one field would leave no single expected letter.
  const fill = (when: string) =>
    when === fills && kinds[last] !== 'sub-form-component' && !emptied.includes(last)
      ? [write(last, { assignType: 1, rightValue: 'f', dataType: 'SHORT_TEXT' })]
      : []
  const empty = emptied.map((at) => write(at, { assignType: 3 }))
  // These run once the save has succeeded. "/ends" stays last: its arrival shows that the whole
  // chain went through.
  const success = [
    ask('/empties', [...empty, ...fill('after')]),
    ...(isLoaded ? [{ type: 'setView', target: uid, value: 'refresh' }] : []),
    ask('/ends'),
  ]
  // One object stands in the plain list and in both steps, so what is set on it below holds
  // wherever it is shown.
  const save = stepButton('save')
  const { actions } = save.eventBindingConfigList[0]!
  for (const group of actions) group.actions[0]!.params = { returnActions: { success } }
  // Must follow the loop above: this action has no `actions` of its own, and `group.actions[0]`
  // would throw on it.
  if (fill('before').length) actions.unshift(ask('/begins', fill('before')) as never)
  const fields = kinds.map((kind, at) => bound(kind, `field${n}${at}`, `${at}`, '', { attr: KINDS[kind]![2] }))
  // The first two follow each other, if they are texts.
  for (const at of kinds[0] === 'input' && kinds[1] === 'input' ? [0, 1] : []) {
    // Each of the two texts writes itself into the other when it changes, so a letter typed into
    // either one should stand in both.
    const refrenceVars = [{ dataName: 'other', code: inField(at) }]
    const calculate = { calculateMode: 'front', formula: 'other', refrenceVars }
    const follow = [{ type: 'setCalculate', params: { target: inField(1 - at), calculate } }]
    fields[at]!.actionModel = { actionData: [{ eventType: 'change', actions: follow }] }
  }
  const more = {
    name: 'more',
    eventBindingConfigList: [{ eventType: 'click', actions: [ask('/empties', empty)] }],
  }
  const compData = container('form-component', uid, [fields], {
    dataObjectCode: `thing${n}`,
    enableBuildinTableDataAction: true,
    functionList: [save, more],
    enableStepMode: isInSteps,
    tabOptions: [
      { key: '1', fieldCodes: ['0'], functionList: [stepButton('down-step'), save] },
      { key: '2', fieldCodes: ['1', '2', '3'], functionList: [save, stepButton('up-step')] },
    ],
  })
  return { compData, empty }
}

let page: LowCodePage
/** One form, what its service keeps, and what its member wants there. */
function makeSide(form: Form, n: number, isOpened: boolean) {
  const stored: Record<string, unknown> = {
    'sub-form-component': [{ id: 'row', name: 'z' }],
    'sub-form-app': { room: 'z' },
  }
  // Spreading the array makes its places the keys, which are also the codes of the fields: two
  // texts become { 0: 'z', 1: 'z' }.
  const old = { ...form.kinds.map((kind) => stored[kind] ?? 'z') }
  const records = new Map<string, object>(isOpened ? [['old', old]] : [])
  // `wanted` runs parallel to `records`. For an opened form place 0 is the old record; for a new
  // one it is free until the first save is stored.
  const side = {
    ...form,
    ...makeForm(form, n),
    records,
    marks: new Map<string | undefined, string>(),
    /** What stood on the screen as each record was stored last; `at`: the one that the member means. */
    wanted: [...records.values()].map(wordsOf) as (Words | undefined)[],
    at: 0,
    /** Without an id the next save makes the next one. */
    isDone: false,
    isTold: false,
    /** None while the form loads. */
    fields: [] as Field[],
    /** As the page has it: one that loads shows no fields. */
    screen() {
      const { value = {} } = (page.saasData[`form${n}`] ?? {}) as { value?: Record<string, unknown> }
      return wordsOf({ ...form.kinds.map((_, at) => value[`field${n}${at}`]) })
    },
    tap: { failures: [] as string[], codes: [] as string[], isLast: false, seen: undefined as Words | undefined },
  }
  return side
}

let view: VueWrapper
async function play(forms: Form[], isOpened: boolean, story: unknown[][]): Promise<void> {
  const sides = forms.map((form, n) => makeSide(form, n, isOpened))

  setTransport(async ({ url, method, body }) => {
    const path = url.split('?')[0]!
    const side = sides[Number(/(?:thing|begins|empties|ends)(\d)/.exec(path)![1])]!
    // Taken as the request arrives: a later tap replaces `side.tap` and may move `side.at`, but
    // this answer still counts for its own record.
    const { at, tap, records, marks, wanted } = side
    const own = page
    async function answer(data?: unknown) {
      // The last of the other services is slow.
      await new Promise((done) => setTimeout(done, path.includes('/ends') ? 3000 : 1000))
      // A page that has been replaced gets no answer any more, as its requests end with it. One
      // that is pulled down stays the same object and still gets its answers.
      return own === page ? { status: 200, body: { code: 0, data } } : new Promise<never>(() => {})
    }
    if (method === 'GET') return answer(records.get(path.split('/').pop()!))
    if (!path.includes('/thing')) {
      side.isTold ||= path.includes('/ends')
      return answer()
    }
    const { id: told, requestId, ...record } = JSON.parse(String(body)) as { id?: string; requestId?: string }
    // Kept from the first attempt of a tap, so a repeated request is measured by the same screen.
    const seen = (tap.seen ??= side.screen())
    const known = told ?? marks.get(requestId)
    // Ids stay unique: a new one is given only for a mark that isn't known yet, and that mark is
    // then added, so the size grows from record0 to record1.
    const id = known ?? `record${marks.size}`
    const failure = tap.failures.shift()
    if (failure === 'refused') return { status: 200, body: { code: 5, message: 'no' } }
    if (failure === 'broken') return { status: 503 }
    marks.set(requestId, id)
    // A mark that comes again stands for the record that bears it. Rows of one record are none of another.
    if (told || !known) records.set(id, { ...records.get(id), ...(told || !/"id"/.test(String(body)) ? record : {}) })
    // From here on the record counts as stored, even if the member never hears of it. A failure
    // before this line leaves the expectation as it was.
    wanted[at] = wordsOf(records.get(id)!)
    if (failure) return { status: failure === 'lost' ? 504 : 200 }
    const reply = await answer(id)
    // Now the screen decides, not the service: the fields that this tap had to store must hold
    // what was seen, and a wrong record fails at the end. If the page goes before the answer, this
    // isn't reached and what was stored stands.
    wanted[at] = { ...wanted[at], ...Object.fromEntries(tap.codes.map((code) => [code, seen[code]])) }
    side.isDone = tap.isLast && !isOpened
    return reply
  })

  // Stands in for the real columns: it only registers the fields, so the acts can write to them
  // without any inputs being drawn.
  const ColumnsView = defineComponent({
    props: { compAttr: { type: Object as PropType<CompAttr>, required: true } },
    setup({ compAttr }) {
      const side = sides.find(({ compData }) => compData.compAttr.uid === compAttr.uid)!
      side.fields = compAttr.childList!.flat().map((field) => useField({ compData: field }))
      return () => null
    },
  })
  function open(isSame = false): void {
    root.global.currentUser = { id: 'me' } as never
    const pageInfor = sides.map(({ compData }) => compData)
    if (!isSame) {
      page = createPage({ pageId: '1', query: isOpened ? { formId: 'old' } : {} })
      Object.assign(page, { permissionsInfo: { all: [2] }, pageInfor })
      page.varMap.paramList = [{ id: 'formId', name: 'formId', dataType: 'SHORT_TEXT', value: page.query.formId }]
      openPages.splice(0, 1, page)
    }
    const global = { provide: { [PAGE as symbol]: page }, stubs: { ColumnsView } }
    view = mount(() => pageInfor.map((compData) => h('section', h(FormComponent, { compData }))), { global })
  }
  // Goes second by second, because a request often starts only when the promise of the one before
  // has settled. Nine seconds in one leap would end the first answer of a chain and leave the rest
  // waiting.
  async function pass(seconds: number) {
    await flushPromises()
    for (; seconds > 0; seconds--) {
      vi.advanceTimersByTime(1000)
      await flushPromises()
    }
  }
  const buttonsOf = (n: number) => view.findAll('section')[n % sides.length]!.findAll('.bottom-buttons button')
  const acts: Record<string, (...how: never[]) => unknown> = {
    type(n: number, field: number, word: string) {
      const side = sides[n % sides.length]!
      const { fields, kinds } = side
      // While the form loads there are no fields: the index is NaN, nothing is found, and the
      // optional call skips its argument, too.
      fields[field % fields.length]?.update(KINDS[kinds[field % fields.length]!]![0](word))
    },
    tap(n: number, which: number, failures: string[]) {
      const side = sides[n % sides.length]!
      const button = buttonsOf(n)[which]
      if (!button || button.attributes('disabled') !== undefined) return
      if (button.text() === 'more') return void button.trigger('click')
      // After a finished record the next tap means a new one: with one record noted, `at` goes
      // from 0 to 1.
      if (side.isDone) side.at = side.wanted.length
      side.isDone = side.isTold = false
      const isLast = !buttonsOf(n).some((one) => one.text().includes('Next'))
      // "Next" answers only for field 0, which is all that the first step holds; a save answers
      // for every field.
      const codes = Object.keys(side.kinds).filter((code) => !button.text().includes('Next') || code === '0')
      side.tap = { failures: [...failures], codes, isLast, seen: undefined }
      // Two quick taps are one.
      for (let twice = 0; twice < 2; twice++) void button.trigger('click')
    },
    /** By another button of the page. */
    empty(n: number) {
      const side = sides[n % sides.length]!
      const own = page
      // Waits for open calculations, as a tap does, and drops the change if another page has taken
      // the place meanwhile.
      void workedOut(own).then((isSure) => {
        if (isSure && own === page) new CompEventManager(page).assign(side.empty)
      })
    },
    be(how: string) {
      // Both signals come before the unmount, while the form is still there to react to them.
      if (how === 'reloaded') window.dispatchEvent(new Event('pagehide'))
      if (how === 'signed out') forgetMember()
      view.unmount()
      for (const side of sides) side.fields = []
      if (how === 'pulled down') return open(true)
      for (const side of sides) {
        // Without a draft the form comes as its address says.
        const isLeft = Object.keys(localStorage).some((key) => key.includes(` ${side.compData.compAttr.uid} `))
        if (isOpened) continue
        // A form that comes back empty starts another record; one with a draft goes on with the
        // same.
        if (side.isDone || !isLeft) side.at = side.wanted.length
        side.isDone = false
      }
      open()
      return pass(2)
    },
  }
  open()
  await pass(9)
  // Each form ends with a change and a tap without failures, so that whatever a story left open
  // gets its chance to be stored.
  const ends = sides.flatMap((_, n) => [
    ['type', 9, n, 0, 'x'],
    ['tap', 9, n, 0, []],
  ])
  for (const [name, seconds, ...how] of [...story, ...ends]) {
    await acts[name as string]!(...(how as never[]))
    await pass(seconds as number)
  }
  for (const { records, wanted, isTold, isInSteps } of sides) {
    expect([...records.values()].map(wordsOf)).toEqual(wanted.filter(Boolean))
    // In steps the last tap may be "Next", which doesn't run the actions of the save.
    expect(isTold || isInSteps).toBe(true)
  }
}

test('each record is stored once, as it stood on the screen, whatever its member, the line and the buttons do', async () => {
  // The first request loads what the next ones have.
  await siteHeaders()
  // Date is faked together with the timers, so that spans measured by the clock, such as the pause
  // after a tap, pass at the same pace.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'Date'] })
  for (const name of ['warn', 'error'] as const) vi.spyOn(console, name).mockImplementation(() => undefined)
  const played = fc.asyncProperty(FORMS, fc.boolean(), fc.array(ACTS, { maxLength: 14 }), play).afterEach(() => {
    view.unmount()
    localStorage.clear()
  })
  // A step stores less than the save that has failed before it.
  const form: Form = {
    kinds: ['input', 'input', 'input'],
    emptied: [],
    fills: 'before',
    isLoaded: false,
    isInSteps: true,
  }
  // In the first step button 1 is the save, which fails with all fields, and button 0 is "Next",
  // which then sends field 0 alone.
  const failedSave = [
    ['tap', 9, 0, 1, ['broken']],
    ['tap', 9, 0, 0, []],
  ]
  const examples: Parameters<typeof play>[] = [[[form], false, failedSave]]
  // The seed is fixed, so each run plays the same stories unless SEED or RUNS say otherwise.
  await fc.assert(played, { seed: Number(process.env.SEED ?? 1), numRuns: Number(process.env.RUNS ?? 100), examples })
}, 3_000_000)
