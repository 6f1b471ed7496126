/*
 * Mounts the branch page on an in-memory router with a faked transport. One test follows the
 * page's id into the home store's list and out again, the other sends a search over the bus and
 * reads the frame's props. Both start from `openShelf`.
 */
import { shallowMount } from '@vue/test-utils'
import { afterEach, expect, test, vi } from 'vitest'
import { createMemoryHistory, createRouter } from 'vue-router'
import { bus } from '@/common/bus'
import { setRouter } from '@/common/navigation/navigation'
import { setTransport } from '@/common/request/http'
import { useHomeStore } from '@/common/stores/home/home.store'
import '@/common/stores/pinia'
import ViewKit from '@/components/frame/View/View.vue'
import BranchList from './BranchList.vue'

afterEach(() => setTransport())

async function openShelf() {
  vi.spyOn(console, 'warn').mockImplementation(() => undefined)
  const layout = JSON.stringify({ renderList: [{ '0x3-0x3': { name: 'AppNews' } }] })
  // The company's request never settles, so its rules stay pending. One body serves both other
  // reads: `pageRelation` must name `shelf`, the page in the route, or `branchPageOf` returns an
  // empty layout.
  setTransport(({ url }) =>
    url.includes('home-config/company')
      ? new Promise(() => undefined)
      : Promise.resolve({ status: 200, body: { pageRelation: [{ canvasPageConfigId: 'shelf' }], layout } }),
  )
  const router = createRouter({
    history: createMemoryHistory(),
    routes: [{ path: '/branch-list/:branchId/:pageId', name: 'branch-list', component: BranchList }],
  })
  setRouter(router, () => Promise.resolve())
  await router.push('/branch-list/7/shelf?access')
  return shallowMount(BranchList, { global: { plugins: [router] } })
}

test('a guest’s page stands while the company says nothing of its rules, and stays open when they come', async () => {
  const home = useHomeStore()
  const page = await openShelf()
  await vi.waitFor(() => expect(home.enableListPage).toEqual(['shelf']), { timeout: 4000 })
  // Replacing the whole list plays the arrival of the rules; the page has to add itself again,
  // behind their entry.
  home.enableListPage = ['business-home']
  await vi.waitFor(() => expect(home.enableListPage).toEqual(['business-home', 'shelf']))
  // Leaving takes out only the page's own id.
  page.unmount()
  expect(home.enableListPage).toEqual(['business-home'])
})

test('the search looks for courses until a block of the page names something else', async () => {
  const frame = (await openShelf()).findComponent(ViewKit)
  expect(frame.props('type')).toBe('course')
  bus.emit('branch-list-search', { knowledge: '资料' })
  await vi.waitFor(() => expect(frame.props()).toMatchObject({ type: 'all', searchRange: { knowledge: '资料' } }))
})
