/*
 * Tests three small parts of the settings page: emptying the cache, the facts about the edition,
 * and the view that counts up the freed size. Storage is cleared before each test, since the cache
 * is measured by what lies there.
 */
import { mount } from '@vue/test-utils'
import { beforeEach, expect, test, vi } from 'vitest'
import { nextTick } from 'vue'
import { appInformation } from '../appInformation'
import { emptyCache } from './cache'
import ProfileCacheView from './ProfileCacheView.vue'

beforeEach(() => localStorage.clear())

test('only what comes again by itself is thrown away', () => {
  localStorage.setItem('7_cache_profile', 'x'.repeat(10))
  localStorage.setItem('skinPeeler', 'x'.repeat(5))
  localStorage.setItem('token', 'x')
  // Only the values count: 10 + 5 characters. '7_cache_profile' is found by a part of its name,
  // and 'token' stays.
  expect(emptyCache()).toBe(15)
  expect(Object.keys(localStorage)).toEqual(['token'])
  expect(emptyCache()).toBe(0)
})

test('what the edition leaves empty is named', () => {
  window.companyName = 'Starriver'
  expect(appInformation.get('appName')).toBe('Starriver')
  expect(() => appInformation.get('nothing')).toThrow('Key [nothing] is not defined')
})

// A step is a quarter of the size, rounded down: 9 gives 2, hence 2, 4, 6; 2 gives 0 and stays
// there.
test.each([
  [2, ['(0)k', '(0)k', '(0)k']],
  [9, ['(2)k', '(4)k', '(6)k']],
])('%d kB count up in four steps, then the view goes', async (size, steps) => {
  vi.useFakeTimers()
  // Without the stubs the dialog would be moved out of the wrapper, and its leaving would wait for
  // a transition.
  const view = mount(ProfileCacheView, { global: { stubs: { teleport: true, transition: true } } })
  ;(view.vm as unknown as { showSize: (size: number) => void }).showSize(size)
  const shown: string[] = []
  for (let tick = 0; tick < 3; tick++) {
    vi.advanceTimersByTime(1000)
    await nextTick()
    shown.push(view.text().match(/\(.*k/)?.[0] ?? '')
  }
  expect(shown).toEqual(steps)
  vi.advanceTimersByTime(1000)
  await nextTick()
  expect(view.find('svg').exists()).toBe(false)
  vi.advanceTimersByTime(1000)
  await nextTick()
  expect(view.find('[role=dialog]').exists()).toBe(false)
  vi.useRealTimers()
})
