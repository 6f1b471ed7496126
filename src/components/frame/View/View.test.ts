/*
 * Mounts the page frame with a router in memory and checks what it draws and does: offline view,
 * lost parts, header variants, back arrow, search icon and window title. The network state lives
 * in the shared `root`, so each test begins with it set anew and changes it by hand. Most tests
 * mount through `show`, which keeps the wrapper in `page` for the clean-up.
 */
import { mount, type VueWrapper } from '@vue/test-utils'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { defineAsyncComponent, h, KeepAlive, nextTick } from 'vue'
import { createMemoryHistory, createRouter, type Router } from 'vue-router'
import { setRouter } from '@/common/navigation/navigation'
import { root } from '@/common/root'
import { useSysStore } from '@/common/stores/sys/sys.store'
import ViewKit from './View.vue'

let router: Router
let page: VueWrapper | undefined
const blank = { template: '<i />' }

beforeEach(async () => {
  Object.assign(root, { isConnectNetwork: true, initLoading: true })
  router = createRouter({
    history: createMemoryHistory(),
    routes: [
      { path: '/list', component: blank },
      { path: '/fullSearch/:type', component: blank },
      { path: '/home', name: 'home', component: blank, children: [{ path: 'course', component: blank }] },
    ],
  })
  // The search icon's way has to end in this router, where the test reads the route.
  setRouter(router, () => Promise.resolve())
  await router.push('/list')
})
// The frame is attached to the document's body, and its title and watchers live as long as it
// does: left mounted, it would reach into the next test.
afterEach(() => page?.unmount())

/**
 * Slots given by a test replace the defaults of the same name; the textarea and the video are
 * there to show whether the body was kept, and whether it is silent.
 */
function show(props: Record<string, unknown>, slots: Record<string, string> = {}) {
  page = mount(ViewKit, {
    props: { title: '课程', ...props },
    slots: {
      default: '<textarea /><video />',
      's-left': '<b class="own-left" />',
      's-right': '<b class="own-right" />',
      ...slots,
    },
    global: { plugins: [router] },
    attachTo: document.body,
  })
  return page
}

test('what stands is read and written on without a network', async () => {
  const view = show({})
  // No `netflag` is given, so `isDrawn` decides, and that is true since the page was opened with a
  // network.
  root.isConnectNetwork = false
  await nextTick()
  expect(view.find('.offline').exists()).toBe(false)
  expect(view.get('.page-view').classes()).not.toContain('waiting')
})

test('a page of no use offline hides its body under the offline view, silent, and brings it back unchanged', async () => {
  const view = show({ netflag: false })
  const text = view.get('textarea').element
  const video = view.get('video').element
  const pause = vi.spyOn(video, 'pause')
  text.value = 'half an answer'

  root.isConnectNetwork = false
  await nextTick()
  expect(view.find('.icon-com-wifi-off, .offline img').exists()).toBe(true)
  expect(view.get('.page-view').classes()).toContain('waiting')
  expect(pause).toHaveBeenCalledTimes(1)
  // The watcher on `isOffline` paused once, when the network went; this second pause can only come
  // from `holdMedia`.
  video.dispatchEvent(new Event('play')) // a player that moves on by itself
  expect(pause).toHaveBeenCalledTimes(2)

  await view.get('.offline button').trigger('click')
  expect(view.find('.offline').exists()).toBe(false)
  // The same element, not an equal one: the body was hidden and never drawn anew, or the written
  // text would be gone.
  expect(view.get('textarea').element).toBe(text)
  expect(text.value).toBe('half an answer')
})

test('a page opened offline waits with its body; one that works offline shows it', async () => {
  // Before mounting, because `isDrawn` takes its first value from the network state during setup.
  root.isConnectNetwork = false
  expect(show({}).find('textarea').exists()).toBe(false)
  root.isConnectNetwork = true
  await nextTick()
  expect(page!.find('textarea').exists()).toBe(true)
  // `page` holds one wrapper, and the next `show` overwrites it: the clean-up would no longer
  // reach this one.
  page!.unmount()
  root.isConnectNetwork = false
  const offlinePlayer = show({ netflag: true })
  expect(offlinePlayer.find('textarea').exists()).toBe(true)
  expect(offlinePlayer.find('.offline').exists()).toBe(false)
})

