/*
 * Checks that `sendNetstatData` sends and clears only the list stored under the current member's
 * key, and leaves the other member's list alone.
 */
import { expect, test, vi } from 'vitest'
import { root } from '@/common/root'
import { readStored } from '@/common/stored'
import { type ExamNetstatEvent, netstatApi } from '../shared/exam.api'
import { sendNetstatData } from './useExamRules'

vi.mock('../shared/exam.api', () => ({ netstatApi: vi.fn(async () => ({ status: 1 })) }))

test("what happened in somebody else's exam isn't told in the name of the next member on the phone", async () => {
  const event: ExamNetstatEvent = { examId: 'e', examRecordId: 'r', eventTime: 1, type: 0, clientType: 2 }
  // `entries()` gives the index first: ann's event gets `eventTime` 0 and ben's gets 1, so the one
  // expected call must be ben's.
  for (const [eventTime, name] of ['ann', 'ben'].entries())
    localStorage.setItem(`netstats-${name}`, JSON.stringify([{ ...event, eventTime }]))
  root.global.currentUser = { id: 'ben' } as never
  await sendNetstatData()
  expect(vi.mocked(netstatApi).mock.calls).toMatchObject([[{ eventTime: 1 }]])
  expect(['ann', 'ben'].map((name) => readStored(`netstats-${name}`, []).length)).toEqual([1, 0])
})
