/*
 * Tests how launch links reach what they name: iOS gives an address through `getSchemeURL`,
 * Android a JSON text through `deepShare`, and both go on to `follow`. Phone, navigation and
 * actions are mocks, so a test feeds in an answer and compares the recorded calls. A link that
 * still waits is kept in the module between tests: one left over would open at the next
 * `deepShare`.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { nextTick, reactive } from 'vue'
import { dispatch } from '@/common/dispatch'
import { showFailure } from '@/common/feedback/feedback'
import { openPage } from '@/common/navigation/navigation'
import { root } from '@/common/root'
import { keepHome } from '@/common/stores/home/keptHome'
import { useLoginStore } from '@/common/stores/login/login.store'
import { startPlugin } from '../startPlugin'
import { deepShare, getSchemeURL, readLaunchAddress } from './launchLinks'

// `actionOf` binds the name to the same mock, so an action called either way is recorded alike,
// with its name first.
vi.mock('@/common/dispatch', () => {
  const dispatch = vi.fn((..._: unknown[]) => Promise.resolve())
  return { dispatch, actionOf: async (name: string) => dispatch.bind(undefined, name) }
})
/**
 * Reactive, so that code waiting for another page notices when a test changes the name.
 */
const page = reactive({ name: 'home-index', query: {} })
vi.mock('@/common/navigation/navigation', () => ({ openPage: vi.fn(() => Promise.resolve()), currentPage: () => page }))
vi.mock('@/common/feedback/feedback', () => ({ showFailure: vi.fn() }))
vi.mock('../startPlugin', () => ({ startPlugin: vi.fn() }))

/**
 * Answers on both callbacks: `getSchemeURL` passes only the one for iOS, `deepShare` only the one
 * for Android.
 */
const phoneAnswers = (answer: unknown) =>
  vi.mocked(startPlugin).mockImplementation(async (_name, options) => {
    options?.androidSuc?.(answer)
    options?.iosSuc?.(answer)
  })
/**
 * Actions come first and pages after them, whatever their order in time; the expected lists must
 * follow this.
 */
const opened = () => [...vi.mocked(dispatch).mock.calls, ...vi.mocked(openPage).mock.calls] as unknown[][]
beforeEach(() => {
  vi.clearAllMocks()
  useLoginStore().isLogin = true
  root.initLoading = true
})

/**
 * A type and the calls it must lead to. Type 5 has none, as `KINDS` doesn't list it.
 */
const cases: [type: string, ...opens: unknown[][]][] = [
  ['1', ['validateCourseInfo', { courseId: '5' }]],
  ['2', [{ path: '/study/subject/detail/5', query: {} }]],
  ['3', [{ name: 'knowledge-detail-index', params: { id: '5', auditStatus: 1 }, query: { homeConfigId: '9' } }]],
  ['4', ['goGenseeInspect', { id: '5' }]],
  ['6', ['research_activity_access', { researchQuestionaryId: '5' }]],
  ['8', [{ name: 'qDetails', params: { id: '5', type: '8' } }]],
  ['9', [{ name: 'qDetails', params: { id: '5', type: '9' } }]],
  ['10', [{ name: 'qDetails', params: { id: '5', type: '10' } }]],
  ['11', [{ name: 'qDetails', params: { id: '5', type: '11' } }]],
  ['12', ['goGenseeInspect', { id: '5', newliveType: 12 }]],
  ['14', ['knowledgeOperation/getArticleDetailData', { id: '5' }], [{ name: 'artical-detail', params: { id: '5' } }]],
  ['5'],
]
test.each(cases)('a launch link of type %s', async (type, ...opens) => {
  phoneAnswers(`app://open?id=5&type=${type}&homeConfigId=9`)
  await getSchemeURL()
  await vi.waitFor(() => expect(opened()).toEqual(opens))
  // Without this the calls of the iOS half would count for the Android half too.
  vi.clearAllMocks()
  window.shareStart = '1'
  phoneAnswers(JSON.stringify({ id: '5', type, resourceID: '1', homeConfigId: '9' }))
  await deepShare()
  await vi.waitFor(() => expect(opened()).toEqual(opens))
})

test("a link whose object can't be opened says so", async () => {
  vi.spyOn(console, 'warn').mockImplementation(() => undefined)
  const gone = { status: 404, body: {} }
  vi.mocked(dispatch).mockRejectedValueOnce(gone)
  phoneAnswers('app://open?id=5&type=14')
  await getSchemeURL()
  // `getSchemeURL` doesn't wait for the opening, so it resolves although the action fails, and the
  // message has to be polled for.
  await vi.waitFor(() => expect(showFailure).toHaveBeenCalledWith(gone))
  expect(openPage).not.toHaveBeenCalled()
})

test('a link that came before the sign-in opens once, with the home', async () => {
  useLoginStore().isLogin = false
  phoneAnswers('app://open?id=5&type=1')
  await getSchemeURL()
  expect(opened()).toEqual([])
  useLoginStore().isLogin = true
  // The first call opens the waiting link and forgets it; the second finds nothing left.
  await deepShare()
  await deepShare()
  expect(opened()).toEqual([['validateCourseInfo', { courseId: '5' }]])
})

test.each([
  ['the start picture to go', 'startAD', 0, 'home-index'],
  ['the home to give way to that of the member’s branch', 'home-index', 1, 'business-home'],
])('a link that starts the app waits for %s, and opens once', async (_, first, type, next) => {
  keepHome('own', { id: '9', type })
  page.name = first
  phoneAnswers('app://open?id=5&type=1')
  await getSchemeURL()
  expect(opened()).toEqual([])
  page.name = next
  // Now two runs of `follow` hold the same link. The one that goes first clears `waiting`, and the
  // other sees that and stops.
  await deepShare()
  await nextTick()
  expect(opened()).toEqual([['validateCourseInfo', { courseId: '5' }]])
})

test.each([
  ['a number as type', { id: '5', type: 1 }],
  ['nothing to open', { id: '5', type: '1', resourceID: '0' }],
  ['no id', { type: '1' }],
])('an Android payload with %s opens nothing and is used up', async (_, payload) => {
  window.shareStart = true
  phoneAnswers(JSON.stringify(payload))
  await deepShare()
  expect(opened()).toEqual([])
  // The first call has set `shareStart` to false, so this one returns before it asks the phone
  // again.
  await deepShare()
  expect(startPlugin).toHaveBeenCalledOnce()
})

// With the messenger's mark the address splits at "?" into three parts, and "id=5&type=2" is the
// third. "myid=5" gives no id, because a pair must start with "id=".
test.each([
  ['app://open?from=singlemessage?id=5&type=2', 'id', '5'],
  ['app://open?id=5&name=%u5B89%u5168%20a', 'name', '安全 a'],
  ['app://open?myid=5', 'id', null],
  ['app://open', 'id', null],
])('%s: %s is %s', (address, name, value) => {
  expect(readLaunchAddress(address, name)).toBe(value)
})
