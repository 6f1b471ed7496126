/*
 * Runs the guard in a real router over a memory history and checks which page stands, and at which
 * address, once a navigation has failed, been refused or been overtaken. Each test builds a router
 * of its own, installs the guard before the first navigation and, where it matters, steers the
 * moment at which code, routes or rules arrive. The browser's own `history.state`, the session
 * storage, `window` and `failedPage` are shared by the tests, so what one leaves there reaches the
 * next.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { ref } from 'vue'
import { createMemoryHistory, createRouter, type RouterHistory } from 'vue-router'
import { serveActions } from '@/common/dispatch'
import { toast } from '@/common/feedback/feedback'
import { useBackToClose } from '@/common/navigation/backToClose'
import { openPage, setRouter } from '@/common/navigation/navigation'
import { failedPage, installGuard } from './guard'

vi.mock('@/common/feedback/feedback', async (original) => ({ ...(await original<object>()), toast: vi.fn() }))
// The guard logs each loading error, which would fill the output; the calls of `toast` are counted
// anew for each test.
beforeEach(() => {
  vi.spyOn(console, 'error').mockImplementation(() => undefined)
  vi.mocked(toast).mockClear()
})

const meta = { auth: false }
/**
 * A function, so the router loads it during the navigation: only then can loading fail or take its
 * time.
 */
const page = () => Promise.resolve({ default: { render: () => null } })

/** A step of the member and an answer never come in one and the same moment. */
const turn = () => new Promise((done) => setTimeout(done))

/** The browser's history, in which a link in a text changes the address before the router hears of it. */
function makeHistory() {
  const history = createMemoryHistory()
  const heard: Parameters<RouterHistory['listen']>[0][] = []
  const { listen } = history
  // Both the guard and the router register here. The guard does so first, as the router begins to
  // listen only when its first page stands; so `step` is set before the router starts to navigate.
  history.listen = (callback) => {
    heard.push(callback)
    return listen(callback)
  }
  const follow = (link: string) => {
    const from = history.location
    // A push into the memory history tells no listener, so they are told below by hand, with the
    // delta 0 that stands for a link in a text.
    history.push(link)
    for (const tell of heard) tell(link, from, { delta: 0, type: 'pop', direction: '' } as never)
  }
  return { history, follow }
}

test('the container’s start shows nothing: where the code of the next page gets lost, another try is offered', async () => {
  const router = createRouter({
    history: createMemoryHistory(),
    routes: [
      { path: '/prestart', name: 'prestart', meta, component: page },
      { path: '/guide', meta, component: vi.fn(page).mockRejectedValueOnce(new Error('lost')) },
    ],
  })
  setRouter(router, async () => undefined)
  installGuard(router, async () => undefined)
  await router.push('/prestart')
  // The page in front is named `prestart`, so the failure goes to `failedPage` instead of a toast;
  // the next arrival clears it again.
  await router.replace('/guide').catch(() => undefined)
  expect(failedPage.value).toBe('/guide')
  await router.replace('/guide')
  expect([failedPage.value, router.currentRoute.value.path]).toEqual([undefined, '/guide'])
})

test('where the code of a page gets lost, the old page keeps its address, and the same link opens at the next tap', async () => {
  const { history, follow } = makeHistory()
  // Fails once for the link and once for the button; the third load brings the page.
  const lost = vi.fn(page).mockRejectedValueOnce(new Error('lost')).mockRejectedValueOnce(new Error('lost'))
  const router = createRouter({
    history,
    routes: [
      { path: '/before', meta, component: page },
      { path: '/here', meta, component: page },
      { path: '/lost', meta, component: lost },
    ],
  })
  setRouter(router, async () => undefined)
  installGuard(router, async () => undefined)
  // An entry behind `/here` reveals a step too many: the address would then read `/before`.
  await router.push('/before')
  await router.push('/here')

  // With delta 0 the router doesn't put the address back itself, so the guard goes back one entry
  // without telling the listeners.
  follow('/lost')
  await vi.waitFor(() => expect(toast).toHaveBeenCalledTimes(1))
  expect([history.location, router.currentRoute.value.path]).toEqual(['/here', '/here'])
  // A button changes the address only once the page is there.
  await router.push('/lost').catch(() => undefined)
  expect([history.location, router.currentRoute.value.path]).toEqual(['/here', '/here'])
  follow('/lost')
  await vi.waitFor(() => expect(router.currentRoute.value.path).toBe('/lost'))
  expect(lost).toHaveBeenCalledTimes(3)
})

