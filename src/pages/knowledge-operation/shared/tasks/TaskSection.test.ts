/*
 * Clicks through the buttons of a task as a member and as an outsider. Every click must either
 * lead on, by an `open` event or a page, or end in a toast.
 */
import { mount } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'
import { toast } from '@/common/feedback/feedback'
import { openPage } from '@/common/navigation/navigation'
import type { CommunityTask } from '../knowledge.types'
import TaskSection from './TaskSection.vue'

vi.mock('@/common/feedback/feedback')
// The rest of the navigation module stays real; only `openPage` is replaced.
vi.mock('@/common/navigation/navigation', async (original) => ({ ...(await original<object>()), openPage: vi.fn() }))

test.each([true, false])('tasks are for members (%s); others learn that they have to join first', async (isOpen) => {
  const task = { id: '1', title: 'a', isEnroll: 0, enrollNum: 2, worksNum: 0 } as unknown as CommunityTask
  const section = mount(TaskSection, { props: { task, communityId: '7', isOpen } })
  const [about, members, works, enrol] = section.findAll('button')
  for (const button of [about!, members!, works!]) await button.trigger('click')
  // Outsiders click all four buttons, hence four toasts; members click three, giving two events
  // and one page.
  if (!isOpen) await enrol!.trigger('click')
  expect(section.emitted('open')?.length ?? 0).toBe(isOpen ? 2 : 0)
  expect(vi.mocked(openPage).mock.calls.length).toBe(isOpen ? 1 : 0)
  expect(vi.mocked(toast).mock.calls.length).toBe(isOpen ? 0 : 4)
  // The mocks are shared by both cases: the member's one opened page would otherwise count for the
  // outsider.
  vi.clearAllMocks()
})
