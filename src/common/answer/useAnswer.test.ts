/*
 * Runs `useAnswer` on fake timers, so that each answer lands at a chosen millisecond. `start` runs
 * it inside an effect scope made for each test, `server` gives requests with set delays, and
 * `wait` moves the clock and lets promises settle. The document, `root`, the bus and the transport
 * are shared by the tests, so the clean-up first runs the clock on while it is still fake, then
 * stops the scope, and brings back real timers last.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { effectScope, nextTick, ref, type EffectScope } from 'vue'
import { bus } from '../bus'
import { serveActions } from '../dispatch'
import { toast } from '../feedback/feedback'
import { http, setTransport } from '../request/http'
import { root } from '../root'
import { useAnswer } from './useAnswer'

let scope: EffectScope
beforeEach(() => {
  vi.useFakeTimers()
  scope = effectScope()
  root.isConnectNetwork = true
})
afterEach(async () => {
  await wait(3000) // Notices go.
  scope.stop()
  setTransport()
  vi.useRealTimers()
})

const told = () => document.querySelector('.ui-toast')?.textContent
const wait = (ms: number) => vi.advanceTimersByTimeAsync(ms)
/**
 * `useAnswer` ties its watchers and `onScopeDispose` to the running scope; stopping that scope
 * clears its timers. `run` gives undefined on a stopped scope, hence the `!`.
 */
const start: typeof useAnswer = (...given) => scope.run(() => useAnswer(...given))!

/** Each request is answered after its own time: with its number, or with a failure where the time is below 0. */
function server(...times: number[]) {
  let asked = 0
  return () =>
    new Promise<number[]>((resolve, reject) => {
      // The array is filled from left to right, so `asked` has already grown when the time is
      // read: the third call is number 3 and takes `times[2]`. Calls beyond the list are answered
      // after 0 ms.
      const [own, ms] = [++asked, times[asked - 1] ?? 0]
      setTimeout(() => (ms < 0 ? reject({ status: 500, body: {}, data: {} }) : resolve([own])), Math.abs(ms))
    })
}

test('a slow answer looks slow, silence looks like a failure, and a late answer still counts', async () => {
  const { face } = start(server(15_000))
  const faces = [face.value]
  // The looks fall at 1900, 2100, 9900, 10100 and 15100 ms: on both sides of the patience of 2000,
  // on both sides of the ten seconds of silence, and after the answer at 15000.
  for (const ms of [1900, 200, 7800, 200, 5000]) {
    await wait(ms)
    faces.push(face.value)
  }
  expect(faces).toEqual(['loading', 'loading', 'stillLoading', 'stillLoading', 'loadError', 'content'])
})

test('without a network nobody is told that the network is slow', async () => {
  const { face } = start(server(5000))
  root.isConnectNetwork = false
  // Patience has run out by now, which would give `stillLoading`, but `face` looks at the network
  // first.
  await wait(2100)
  expect(face.value).toBe('notWifi')
})

test.each([
  ['without an answer', 0, 'content'],
  ['with a refusal', 500, 'loadError'],
])('what failed %s is asked for again once the network is back, or isn’t', async (_, status, then) => {
  // The next request would succeed in both rows. The watcher on the network only asks again after
  // a failure with status 0, so the 500, which was an answer, keeps its `loadError`.
  let fails = true
  const { face } = start(() => (fails ? Promise.reject({ status, body: {}, data: {} }) : Promise.resolve([1])))
  root.isConnectNetwork = false
  await wait(10)
  fails = false
  root.isConnectNetwork = true
  await wait(10)
  expect(face.value).toBe(then)
})

// Each row ends with the millisecond at which the first success lands and the number of its
// request. The second request leaves at 3000, so [9000, 1000] are in at 9000 and 4000, and number
// 2 is taken.
test.each([
  ['the first answers first', [5000, 4000], 5000, 1],
  ['the second answers first', [9000, 1000], 4000, 2],
  ['the first fails meanwhile', [-4000, 3000], 6000, 2],
  ['the second fails meanwhile', [6000, -1000], 6000, 1],
])('trying again asks beside the request on its way: %s', async (_, times, ms, taken) => {
  const { face, data, load, isLoading } = start(server(...times))
  await wait(3000)
  void load()
  await wait(ms - 3000 - 1)
  // The second `load` started patience afresh at 3000. One millisecond early the face is therefore
  // `loading` at 3999 or 4999 but `stillLoading` at 5999, and the pattern takes both.
  expect([face.value, isLoading.value]).toEqual([expect.stringMatching(/oading$/), true])
  await wait(1)
  expect([face.value, data.value, isLoading.value]).toEqual(['content', [taken], false])
  // What the member may have begun to fill in by now is not replaced.
  await wait(1900)
  expect([data.value, told()]).toEqual([[taken], undefined])
  await wait(9000)
  expect(data.value).toEqual([taken])
})

test('only what has been silent for ten seconds is dropped', async () => {
  const dropped: string[] = []
  const asked = vi.fn()
  setTransport(
    ({ url, signal, onSign }) =>
      new Promise((_, reject) => {
        const name = url.slice(-1)
        asked()
        // A sign every three seconds keeps b from ever being silent for ten.
        if (name === 'b') setInterval(() => onSign?.(), 3000)
        signal?.addEventListener('abort', () => {
          dropped.push(name)
          reject(new Error('dropped'))
        })
      }),
  )
  void http.get('silent/a').catch(() => undefined)
  void http.get('coming/b').catch(() => undefined)
  const { load } = start(() => http.get('late/c'))
  await vi.waitFor(() => expect(asked).toHaveBeenCalledTimes(3))
  await wait(9000)
  void load()
  expect(dropped).toEqual([])
  await wait(2000)
  // `load` drops what is silent before it asks. By now a and the first c have been silent for 11
  // seconds, the second c for only 2, so c is dropped once.
  void load()
  expect(dropped).toEqual(['a', 'c'])
})

