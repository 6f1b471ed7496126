/*
 * Takes a deletion all the way through the mounted list: the row's button opens the swipe cell,
 * the delete button sends the request, and the list is read again from a fake service that keeps
 * its posts in a variable.
 */
import { mount } from '@vue/test-utils'
import { SwipeCell } from 'vant/es/swipe-cell'
import { afterEach, expect, test, vi } from 'vitest'
import { serveActions } from '@/common/dispatch'
import { setTransport } from '@/common/request/http'
import actions from '../../actions'
import AppExpertList from './AppExpertList.vue'

// The confirmation agrees at once, so the deletion goes on without a dialog.
vi.mock('@/common/feedback/feedback', () => ({ toast: vi.fn(), showFailure: vi.fn(), confirmBox: async () => true }))
afterEach(() => setTransport())

test('the button at a row opens what can be done with it; what was deleted leaves the list', async () => {
  // Titles double as ids, so a DELETE address leads back to its post. With auditStatus 0 a post
  // can be deleted without `isManager`.
  let posts = ['Welding', 'Gauging'].map((title) => ({ id: title, title, subjectType: 1, auditStatus: 0 }))
  setTransport(async ({ url, method }) => {
    // A post goes only if the address ends with its own question path; any other address would
    // leave it listed and fail the test.
    if (method === 'DELETE') posts = posts.filter(({ id }) => !url.endsWith(`mix-biz/question/${id}`))
    return { status: 200, body: url.includes('my-content-and-discuss-record') ? { items: posts } : {} }
  })
  serveActions(actions)
  const params = { delete: true }
  const block = mount(AppExpertList, {
    props: {
      params,
      compData: { extraParam: params, compAttr: params, options: { name: 'AppExpertList' } },
      options: { name: 'AppExpertList' },
      preview: false,
    },
  })
  await vi.waitFor(() => expect(block.text()).toContain('Welding'))
  const cell = block.findComponent(SwipeCell)
  await block.get('.row .ui-icon').trigger('click')
  // `emitted` gives undefined for an event that never fired: the tap opened the cell and didn't
  // close it again.
  expect([cell.emitted('open'), cell.emitted('close')]).toEqual([expect.any(Array), undefined])
  await block.get('.actions .delete').trigger('click')
  await vi.waitFor(() => expect(block.text()).not.toContain('Welding'))
  expect(block.text()).toContain('Gauging')
})
