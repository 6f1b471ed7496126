/*
 * Mounts the status view and checks picture, text and retry button for each status, then its
 * handling of markup, the loading mask and the not-found page. It reads shared state, the root
 * object and the system store, which is set anew before each test.
 */
import { mount } from '@vue/test-utils'
import { beforeEach, expect, test, vi } from 'vitest'
import { nextTick } from 'vue'
import { createMemoryHistory, createRouter } from 'vue-router'
import { t } from '@/common/i18n/i18n'
import { root } from '@/common/root'
import { useSysStore } from '@/common/stores/sys/sys.store'
import StatusComponentApp from './StatusComponentApp.vue'

// The real one needs a browser.
vi.mock('@/common/html/xssFilter', () => ({ xssFilter: () => '<u>clean</u>' }))

beforeEach(() => {
  Object.assign(root, { initLoading: true, loaded: false })
  // A mask left up by one test would hide the view in the next.
  useSysStore().UNMASK()
})

const retry = () => undefined

// Columns: status, picture, text and whether a retry button shows. `loadErorr` shares the entry of
// `loadError`, `nodata` has none and falls back to `notDatas`, and the number 404 finds the key
// '404'.
test.each([
  ['loadError', 'empty', 'mrl.1065568', true],
  ['loadErorr', 'empty', 'mrl.1065568', true],
  ['notWifi', 'no-wifi', 'mrl.1065577', true],
  ['noPower', 'no-permission', 'mrl.442849515859480576', false],
  ['nodata', 'empty', 'mrl.113470', false],
  [404, '404', 'mrl.1065835', false],
])('%s', (status, picture, text, canRetry) => {
  // The retry function is passed for every status, so a missing button is due to the status alone.
  const view = mount(StatusComponentApp, { props: { status, loadAgianFn: retry } })
  expect(view.get('img').attributes('src')).toContain(`/engine/images/${picture}.png`)
  expect(view.text()).toContain(t(text))
  expect(view.find('button').exists()).toBe(canRetry)
})

test('markup in a description is shown only as the sanitiser leaves it', async () => {
  const view = mount(StatusComponentApp, { props: { description: '<b>没有课程</b><img src="x" onerror="alert(1)">' } })
  // Before the sanitiser has loaded, the text stands without its tags: the `b` and the `img` are
  // gone, the words remain.
  expect(view.text()).toBe('没有课程')
  await vi.waitFor(() => expect(view.get('.text').element.innerHTML).toBe('<u>clean</u>'))
})

test('it never stands under the loading mask', async () => {
  const view = mount(StatusComponentApp)
  expect(view.find('.app-components-status').exists()).toBe(true)
  // The mask goes up after mounting, so the view must react to it and not just look once.
  useSysStore().MASK()
  await nextTick()
  expect(view.find('.app-components-status').exists()).toBe(false)
})

test('on the not-found page every status says so, unless a text is given', async () => {
  const router = createRouter({
    history: createMemoryHistory(),
    routes: [{ path: '/gone', component: {}, meta: { notFoundPage: true } }],
  })
  await router.push('/gone')
  // Elsewhere `notDatas` would give the text mrl.113470; the route's `notFoundPage` mark turns it
  // into that of 404.
  const view = mount(StatusComponentApp, { props: { status: 'notDatas' }, global: { plugins: [router] } })
  expect(view.text()).toBe(t('mrl.1065835'))
  await view.setProps({ description: '活动已下架' })
  expect(view.text()).toBe('活动已下架')
})
