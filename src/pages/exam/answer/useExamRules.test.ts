import { expect, test, vi } from 'vitest'
import { root } from '@/common/root'
import { readStored } from '@/common/stored'
import { type ExamNetstatEvent, netstatApi } from '../shared/exam.api'
import { sendNetstatData } from './useExamRules'

vi.mock('../shared/exam.api', () => ({ netstatApi: vi.fn(async () => ({ status: 1 })) }))

test("what happened in somebody else's exam isn't told in the name of the next member on the phone", async () => {
  const event: ExamNetstatEvent = { examId: 'e', examRecordId: 'r', eventTime: 1, type: 0, clientType: 2 }
  const [anns, bens] = ['ann', 'ben'].map((memberId, eventTime) => ({ ...event, eventTime, memberId }))
  localStorage.setItem('netstats', JSON.stringify([anns, bens]))
  root.global.currentUser = { id: 'ben' } as never
  await sendNetstatData()
  expect(vi.mocked(netstatApi).mock.calls).toEqual([[{ ...event, eventTime: 1 }]])
  expect(readStored('netstats', [])).toEqual([anns])
})