test('of a page that got lost nobody hears who has chosen another one since', async () => {
  let lose = (_: Error) => undefined as void
  const lost = () => new Promise<never>((_, reject) => (lose = reject))
  const router = createRouter({
    history: createMemoryHistory(),
    routes: [
      { path: '/here', meta, component: page },
      { path: '/there', meta, component: page },
      { path: '/lost', meta, component: lost },
    ],
  })
  setRouter(router, async () => undefined)
  installGuard(router, async () => undefined)
  await router.push('/here')
  const losing = expect(router.push('/lost')).rejects.toThrow('lost')
  // Until the router has called the loader, `lose` is still the empty function.
  await new Promise((done) => setTimeout(done))
  await router.push('/there')
  lose(new Error('lost'))
  await losing
  expect(toast).not.toHaveBeenCalled()
})

test.each(['a button', 'a link in a text'])('a guest whom %s sends to sign in comes back by one step', async (what) => {
  const { history, follow } = makeHistory()
  const router = createRouter({
    history,
    routes: [
      { path: '/here', meta, component: page },
      { path: '/mine', component: page },
      { path: '/login', meta, component: page },
    ],
  })
  setRouter(router, async () => undefined)
  installGuard(router, async () => undefined)
  const path = () => router.currentRoute.value.path
  await router.push('/here')
  // The button's `/mine` is refused before it enters the history, and `/login` is pushed after
  // `/here`. The link's `/mine` stands there already and must be replaced, or Back would lead to
  // it and from there to the sign-in again.
  if (what === 'a button') await router.push('/mine')
  else follow('/mine')
  await vi.waitFor(() => expect(path()).toBe('/login'))
  router.back()
  await vi.waitFor(() => expect(path()).toBe('/here'))
})

test('after a release the app begins anew on the page in front, whose next tap finds the new code', async () => {
  const { history: steps } = makeHistory()
  const reload = vi.spyOn(location, 'reload').mockImplementation(() => undefined)
  // The flag is set only as the load fails, so the first page still opens as usual.
  const gone = () => {
    window.isOutdated = true
    return Promise.reject(new TypeError('gone'))
  }
  const router = createRouter({
    history: steps,
    routes: [
      { path: '/here', meta, component: page },
      { path: '/next', meta, component: gone },
    ],
  })
  setRouter(router, async () => undefined)
  installGuard(router, async () => undefined)
  await router.push('/here')
  await openPage('/next').catch(() => undefined)
  await vi.waitFor(() => expect(reload).toHaveBeenCalledTimes(1))
  expect(steps.location).toBe('/here')
  expect(toast).not.toHaveBeenCalled()
  delete window.isOutdated
  sessionStorage.clear()
})

test('a page loaded anew finds the name of the one behind it, which the start does not know', async () => {
  // The guard reads the way back from the browser's state, which the memory history doesn't touch.
  history.replaceState({ back: '/tasks' }, '')
  const router = createRouter({
    history: createMemoryHistory(),
    routes: [
      { path: '/:pathMatch(.*)*', name: 'not-found', component: page },
      {
        path: '/here',
        meta,
        // The loader runs after the guard has let the navigation through, so by then the route
        // must be known; else the throw makes the push fail.
        component: () => {
          expect(router.resolve('/tasks').name).toBe('tasks')
          return page()
        },
      },
    ],
  })
  installGuard(router, async () => void router.addRoute({ path: '/tasks', name: 'tasks', component: page }))
  await router.push('/here')
  expect(router.currentRoute.value.path).toBe('/here')
})

test('a page loaded first keeps what its address holds encoded', async () => {
  const router = createRouter({
    history: createMemoryHistory(),
    routes: [{ path: '/:pathMatch(.*)*', name: 'not-found', component: page }],
  })
  setRouter(router, async () => undefined)
  installGuard(router, async () => void router.addRoute({ path: '/group/:name', name: 'group', meta, component: page }))
  // `%26`, `%20`, `%2F` and `%25` are `&`, a space, `/` and `%`. Decoded in the address, the slash
  // would split the name into two segments, and the `&` would cut the query's value off at `a`.
  await router.push('/group/R%26D%20%2F%20100%25?from=a%26b')
  const { fullPath, params, query } = router.currentRoute.value
  expect([fullPath, params, query]).toEqual([
    '/group/R%26D%20%2F%20100%25?from=a%26b',
    { name: 'R&D / 100%' },
    { from: 'a&b' },
  ])
})

