/*
 * Checks `openPage` against a real router on the window's hash history, so the assertions read
 * `location.hash` and `history.state` directly. The tests share one router and add routes to it as
 * they go, which is why some of them open "/" first. Messages to the member are read from the
 * element with the role "status".
 */
import { expect, test, vi } from 'vitest'
import { createRouter, createWebHashHistory } from 'vue-router'
import { openPage, setRouter } from './navigation'

const page = { template: '<i />' }
const router = createRouter({
  history: createWebHashHistory(),
  routes: [
    { path: '/', component: page },
    { path: '/:rest(.*)*', name: 'not-found', component: page },
    { path: '/exam/:id', name: 'exam', component: page },
  ],
})
let allKnown = Promise.resolve()
// Handed over as a function, so a test can put another promise into `allKnown` and the next call
// waits for that one.
setRouter(router, () => allKnown)
const beside = () => (history.state as { params: unknown }).params

test('what travels beside the path belongs to one page: it survives a reload of that page, and the next one in its place starts without it', async () => {
  // The route has ":id" but no ":from": 7 goes into the path, "home" into the history state.
  await openPage({ name: 'exam', params: { id: 7, from: 'home' } })
  expect([location.hash, beside()]).toEqual(['#/exam/7', { from: 'home' }])
  // A bare path names no values; they are kept only because its href equals the address in front.
  await openPage('/exam/7', { replace: true })
  expect(beside()).toEqual({ from: 'home' })
  await openPage('/', { replace: true })
  expect([location.hash, beside()]).toEqual(['#/', {}])
})

test('where no area brings the page the member stays and is told', async () => {
  await openPage('/')
  await openPage({ path: '/not/built/yet' })
  expect(location.hash).toBe('#/')
  expect(document.querySelector('[role=status]')?.textContent).toBe('应用里还没有这项功能')
})

test('a page that nobody knows yet takes no one away who has opened another one meanwhile', async () => {
  await openPage('/')
  let arrive!: () => void
  allKnown = new Promise((done) => (arrive = done))
  const late = openPage('/late')
  await openPage('/exam/7')
  // The route exists by the time `openPage` looks again, so only its check for having left keeps
  // the member on "/exam/7".
  router.addRoute({ path: '/late', component: page })
  arrive()
  await late
  expect(location.hash).toBe('#/exam/7')
})

test('a page whose code is long on its way is told of until it stands, or another one does', async () => {
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
  const arrive: Record<string, () => void> = {}
  for (const name of ['slow', 'slower'])
    router.addRoute({
      path: `/${name}`,
      component: () => new Promise<typeof page>((done) => (arrive[name] = () => done(page))),
    })
  const said = () => document.querySelector('[role=status]')?.textContent
  async function setOut(name: string) {
    const way = openPage(`/${name}`)
    await vi.waitFor(() => expect(arrive[name]).toBeDefined())
    vi.advanceTimersByTime(1100)
    // Wrapped in an object because an async function that returned the promise itself would wait
    // for the page to stand.
    return { way }
  }
  const first = await setOut('slow')
  expect(said()).toBe('加载中...')
  const second = await setOut('slower')
  // The first page's code arrives after a second page was asked for: the notice must stay, as that
  // one is still on its way.
  arrive.slow!()
  await first.way
  expect(said()).toBe('加载中...')
  arrive.slower!()
  await second.way
  expect([location.hash, said()]).toEqual(['#/slower', ''])
  vi.useRealTimers()
})
