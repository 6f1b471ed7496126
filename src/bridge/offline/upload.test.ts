/*
 * Runs the offline study upload against a fake service kept in memory, with a fake IndexedDB
 * beneath the stored records. Each test stores seconds with `study`, lets `uploadOfflineInfo` send
 * them through the transport set in `beforeEach`, and then compares what `learned` adds up with
 * what `listOffcs` still holds. `next` scripts the outcome of a single send and falls back to a
 * normal answer afterwards. The logs outlive a test, so each test works in a section of its own.
 */
import 'fake-indexeddb/auto'
import { beforeEach, expect, test, vi } from 'vitest'
import { setTransport } from '@/common/request/http'
import { root } from '@/common/root'
import { forgetMember } from '@/common/identity/forget'
import { useLoginStore } from '@/common/stores/login/login.store'
import { addOffcsStudy, listOffcs } from './offcs'
import { uploadOfflineInfo } from './upload'

// The `?url` import gives way to a plain path into node_modules.
vi.mock('sql.js/dist/sql-wasm-browser.wasm?url', () => ({ default: 'node_modules/sql.js/dist/sql-wasm-browser.wasm' }))
// Only `encodeBody` is replaced: the transport below reads `sectionId`, `logId` and `studyTime`
// straight from the body, so it has to arrive as the plain object.
vi.mock('@/common/request/body', async (load) => ({
  ...(await load<object>()),
  encodeBody: async (body: unknown) => body,
}))
// A failed send is logged with a warning, and several tests fail one on purpose.
vi.spyOn(console, 'warn').mockImplementation(() => undefined)

/** The study service: the largest total of each log counts. */
const logs = new Map<string, { section: string; member: string; seconds: number }>()
/**
 * Sums over all logs of the section, so time sent again under a second log would show up as
 * counted twice.
 */
const learned = (section: string, member = 'm') =>
  [...logs.values()]
    .filter((log) => log.section === section && log.member === member)
    .reduce((sum, { seconds }) => sum + seconds, 0)
/**
 * 'lost' counts the time and then drops the connection; a number or an object refuses before
 * anything is counted.
 */
let next: 'answer' | 'lost' | number | { errorCode: number; studyTempLogId?: string } = 'answer'

function signIn(id: string) {
  forgetMember()
  root.global.currentUser = { id, name: id }
  // The transport takes the member's id back out of this token, so a log opens for whoever is
  // signed in at that moment.
  Object.assign(useLoginStore(), { isLogin: true, authorization: `Bearer__${id}` })
}
const open = (section: string, member = 'm') => {
  // The size serves as a running number because no log is ever removed.
  const id = `log${logs.size}`
  logs.set(id, { section, member, seconds: 0 })
  return id
}

let section = ''
beforeEach(() => {
  next = 'answer'
  // Keeps the totals apart, but `listOffcs('m')` is not asked by section: a test that leaves a
  // record of m unsent disturbs the later ones.
  section = `s${Math.random()}`
  signIn('m')
  setTransport(async ({ url, body, headers }) => {
    const sent = body as { sectionId: string; logId: string; studyTime: number }
    const member = headers.Authorization.replace('Bearer__', '')
    if (url.endsWith('/study-log')) return { status: 200, body: { id: open(sent.sectionId, member) } }
    // Opening a log has returned by now, so the scripted outcome is kept for the send of the time
    // itself.
    const how = next
    next = 'answer'
    if (typeof how === 'object') return { status: 422, body: how }
    if (typeof how === 'number') return { status: how, body: {} }
    const log = logs.get(sent.logId)!
    // A total that arrives again changes nothing: 30 after 30 stays 30, while 42 after 30 gives
    // 42.
    log.seconds = Math.max(log.seconds, sent.studyTime)
    if (how === 'lost') throw new Error('connection lost')
    return { status: 200, body: {} }
  })
})
const study = (studyTime: number, userId = 'm') =>
  addOffcsStudy({
    id: section,
    courseId: 'c',
    resourceId: 'r',
    userId,
    lessonLocation: 1,
    resourceTotalTime: 200,
    studyTime,
  })

test('each second counts once, also when the first answer gets lost and more is studied before the next try', async () => {
  await study(30)
  next = 'lost'
  await uploadOfflineInfo()
  await study(12)
  // The service has counted the 30, although the upload saw a failure and keeps the record.
  expect(learned(section)).toBe(30)
  await uploadOfflineInfo()
  await uploadOfflineInfo()
  expect([learned(section), await listOffcs('m')]).toEqual([42, []])
  await study(5)
  await uploadOfflineInfo()
  expect(learned(section)).toBe(47)
})

test('home and course page open together send a record once', async () => {
  await study(20)
  // The second round waits for the first and finds nothing left; side by side, both could open a
  // log and count 40.
  await Promise.all([uploadOfflineInfo(), uploadOfflineInfo()])
  expect([learned(section), await listOffcs('m')]).toEqual([20, []])
})

test('a refusal that names another log sends the time there', async () => {
  await study(20)
  // The log named here is opened directly in the map. The first upload opens another one, is
  // refused and only remembers the named log, which gets the 20 seconds in the second upload.
  next = { errorCode: 40909, studyTempLogId: open(section) }
  await uploadOfflineInfo()
  expect(learned(section)).toBe(0)
  await uploadOfflineInfo()
  expect([learned(section), await listOffcs('m')]).toEqual([20, []])
})

test('study goes out under the member who did it', async () => {
  await study(20)
  signIn('n')
  await study(7, 'n')
  await uploadOfflineInfo()
  expect([learned(section), learned(section, 'n')]).toEqual([0, 7])
  signIn('m')
  const sending = uploadOfflineInfo()
  // Runs before the upload gets past its first await, so the 20 seconds of m must stay behind
  // until m is back.
  signIn('n')
  await sending
  expect([learned(section), learned(section, 'n')]).toEqual([0, 7])
  signIn('m')
  await uploadOfflineInfo()
  expect([learned(section), learned(section, 'n')]).toEqual([20, 7])
})

test('without a network nothing is tried until there is one', async () => {
  await study(3)
  root.isConnectNetwork = false
  const sending = uploadOfflineInfo()
  await new Promise((done) => setTimeout(done, 20))
  // Looks at the logs themselves, because a log opened too early would hold 0 seconds and not show
  // in `learned`.
  expect([...logs.values()].filter((log) => log.section === section)).toEqual([])
  root.isConnectNetwork = true
  await sending
  expect(learned(section)).toBe(3)
})

test('the home asks before it is known who is here', async () => {
  await study(6)
  const { currentUser } = root.global
  // Only the user goes away while `isLogin` stays true, so the login flag alone must not start the
  // upload.
  root.global.currentUser = undefined
  const sending = uploadOfflineInfo()
  await new Promise((done) => setTimeout(done, 20))
  root.global.currentUser = currentUser
  await sending
  expect(learned(section)).toBe(6)
})

test.each([
  ['an answer that got lost', 'lost' as const],
  ['a server in trouble', 503],
])('%s is asked again by itself', async (_, how) => {
  await study(8)
  next = how
  // Must be in place before the upload sets its timer for the next try; `runAllTimers` then fires
  // it without the minute of waiting.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
  await uploadOfflineInfo()
  expect(await listOffcs('m')).toHaveLength(1)
  vi.runAllTimers()
  vi.useRealTimers()
  await vi.waitFor(async () => expect(await listOffcs('m')).toEqual([]))
  expect(learned(section)).toBe(8)
})
