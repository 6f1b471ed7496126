/*
 * Runs the study socket, the rules that open it and the count-down against a fake socket library.
 * Each fake socket is kept in a list, so a test can deliver messages through its listener and see
 * whether it is still open. The rules come through a replaced transport and the member from local
 * storage, while native calls are only recorded.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { setTransport } from '@/common/request/http'
import { useLoginStore } from '@/common/stores/login/login.store'
import { showBox } from '@/components/frame/Popup/showBox'
import { connectStudySocket, outterCourseAntiBrushing, showCountDown } from './oneClientRule'
import { socketIo } from './studySocket'

interface FakeSocket {
  address: string
  options: object
  tell?: (message: { type: number }) => void
  disconnect: () => void
  isOpen: boolean
}
/**
 * Mock factories are lifted above the imports, so whatever they use has to be hoisted with them.
 */
const sockets = vi.hoisted(() => [] as FakeSocket[])
vi.mock('socket.io-client', () => ({
  io: (address: string, options: object) => {
    const socket: FakeSocket & { on?: unknown } = {
      address,
      options,
      isOpen: true,
      disconnect: () => (socket.isOpen = false),
    }
    // Keeps the listener whatever the event is called; calling tell then plays the part of the
    // server.
    socket.on = (_: string, tell: FakeSocket['tell']) => (socket.tell = tell)
    sockets.push(socket)
    return socket
  },
}))
const nativeCalls = vi.hoisted(() => vi.fn(async (..._args: unknown[]) => undefined))
vi.mock('@/common/dispatch', async (original) => ({
  ...(await original<object>()),
  // Boxes are really shown, because the count-down is read from the document; other dispatches end
  // in the recorder.
  dispatch: (name: string, ...args: never[]) =>
    name === 'showBox' ? showBox(...(args as unknown as Parameters<typeof showBox>)) : nativeCalls(name, ...args),
}))

vi.mock('@/common/platform/container', async (original) => ({
  ...(await original<object>()),
  // Makes leaving a page take the branch that calls the native side.
  hasContainer: () => true,
}))

const callbacks = { multipleClientStudy: vi.fn(), otherClientStudy: vi.fn(), studyCountOver: vi.fn() }
/**
 * Each rule's value is itself JSON text, as the rule reader parses it once more.
 */
const rules = (values: Record<string, unknown>) =>
  setTransport(async () => ({
    status: 200,
    body: Object.fromEntries(Object.entries(values).map(([key, value]) => [key, { value: JSON.stringify(value) }])),
  }))
const last = () => sockets[sockets.length - 1]

// The cached member needs an organization id, since connectStudySocket returns early without one.
beforeEach(() => {
  sockets.length = 0
  window._domain_ = 'https://learn.example.com/app/'
  useLoginStore().authorization = 'Bearer__a__b='
  localStorage.setItem(
    'localStorage_cache_user_data',
    JSON.stringify({ currentUser: { id: '1', organization: { id: '2' } } }),
  )
  for (const callback of Object.values(callbacks)) callback.mockClear()
})
afterEach(() => {
  // The socket belongs to the module, so one left open would carry over into the next test.
  socketIo.disconnect()
  vi.useRealTimers()
})

test('each message has its callback, until the socket is closed or replaced', async () => {
  await socketIo.connect({ auth: 'Bearer__a__b=' }, callbacks)
  const { address, options, tell } = last()
  // Only the prefix is cut off; the second double underscore stays, and "=" is encoded as %3D.
  expect(address).toBe('https://learn.example.com/course-study?token=a__b%3D')
  expect(options).toEqual({ transports: ['websocket'], path: '/api/v1/ws', forceNew: true })
  // 1005 has no entry in the message table and must be ignored, so three callbacks run once each.
  for (const type of [1002, 1003, 1004, 1005]) tell!({ type })
  for (const callback of Object.values(callbacks)) expect(callback).toHaveBeenCalledTimes(1)
  await socketIo.connect({ auth: 'c' }, callbacks)
  // This listener belongs to the replaced socket, which is no longer the current one, so the count
  // stays at 1.
  tell!({ type: 1002 })
  expect(callbacks.multipleClientStudy).toHaveBeenCalledTimes(1)
  expect(sockets.map(({ isOpen }) => isOpen)).toEqual([false, true])
})

test('a page that is left while the library loads opens no socket', async () => {
  const connecting = socketIo.connect({ auth: 'a' }, callbacks)
  // Falls while connect awaits the library; the changed turn makes it return before opening
  // anything.
  socketIo.disconnect()
  await connecting
  const asking = connectStudySocket(callbacks)
  socketIo.disconnect()
  await asking
  expect(sockets).toHaveLength(0)
})

const unique = (enableUnique: unknown) => ({ ANTI_BRUSH_COURSE_MECHANISM: { enableUnique } })
const limit = (courseDetailMaxNumber: unknown) => ({ ONLINE_USER_NUMBER_CONTROL: { courseDetailMaxNumber } })
// The two flags are the outcomes without and with zeroCounts. A limit of 0 counts only with it,
// while null and "abc" are no numbers and never count.
test.each([
  [unique('1'), true, true],
  [{ ...unique(0), ...limit(0) }, false, true],
  [limit('abc'), false, false],
  [limit(null), false, false],
  [limit('20'), true, true],
  [{}, false, false],
])('the rules %j open a socket: %s, on the course page %s', async (values, opens, opensOnCoursePage) => {
  rules(values)
  await connectStudySocket(callbacks)
  expect(sockets.length > 0).toBe(opens)
  // Emptied so that the second attempt is judged by its own socket alone.
  sockets.length = 0
  await connectStudySocket(callbacks, true)
  expect(sockets.length > 0).toBe(opensOnCoursePage)
})

test('several devices end the study here, and so does the count-down', async () => {
  rules(unique(1))
  const host = { count: 0 }
  await outterCourseAntiBrushing(host)
  last().tell!({ type: 1002 })
  expect(nativeCalls).toHaveBeenCalledWith('callHandler', 'colseNativePage')
  expect(last().isOpen).toBe(false)
  // The toast follows half a second after leaving, and real timers still run here.
  await vi.waitFor(() => expect(document.querySelector('[role=status]')?.textContent).toBeTruthy())

  await outterCourseAntiBrushing(host)
  vi.useFakeTimers()
  nativeCalls.mockClear()
  last().tell!({ type: 1004 })
  await vi.dynamicImportSettled()
  const shown = () => document.querySelector('.box-count')?.textContent
  // Three ticks take the count from 5 to 2.
  await vi.advanceTimersByTimeAsync(3000)
  expect([shown(), host.count]).toEqual(['2s', 2])
  // At 5.9 seconds the count has been 0 since the fifth tick, but only the sixth, at 6 seconds,
  // ends the wait and lets the page leave.
  await vi.advanceTimersByTimeAsync(2900)
  expect([shown(), last().isOpen]).toEqual(['0s', true])
  await vi.advanceTimersByTimeAsync(600)
  expect([host.count, last().isOpen]).toEqual([5, false])
  expect(nativeCalls).toHaveBeenCalledTimes(1)
})

test('the count-down ends with the page', async () => {
  vi.useFakeTimers()
  const counting = showCountDown({ count: 5 })
  await vi.dynamicImportSettled()
  await vi.advanceTimersByTimeAsync(1500)
  socketIo.disconnect()
  // The tick due at 2 seconds finds the socket closed at 1.5 and settles the count-down with
  // false.
  await vi.advanceTimersByTimeAsync(1000)
  expect(await counting).toBe(false)
})
