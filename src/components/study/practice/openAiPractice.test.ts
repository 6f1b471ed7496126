/*
 * Checks which page opens for the coach's answer: a named project, a refusal with a code, or a
 * failure without one. Navigation is mocked and the action served here, so no request leaves the
 * test.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { serveActions } from '@/common/dispatch'
import { openPage } from '@/common/navigation/navigation'
import { openAiPractice } from './openAiPractice'

vi.mock('@/common/navigation/navigation', async (original) => ({
  ...(await original<object>()),
  openPage: vi.fn(),
  currentPage: () => 'here',
}))

let answer: () => unknown
beforeEach(() => {
  vi.clearAllMocks()
  // Reads `answer` only when called, so a test can still set it after this hook has run.
  serveActions({ getCoachInfo: async () => ({ getCoachInfo: async () => answer() as never }) })
})
const refuse = (status: number, errorCode?: number) => () => {
  // Without `errorCode` the failure carries no code from the service, and `openAiPractice` throws
  // it on instead of taking it for a "no".
  throw { status, body: { errorCode } }
}

test.each([
  [
    'a project of the coach',
    () => ({ name: '量具' }),
    { name: 'coach-detail', params: { id: 'p' }, query: { type: 6 } },
  ],
  ['none of its own', refuse(422, 30117), { name: 'aigc-task-detail', params: { id: 'p' } }],
])('%s', async (_, given, page) => {
  answer = given
  await openAiPractice('p', 'subject')
  expect(openPage).toHaveBeenCalledWith(page, { replace: false })
})

test('a lost answer says nothing about it: no page opens by guess', async () => {
  answer = refuse(0)
  await expect(openAiPractice('p', 'course')).rejects.toMatchObject({ status: 0 })
  expect(openPage).not.toHaveBeenCalled()
})
