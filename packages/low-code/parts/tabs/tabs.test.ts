/*
 * Tests two decisions of the tabs without a browser: which tab follows one that vanishes, and
 * which drags count as a swipe.
 */
import { expect, test, vi } from 'vitest'
import { useSwipe } from './useSwipe'
import { nearestTab } from './useTabs'

test('when the open tab goes, the one before it opens, else the first that is left', () => {
  const all = ['1', '2', '3']
  expect([['1', '3'], ['3'], all, []].map((shown) => nearestTab(all, shown, '2'))).toEqual([
    '1',
    '3',
    undefined,
    undefined,
  ])
})

test('a member who scrolls stays in the tab', () => {
  const drag = (isUpright: boolean, x: number, y: number, time = 200) => {
    const swiped = vi.fn()
    const { touchstart, touchend } = useSwipe(swiped, { isUpright })
    // Without a `target` the search for something that scrolls sideways ends at once, so only
    // distance, direction and time decide.
    const event = (timeStamp: number, screenX: number, screenY: number) =>
      ({ timeStamp, touches: [{ screenX, screenY }], changedTouches: [{ screenX, screenY }] }) as unknown as TouchEvent
    touchstart(event(0, 200, 200))
    touchend(event(time, 200 + x, 200 + y))
    return swiped.mock.calls.flat()
  }
  expect([drag(false, -60, 10), drag(false, 60, 0), drag(false, 5, -60), drag(true, 5, -60)]).toEqual([
    [1],
    [-1],
    [],
    [1],
  ])
  // 30 pixels fall short of the 40 that must be exceeded, and 600 ms is over the limit of 500.
  expect([drag(false, -30, 0), drag(false, -60, 0, 600)]).toEqual([[], []])
})
