import { beforeEach, expect, test, vi } from 'vitest'
import { showFailure, toast } from '@/common/feedback/feedback'
import { setTransport } from '@/common/request/http'
import { useCollection } from './useCollection'

vi.mock('@/common/feedback/feedback', () => ({ toast: vi.fn(), showFailure: vi.fn() }))

const asked: string[] = []
let refusal = ''
/** What the service has, while its answers get lost. */
let stored = ''
let isLost = false
beforeEach(() => {
  vi.clearAllMocks()
  asked.length = 0
  refusal = stored = ''
  isLost = false
  setTransport(async ({ url, method, body }) => {
    asked.push([method, new URL(url, 'https://a.example').pathname, body].filter(Boolean).join(' '))
    if (isLost) throw new Error('lost')
    if (method === 'GET' && stored) return { status: 200, body: JSON.stringify({ id: stored }) }
    return method === refusal
      ? { status: 422, body: '{"errorCode":1}' }
      : { status: 200, body: method === 'POST' ? '{"id":"c1"}' : '' }
  })
})

test('a thing is collected and taken back; what the service refuses stays as it was', async () => {
  const onDropped = vi.fn()
  const { collectId, toggle } = useCollection({
    businessId: '7',
    kind: 'course',
    describe: (collectName: string) => ({ collectName }),
    onDropped,
  })
  refusal = 'POST'
  await toggle('Safety')
  expect([collectId.value, vi.mocked(showFailure).mock.calls.length, vi.mocked(toast).mock.calls.length]).toEqual([
    '',
    1,
    0,
  ])
  refusal = ''
  await Promise.all([toggle('Safety'), toggle('Safety')])
  expect([collectId.value, vi.mocked(toast).mock.calls.length]).toEqual(['c1', 1])
  refusal = 'DELETE'
  await toggle('Safety')
  expect([collectId.value, onDropped.mock.calls.length]).toEqual(['c1', 0])
  refusal = ''
  await toggle('Safety')
  expect([collectId.value, onDropped.mock.calls.length]).toEqual(['', 1])
  const path = '/api/v1/system/collect'
  const kept = `POST ${path} {"businessId":"7","businessType":1,"collectName":"Safety"}`
  expect(asked).toEqual([`GET ${path}`, kept, kept, `DELETE ${path}/c1`, `DELETE ${path}/c1`])
})

test('a tap before the first answer, or after one that got lost, collects nothing twice', async () => {
  stored = 'c1'
  const { collectId, toggle } = useCollection({ businessId: '7', kind: 'course', describe: () => ({}) })
  await toggle()
  expect([collectId.value, asked.length]).toEqual(['c1', 1])
  isLost = true
  await toggle()
  isLost = false
  stored = ''
  await toggle()
  expect([collectId.value, asked.filter((request) => !request.startsWith('GET')).length]).toEqual(['', 1])
})
