import { beforeEach, expect, test, vi } from 'vitest'
import { dispatch } from '@/common/dispatch'
import { alertBox, showFailure, toast, toastUntil } from '@/common/feedback/feedback'
import { openPage } from '@/common/navigation/navigation'
import { setTransport } from '@/common/request/http'
import { useSysStore } from '@/common/stores/sys/sys.store'
import { ENDED, HANDLED, openTodo, TO_HANDLE } from './openTodo'

vi.mock('@/common/dispatch', () => {
  const dispatch = vi.fn((..._: unknown[]) => Promise.resolve())
  return { dispatch, actionOf: async (name: string) => dispatch.bind(undefined, name) }
})
vi.mock('@/common/feedback/feedback', async (original) => {
  const { showFailure: tell, ...rest } = await original<typeof import('@/common/feedback/feedback')>()
  return { ...rest, toast: vi.fn(), showFailure: vi.fn(tell), alertBox: vi.fn() }
})
let page = 'tasks'
vi.mock('@/common/navigation/navigation', () => ({ openPage: vi.fn(async () => undefined), currentPage: () => page }))

const answers: Record<string, unknown> = {}
setTransport(async ({ url }) => {
  const body = Object.entries(answers).find(([part]) => url.includes(part))?.[1] ?? []
  return body instanceof Error ? { status: 422, body: { errorCode: 30120 } } : { status: 200, body }
})
beforeEach(() => {
  vi.clearAllMocks()
  toastUntil(' ')()
  Object.assign(answers, {
    'is-archived': { status: '0' },
    'may-mark': { status: '1' },
    'is-open': { status: 1 },
    'approval-exists': true,
    'new/front': [{ id: '7' }],
  })
})
const opened = () => vi.mocked(openPage).mock.lastCall?.[0] ?? vi.mocked(dispatch).mock.lastCall

const approval = { approvalType: 1, approvalOriginType: 'gensee' as const, fromBusinessId: '5' }
const classActivity = { businessId: 'a', ownerId: 'b', startTime: 1, endTime: 2 }
test.each([
  [0, { submitMemberId: '3' }, TO_HANDLE, { path: '/workDetails/null/7', query: { memberId: '3' } }],
  [1, { todoType: 2 }, TO_HANDLE, { name: 'exam-markpaper', params: { id: '7', remark: 1 } }],
  [
    2,
    approval,
    TO_HANDLE,
    { name: 'profile-myApproval-detail', params: { id: '5' }, query: { flag: 'message', type: 2 } },
  ],
  [3, { fromBusinessId: '5' }, TO_HANDLE, '/profile/train/trainees/5/report'],
  [4, {}, TO_HANDLE, '/profile/train/class/7'],
  [5, {}, TO_HANDLE, ['goGenseeInspect', { id: '7', newliveType: 4 }]],
  [5, { fromType: 11, fromBusinessId: '5' }, TO_HANDLE, '/classdetails/5'],
  [8, { classActivity }, TO_HANDLE, ['before_research', { id: 'a', businessId: 'b', start: 1, end: 2 }]],
  [6, {}, TO_HANDLE, { name: 'match-worksDetail', params: { id: '7' }, query: { isJudges: 1 } }],
  [7, {}, TO_HANDLE, { name: 'position-audit', params: { id: '7' } }],
  [9, {}, TO_HANDLE, ['before_exam', { id: '7', toBasic: true }]],
  [10, { taskInstId: '9' }, TO_HANDLE, { name: 'taskWorkflow', query: { taskInstId: '9' } }],
  [11, { extParams: '8' }, TO_HANDLE, { path: '/paasrend/1767136291917479937', query: { formId: '8' } }],
  [
    11,
    { recordInfo: { id: '6' } },
    HANDLED,
    { path: '/activity/talent-test-answer', query: { businessId: '7', status: 1, recordId: '6' } },
  ],
])('a to-do of kind %i with %o opens what it names', async (businessType, more, tab, target) => {
  await openTodo({ businessType, businessId: '7', ...more }, tab)
  expect(opened()).toEqual(target)
})

test.each([
  [{ businessType: 2 }, TO_HANDLE],
  [{ businessType: 2, ...approval, fromType: 14 }, TO_HANDLE],
  [{ businessType: 1 }, HANDLED],
  [{ businessType: 8, classActivity }, ENDED],
  [{ businessType: 8, classActivity: { ...classActivity, startTime: Date.now() + 1e6 } }, TO_HANDLE],
  [{ businessType: 11, accessInfo: { isViewPaper: 0 } }, TO_HANDLE],
  [{ businessType: 11 }, ENDED],
])('%o on tab %i only says why not', async (item, tab) => {
  await openTodo({ businessId: '7', ...item }, tab)
  expect(toast).toHaveBeenCalledOnce()
  expect(opened()).toBeUndefined()
})

test('a paper that is archived, refused or marked by somebody else stays closed', async () => {
  const paper = { businessType: 1, businessId: '7' }
  useSysStore().SYSTEM_SET_SETTING_DATA({ archiverSwitch: 1 } as never)
  answers['is-archived'] = { status: '1' }
  await openTodo(paper, TO_HANDLE)
  expect(alertBox).toHaveBeenCalledOnce()
  answers['is-archived'] = { status: '0' }
  answers['is-open'] = { status: 0 }
  await openTodo(paper, TO_HANDLE)
  expect(toast).toHaveBeenCalledOnce()
  answers['may-mark'] = new Error()
  await openTodo(paper, TO_HANDLE)
  expect(showFailure).toHaveBeenCalledOnce()
  expect(openPage).not.toHaveBeenCalled()
})

test('whoever goes back while it is being asked stays where they are, and hears of no failure', async () => {
  for (const answer of [{ status: 1 }, new Error()]) {
    answers['is-open'] = answer
    const opening = openTodo({ businessType: 1, businessId: '7' }, TO_HANDLE)
    page = 'home'
    await opening
    page = 'tasks'
  }
  expect([vi.mocked(openPage).mock.calls, vi.mocked(toast).mock.calls]).toEqual([[], []])
  expect(document.querySelector('.ui-toast')).toBeNull()
})