test('a new question takes away what stood and what was on its way, also when it fails', async () => {
  const tab = ref(1)
  const { face, data } = start(server(0, 5000, -100, 100), { about: () => [tab.value] })
  await wait(0)
  expect(face.value).toBe('content')
  tab.value = 2
  await nextTick()
  expect([face.value, data.value]).toEqual(['loading', undefined])
  tab.value = 3
  await wait(200)
  expect(face.value).toBe('loadError')
  // Request 2 has answered meanwhile, after its 5000 ms. The change to tab 3 had cleared `out`, so
  // that answer can't cover the failure of request 3.
  await wait(6000)
  expect(face.value).toBe('loadError')
  tab.value = 4
  await wait(100)
  expect(data.value).toEqual([4])
})

test('pages may also empty the data themselves to begin a new question', async () => {
  const { data, load } = start(server(300, 100))
  // Unlike a change of `about`, emptying the data doesn't ask by itself, so `load` has to follow.
  data.value = undefined
  void load()
  await wait(400)
  expect(data.value).toEqual([2])
})

test('a reload that fails leaves what stood, and says so once nothing else is to be read; the newest reload wins', async () => {
  const { face, data, load } = start(server(0, -100, -100, 900, 300))
  await wait(0)
  // While this notice is up the first failed reload isn't told. It has gone by the time the second
  // one fails.
  toast('sent')
  void load()
  await wait(100)
  expect(told()).toBe('sent')
  await wait(2000)
  void load()
  await wait(100)
  expect([face.value, data.value]).toEqual(['content', [1]])
  expect(told()).toBe('加载失败')
  // These are requests 4 and 5, taking 900 and 300 ms. The answer to 5 strikes the older number
  // from `out`, so 4 no longer counts when it comes.
  void load()
  void load()
  await wait(1000)
  expect(data.value).toEqual([5])
})

// `hasNothing` finds the list either in the data itself or under `items`, which makes `{ items: []
// }` empty.
test.each([
  [() => Promise.resolve({ items: [] }), 'notDatas'],
  [() => Promise.reject({ status: 500 }), 'loadError'],
  [() => Promise.reject({ status: 403 }), 'noPower'],
  [() => Promise.reject({ status: 422, body: { errorCode: 1, message: 'It is gone' } }), { refusal: 'It is gone' }],
  [() => Promise.resolve({ items: [1] }), 'content'],
])('%s shows its face', async (ask, shown) => {
  const { face } = start<unknown>(ask)
  await wait(0)
  expect(face.value).toEqual(shown)
})

// `fail` empties the data on status 403 and on codes that `isAuthCode` knows. Error code 1 is
// neither, so [1] stays.
test.each([
  [{ status: 403 }, undefined],
  [{ status: 422, body: { errorCode: 40205 } }, undefined],
  [{ status: 422, body: { errorCode: 1 } }, [1]],
])('a reload that is refused with %j takes away only what the member may no longer see', async (failure, left) => {
  let isRefused = false
  const { data, load } = start(() => (isRefused ? Promise.reject(failure) : Promise.resolve([1])))
  await wait(0)
  isRefused = true
  void load()
  await wait(0)
  expect(data.value).toEqual(left)
})

test('a service that is full takes the place of a page that only opens, never of one that is in use', async () => {
  const waitForRoom = vi.fn<() => Promise<void>>().mockResolvedValue()
  serveActions({ waitForRoom: () => Promise.resolve({ waitForRoom: waitForRoom }) })
  const full = { status: 422, body: { errorCode: 999001 }, data: {} }
  const ask = () => Promise.reject(full)
  location.hash = '#/opens'
  start(ask)
  await wait(10)
  expect(waitForRoom).toHaveBeenCalledTimes(1)
  for (const begin of [() => start(server(0)), () => window.dispatchEvent(new Event('pointerdown'))]) {
    // `endOpening` remembers an address, so each round needs a new one to count as opening again.
    // The two functions differ in length, which gives two addresses.
    location.hash = `#/used/${begin.toString().length}`
    begin()
    await wait(10)
    const { face } = start(ask)
    await wait(10)
    expect(face.value).toBe('loadError')
  }
  expect(waitForRoom).toHaveBeenCalledTimes(1)
})

test('"load again" anywhere on the page asks once for all of it that has failed or says nothing, and for nothing that stands', async () => {
  const asks = [server(-10, 10), server(-10, 10), server(60_000, 10), server(10)].map((ask) => vi.fn(ask))
  const answers = asks.map((ask) => start(ask))
  await wait(11_000)
  // Loading by hand puts this one back to `loading`, which `hasFailed` doesn't count, so the event
  // below doesn't ask a third time. The third answer, silent for 11 seconds, shows `loadError` and
  // is asked again.
  void answers[0]!.load()
  bus.emit('loadAgain')
  await wait(20)
  expect(answers.map(({ face }) => face.value)).toEqual(asks.map(() => 'content'))
  expect(asks.map((ask) => ask.mock.calls.length)).toEqual([2, 2, 2, 1])
})