test('a part whose code got lost is told of, and comes at the next try', async () => {
  vi.spyOn(console, 'error').mockImplementation(() => undefined)
  let isLost = true
  // Vue forgets a failed load, so a newly drawn instance calls this loader again and sees the
  // present value of `isLost`.
  const Part = defineAsyncComponent(() =>
    isLost ? Promise.reject(new TypeError('lost')) : Promise.resolve({ template: '<b class="part" />' }),
  )
  page = mount(
    { components: { ViewKit }, render: () => h(ViewKit, { title: '课程' }, () => h(Part)) },
    { global: { plugins: [router] } },
  )
  await vi.waitFor(() => expect(page!.find('.lost').exists()).toBe(true))
  await page.get('.lost button').trigger('click')
  // The loader still fails at this try: `retry` took the message away, and the captured error has
  // to bring it back.
  await vi.waitFor(() => expect(page!.find('.lost').exists()).toBe(true))
  isLost = false
  await page.get('.lost button').trigger('click')
  await vi.waitFor(() => expect(page!.find('.part').exists()).toBe(true))
  expect(page.find('.lost').exists()).toBe(false)
})

// Path, properties, slots, and then the selectors that must or must not be found. A row names only
// those that matter to it; the others go unchecked.
test.each([
  [
    'plain page',
    '/list',
    {},
    {},
    { '#backView': true, '.own-left': false, '.own-right': true, '.icon-com-search': false, '.plain-bar': false },
  ],
  ['own left control', '/list', { leftSlot: true }, {}, { '#backView': false, '.own-left': true }],
  ['list with a search', '/list', { type: 'exam' }, {}, { '.icon-com-search': true, '.own-right': false }],
  [
    'own title bar',
    '/list',
    {},
    { title: '<b class="own-title" />' },
    { '.view-header': false, '.plain-bar #backView': true, '.own-title': true },
  ],
  ['without a header', '/list', { isheaderBool: false }, {}, { '.view-header': false, '.plain-bar': true }],
  ['inside the home frame', '/home/course', {}, {}, { '.view-header': false, '.plain-bar': false, '.new-page': false }],
  [
    'inside the home frame with a header',
    '/home/course',
    { isheaderBool: true },
    {},
    { '.view-header.themeColor-background-color': true },
  ],
])('%s', async (_name, path, props, slots, expected) => {
  // Before mounting too: `useHomeMode` reads the route once. For /home/course two records match,
  // the first named "home", and so the page counts as standing in the home frame.
  await router.push(path)
  const view = show(props, slots)
  expect(Object.fromEntries(Object.keys(expected).map((selector) => [selector, view.find(selector).exists()]))).toEqual(
    expected,
  )
})

test('the back arrow leaves the page unless the page answers itself', async () => {
  const back = vi.spyOn(router, 'back').mockImplementation(() => undefined)
  // The router in memory writes nothing to the window's history, so the entry for a page to go
  // back to is supplied here.
  vi.spyOn(history, 'state', 'get').mockReturnValue({ back: '/home' })
  const view = show({ isStopBack: 'true' })
  await view.get('#backView').trigger('click')
  expect(view.emitted('bindGoBack')).toHaveLength(1)
  expect(back).not.toHaveBeenCalled()
  await view.setProps({ isStopBack: undefined })
  await view.get('#backView').trigger('click')
  expect(back).toHaveBeenCalledOnce()
})

test('the search icon opens the search for this kind of list, named as the page is', async () => {
  await show({ type: 'match', title: '技能大赛' }).get('.icon-com-search').trigger('click')
  await vi.waitFor(() => expect(router.currentRoute.value.path).toBe('/fullSearch/match'))
  // `searchTarget` names this list apart: the kind "match" stays in the path, while its title goes
  // under "competition".
  expect(JSON.parse(String(router.currentRoute.value.query.titleParams))).toEqual({ competition: '技能大赛' })
})

test('the page in front gives the window its title', async () => {
  useSysStore().settingData = { organization: { id: '1', name: '星河制造' } }
  // The effect that writes the title runs after the change, not with it, hence the wait.
  const title = async () => (await nextTick(), document.title)
  // The key makes a frame of its own for each title, and KeepAlive keeps the one that is left: the
  // third step activates the first frame again instead of mounting it.
  const frame = mount(
    {
      components: { ViewKit, KeepAlive },
      props: ['at'],
      template: '<KeepAlive><ViewKit :key="at" :title="at" /></KeepAlive>',
    },
    { props: { at: '课程' }, global: { plugins: [router] } },
  )
  expect(await title()).toBe('课程')
  await frame.setProps({ at: '排行' })
  expect(await title()).toBe('排行')
  await frame.setProps({ at: '课程' })
  expect(await title()).toBe('课程')
  // With the last frame its title leaves the list, and the company's name remains.
  frame.unmount()
  expect(await title()).toBe('星河制造')
})
