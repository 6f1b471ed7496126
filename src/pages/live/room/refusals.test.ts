/*
 * Checks how a refusal is told: by another page, a box or a toast. Rows with code 20005 differ
 * only in their text, so the wording decides there, and a text that isn't recognised is shown as
 * it came.
 */
import { expect, test, vi } from 'vitest'
import { alertBox, toast } from '@/common/feedback/feedback'
import { openPage } from '@/common/navigation/navigation'
import { tellRefusal } from './refusals'

vi.mock('@/common/feedback/feedback', () => ({ alertBox: vi.fn(), toast: vi.fn() }))
vi.mock('@/common/navigation/navigation', () => ({ currentPage: () => undefined, openPage: vi.fn() }))

test.each([
  [10007, '', openPage, '/activity/live-error/1'],
  [20005, '您已被禁止访问该房间', openPage, '/activity/live-error/1'],
  [20005, 'You have been banned from this room', openPage, '/activity/live-error/1'],
  [
    20005,
    '活动已结束',
    openPage,
    { name: 'activity-live-introduce', params: { id: '7', isOver: true }, query: { type: '6' } },
  ],
  [20005, '活动现场太火爆，已超过人数上限', openPage, '/activity/live-error/2'],
  [20005, '您没有观看权限。', alertBox, expect.anything()],
  [20005, 'something else', toast, 'something else'],
  [1, 'lost', toast, 'lost'],
])('the service says %s "%s"', async (code, text, told, what) => {
  // The mocks are shared by the rows; without this the first call found below could be an earlier
  // row's.
  vi.clearAllMocks()
  await tellRefusal({ code, text }, '7', { type: '6' })
  expect(vi.mocked(told as typeof toast).mock.calls[0]![0]).toEqual(what)
})
