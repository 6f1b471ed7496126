/*
 * Drives the idle timer with a fake clock inside a mounted component, since it registers lifecycle
 * hooks. The rule goes into session storage, where start reads it, and a shared mock counts how
 * often the timer tells.
 */
import { mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { ANTI_IDLE_RULE } from '@/common/session/rules'
import { useHangLessonsTimer } from './useHangLessonsTimer'

const timeout = vi.fn()
let unmount = () => {}
function host(rule: object | string, type?: 'audio') {
  let timer!: ReturnType<typeof useHangLessonsTimer>
  const page = mount({
    template: '<i />',
    setup: () => {
      timer = useHangLessonsTimer({ type, onTimeout: timeout })
    },
  })
  unmount = () => page.unmount()
  // The rules may be loaded after the page.
  sessionStorage.setItem(ANTI_IDLE_RULE, typeof rule === 'string' ? rule : JSON.stringify(rule))
  return timer
}
const MINUTE = 60_000

beforeEach(() => {
  vi.useFakeTimers()
  timeout.mockClear()
})
afterEach(() => {
  unmount()
  vi.useRealTimers()
})

// "2.5" is cut to 2 minutes and a missing time means a limit of 0. "soon" becomes NaN, which no
// elapsed time exceeds, so the timer runs but stays silent.
test.each<[object | string, 'audio' | undefined, number | undefined]>([
  [{ appEnableAuti: '1', appPauseTime: '2.5' }, undefined, 2],
  [{ appEnableAuti: 1, appPauseTime: 1 }, undefined, 1],
  [{ appEnableAuti: 1 }, undefined, 0],
  [{ appEnableAuti: 1, appPauseTime: 1 }, 'audio', undefined],
  [{ appEnableAuti: 1, appPauseTime: 1, appAudio: '1' }, 'audio', 1],
  [{ appEnableAuti: 0, appPauseTime: 1 }, undefined, undefined],
  [{ appEnableAuti: 1, appPauseTime: 'soon' }, undefined, undefined],
  ['{damaged', undefined, undefined],
])('%j with %s tells after %s minutes', (rule, type, minutes) => {
  host(rule, type).start()
  if (minutes === undefined) {
    vi.advanceTimersByTime(10 * MINUTE)
    expect(timeout).not.toHaveBeenCalled()
    return
  }
  // The limit must be exceeded, not just reached, so the first check after it tells, within the
  // added second.
  vi.advanceTimersByTime(minutes * MINUTE)
  expect(timeout).not.toHaveBeenCalled()
  vi.advanceTimersByTime(1000)
  expect(timeout).toHaveBeenCalledTimes(1)
})

test('counts from the last sign of the learner, tells once, and not to a page that has gone', () => {
  const timer = host({ appEnableAuti: 1, appPauseTime: 1 })
  timer.start()
  vi.advanceTimersByTime(40_000)
  // A second start leaves the running timer alone; only the reset moves its beginning, or 80
  // seconds would exceed the minute.
  timer.start()
  timer.reset()
  vi.advanceTimersByTime(40_000)
  expect(timeout).not.toHaveBeenCalled()
  vi.advanceTimersByTime(21_000)
  // After telling, the interval is gone, and a reset doesn't bring it back.
  timer.reset()
  vi.advanceTimersByTime(5 * MINUTE)
  expect(timeout).toHaveBeenCalledTimes(1)
  timer.start()
  unmount()
  vi.advanceTimersByTime(5 * MINUTE)
  expect(timeout).toHaveBeenCalledTimes(1)
})
