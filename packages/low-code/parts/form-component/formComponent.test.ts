import { flushPromises, mount, type VueWrapper } from '@vue/test-utils'
import fc from 'fast-check'
import { expect, test, vi } from 'vitest'
import { forgetMember } from '@/common/identity/forget'
import { siteHeaders } from '@/common/request/headers'
import { setTransport } from '@/common/request/http'
import { root } from '@/common/root'
import { useField, type Field } from '../../core/field/useField'
import { openPages } from '../../core/openPages'
import { createPage, PAGE, type LowCodePage } from '../../core/page'
import { bound, container, FORM, inForm, stepButton } from '../../site/form'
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
type Words = Record<string, string | undefined>
/** Of each field the one letter that it holds. */
const wordsOf = (values: object): Words =>
  Object.fromEntries(Object.entries(values).map(([code, value]) => [code, /"(\w)"/.exec(JSON.stringify(value))?.[1]]))

const FORMS = fc.record({
  kinds: fc.array(fc.constantFrom('input', ...Object.keys(KINDS)), { minLength: 2, maxLength: 4 }),
  /** By its button, once the record is stored. */
  emptied: fc.uniqueArray(fc.nat(1)),
  isInSteps: fc.boolean(),
  isOpened: fc.boolean(),
})
const SECONDS = fc.constantFrom(0, 1, 2, 9)
const FAILURES = fc.array(fc.constantFrom('lost', 'empty', 'refused', 'broken'), { maxLength: 2 })
/** What the member does, and how long they wait then. */
const ACTS = fc.oneof(
  fc.tuple(fc.constant('type'), SECONDS, fc.nat(3), fc.constantFrom('', 'a', 'b')),
  fc.tuple(fc.constant('tap'), SECONDS, fc.nat(1), FAILURES),
  fc.tuple(fc.constant('be'), SECONDS, fc.constantFrom('signed out', 'reloaded', 'pulled down')),
)

function makeForm(kinds: string[], emptied: number[], isInSteps: boolean) {
  const ask = (reqUri: string, outputParams: object[] = []) => ({
    type: 'setInterface',
    interfaceInfo: { reqUri, reqMethod: 'POST', type: 3 },
    outputParams,
  })
  const empty = (at: number) => ({ code: inForm(`field${at}`, ...KINDS[kinds[at]!]![1]), assignType: 3 })
  const success = [ask('/empties', emptied.map(empty)), ask('/ends')]
  const save = stepButton('save')
  for (const { actions } of save.eventBindingConfigList[0]!.actions) actions[0]!.params = { returnActions: { success } }
  const fields = kinds.map((kind, at) => bound(kind, `field${at}`, `${at}`, '', { attr: KINDS[kind]![2] }))
  // The first two follow each other, if they are texts.
  for (const at of kinds[0] === 'input' && kinds[1] === 'input' ? [0, 1] : []) {
    const refrenceVars = [{ dataName: 'other', code: inForm(`field${at}`) }]
    const calculate = { calculateMode: 'front', formula: 'other', refrenceVars }
    const actions = [{ type: 'setCalculate', params: { target: inForm(`field${1 - at}`), calculate } }]
    fields[at]!.actionModel = { actionData: [{ eventType: 'change', actions }] }
  }
  return container('form-component', FORM, [fields], {
    dataObjectCode: 'thing',
    enableBuildinTableDataAction: true,
    functionList: [save],
    enableStepMode: isInSteps,
    tabOptions: [
      { key: '1', fieldCodes: ['0'], functionList: [stepButton('down-step')] },
      { key: '2', fieldCodes: ['1', '2', '3'], functionList: [save, stepButton('up-step')] },
    ],
  })
}

