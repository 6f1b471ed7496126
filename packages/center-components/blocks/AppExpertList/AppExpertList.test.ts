import { mount } from '@vue/test-utils'
import { afterEach, expect, test, vi } from 'vitest'
import { serveActions } from '@/common/dispatch'
import { setTransport } from '@/common/request/http'
import AppExpertList from './AppExpertList.vue'

vi.mock('@/common/feedback/feedback', () => ({ toast: vi.fn(), showFailure: vi.fn(), confirmBox: async () => true }))
afterEach(() => setTransport())

test('what was deleted leaves the list', async () => {
  let posts = ['Welding', 'Gauging'].map((title) => ({ id: title, title, subjectType: 1, auditStatus: 0 }))
  setTransport(async ({ url }) => ({ status: 200, body: url.includes('my-content-and-discuss-record') ? { items: posts } : {} }))
  const deleteSomeOneMessageQuestion = async ({ id }: { id: string }) => { posts = posts.filter((post) => post.id !== id) }
  serveActions({ deleteSomeOneMessageQuestion: async () => ({ deleteSomeOneMessageQuestion }) })
  const params = { delete: true }
  const block = mount(AppExpertList, { props: { params, compData: { extraParam: params, compAttr: params, options: { name: 'AppExpertList' } }, options: { name: 'AppExpertList' }, preview: false } })
  await vi.waitFor(() => expect(block.text()).toContain('Welding'))
  await block.get('.actions .delete').trigger('click')
  await vi.waitFor(() => expect(block.text()).not.toContain('Welding'))
  expect(block.text()).toContain('Gauging')
})
