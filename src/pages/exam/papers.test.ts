import { mount } from '@vue/test-utils'
import fc from 'fast-check'
import { expect, test, vi } from 'vitest'
import { defineComponent } from 'vue'
import * as cipher from '@/common/platform/cipher'
import { setTransport } from '@/common/request/http'
import { root } from '@/common/root'
import StatusComponentApp from '@/components/frame/StatusComponentApp/StatusComponentApp.vue'
import PostAnswerPage from '@/pages/game/post-practice/PostAnswerPage.vue'
import ExamPage from './answer/ExamPage.vue'
import PractiseQuestion from './bank/PractiseQuestion.vue'
import ExamMarkPaper from './marking/ExamMarkPaper.vue'
import PracticeWrite from './practice/PracticeWrite.vue'
import ExamFooter from './shared/frame/ExamFooter.vue'
import { usePaper } from './shared/questions/paperContext'

const params = vi.hoisted(() => ({ value: {} }))
vi.mock('@/common/navigation/pageParams', () => ({ usePageParams: () => params, useBesideParams: () => params }))
vi.mock('@/common/navigation/navigation', () => ({ openPage: vi.fn(), leavePage: vi.fn(), goBack: vi.fn() }))
vi.mock('@/common/navigation/leaveQuestion', () => ({ useLeaveQuestion: vi.fn() }))
vi.mock('@/common/navigation/useHiddenAssistant', () => ({ useHiddenAssistant: vi.fn() }))
vi.mock('@/common/feedback/feedback', async (original) => ({
  ...(await original<object>()),
  ...{ alertBox: vi.fn(), confirmBox: async () => true, toast: vi.fn(), showFailure: vi.fn() },
}))
vi.spyOn(cipher, 'decrypt').mockImplementation(String)
vi.spyOn(console, 'warn').mockImplementation(() => undefined)

/** What the service has, question by question: answers, or the points of a marker. */
let stored: Record<string, string> = {}
let isHandedIn = false
let endTime = 0
const options = [1, 2].map((name) => ({ id: `${name}`, name, value: '', isRight: 1, isRightAes: 1 }))
const ask = (id: string, more?: object) => ({
  ...{ id, questionId: id, originalQuestionId: id, type: 1, score: 9900, content: '', ...more },
  ...{ questionAttrCopys: options, questionAttrCopies: options },
})
function say(path: string): unknown {
  if (path.endsWith('r/answers')) return Object.entries(stored).map(([questionId, answer]) => ({ questionId, answer }))
  const mark = (points: number) => ({ type: 5, answerRecord: { answer: 'x', score: points * 100 || null } })
  const questions = Object.keys(stored).map((id) => ask(id, path.includes('mark') ? mark(Number(stored[id])) : {}))
  const paper = { questions, questionCopies: questions, filePath: 'paper.json' }
  const record = { id: 'r', practiceId: 'p', examRecord: { id: 'r', endTime }, answerCount: 0, answerRightCount: 0 }
  return { ...record, paperSortRule: 1, paper, questionCopys: questions, status: 1, msg: 1, rule: {} }
}
/** How long each request takes, and what becomes of it. All is well once the list is through. */
let line: (readonly [number, string])[] = []
let app: object | undefined
setTransport(async ({ url, body }) => {
  const [own, [path = ''], [ms, fate]] = [app, url.split('?'), line.shift() ?? [0, 'comes']]
  if (fate !== 'unsent' && /(submit|practice.save)$/.test(path)) {
    const sent = JSON.parse(String(body))
    isHandedIn = path.endsWith('submit')
    for (const one of sent.answers ?? sent.scores ?? (isHandedIn ? JSON.parse(sent.answerRecords) : [sent]))
      stored[one.questionCopyId ?? one.questionId] = one.answer ?? String(one.score / 100)
  }
  // Nobody hears what comes after the app has ended.
  await new Promise<void>((resolve) => setTimeout(() => own === app && resolve(), ms))
  if (fate !== 'comes' && !path.endsWith('r/answers')) throw new Error(fate)
  return { status: 200, body: JSON.stringify(say(path)) }
})
let isFull = false
const { setItem } = Storage.prototype
Storage.prototype.setItem = function (name, value) {
  if (isFull) throw new Error('full')
  setItem.call(this, name, value)
}