let view: VueWrapper
type Form = typeof FORMS extends fc.Arbitrary<infer Drawn> ? Drawn : never
async function play({ kinds, emptied, isInSteps, isOpened }: Form, story: unknown[][]): Promise<void> {
  const compData = makeForm(kinds, emptied, isInSteps)
  const stored: Record<string, unknown> = {
    'sub-form-component': [{ id: 'row', name: 'z' }],
    'sub-form-app': { room: 'z' },
  }
  const old = { ...kinds.map((kind) => stored[kind] ?? 'z') }
  const records = new Map<string, object>(isOpened ? [['old', old]] : [])
  const marks = new Map<string | undefined, string>()
  /** What stood on the screen as each record was stored last; `at`: the one that the member means. */
  const wanted: (Words | undefined)[] = [...records.values()].map(wordsOf)
  let [at, isDone, isTold] = [0, false, false]
  let page: LowCodePage
  let fields: Field[] = []
  const screen = () => wordsOf(fields.map((field) => field.showValue.value))
  let tap = { failures: [] as string[], codes: [] as string[], seen: undefined as Words | undefined }

  setTransport(async ({ url, method, body }) => {
    const [own, { failures, codes }, which, path] = [page, tap, at, url.split(/[?]/)[0]!]
    async function answer(data?: unknown) {
      // The second of the other services is slow.
      await new Promise((done) => setTimeout(done, path.endsWith('/ends') ? 3000 : 1000))
      return own === page ? { status: 200, body: { code: 0, data } } : new Promise<never>(() => {})
    }
    if (method === 'GET') return answer(records.get(path.split('/').pop()!))
    if (!path.endsWith('/thing')) {
      const reply = await answer()
      if (path.endsWith('/empties')) isDone = emptied.some((n) => screen()[n])
      else isTold = true
      return reply
    }
    const { id: told, requestId, ...record } = JSON.parse(String(body)) as { id?: string; requestId?: string }
    const seen = (tap.seen ??= screen())
    const known = told ?? marks.get(requestId)
    const id = known ?? `record${marks.size}`
    const failure = failures.shift()
    if (failure === 'refused') return { status: 200, body: { code: 5, message: 'no' } }
    if (failure === 'broken') return { status: 503 }
    marks.set(requestId, id)
    // A mark that comes again stands for the record that bears it. Rows of one record are none of another.
    if (told || !known) records.set(id, { ...records.get(id), ...(told || !/"id"/.test(String(body)) ? record : {}) })
    wanted[which] = wordsOf(records.get(id)!)
    if (failure) return { status: failure === 'lost' ? 504 : 200 }
    const reply = await answer(id)
    wanted[which] = { ...wanted[which], ...Object.fromEntries(codes.map((code) => [code, seen[code]])) }
    return reply
  })

  const setup = () => {
    fields = compData.compAttr.childList!.flat().map((field) => useField({ compData: field }))
    return () => null
  }
  function open(isSame = false): void {
    root.global.currentUser = { id: 'me' } as never
    if (!isSame) {
      page = createPage({ pageId: '1', query: isOpened ? { formId: 'old' } : {} })
      Object.assign(page, { permissionsInfo: { all: [2] }, pageInfor: [compData], created: Promise.resolve() })
      page.varMap.paramList = [{ id: 'formId', name: 'formId', dataType: 'SHORT_TEXT', value: page.query.formId }]
      openPages.splice(0, 1, page)
    }
    const global = { provide: { [PAGE as symbol]: page }, stubs: { ColumnsView: { setup } } }
    view = mount(FormComponent, { props: { compData }, global })
  }
  async function pass(seconds: number) {
    await flushPromises()
    for (; seconds > 0; seconds--) {
      vi.advanceTimersByTime(1000)
      await flushPromises()
    }
  }
  const acts: Record<string, (...how: never[]) => unknown> = {
    type: (n: number, word: string) => fields[n % fields.length]?.update(KINDS[kinds[n % fields.length]!]![0](word)),
    tap(n: number, failures: string[]) {
      const button = view.findAll('.bottom-buttons button')[n]
      if (!button || button.attributes('disabled') !== undefined) return
      if (isDone) at = wanted.length
      isDone = isTold = false
      const isFirst = button.text().includes('Next')
      const codes = Object.keys(kinds).filter((code) => !isInSteps || isFirst === (code === '0'))
      tap = { failures: [...failures], codes, seen: undefined }
      // Two quick taps are one.
      for (let twice = 0; twice < 2; twice++) void button.trigger('click')
    },
    be(how: string) {
      // What is typed while a tap still empties the form is nobody's.
      if (how === 'pulled down' && emptied.length) return
      if (how === 'reloaded') window.dispatchEvent(new Event('pagehide'))
      if (how === 'signed out') forgetMember()
      view.unmount()
      if (how === 'pulled down') return open(true)
      // Without a draft the form comes as its address says.
      if (isOpened) at = 0
      else if (isDone || !Object.keys(localStorage).some((key) => key.startsWith('lowCode_'))) at = wanted.length
      isDone = false
      open()
      return pass(2)
    },
  }
  open()
  await pass(9)
  for (const [name, seconds, ...how] of [...story, ['type', 9, 0, 'x'], ['tap', 9, 0, []]]) {
    await acts[name as string]!(...(how as never[]))
    await pass(seconds as number)
  }
  expect([...records.values()].map(wordsOf)).toEqual(wanted.filter(Boolean))
  expect(isTold || isInSteps).toBe(true)
}

test('each record is stored once, as it stood on the screen, whatever its member, the line and the buttons do', async () => {
  // The first request loads what the next ones have.
  await siteHeaders()
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'Date'] })
  for (const name of ['warn', 'error'] as const) vi.spyOn(console, name).mockImplementation(() => undefined)
  const played = fc.asyncProperty(FORMS, fc.array(ACTS, { maxLength: 14 }), play).afterEach(() => {
    view.unmount()
    localStorage.clear()
  })
  await fc.assert(played, { seed: Number(process.env.SEED ?? 1), numRuns: Number(process.env.RUNS ?? 200) })
}, 3_000_000)
