/*
 * Mounts the discussion block inside a small host that provides its home, clicks one button per
 * case and reads where the router ended up. The memory history shows both the address and the
 * state that was handed over with it.
 */
import { mount } from '@vue/test-utils'
import { afterEach, expect, test, vi } from 'vitest'
import { createMemoryHistory, createRouter } from 'vue-router'
import { setRouter } from '@/common/navigation/navigation'
import { setTransport } from '@/common/request/http'
import { useHomeStore } from '@/common/stores/home/home.store'
import { useLoginStore } from '@/common/stores/login/login.store'
import { provideWidgetHome } from '../../base/saasData'
import AppDiscussion from './AppDiscussion.vue'

afterEach(() => setTransport())

const settings = { titleAttr: { show: true } }
const compData = { extraParam: settings, compAttr: settings, options: { name: 'AppDiscussion' } }
const home = { branch: { id: '7', type: 2 }, organization: { id: '1' } }

const items = [{ id: '1', content: 'Night shift' }]
test.each([
  ['.more', items, '/discussion/list'],
  ['li button', items, '/discussion/detail/1'],
  ['.first button', [], '/discussion/publish'],
])(
  '%s leads to the board of the home that it stands on, whichever home was opened last',
  async (button, items, path) => {
    // This home, 5, differs from the provided home, 7, on purpose: if the block took its board
    // from the store, the last expectation would see the wrong id.
    useHomeStore().HOME_SET_SELECT_CONFIG({ id: '5', type: 1 })
    useLoginStore().isLogin = true
    // Only home-front requests get the case's posts; an empty list is what brings up the button
    // for a first post.
    setTransport(async ({ url }) => ({ status: 200, body: url.includes('home-front') ? { items } : {} }))
    const history = createMemoryHistory()
    const router = createRouter({
      history,
      routes: [
        { path: '/:all(.*)', component: {} },
        { path: '/discussion/publish', name: 'discussionPublish', component: {} },
      ],
    })
    setRouter(router, () => Promise.resolve())
    await router.push('/')
    const block = mount(
      {
        components: { AppDiscussion },
        setup: () => (provideWidgetHome(home), { compData }),
        template: '<AppDiscussion :comp-data="compData" />',
      },
      { global: { plugins: [router] } },
    )
    // The button depends on an answer that comes later, so the click has to wait until it is
    // there.
    await vi.waitFor(() => block.get(button))
    await block.get(button).trigger('click')
    await vi.waitFor(() => expect(history.location).toBe(path))
    expect(history.state.params).toMatchObject({ boardHome: home.branch })
  },
)
