/*
 * Plays random sequences of answers, waits, reloads and changes of user on five question pages,
 * against a small service held in memory. `play` mounts a page and performs the acts, while the
 * transport delays, loses or takes each request as `line` dictates. `own` records what a member
 * expects and `stored` what the service received; `look` compares the page with the first, and
 * `handIn` compares the two at the end. The state is shared at module level, so `play` resets it
 * before each case. Time is faked, and nothing moves on without `pass`.
 */
import { mount } from '@vue/test-utils'
import fc from 'fast-check'
import { expect, test, vi } from 'vitest'
import { defineComponent } from 'vue'
import * as cipher from '@/common/platform/cipher'
import { setTransport } from '@/common/request/http'
import { root } from '@/common/root'
import { useLoginStore } from '@/common/stores/login/login.store'
import StatusComponentApp from '@/components/frame/StatusComponentApp/StatusComponentApp.vue'
import PostAnswerPage from '@/pages/game/post-practice/PostAnswerPage.vue'
import ExamPage from './answer/ExamPage.vue'
import PractiseQuestion from './bank/PractiseQuestion.vue'
import ExamMarkPaper from './marking/ExamMarkPaper.vue'
import PracticeWrite from './practice/PracticeWrite.vue'
import { REASON } from './shared/exam.api'
import ExamFooter from './shared/frame/ExamFooter.vue'
import { usePaper } from './shared/questions/paperContext'

/**
 * Hoisted, because the `vi.mock` factories run before the ordinary declarations of the module.
 * `play` puts the address of the page in `value`.
 */
const params = vi.hoisted(() => ({ value: {} }))
vi.mock('@/common/navigation/pageParams', () => ({ usePageParams: () => params, useBesideParams: () => params }))
vi.mock('@/common/navigation/navigation', () => ({ openPage: vi.fn(), leavePage: vi.fn(), goBack: vi.fn() }))
vi.mock('@/common/navigation/leaveQuestion', () => ({ useLeaveQuestion: vi.fn() }))
vi.mock('@/common/navigation/useHiddenAssistant', () => ({ useHiddenAssistant: vi.fn() }))
// The rest of the module stays real. `confirmBox` agrees at once, so no question holds up the
// handing in.
vi.mock('@/common/feedback/feedback', async (original) => ({
  ...(await original<object>()),
  ...{ alertBox: vi.fn(), confirmBox: async () => true, toast: vi.fn(), showFailure: vi.fn() },
}))
// Lets the questions below carry their values in plain form: what goes in comes out as a string.
vi.spyOn(cipher, 'decrypt').mockImplementation(String)
for (const level of ['warn', 'error'] as const) vi.spyOn(console, level).mockImplementation(() => undefined)

// Answers to whoever had the phone before are dropped.
useLoginStore().authorization = 'signed in'
/** Whoever has the phone. */
let member = begin('0')
/**
 * The other user of the same phone. The act "colleague" swaps the two, and `play` hands in for
 * this one too if they answered anything.
 */
let colleague = begin('0')
/**
 * Question ids equal their places, 0 to 2, so `own` and `stored` can be compared key by key.
 */
function begin(id: string) {
  return {
    id,
    /** What they have answered last, by place. */
    own: {} as Record<number, string>,
    /** What the service has, question by question: answers, or the points of a marker. */
    stored: { 0: '', 1: '', 2: '' } as Record<string, string>,
    isHandedIn: false,
  }
}
/** The second question of an exam changes before its page hands it in; the service has "kept" the answers that came, or "lost" them. */
let changes = ''
/**
 * One end for the attempts of both members. `play` sets it for each case, and a changed question
 * puts it off.
 */
let endTime = 0
const options = [1, 2].map((name) => ({ id: `${name}`, name, value: '', isRight: 1, isRightAes: 1 }))
/**
 * The options go under both spellings of the field, so the same question serves pages that read
 * either.
 */
