import { expect, test, vi } from 'vitest'
import { loadScript } from './pageResources'

test('a script is added once, and again after it failed', async () => {
  // The test's document must not fetch; the page's answer is raised by hand.
  const added: HTMLScriptElement[] = []
  vi.spyOn(document.head, 'append').mockImplementation((...nodes) => void added.push(...(nodes as HTMLScriptElement[])))
  const onload = vi.fn()
  const first = loadScript({ id: 'player', src: 'https://example.com/player.js', onload })
  const second = loadScript({ id: 'player', src: 'https://example.com/player.js', onload })
  added[0]!.onerror!('')
  await expect(first).rejects.toThrow('player')
  await expect(second).rejects.toThrow('player')

  const again = loadScript({ id: 'player', src: 'https://example.com/player.js', onload })
  added[1]!.onload!(new Event('load'))
  await again
  await loadScript({ id: 'player', src: 'https://example.com/player.js', onload })
  expect(added).toHaveLength(2)
  expect(onload).toHaveBeenCalledTimes(2)
})
