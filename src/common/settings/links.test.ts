import { beforeEach, expect, test, vi } from 'vitest'
import { dispatch } from '@/common/dispatch'
import { openPage } from '@/common/navigation/navigation'
import { filterRouterPath } from './links'

vi.mock('@/common/navigation/navigation', () => ({
  openPage: vi.fn(() => Promise.resolve()),
  currentPage: () => 'home',
}))
vi.mock('@/common/dispatch', () => {
  const dispatch = vi.fn((..._: unknown[]) => Promise.resolve())
  return { dispatch, actionOf: async (name: string) => dispatch.bind(undefined, name) }
})

beforeEach(() => {
  vi.clearAllMocks()
  vi.useFakeTimers()
})

const open = async (url: string, callback?: () => void) => {
  const opening = filterRouterPath({ type: 'url', url }, callback)
  await vi.runAllTimersAsync()
  await opening
}

test.each([
  ['/study/course/detail/7', ['validateCourseInfo', { courseId: '7' }]],
  ['/study/course/detail/7?from=/home/1', ['validateCourseInfo', { courseId: '7' }]],
  ['/activity/research/8/0', ['research_activity_access', { researchQuestionaryId: '8' }]],
  ['/artical-detail/9?memberId=1', ['knowledgeOperation/getArticleDetailData', { id: '9' }]],
])('%s goes home first and asks the area that owns the object', async (url, call) => {
  await open(url)
  expect(openPage).toHaveBeenNthCalledWith(1, '/home')
  expect(dispatch).toHaveBeenCalledExactlyOnceWith(...call)
})

test('messages open at once, pages without an owner after home', async () => {
  const callback = vi.fn()
  await open('/message/details/7', callback)
  expect([callback.mock.calls.length, vi.mocked(openPage).mock.calls.length]).toEqual([1, 0])
  await open('/medal-wall/index', callback)
  expect(callback).toHaveBeenCalledTimes(2)
  expect(openPage).toHaveBeenCalledExactlyOnceWith('/home')
})