interface Question {
  answerRecord?: Record<string, string>
  chosen?: string[]
  isSubmitted?: boolean
  isConfirm?: boolean
}
type Shown = { face: string; questions: Question[]; index: number; state?: string } & Record<string, () => void>
const PaperBody = defineComponent({ setup: () => usePaper(), template: '<i />' })
const ExamFace = { template: '<i />', methods: { picture() {}, start() {}, reach() {}, close() {}, onRefused() {} } }
const frame = { template: '<div><slot /></div>' }
const global = { stubs: { PaperBody, ExamFace, ViewKit: frame, GameHead: frame } }
let page: ReturnType<typeof mount> | undefined
const wait = (ms: number) => vi.advanceTimersByTimeAsync(ms)
const act = fc.oneof(
  { weight: 4, arbitrary: fc.tuple(fc.constantFrom('1', '2', ''), fc.nat(2)) },
  { weight: 2, arbitrary: fc.tuple(fc.constant('wait'), fc.constantFrom(100, 3000, 12_000)) },
  {
    weight: 3,
    arbitrary: fc.tuple(fc.constantFrom('try again', 'try again', 'reload', 'elsewhere', 'full'), fc.nat(2)),
  },
)
const fate = fc.tuple(fc.constantFrom(0, 2000, 11_000), fc.constantFrom('comes', 'comes', 'comes', 'lost', 'unsent'))
let cases = 0
vi.setConfig({ testTimeout: 600_000 })

// Drawn anew with SEED=7, and more of them with RUNS=1000.
test.each([
  ['an exam', ExamPage, { id: 'e', type: 'answer-paper', isChosen: true }, 'answer'],
  ['marking', ExamMarkPaper, { id: 'r' }, 'markpaper'],
  ['a practice', PracticeWrite, { id: 'p', from: 'list', type: '1' }],
  ['the question bank', PractiseQuestion, { practiceId: 'p' }],
  ['a practice for a position', PostAnswerPage, { id: 'p', type: '2' }],
])('%s: what was answered stands, and reaches the service', async (_, component, address, field = '') => {
  const isBank = component === PractiseQuestion
  const shown = () => page!.vm as unknown as Shown
  async function start(): Promise<void> {
    page?.unmount()
    app = {}
    page = mount(component as typeof ExamPage, { shallow: true, global })
    await wait(1)
  }
  /** What the member has answered last, by place. */
  let own: Record<number, string> = {}
  function put(name: string, wanted: number): void {
    const { face, questions, state = 'open' } = shown()
    const place = isBank ? questions.findIndex(({ isSubmitted }) => !isSubmitted) : wanted
    const question = face === 'content' ? questions[place] : undefined
    if (!question || question.isSubmitted || question.isConfirm || state !== 'open' || !(name || field)) return
    own[place] = name
    if (field) return page!.findComponent(PaperBody).vm.save(question as never, { [field]: name })
    shown().index = place
    question.chosen = [name]
    ;(shown().nextQues ?? shown().submit)!()
  }
  function look(): void {
    const standing = shown().questions.map(({ answerRecord, chosen }) => answerRecord?.[field] ?? chosen?.join())
    if (standing.length && !isHandedIn) expect({ ...standing }).toMatchObject(own)
  }
  async function play(fates: typeof line, acts: [string, number][]): Promise<void> {
    localStorage.clear()
    // What the app's modules remember is somebody else's.
    root.global.currentUser = { id: `${++cases}` } as never
    ;[own, stored, line, params.value] = [{}, { 0: '', 1: '', 2: '' }, [...fates], address]
    isFull = isHandedIn = false
    endTime = Date.now() + 40_000
    await start()
    for (const [place, [what, n]] of acts.entries()) {
      if (isHandedIn) break
      if (what === 'wait') await wait(n)
      else if (what === 'try again') page!.findAllComponents(StatusComponentApp)[0]?.vm.$props.loadAgianFn?.()
      else if (what === 'full') isFull = true
      else if (what !== 'reload' && what !== 'elsewhere') put(what, n)
      else if (!isFull) {
        if (isBank) own = {}
        if (what === 'elsewhere' && field) own[n] = stored[n] = `${place + 3}`
        await start()
      }
      await wait(1)
      look()
    }
    line = []
    await wait(15_000)
    if (!shown().questions.length && !isHandedIn) await start()
    look()
    // Whoever hears nothing answers and hands in again.
    for (line of [[...fates], []]) {
      if (component !== ExamPage) for (const place of [0, 1, 2]) put(own[place] || '1', place)
      page!.findAllComponents(ExamFooter)[0]?.vm.$emit('submit')
      ;(shown().submitData ?? shown().finish)?.()
      await wait(40_000)
    }
    expect(stored).toMatchObject(own)
  }
  vi.useFakeTimers()
  const { SEED = 6, RUNS = 30 } = process.env
  const drawn = fc.asyncProperty(fc.array(fate), fc.array(act, { maxLength: 15 }), play)
  await fc.assert(drawn, { seed: Number(SEED), numRuns: Number(RUNS) })
  vi.useRealTimers()
})
