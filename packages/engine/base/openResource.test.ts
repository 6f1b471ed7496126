/*
 * Checks that `openResource` sends a subject of type 3 to the outside activity's action, with only
 * id, address and name.
 */
import { expect, test, vi } from 'vitest'
import { serveActions } from '@/common/dispatch'
import { openResource } from './openResource'

// Were this true, `openResource` would return before it opens anything.
vi.mock('@/common/guests/guests', () => ({ browseDetailApp: () => false }))
vi.mock('@/common/navigation/navigation', () => ({ currentPage: () => 'home' }))

// Stored pages hold the type as number or as text.
test.each([3, '3'])('a subject of another site opens there, its type stored as %j', async (subjectType) => {
  const gotoEexternalActivity = vi.fn(async () => undefined)
  serveActions({ gotoEexternalActivity: async () => ({ gotoEexternalActivity }) })
  await openResource({ id: '7', resourceType: '2', subjectType, url: 'https://a.example', name: 'Lean' }, '1')
  expect(gotoEexternalActivity).toHaveBeenCalledWith({ id: '7', url: 'https://a.example', name: 'Lean' })
})