const ask = (id: string, more?: object) => ({
  ...{ id, questionId: id, originalQuestionId: id, type: 1, score: 9900, content: '', ...more },
  ...{ questionAttrCopys: options, questionAttrCopies: options },
})
/**
 * Stores what a request brings. It gives an object only when a changed question keeps the exam
 * from being handed in, and undefined otherwise.
 */
function take(from: typeof member, path: string, sent: ReturnType<typeof JSON.parse>): object | undefined {
  const isExam = path.endsWith('record/submit')
  // The first paper that arrives is the one that counts.
  if (isExam && from.isHandedIn) return undefined
  // A paper sent because its time is over is taken as it is; a changed question stops only the
  // others.
  const isChanged = isExam && sent.submitDetailType !== REASON.overdue && changes
  from.isHandedIn = path.endsWith('submit') && !isChanged
  // Answers arrive in one of four shapes: a list in `answers`, a list in `scores`, JSON text in
  // `answerRecords` when a practice is handed in, or the body itself as a single answer.
  if (isChanged !== 'lost')
    for (const one of sent.answers ?? sent.scores ?? (from.isHandedIn ? JSON.parse(sent.answerRecords) : [sent]))
      from.stored[one.questionCopyId ?? one.questionId] = one.answer ?? String(one.score / 100)
  else from.stored[1] = ''
  // Cleared by the first request that is taken, so handing in again after a change succeeds.
  changes = ''
  if (isChanged) endTime = Date.now() + 90_000
  return isChanged ? { status: 3, itemIds: ['1'] } : undefined
}
/**
 * Except for the answers and the list of attempts, one reply with the fields of all five pages
 * serves every path. Each page reads what it needs.
 */
function say({ id, stored, isHandedIn }: typeof member, path: string): unknown {
  const attempt = { id, endTime, status: isHandedIn ? 5 : 1 }
  // With nothing stored the reply is null and not an empty list, so pages have to cope with that
  // too.
  if (path.endsWith('/answers') && !Object.values(stored).some(Boolean)) return null
  if (path.endsWith('/answers')) return Object.entries(stored).map(([questionId, answer]) => ({ questionId, answer }))
  if (path.endsWith('record/front/mine')) return [attempt]
  // "2" gives 200, while an empty string counts as 0 and becomes null, the same as a question not
  // yet marked.
  const mark = (points: number) => ({ type: 5, answerRecord: { answer: 'x', score: points * 100 || null } })
  const questions = Object.keys(stored).map((id) => ask(id, path.includes('mark') ? mark(Number(stored[id])) : {}))
  const paper = { questions, questionCopies: questions, filePath: 'paper.json' }
  const record = { id: 'r', practiceId: 'p', examRecord: attempt, answerCount: 0, answerRightCount: 0 }
  const exam = { paperSortRule: 1, paper, currentTime: Date.now() }
  return { ...record, ...exam, questionCopys: questions, status: 1, msg: 1, rule: {} }
}
/** How long each request takes, and what becomes of it. All is well once the list is through. */
let line: (readonly [number, string])[] = []
setTransport(async ({ url, body }) => {
  // The member is fixed when the request leaves. A slow reply still concerns whoever asked, even
  // if the phone has changed hands since.
  const [from, [path = ''], [ms, fate]] = [member, url.split('?'), line.shift() ?? [0, 'comes']]
  const isTaken = fate !== 'unsent' && /(submit|practice.save)$/.test(path)
  // Taken before the wait: a "lost" request is stored at once and fails only for the page, while
  // an "unsent" one never gets this far.
  const answer = isTaken ? take(from, path, JSON.parse(String(body))) : undefined
  await new Promise((resolve) => setTimeout(resolve, ms))
  // Requests for the answers can be slow here but do not fail.
  if (fate !== 'comes' && !path.endsWith('/answers')) throw new Error(fate)
  // The page now hears that the second question changed, so its old answer is no longer expected
  // to stand.
  if (answer) from.own[1] = ''
  // The gateway's clock is behind the exam service's.
  const headers = { date: new Date(Date.now() - 8000).toUTCString() }
  return { status: 200, headers, body: JSON.stringify(answer ?? say(from, path)) }
})
let isFull = false
const { setItem } = Storage.prototype
// Patched on the prototype, so that local and session storage both refuse to write once `isFull`
// is set.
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
/**
 * Returns the paper context from `setup`, so a test can call `save` on the component without
 * rendering a question.
 */