test('Back closes what covers the page, also where it would lead to a page of whoever was here before', async () => {
  const router = createRouter({
    history: createMemoryHistory(),
    routes: ['/', '/old', '/home'].map((path) => ({ path, meta, component: page })),
  })
  installGuard(router, async () => undefined)
  await router.push('/old')
  await router.push('/home')
  const isOpen = ref(true)
  useBackToClose(isOpen, () => (isOpen.value = false))
  sessionStorage.setItem('signedOutAt', '5')
  router.back()
  await vi.waitFor(() => expect(isOpen.value).toBe(false))
  // The refusal comes when the history has already moved; the router then steps forward again,
  // which takes a moment.
  await vi.waitFor(() => expect(router.options.history.location).toBe('/home'))
  expect(router.currentRoute.value.path).toBe('/home')
  sessionStorage.clear()
})

test('whoever goes elsewhere while the list of all pages is still on its way stays there, and so does the address', async () => {
  // A `back` left by an earlier test would make the guard wait for all routes before the first
  // page, and these come only with `bring`: the push to `/here` would never end.
  window.history.replaceState(null, '')
  const { history, follow } = makeHistory()
  let bring = () => undefined as void
  const whole = new Promise<void>((resolve) => (bring = resolve))
  const router = createRouter({
    history,
    routes: [
      { path: '/:pathMatch(.*)*', name: 'not-found', component: page },
      { path: '/here', meta, component: page },
      { path: '/there', meta, component: page },
    ],
  })
  setRouter(router, () => whole)
  installGuard(router, () => whole.then(() => void router.addRoute({ path: '/late', meta, component: page })))
  await router.push('/here')
  follow('/late')
  await turn()
  await router.push('/there')
  bring()
  await turn()
  expect([history.location, router.currentRoute.value.path]).toEqual(['/there', '/there'])
})

// The step back reaches position 1. After a sign-out at 0 that page may be shown; after one at 2
// it lies before the sign-out, and the home comes instead.
test.each([
  ['/here', 0],
  ['/home', 2],
])('Back counts before the first page stands: to %s after a sign-out at %i', async (path, signedOutAt) => {
  const { history: steps, follow } = makeHistory()
  let bring = () => undefined as void
  const whole = new Promise<void>((resolve) => (bring = resolve))
  const slow = vi.fn(() => whole)
  const router = createRouter({
    history: steps,
    routes: [
      { path: '/:pathMatch(.*)*', name: 'not-found', meta, component: page },
      { path: '/home', name: 'home-index', meta, component: page },
    ],
  })
  setRouter(router, async () => undefined)
  // The guard may ask for the routes more than once; under the same name a route replaces its
  // forerunner instead of being added twice.
  const add = () => ['/late', '/here'].forEach((path) => router.addRoute({ path, name: path, meta, component: page }))
  installGuard(router, () => slow().then(add))
  sessionStorage.setItem('signedOutAt', String(signedOutAt))
  history.replaceState({ position: 2 }, '')
  const first = router.push('/late')
  await vi.waitFor(() => expect(slow).toHaveBeenCalled())
  // Nor is it known yet from where that page was opened.
  history.replaceState({ position: 1, back: '/late' }, '')
  // No page stands yet, so the router isn't listening: the guard's own listener starts this
  // navigation.
  follow('/here')
  await turn()
  bring()
  await first
  // The matched path tells the real page from `not-found`, under which the address would look the
  // same.
  await vi.waitFor(() => expect([steps.location, router.currentRoute.value.matched[0]?.path]).toEqual([path, path]))
  history.replaceState(null, '')
  sessionStorage.clear()
})

test('a guest who goes back while it is still asked what guests may see is not sent to sign in', async () => {
  const { history: steps, follow } = makeHistory()
  let tell = () => undefined as void
  const loadGuestRules = () => new Promise<void>((resolve) => (tell = resolve))
  serveActions({ loadGuestRules: () => Promise.resolve({ loadGuestRules }) })
  const router = createRouter({
    history: steps,
    routes: [
      { path: '/here', meta, component: page },
      { path: '/mine', meta: { guests: 'page' }, component: page },
      { path: '/login', meta, component: page },
    ],
  })
  setRouter(router, async () => undefined)
  installGuard(router, async () => undefined)
  const first = router.push('/mine')
  await turn()
  follow('/here')
  await turn()
  tell()
  // An overtaken push resolves with a failure instead of rejecting, so it can be awaited plainly.
  await first
  expect([steps.location, router.currentRoute.value.path]).toEqual(['/here', '/here'])
})
