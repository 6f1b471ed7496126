/*
 * Checks that enterPaper opens the paper while the member stays on the page, and rejects without
 * opening it once the page has changed during the code check.
 */
import { expect, test, vi } from 'vitest'
import { openPage } from '@/common/navigation/navigation'
import { enterPaper } from './enterPaper'
import { STATE } from './examState'

let page = 'the exam'
vi.mock('@/common/navigation/navigation', async (original) => ({
  ...(await original<object>()),
  openPage: vi.fn(),
  currentPage: () => page,
}))
vi.mock('../shared/exam.api', () => ({ checkExamCode: vi.fn() }))

test('who goes back while the service still thinks about it begins no attempt', async () => {
  const exam = { id: 'e', name: '', isSetPersonalCode: true }
  await enterPaper(exam, STATE.open)
  expect(openPage).toHaveBeenCalledOnce()
  // Not awaited yet: the page has to change between the request and its answer.
  const entering = enterPaper(exam, STATE.open)
  page = 'the list'
  await expect(entering).rejects.toThrow()
  expect(openPage).toHaveBeenCalledOnce()
})
