/*
 * Drives `fetchEvent` through a stubbed `fetch` and checks what its two callbacks receive. `run`
 * sets one answer or rejection, gathers records, failures and the closing mark in one list in the
 * order they come, and returns it once the stream is over. The tests compare that list, or read
 * the arguments the stub was called with. Stub, address, version and sign-in are shared and set
 * before each test.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { useLoginStore } from '@/common/stores/login/login.store'
import { fetchEvent } from './eventStream'

const fetched = vi.fn<typeof fetch>()
const bytes = (text: string) => new TextEncoder().encode(text)

/** Sends the text in small pieces, so that characters and events are cut. */
function streamOf(text: string): Response {
  const all = bytes(text)
  return new Response(
    new ReadableStream({
      start(controller) {
        // Cuts by bytes, not characters. In the first test 好 takes bytes 38 to 40, so the cut at
        // 40 splits it, and the decoder has to hold two bytes over.
        for (let at = 0; at < all.length; at += 5) controller.enqueue(all.slice(at, at + 5))
        controller.close()
      },
    }),
    { status: 200 },
  )
}

async function run(answer: Response | Error, options = {}) {
  const seen: unknown[] = []
  if (answer instanceof Error) fetched.mockRejectedValue(answer)
  else fetched.mockResolvedValue(answer)
  await new Promise<void>((resolve) => {
    fetchEvent({
      url: 'api/v1/ai/chat',
      method: 'POST',
      params: { question: 'A&B', top: 1 },
      ...options,
      // The callbacks follow the spread, so a case may replace the address but not the collecting.
      onMessage: (record) => seen.push(record),
      onErrorOrClose: (failure) => {
        seen.push(failure ?? 'closed')
        // A SyntaxError tells of one unreadable event while the stream goes on; resolving here
        // would return before the later events.
        if (!(failure instanceof SyntaxError)) resolve()
      },
    })
  })
  return seen
}

beforeEach(() => {
  vi.stubGlobal('fetch', fetched)
  fetched.mockReset()
  window._domain_ = 'https://a.example/app/share'
  window._version_ = '12.6.0'
  useLoginStore().USER_SIGNIN({ tokenType: 'Bearer', accessToken: 'secret' })
})

test("events arrive in order, with long ids as text; a broken one doesn't end the stream", async () => {
  const text =
    'data: {"code":200,"data":{"delta":"你好","chatId":1234567890123456789}}\n\ndata: {broken\n\nevent: error\ndata: {"code":7}\n\ndata:\n\n'
  // The id has 19 digits, more than a number can hold exactly. Empty data is read as an empty
  // record.
  expect(await run(streamOf(text))).toEqual([
    { code: 200, data: { delta: '你好', chatId: '1234567890123456789' } },
    expect.any(SyntaxError),
    { code: 7, event: 'error' },
    {},
    'closed',
  ])
})

test.each([
  [
    'a business failure is one message',
    new Response('{"errorCode":40,"message":"no"}', { status: 422 }),
    [{ errorCode: 40, message: 'no', event: 'error', code: 40 }, 'closed'],
  ],
  [
    'any other refusal is a failure, not an empty answer',
    new Response('<html>', { status: 500 }),
    [expect.objectContaining({ status: 500, body: {} })],
  ],
  ['a lost network is a failure', new TypeError('Failed to fetch'), [expect.any(TypeError)]],
])('%s', async (_, answer, seen) => {
  expect(await run(answer)).toEqual(seen)
})

test('token and version go with it, the body as JSON or form fields; a foreign host learns nothing', async () => {
  await run(streamOf(''))
  await run(streamOf(''), { encode: true })
  await run(streamOf(''), { url: 'https://other.example/x' })
  // Calls stand in the order of the three runs; the reset before the test keeps earlier ones out.
  const [json, form, foreign] = fetched.mock.calls.map(([, init]) => init!)
  expect(json).toMatchObject({
    body: '{"question":"A&B","top":1}',
    headers: { Authorization: 'Bearer__secret', Version: '12.6.0' },
  })
  expect(form.body).toBe('question=A%26B&top=1')
  expect(Object.keys(foreign.headers!)).toEqual(['Content-Type'])
})

test('stopping it closes once', async () => {
  fetched.mockImplementation(
    (_, init) =>
      new Promise((_resolve, reject) =>
        init!.signal!.addEventListener('abort', () => reject(new DOMException('stopped', 'AbortError'))),
      ),
  )
  const onErrorOrClose = vi.fn()
  const handle = fetchEvent({ url: 'ai/chat', method: 'POST', onMessage: vi.fn(), onErrorOrClose })
  // Headers and body are awaited before `fetch` is called. An abort before that would come too
  // early for the stub's listener, and its promise would never settle.
  await vi.waitFor(() => expect(fetched).toHaveBeenCalled())
  handle.abort()
  await vi.waitFor(() => expect(onErrorOrClose).toHaveBeenCalled())
  // One call with no argument: the rejection that follows an abort is not passed on as a failure.
  expect(onErrorOrClose.mock.calls).toEqual([[]])
})
