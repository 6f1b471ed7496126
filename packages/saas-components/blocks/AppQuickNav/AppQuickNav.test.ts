/*
 * Mounts the quick navigation with two entries whose counts come from different services, while
 * every other request fails with 500.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { afterEach, expect, test, vi } from 'vitest'
import { setTransport } from '@/common/request/http'
import { useLoginStore } from '@/common/stores/login/login.store'
import AppQuickNav from './AppQuickNav.vue'

afterEach(() => {
  setTransport()
  // The test sets this on the window, which outlives the mounted block, so it has to be removed by
  // hand.
  delete window._version_
})

test('a count that can’t be had empties no other badge', async () => {
  vi.spyOn(console, 'warn').mockImplementation(() => undefined)
  setTransport(async ({ url }) =>
    url.includes('get-task-notice-count')
      ? { status: 200, body: { noticeCount: 3 } }
      : url.includes('todo-task/count')
        ? { status: 200, body: { recordCount: 2 } }
        : { status: 500, body: {} },
  )
  window._version_ = '1'
  useLoginStore().isLogin = true
  const settings = { regionCode: [{ code: 'study-tasks' }, { code: 'todo-tasks' }] }
  const block = mount(AppQuickNav, {
    props: { compData: { extraParam: settings, compAttr: settings, options: { name: 'AppQuickNav' } } },
  })
  await flushPromises()
  await vi.waitFor(() => expect(block.findAll('b').map((badge) => badge.text())).toEqual(['3', '2']))
})
