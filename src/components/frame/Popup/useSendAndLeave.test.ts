/*
 * Submits through small components that call the composable in their setup. The first test
 * replaces `leavePage` to see how each outcome of `send` ends; the second uses the real one with a
 * router, where the code of the page before fails to load.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'
import { defineComponent } from 'vue'
import { createMemoryHistory, createRouter, RouterView } from 'vue-router'
import { setRouter } from '@/common/navigation/navigation'
import { useSysStore } from '@/common/stores/sys/sys.store'
import { useSendAndLeave } from './useSendAndLeave'

/**
 * Hoisted, because `vi.mock` is moved above the other statements and its factory needs this.
 */
const left = vi.hoisted(() => vi.fn())
vi.mock('@/common/navigation/navigation', async (original) => ({ ...(await original<object>()), leavePage: left }))

const home = { name: 'home' }
const lost = () => Promise.reject(Object.assign(new Error('lost'), { status: 0 }))
// The last column lists the calls of `leavePage`: `[[undefined]]` is one call without a target,
// `[]` is none.
test.each([
  ['done', async () => true, false, [[undefined]]],
  ['done, with a page to go on to', async () => home, false, [[home]]],
  ['not done', async () => undefined, false, []],
  ['lost', lost, false, []],
  ['done after the member went back', async () => true, true, []],
])('the page goes once it is %s: %#', async (_what, send, isGone, ways) => {
  left.mockClear()
  let submit = () => Promise.resolve()
  const page = mount(defineComponent({ setup: () => void ({ submit } = useSendAndLeave(send)), render: () => null }))
  const sent = submit()
  // The mask is up before `submit` first waits, so no tap can slip in before it.
  expect(useSysStore().loading).toBe(true)
  if (isGone) page.unmount()
  await sent
  expect(left.mock.calls).toEqual(ways)
  expect(useSysStore().loading).toBe(false)
  if (send === lost) expect(document.querySelector('.ui-toast')?.textContent).toBeTruthy()
})

test('where the code of the page before gets lost, the form stands, and isn’t sent once more', async () => {
  const { leavePage } = await vi.importActual<{ leavePage: () => Promise<void> }>('@/common/navigation/navigation')
  // `mockClear` wouldn't undo this: a test added below would really navigate.
  left.mockImplementation(leavePage)
  const send = vi.fn(async () => true)
  let submit = () => Promise.resolve()
  const form = defineComponent({ setup: () => void ({ submit } = useSendAndLeave(send)), render: () => null })
  // Only the first load fails, so that the step back at the end can succeed.
  const before = vi.fn(async () => ({ render: () => null })).mockRejectedValueOnce(new Error('lost'))
  const steps = createMemoryHistory()
  const routes = [
    { path: '/form', component: form },
    { path: '/before', component: before },
  ]
  const router = createRouter({ history: steps, routes })
  setRouter(router, () => Promise.resolve())
  steps.replace('/before')
  steps.push('/form')
  // A router's first navigation replaces the current entry instead of adding one, so the history
  // stays at `/before`, `/form`.
  await router.push('/form')
  // A memory history doesn't touch `window.history`, so the entry before is noted there by hand.
  history.replaceState({ back: '/before' }, '')
  mount(RouterView, { global: { plugins: [router] } })
  // Not awaited: this call goes on waiting while the page is ending.
  void submit()
  await vi.waitFor(() => expect(before).toHaveBeenCalled())
  await flushPromises()
  // The first call still holds the submitting flag, so this one returns at once and `send` stays
  // at one call.
  await submit()
  expect([send.mock.calls.length, router.currentRoute.value.path]).toEqual([1, '/form'])
  router.back()
  await vi.waitFor(() => expect(router.currentRoute.value.path).toBe('/before'))
})
