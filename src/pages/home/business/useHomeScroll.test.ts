/*
 * Checks which medium `scrollEnd` starts, using fake boxes and players.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'
import { useHomeScroll } from './useHomeScroll'

test('the first video on the screen begins, unless another one there plays', async () => {
  // The boxes span 100 to 290 and 300 to 490. A top of exactly 100 still counts as on the screen,
  // so the first qualifies.
  const [first, second] = [100, 300].map((top) => {
    const box = document.body.appendChild(document.createElement('div'))
    box.getBoundingClientRect = () => ({ top, height: 190, bottom: top + 190 }) as DOMRect
    const player = { play: vi.fn(), pause: vi.fn() }
    return Object.assign(box.appendChild(document.createElement('video')), { player })
  })
  let scrollEnd = () => undefined as void
  mount({ setup: () => ((scrollEnd = useHomeScroll().scrollEnd), () => null) })
  scrollEnd()
  await flushPromises()
  expect(first!.player.play).toHaveBeenCalledOnce()
  // A medium that already plays is preferred over the first, whose count therefore stays at one.
  Object.defineProperty(second, 'paused', { value: false })
  scrollEnd()
  await flushPromises()
  expect(first!.player.play).toHaveBeenCalledOnce()
})
