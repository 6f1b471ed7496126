/*
 * Checks that open tasks are asked for once and the number shared until the counts are forgotten.
 */
import { expect, test, vi } from 'vitest'
import { setTransport } from '@/common/request/http'
import { forgetTaskCounts, getTodoTaskCount } from './home.api'

test('one answer on open tasks serves frame and page, until the member has been elsewhere', async () => {
  let recordCount = 2
  const answer = vi.fn(async () => ({ status: 200, body: { recordCount } }))
  setTransport(answer)
  expect(await Promise.all([getTodoTaskCount(), getTodoTaskCount()])).toEqual([2, 2])
  // The server would now say 1, but the answer kept for this visit still serves.
  recordCount = 1
  expect(await getTodoTaskCount()).toBe(2)
  expect(answer).toHaveBeenCalledTimes(1)
  forgetTaskCounts()
  expect(await getTodoTaskCount()).toBe(1)
})
