import { beforeEach, expect, test, vi } from 'vitest'
import { showFailure, toast } from '@/common/feedback/feedback'
import { setTransport } from '@/common/request/http'
import { useCollection } from './useCollection'

vi.mock('@/common/feedback/feedback', () => ({ toast: vi.fn(), showFailure: vi.fn() }))

const asked: string[] = []
let refusal = ''
beforeEach(() => {
  vi.clearAllMocks()
  asked.length = 0
  refusal = ''
  setTransport(async ({ url, method, body }) => {
    asked.push([method, new URL(url, 'https://a.example').pathname, body].filter(Boolean).join(' '))
    return method === refusal ? { status: 422, body: '{"errorCode":1}' } : { status: 200, body: method === 'POST' ? '{"id":"c1"}' : '' }
  })
})

test('a thing is collected and taken back; what the service refuses stays as it was', async () => {
  const onDropped = vi.fn()
  const { collectId, toggle } = useCollection({ businessId: '7', kind: 'course', describe: (collectName: string) => ({ collectName }), onDropped })
  refusal = 'POST'
  await toggle('Safety')
  expect([collectId.value, vi.mocked(showFailure).mock.calls.length, vi.mocked(toast).mock.calls.length]).toEqual(['', 1, 0])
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
