/*
 * Loads the page mode afresh at a chosen address, because it notes once, on loading, whether an
 * entrance page was opened.
 */
import { afterEach, expect, test, vi } from 'vitest'

afterEach(() => void (location.hash = ''))

/** The app as it starts at an address. */
async function startAt(hash: string) {
  // The order matters: forget the old module, set the address, then import.
  vi.resetModules()
  location.hash = hash
  return import('./pageMode')
}

test.each([
  [false, false, true],
  [true, false, false],
  [true, true, true],
])(
  'signed in: %s, with the token of a preview: %s: the mark of a preview counts: %s',
  async (isLogin, isBorrowed, counts) => {
    const { isPreview } = await startAt('#/business-home?authPreview=1')
    // Imported after the reset, so that this is the same store that the fresh module reads.
    const { useLoginStore: login } = await import('@/common/stores/login/login.store')
    login().$patch({ isLogin, isBorrowed })
    expect(isPreview()).toBe(counts)
  },
)

test('the mark of a resource platform counts only where its entrance was opened', async () => {
  const stranger = await startAt('#/home?resourceSide=1')
  expect(stranger.isResourceSide()).toBe(false)
  const platform = await startAt('#/resources-course-index/7?resourceSide=1')
  // Only the address changes here; the module stays loaded and still remembers the entrance.
  location.hash = '#/home?resourceSide=1'
  expect(platform.isResourceSide()).toBe(true)
})
