/*
 * Checks what `openTask` opens for each kind of task, with dispatch, navigation and messages
 * mocked and a transport that answers by address. `openThing` isn't mocked, so the expected calls
 * include what it makes of a task. The tests share `usesNewPlans`, which the last one switches
 * off, so their order matters.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { dispatch } from '@/common/dispatch'
import { toast } from '@/common/feedback/feedback'
import { openPage } from '@/common/navigation/navigation'
import { setTransport } from '@/common/request/http'
import { openTask } from './openTask'

// Vitest lifts `vi.mock` above the imports, so the mock is created inside the factory. `actionOf`
// hands out the same mock with the name bound, so both ways of calling an action are recorded
// alike.
vi.mock('@/common/dispatch', () => {
  // The page id is made from the key: 'hourCreditDetail' gives the 'hourCreditDetailPage' expected
  // for kind 17.
  const dispatch = vi.fn(async (name: string, key?: string) => (name === 'getPaasPageId' ? `${key}Page` : undefined))
  return { dispatch, actionOf: async (name: string) => dispatch.bind(undefined, name) }
})
// `showFailure` is silent here, so an error inside `openTask` shows up only through the calls that
// are missing.
vi.mock('@/common/feedback/feedback', () => ({ toast: vi.fn(), showFailure: vi.fn() }))
vi.mock('@/common/navigation/navigation', () => ({
  openPage: vi.fn(async () => undefined),
  currentPage: () => 'tasks',
}))

let usesNewPlans = true
// The last branch serves the assessment of kind 9, whose ids and times reappear in its expected
// call. The flag is read per request, so a test can change it.
setTransport(async ({ url }) => ({
  status: 200,
  body: url.includes('get-info-by-ids')
    ? [{ ojtId: '4', ojtType: 2, ojtName: 'B' }]
    : url.includes('ojt-info')
      ? usesNewPlans
      : [{ id: '7', classActivity: { businessId: 'a', ownerId: 'b', startTime: 1, endTime: 2 } }],
}))
beforeEach(() => vi.clearAllMocks())

/**
 * A name with characters that have a meaning in an address; the query is expected to carry it
 * unencoded.
 */
const ojtInfo = { ojtId: '3', ojtType: 1, ojtName: 'R&D #1' }
// An array stands for the last dispatched action with its arguments, a text or an object for the
// first argument of `openPage`.
test.each([
  [1, ['validateCourseInfo', { courseId: '7' }]],
  [2, { path: '/study/subject/detail/7', query: {} }],
  [3, ['before_exam', { id: '7' }]],
  [4, ['research_activity_access', { researchQuestionaryId: '7' }]],
  [5, '/classdetails/7'],
  [6, ['goGenseeInspect', { id: '7', newliveType: 6 }]],
  [7, ['before_exam', { id: '7' }]],
  [8, { name: 'directorLearningPackageDetail', query: { id: '7', type: 2 } }],
  [9, ['before_research', { id: 'a', businessId: 'b', start: 1, end: 2 }]],
  [12, ['goGenseeInspect', { id: '7', newliveType: 12 }]],
  [13, { name: 'directorLearningPackageDetail', query: { id: '7', type: 2 } }],
  [
    15,
    { path: '/paasrend/1570296840219344897', query: { planId: '3', ojtType: 1, ojtName: 'R&D #1', fromOjtList: 0 } },
  ],
  [16, '/branch-post-learning-detail/7'],
  [17, { path: '/paasrend/hourCreditDetailPage', query: { formId: '7' } }],
  [18, '/classdetails/7'],
  [20, '/profile/talent/group-study-detail/7/A%20%26%20B'],
])('a task of kind %i opens what it names', async (businessType, opened) => {
  await openTask({ id: '1', businessId: '7', businessType, name: 'A & B', status: 1, ojtInfo })
  expect(Array.isArray(opened) ? vi.mocked(dispatch).mock.lastCall : vi.mocked(openPage).mock.lastCall?.[0]).toEqual(
    opened,
  )
})

// With no `ojtInfo`, plan '4' comes from the transport instead of the '3' used above.
test('a plan that the task does not bring along is asked for', async () => {
  await openTask({ id: '1', businessId: '7', businessType: 15, name: '', status: 1 })
  expect(vi.mocked(openPage).mock.lastCall?.[0]).toMatchObject({ query: { planId: '4', ojtType: 2, ojtName: 'B' } })
})

test('a plan of a company without the newer pages; kinds and states that open nothing', async () => {
  usesNewPlans = false
  await openTask({ id: '1', businessId: '7', businessType: 15, name: 'R&D #1', status: 1 })
  expect(openPage).toHaveBeenCalledWith({ path: '/paasrend/ojtDetailPage', query: { formId: '7', name: 'R&D #1' } })
  vi.clearAllMocks()
  // Four tasks but three messages: 14 and the two states of 9 explain themselves, while 11 has no
  // opener and passes in silence.
  for (const [businessType, status] of [
    [14, 1],
    [9, 2],
    [9, 4],
    [11, 1],
  ])
    await openTask({ id: '1', businessId: '7', businessType: businessType!, name: '', status: status! })
  expect(toast).toHaveBeenCalledTimes(3)
  expect([vi.mocked(openPage).mock.calls, vi.mocked(dispatch).mock.calls]).toEqual([[], []])
})
