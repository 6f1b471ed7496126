/*
 * Drives the script loader without a network: elements are caught instead of being added to the
 * page, and each test raises their load or error events itself, in the order it needs.
 */
import { flushPromises } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'
import { load, loadScript } from './pageResources'

test('a script is added once, and again after it failed', async () => {
  // The test's document must not fetch; the page's answer is raised by hand.
  const added: HTMLScriptElement[] = []
  vi.spyOn(document.head, 'append').mockImplementation((...nodes) => void added.push(...(nodes as HTMLScriptElement[])))
  const onload = vi.fn()
  const first = loadScript({ id: 'player', src: 'https://example.com/player.js', onload })
  const second = loadScript({ id: 'player', src: 'https://example.com/player.js', onload })
  // One event fails both calls, since the second one waits for the first one's element.
  added[0]!.onerror!('')
  await expect(first).rejects.toThrow('player')
  await expect(second).rejects.toThrow('player')

  const again = loadScript({ id: 'player', src: 'https://example.com/player.js', onload })
  added[1]!.onload!(new Event('load'))
  await again
  // The script is known by now: no third element is made, but this caller's `onload` still runs.
  await loadScript({ id: 'player', src: 'https://example.com/player.js', onload })
  expect(added).toHaveLength(2)
  expect(onload).toHaveBeenCalledTimes(2)
})

test('of several scripts the caller hears once, when the last one is there', async () => {
  const added: HTMLScriptElement[] = []
  vi.spyOn(document.head, 'append').mockImplementation((...nodes) => void added.push(...(nodes as HTMLScriptElement[])))
  const done = vi.fn()
  const all = load('https://example.com/a.js,https://example.com/b.js', done)
  // The second script finishes first, so `done` must not depend on the order.
  added[1]!.onload!(new Event('load'))
  // Lets waiting promise callbacks run; otherwise the next check would pass even if `done` were
  // about to be called.
  await flushPromises()
  expect(done).not.toHaveBeenCalled()
  added[0]!.onload!(new Event('load'))
  await all
  expect(done).toHaveBeenCalledOnce()
})
