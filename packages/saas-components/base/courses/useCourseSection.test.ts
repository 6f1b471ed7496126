/*
 * Runs `useCourseSection` in the setup of a small mounted component, with a router and a signed-in
 * member, and taps one course twice at once. One opening, one view report and one added visit must
 * come of it.
 */
import { mount } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'
import { createMemoryHistory, createRouter } from 'vue-router'
import { serveActions } from '@/common/dispatch'
import { setRouter } from '@/common/navigation/navigation'
import { basePointNetRequest } from '@/common/reports/reports'
import { useLoginStore } from '@/common/stores/login/login.store'
import { useCourseSection } from './useCourseSection'

vi.mock('@/common/reports/reports', () => ({ basePointNetRequest: vi.fn() }))

test('a double tap opens a course once, and counts as one view', async () => {
  const router = createRouter({ history: createMemoryHistory(), routes: [{ path: '/', component: {} }] })
  setRouter(router, () => Promise.resolve())
  useLoginStore().isLogin = true
  // The action is served by a mock, so its calls tell how often a course was really opened.
  const validateCourseInfo = vi.fn(() => Promise.resolve())
  serveActions({ validateCourseInfo: async () => ({ validateCourseInfo: validateCourseInfo as never }) })
  let section: ReturnType<typeof useCourseSection>
  mount(
    {
      setup: () => {
        section = useCourseSection()
      },
      template: '<i />',
    },
    { global: { plugins: [router] } },
  )
  const course = { id: '7', name: 'lean', businessType: 0, visits: 3 }
  // Both calls start before either has settled, so the second meets the first still under way.
  // Awaited one after the other, they would be two honest taps.
  await Promise.all([section!.routerGo(course), section!.routerGo(course)])
  // Visits go from 3 to 4; a 5 would mean that the second tap had run as well.
  expect(course.visits).toBe(4)
  expect([validateCourseInfo, vi.mocked(basePointNetRequest)].map(({ mock }) => mock.calls.length)).toEqual([1, 1])
})
