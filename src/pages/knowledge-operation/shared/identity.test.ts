/*
 * Takes one store through an unanswered question, a flag set by hand and a fresh question, with
 * API and navigation mocked.
 */
import { expect, test, vi } from 'vitest'
import { getAdentity } from './article.api'
import { askIdentity, bySharer } from './identity'
import { useKnowledgeOperationStore } from './knowledgeOperation.store'

vi.mock('./article.api')
vi.mock('@/common/navigation/navigation')

test('an approval that is told while the identity is asked for holds; a tap waits until it is known', async () => {
  const store = useKnowledgeOperationStore()
  const [sharer, other] = [vi.fn(), vi.fn()]
  vi.mocked(getAdentity).mockResolvedValue({ hasIdentity: false })
  // Not awaited, so the tap below comes before the answer is in.
  void askIdentity()
  await bySharer(sharer, other)
  expect(other).toHaveBeenCalledOnce()
  expect(getAdentity).toHaveBeenCalledOnce()

  const asked = askIdentity()
  // Set between question and answer; the mocked answer itself stays false throughout.
  store.SET_SHARER_FLAG(true)
  await asked
  await bySharer(sharer, other)
  expect(sharer).toHaveBeenCalledOnce()

  // An account may also be taken away.
  await askIdentity()
  expect(store.isSharer).toBe(false)
})
