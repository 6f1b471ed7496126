/*
 * Checks `useFollowTopic` with a mocked `dispatch`, whose answers decide what the row may show: a
 * double tap sends one request, and the end of a follow counts only once the service confirms it.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { dispatch } from '@/common/dispatch'
import { useLoginStore } from '@/common/stores/login/login.store'
import { useFollowTopic } from './useFollowTopic'

vi.mock('@/common/dispatch', () => ({ dispatch: vi.fn() }))
vi.mock('@/common/feedback/feedback', () => ({ showFailure: vi.fn() }))
const answer = vi.mocked(dispatch)
beforeEach(() => {
  // Takes away both the counted calls and the answer of the test before; the first test counts
  // calls exactly.
  answer.mockReset()
  useLoginStore().isLogin = true
})

test('two quick taps follow a topic once', async () => {
  answer.mockResolvedValue({ id: '9' } as never)
  const { attentionTopic } = useFollowTopic()
  const topic = { id: '1', name: 'lean', dataTotal: 4, followId: '' }
  await Promise.all([attentionTopic(topic), attentionTopic(topic)])
  // One request, the id out of the answer, and a total that goes from 4 to 5; a second run would
  // have ended the follow again or raised the total to 6.
  expect([answer.mock.calls.length, topic.followId, topic.dataTotal]).toEqual([1, '9', 5])
})

// Result 0 leaves follow 9 and total 4 as they were; result 1 empties the follow and lowers the
// total to 3.
test.each([
  ['refused', { result: 0 }, '9', 4],
  ['done', { result: 1 }, '', 3],
])('a follow whose end is %s reads so', async (_, given, followId, dataTotal) => {
  answer.mockResolvedValue(given as never)
  const topic = { id: '1', name: 'lean', dataTotal: 4, followId: '9' }
  await useFollowTopic().attentionTopic(topic)
  expect([topic.followId, topic.dataTotal]).toEqual([followId, dataTotal])
})
