/*
 * Checks when a configured script may load, and that it loads once. A mock of `loadScript` puts
 * `GS` on `window`, where the loader looks for it.
 */
import { expect, test, vi } from 'vitest'
import { loadScript } from '@/common/platform/pageResources'
import { loadLiveScript } from './liveScripts'

vi.mock('@/common/platform/pageResources', () => ({
  loadScript: vi.fn(() => Promise.resolve(Object.assign(window, { GS: {} }))),
}))

test.each([
  ['without https', { script: 'http://live.example/gs.js', integrity: 'sha384-x' }],
  ['without its digest', { script: 'https://live.example/gs.js' }],
])('a script of another host %s is not run', async (_, gensee) => {
  window.mrlEdition = { liveServices: { gensee } }
  await expect(loadLiveScript('gensee')).rejects.toThrow(/digest/)
  // The refusal has to come before loading starts, not after.
  expect(loadScript).not.toHaveBeenCalled()
})

test('one with both is, once', async () => {
  window.mrlEdition = { liveServices: { gensee: { script: 'https://live.example/gs.js', integrity: 'sha384-x' } } }
  // The second round finds `GS` already on `window` and doesn't ask for the script again.
  for (let again = 0; again < 2; again++) await loadLiveScript('gensee')
  expect(vi.mocked(loadScript).mock.calls).toEqual([
    [{ id: 'live-gensee', src: 'https://live.example/gs.js', integrity: 'sha384-x' }],
  ])
})