const PaperBody = defineComponent({ setup: () => usePaper(), template: '<i />' })
const ExamFace = { template: '<i />', methods: { picture() {}, start() {}, reach() {}, close() {}, onRefused() {} } }
/**
 * A shallow mount leaves out what is in the slots of its stubs. These frames render theirs, so the
 * components inside can be found.
 */
const frame = { template: '<div><slot /></div>' }
const global = { stubs: { PaperBody, ExamFace, ViewKit: frame, GameHead: frame } }
let page: ReturnType<typeof mount> | undefined
const pass = (ms: number) => vi.advanceTimersByTimeAsync(ms)
/**
 * Each act is a pair. The number is a place for an answer, milliseconds for "wait", and a place
 * for "elsewhere"; the other acts ignore it.
 */
const act = fc.oneof(
  { weight: 4, arbitrary: fc.tuple(fc.constantFrom('1', '2', ''), fc.nat(2)) },
  { weight: 2, arbitrary: fc.tuple(fc.constant('wait'), fc.constantFrom(100, 3000, 12_000)) },
  {
    weight: 3,
    arbitrary: fc.tuple(
      fc.constantFrom('try again', 'try again', 'again', 'elsewhere', 'full', 'colleague'),
      fc.nat(2),
    ),
  },
)
/**
 * Three of the five choices let the request through, so about two in five go wrong.
 */
const fate = fc.tuple(fc.constantFrom(0, 2000, 11_000), fc.constantFrom('comes', 'comes', 'comes', 'lost', 'unsent'))
/** Found by many cases, and seldom by thirty. */
const [soon, late, unsent] = [[0, 'comes'] as const, [2000, 'comes'] as const, [0, 'unsent'] as const]
/**
 * Each entry holds the arguments of `play`: the fates of the requests, the acts, and the change to
 * the second question. They run ahead of the drawn cases.
 */
const examples: [typeof line, [string, number][], string][] = [
  [[soon, unsent, unsent], [], 'lost'],
  [
    [soon, soon, soon, soon, soon, soon, late, late],
    [
      ['wait', 100],
      ['1', 0],
      ['elsewhere', 1],
      ['colleague', 0],
    ],
    '',
  ],
  [
    [soon, soon, late, [11_000, 'unsent']],
    [
      ['wait', 12_000],
      ['wait', 12_000],
      ['colleague', 0],
    ],
    'kept',
  ],
]
let cases = 0
vi.setConfig({ testTimeout: 600_000 })

