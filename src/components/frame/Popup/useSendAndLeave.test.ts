import { mount } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'
import { defineComponent } from 'vue'
import { useSysStore } from '@/common/stores/sys/sys.store'
import { useSendAndLeave } from './useSendAndLeave'

const left = vi.hoisted(() => vi.fn())
vi.mock('@/common/navigation/navigation', async (original) => ({ ...(await original<object>()), leavePage: left }))

const home = { name: 'home' }
const lost = () => Promise.reject(Object.assign(new Error('lost'), { status: 0 }))
test.each([
  ['done', async () => true, false, [[undefined]]],
  ['done, with a page to go on to', async () => home, false, [[home]]],
  ['not done', async () => undefined, false, []],
  ['lost', lost, false, []],
  ['done after the member went back', async () => true, true, []],
])('the page goes once it is %s: %#', async (_what, send, isGone, ways) => {
  left.mockClear()
  let submit = () => Promise.resolve()
  const page = mount(defineComponent({ setup: () => void ({ submit } = useSendAndLeave(send)), render: () => null }))
  const sent = submit()
  expect(useSysStore().loading).toBe(true)
  if (isGone) page.unmount()
  await sent
  expect(left.mock.calls).toEqual(ways)
  expect(useSysStore().loading).toBe(false)
  if (send === lost) expect(document.querySelector('.ui-toast')?.textContent).toBeTruthy()
})
