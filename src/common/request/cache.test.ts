import { beforeEach, expect, test, vi } from 'vitest'
import { forgetMember } from '@/common/identity/forget'
import { useLoginStore } from '@/common/stores/login/login.store'
import { clearAll } from './cache'
import { http, setTransport, type CacheConfig } from './http'
import type { Answer, Transport } from './transport'

const cacheConfig: CacheConfig = { isCache: true, isStorage: 'mrlStore', isExpires: 5 }
const ask = (options = {}) => http.get<{ items: string[] }>('system/x', { cacheConfig, ...options })

let count = 0
beforeEach(() => {
  window._domain_ = 'https://a.example/app/share'
  vi.useRealTimers()
  clearAll()
  count = 0
  setTransport(async () => ({ status: 200, body: `{"items":["${++count}"]}` }))
})

test('identical requests on their way are one, and everybody may change the own answer', async () => {
  const [first, second] = await Promise.all([ask({ params: { _: 1 } }), ask({ params: { _: 2 } })])
  expect(second).toEqual(first)
  second.items.push('mine')
  expect(await ask()).toEqual({ items: ['1'] })
  expect(count).toBe(1)
})

test('other parameters, body, key or root, or no cache asked for: other requests', async () => {
  await Promise.all([
    ask(),
    ask({ params: { a: 1 } }),
    ask({ cacheConfig: { ...cacheConfig, skey: 'b' } }),
    ask({ baseURL: 'gwapi/v1/' }),
    http.post('system/x', { ids: 1 }, { cacheConfig }),
    http.post('system/x', { ids: 2 }, { cacheConfig }),
    ask({ cacheConfig: { isCache: false } }),
    ask({ cacheConfig: { isCache: false } }),
  ])
  expect(count).toBe(8)
})

test.each(['mrlStore', 'localStorage'] as const)('%s forgets after so many seconds', async (isStorage) => {
  vi.useFakeTimers({ toFake: ['Date'] })
  const options = { cacheConfig: { ...cacheConfig, isStorage } }
  await ask(options)
  vi.setSystemTime(Date.now() + 4900)
  await ask(options)
  expect(count).toBe(1)
  vi.setSystemTime(Date.now() + 200)
  await ask(options)
  expect(count).toBe(2)
})

test.each([
  [
    'a refusal',
    () => Promise.resolve<Answer>({ status: 422, body: '{"errorCode":3}' }),
    { status: 422, body: { errorCode: 3 } },
  ],
  ['a lost network', () => Promise.reject(new Error('timeout')), { status: 0 }],
])('%s reaches all who waited, and is not kept', async (_, answer, failure) => {
  setTransport(answer)
  const both = await Promise.allSettled([ask(), ask()])
  for (const one of both) expect(one).toMatchObject({ status: 'rejected', reason: failure })
  setTransport(async () => ({ status: 200, body: '{"items":[]}' }))
  expect(await ask()).toEqual({ items: [] })
})

test("who leaves the page takes nobody else's answer along", async () => {
  const leaving = new AbortController()
  const transport = vi.fn<Transport>(async () => ({ status: 200, body: '{"items":["again"]}' }))
  transport.mockImplementationOnce(
    ({ signal }) =>
      new Promise((_, reject) => void signal?.addEventListener('abort', () => reject(new Error('aborted')))),
  )
  setTransport(transport)
  const left = ask({ signal: leaving.signal })
  const stayed = ask()
  await vi.waitFor(() => expect(transport).toHaveBeenCalled())
  leaving.abort()
  await expect(left).rejects.toMatchObject({ status: 0 })
  expect(await stayed).toEqual({ items: ['again'] })
})

test.each(['mrlStore', 'localStorage'] as const)(
  'nothing in %s survives a change of member, not even an answer that comes late',
  async (isStorage) => {
    const options = { cacheConfig: { ...cacheConfig, isStorage } }
    const login = useLoginStore()
    login.USER_SIGNIN({ tokenType: 'Bearer', accessToken: 'one' })
    await ask(options)
    const late = ask({ ...options, params: { late: 1 } })
    forgetMember()
    expect(Object.keys(localStorage).filter((key) => key.startsWith('mrlStore'))).toEqual([])
    login.USER_SIGNIN({ tokenType: 'Bearer', accessToken: 'two' })
    await late
    expect(Object.keys(localStorage).filter((key) => key.startsWith('mrlStore'))).toEqual([])
    expect(await ask(options)).toEqual({ items: ['3'] })
    expect(await ask({ ...options, params: { late: 1 } })).toEqual({ items: ['4'] })
  },
)

test('a request that hangs is not joined for good: the next one leaves beside it, and answers for all', async () => {
  vi.useFakeTimers({ toFake: ['Date'] })
  const transport = vi.fn<Transport>(async () => ({ status: 200, body: '{"items":["again"]}' }))
  let breakOff = () => {}
  transport.mockImplementationOnce(() => new Promise((_, reject) => (breakOff = () => reject(new Error('lost')))))
  setTransport(transport)
  const [hanging, joined] = [ask(), ask()]
  await vi.waitFor(() => expect(transport).toHaveBeenCalledTimes(1))
  vi.setSystemTime(Date.now() + 2000)
  const next = ask()
  breakOff()
  await expect(hanging).rejects.toMatchObject({ status: 0 })
  expect([await next, await joined]).toEqual([{ items: ['again'] }, { items: ['again'] }])
  expect(transport).toHaveBeenCalledTimes(2)
})