// Drawn anew with SEED=7, and more of them with RUNS=1000.
test.each([
  ['an exam', ExamPage, { id: 'r', type: 'answer-paper', isChosen: true }, 'answer'],
  ['marking', ExamMarkPaper, { id: 'r' }, 'markpaper'],
  ['a practice', PracticeWrite, { id: 'p', from: 'list', type: '1' }],
  ['the question bank', PractiseQuestion, { practiceId: 'p' }],
  ['a practice for a position', PostAnswerPage, { id: 'p', type: '2' }],
])('%s: what was answered stands, and reaches the service', async (_, component, address, field = '') => {
  const isExam = component === ExamPage
  const isBank = component === PractiseQuestion
  const shown = () => page!.vm as unknown as Shown
  // Opens the page afresh for whoever is `member` now. The single millisecond lets replies without
  // a delay arrive.
  async function start(): Promise<void> {
    page?.unmount()
    root.global.currentUser = { id: member.id } as never
    page = mount(component as typeof ExamPage, { shallow: true, global })
    await pass(1)
  }
  function put(name: string, wanted: number): void {
    const { face, questions, state = 'open' } = shown()
    // The question bank goes by its first question not yet submitted; elsewhere the place that was
    // drawn is used.
    const place = isBank ? questions.findIndex(({ isSubmitted }) => !isSubmitted) : wanted
    const question = face === 'content' ? questions[place] : undefined
    // Where a person could not answer, nothing is done and nothing expected. An empty answer is
    // possible only on pages with a `field`, where it takes an answer back.
    if (!question || question.isSubmitted || question.isConfirm || state !== 'open' || !(name || field)) return
    member.own[place] = name
    if (field) return page!.findComponent(PaperBody).vm.save(question as never, { [field]: name })
    shown().index = place
    question.chosen = [name]
    ;(shown().nextQues ?? shown().submit)!()
  }
  // Only places in `own` are compared. Before the questions have loaded and after handing in there
  // is nothing to check.
  function look(): void {
    const standing = shown().questions.map(({ answerRecord, chosen }) => answerRecord?.[field] ?? chosen?.join())
    if (standing.length && !member.isHandedIn) expect({ ...standing }).toMatchObject(member.own)
  }
  async function handIn(fates: typeof line): Promise<void> {
    line = []
    // Longer than the slowest drawn request, which takes 11 seconds, so whatever is under way has
    // ended.
    await pass(15_000)
    if (!shown().questions.length && !member.isHandedIn) await start()
    await pass(100)
    if (!member.isHandedIn) expect(shown().face).toBe('content')
    look()
    // Whoever hears nothing hands in again.
    for (line of [[...fates], [], []]) {
      // Outside exams all three places are filled, with "1" where nothing was chosen. An exam is
      // handed in with its gaps.
      if (!isExam) for (const place of [0, 1, 2]) put(member.own[place] || '1', place)
      page!.findAllComponents(ExamFooter)[0]?.vm.$emit('submit')
      ;(shown().submitData ?? shown().finish)?.()
      await pass(40_000)
    }
    expect(member.stored).toMatchObject(member.own)
  }
  async function play(fates: typeof line, acts: [string, number][], change: string): Promise<void> {
    vi.clearAllMocks()
    localStorage.clear()
    // What the app's modules remember is somebody else's.
    ;[member, colleague] = [begin(`${++cases}`), begin(`${++cases}`)]
    ;[line, params.value, changes, isFull] = [[...fates], address, change, false]
    // Nobody goes on elsewhere, and comes back in the last seconds.
    endTime = Date.now() + (acts.some(([what]) => what === 'elsewhere') ? 400_000 : 40_000)
    await start()
    for (const [place, [what, n]] of acts.entries()) {
      if (member.isHandedIn) break
      if (what === 'wait') await pass(n)
      else if (what === 'try again') page!.findAllComponents(StatusComponentApp)[0]?.vm.$props.loadAgianFn?.()
      else if (what === 'full') isFull = true
      else if (!['again', 'elsewhere', 'colleague'].includes(what)) put(what, n)
      else if (!isFull || isExam) {
        if (isBank) member.own = {}
        // An answer from another device goes straight to the service. Places 0 to 2 give "3" to
        // "5", which cannot be confused with the drawn "1" and "2".
        if (what === 'elsewhere' && isExam) member.own[n] = member.stored[n] = `${place + 3}`
        if (what === 'colleague' && field !== 'markpaper') [member, colleague] = [colleague, member]
        await start()
      }
      await pass(1)
      look()
    }
    await handIn(fates)
    // The colleague's answers must not be lost either: if there are any, the phone goes back to
    // them and their paper is handed in without trouble on the line.
    if (!Object.keys(colleague.own).length) return
    member = colleague
    await start()
    await handIn([])
  }
  vi.useFakeTimers()
  const { SEED = 6, RUNS = 30 } = process.env
  const change = fc.constantFrom('', '', 'kept', 'lost')
  const drawn = fc.asyncProperty(fc.array(fate), fc.array(act, { maxLength: 15 }), change, play)
  // The fixed seed draws the same cases on each run, so a failure can be repeated.
  await fc.assert(drawn, { seed: Number(SEED), numRuns: Number(RUNS), examples })
  vi.useRealTimers()
})
