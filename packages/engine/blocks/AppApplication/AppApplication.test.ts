/*
 * Mounts the application block with a router in memory and checks which texts it draws for given
 * settings and whether a tap is passed on. draw builds the block and hands back the toLink spy
 * next to it. The mocked guest check reads a shared flag, which is reset before each test and may
 * be flipped while a block is mounted.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { beforeEach, expect, test, vi } from 'vitest'
import { createMemoryHistory, createRouter } from 'vue-router'
import { useLoginStore } from '@/common/stores/login/login.store'
import AppApplication from './AppApplication.vue'
import type { ApplicationBlockSettings } from './application.types'

/**
 * vi.mock is moved above the imports, so the object its factory reads has to be hoisted as well.
 */
const browse = vi.hoisted(() => ({ isStopped: false }))
vi.mock('@/common/guests/guests', () => ({ browseDetailApp: () => browse.isStopped }))
beforeEach(() => {
  useLoginStore().isLogin = true
  browse.isStopped = false
})

const applist = [
  { key: 'into-apply-live', i18nKey: 'mrl.app.center.application.into.apply-live', name: 'Apply' },
  { key: 'my-matchs', name: 'Contests', isImg: true, iconImage: '/engine/images/a.png' },
]
/**
 * The settings of a test are spread after the sample list, so a test may bring its own applist.
 */
async function draw(params: ApplicationBlockSettings) {
  const router = createRouter({
    history: createMemoryHistory(),
    routes: [{ path: '/', component: { render: () => null } }],
  })
  await router.push('/')
  const toLink = vi.fn()
  const block = mount(AppApplication, {
    props: {
      params: { applist, ...params },
      compData: { extraParam: params, compAttr: params, options: { name: 'AppApplication' } },
      options: { name: 'AppApplication' },
      preview: false,
      toLink,
    },
    global: { plugins: [router] },
  })
  await flushPromises()
  return { block, toLink }
}

// Buttons without text are dropped before comparing, so style 1 without appNameShow gives an empty
// list although its buttons may be there. Style 3 names its applications without that switch, and
// style 4 draws not even the heading, despite nameShow.
test.each([
  [{ style: '1', nameShow: true, name: 'Apps', appNameShow: true }, ['h2', 'Apply', 'Contests']],
  [{ style: '1', name: 'Apps' }, []],
  [{ style: '3', name: 'Apps' }, ['Apply', 'Contests']],
  [{ style: '4', nameShow: true, name: 'Apps' }, []],
])('the settings %o show %o', async (settings, shown) => {
  const { block } = await draw(settings)
  expect([
    ...(block.find('h2').exists() ? ['h2'] : []),
    ...block
      .findAll('button')
      .map((button) => button.text())
      .filter(Boolean),
  ]).toEqual(shown)
})

// The same button is tapped twice and only the flag changes in between. The stopped tap comes
// first because the spy is not cleared: after a successful tap the check for no call could not
// hold.
test('a tap opens the application, but for a guest', async () => {
  const { block, toLink } = await draw({ style: '1' })
  browse.isStopped = true
  await block.findAll('button')[1]!.trigger('click')
  expect(toLink).not.toHaveBeenCalled()
  browse.isStopped = false
  await block.findAll('button')[1]!.trigger('click')
  expect(toLink).toHaveBeenCalledWith(expect.objectContaining({ key: 'my-matchs' }))
})
