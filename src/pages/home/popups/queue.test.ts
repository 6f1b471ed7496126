/*
 * Checks the order and the ends of the popup queue without real checks or popups. What is due
 * comes from one object, and what is open lands in one array, whose entries carry the handlers
 * that the queue passes in, so a test closes a popup by calling them. The queue keeps its state in
 * its module, which is why each test ends by forgetting the member.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { createMemoryHistory, createRouter } from 'vue-router'
import { setRouter } from '@/common/navigation/navigation'
import { forgetMember } from '@/common/identity/forget'
import { useLoginStore } from '@/common/stores/login/login.store'
import { useSysStore } from '@/common/stores/sys/sys.store'
import { initPopup } from './queue'

/**
 * The mock factories run before the other statements of the module, so what they use has to be
 * hoisted with them.
 */
const { due, open } = vi.hoisted(() => ({
  due: {} as Record<string, unknown>,
  open: [] as { name: string; onClose: () => void; onDestroy: () => void }[],
}))
// Any name gets a check that looks into the object when it is called; a name without an entry
// resolves to undefined, and the queue passes on to the next one.
vi.mock('./checks', () => ({ checks: new Proxy({}, { get: (_, name: string) => async () => due[name] }) }))
// Keeps the two steps of the real one: the promise stands for loading, the function it gives opens
// the popup, and the function that this returns takes it away.
vi.mock('./mountFullscreenPopup', () => ({
  mountFullscreenPopup: async (name: string, events: { onClose: () => void; onDestroy: () => void }) => () => {
    const popup = { name, ...events }
    open.push(popup)
    return () => void open.splice(open.indexOf(popup), 1)
  },
}))

const page = { template: '<i />' }
const router = createRouter({
  history: createMemoryHistory(),
  routes: [
    { path: '/home', name: 'home', component: page },
    { path: '/course', component: page },
  ],
})
setRouter(router, () => Promise.resolve())
const popup = (component: string) => ({ component, props: {} })
const shown = () => open.map(({ name }) => name)

beforeEach(async () => {
  useLoginStore().isLogin = true
  // The queue asks the server for rules only while the store has no convention; filling it here
  // spares the request.
  useSysStore().SET_RULE_CONFIG_ALL({ COMMUNITY_CONVENTION_CONFIG: { value: '{}' } })
  await router.push('/home')
  Object.assign(due, {
    convention: popup('first'),
    notice: popup('second'),
    medal: popup('third'),
  })
})
afterEach(() => {
  // The change of member takes an open popup away and stops waiting runs, so nothing reaches the
  // next test.
  forgetMember()
  // Emptied in place, because the mocked checks hold on to this very object.
  for (const name of Object.keys(due)) delete due[name]
})

test('popups come one after another, in the order of the page', async () => {
  await initPopup('home')
  for (const name of ['first', 'second', 'third']) {
    await vi.waitFor(() => expect(shown()).toEqual([name]))
    open[0]!.onClose()
  }
  await vi.waitFor(() => expect(shown()).toEqual([]))
})

test('a second start replaces the list, but nothing opens beside the open popup', async () => {
  await initPopup('home')
  // This list holds only "medal". The open popup stays, and closing it goes on from the start of
  // the new list: "third" comes next and "second" is skipped.
  await initPopup('center')
  expect(shown()).toEqual(['first'])
  open[0]!.onClose()
  await vi.waitFor(() => expect(shown()).toEqual(['third']))
})

test('a popup that opened a page ends the queue until the next start', async () => {
  await initPopup('home')
  open[0]!.onDestroy()
  // Nothing signals that no popup will come, so the test gives the queue a moment to open one.
  await new Promise((resolve) => setTimeout(resolve, 20))
  expect(shown()).toEqual([])
  await initPopup('home')
  expect(shown()).toEqual(['first'])
})

test('whoever has left the home for a course sees the popup on the way back', async () => {
  await router.push('/course')
  // Not awaited: the promise stays pending until the home is in front again.
  void initPopup('home')
  await new Promise((resolve) => setTimeout(resolve, 20))
  expect(shown()).toEqual([])
  await router.push('/home')
  await vi.waitFor(() => expect(shown()).toEqual(['first']))
})

test('the next member sees nothing of what was open or on its way', async () => {
  await initPopup('home')
  const late = initPopup('home')
  forgetMember()
  await late
  expect(shown()).toEqual([])
})

test('guests have no popups', async () => {
  useLoginStore().isLogin = false
  await initPopup('home')
  expect(shown()).toEqual([])
})
