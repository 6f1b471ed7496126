/*
 * Drives the timer by its exposed methods under a fake clock, and compares the rendered text with
 * the milliseconds and state it reports.
 */
import { mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import CTimer from './CTimer.vue'

beforeEach(() => {
  vi.useFakeTimers()
})
afterEach(() => {
  vi.useRealTimers()
})

const SECOND = 1000
/**
 * The text follows a change only after the next render, so it is awaited first.
 */
const shown = async (timer: ReturnType<typeof mount>) => {
  await timer.vm.$nextTick()
  return timer.get('time').text()
}

test('it counts up, over breaks and past an hour', async () => {
  const timer = mount(CTimer)
  timer.vm.start()
  vi.advanceTimersByTime(10 * SECOND)
  expect(timer.vm.pause()).toBe(10 * SECOND)
  // A minute that passes during the break must not count.
  vi.advanceTimersByTime(60 * SECOND)
  expect(timer.vm.getRest()).toBe(10 * SECOND)
  timer.vm.start()
  // The 10 seconds from before the break are taken off, so the sum is exactly 75 minutes.
  vi.advanceTimersByTime((75 * 60 - 10) * SECOND)
  expect(await shown(timer)).toBe('75:00')
  timer.vm.setTime(90 * SECOND)
  // The second after `setTime` isn't added: 90 seconds stay 01:30.
  vi.advanceTimersByTime(SECOND)
  expect([await shown(timer), timer.vm.state]).toEqual(['01:30', 0])
})

test('it counts down and stays at zero until it is set back', async () => {
  const timer = mount(CTimer, { props: { timeSecond: 5, timeOrderBy: 'desc' } })
  expect(await shown(timer)).toBe('00:05')
  timer.vm.start()
  // Three seconds more than it has, to show that it doesn't go below zero.
  vi.advanceTimersByTime(8 * SECOND)
  expect([await shown(timer), timer.vm.state]).toEqual(['00:00', 3])
  timer.vm.reset()
  expect([await shown(timer), timer.vm.state]).toEqual(['00:05', 0])
  timer.unmount()
  expect(vi.getTimerCount()).toBe(0)
})
