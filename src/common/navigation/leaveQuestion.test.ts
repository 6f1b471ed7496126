/*
 * Plays through what happens when a member leaves a form that asks first, with a real router on a
 * memory history. `openForm` builds the app anew for each test: the form's dialog is a cover that
 * Back closes, and the question's promise stays open until the test calls `answer`. The tests then
 * go back, type an address or open a page, and `stands` waits until route, address and dialog
 * agree.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'
import { defineComponent, ref } from 'vue'
import { createMemoryHistory, createRouter, RouterView } from 'vue-router'
import { masked } from '../feedback/masked'
import { useSysStore } from '../stores/sys/sys.store'
import { closeTopmost, layStepsWith, useBackToClose } from './backToClose'
import { useLeaveQuestion } from './leaveQuestion'
import { leavePage, openPage, setRouter, useAppRouter } from './navigation'
import { stepUnderWay } from './steps'

const page = { template: '<i />' }
const layStep = vi.fn()
layStepsWith(layStep)

/** A form that was opened from "/before" and asks before it is left, in a dialog that Back closes. */
async function openForm() {
  const asked = vi.fn()
  const isOpen = ref(false)
  let settle = (_isYes: boolean) => {}
  // The dialog closes before the promise settles: its cover has to be off the list by the time the
  // agreed step is taken, or the guard below would spend that step on closing it.
  const answer = (isYes: boolean) => {
    isOpen.value = false
    settle(isYes)
  }
  const form = defineComponent({
    setup() {
      // Back on the open dialog counts as a no, so the pending question is settled and the next
      // attempt asks afresh.
      useBackToClose(isOpen, () => answer(false))
      useLeaveQuestion(() => {
        asked()
        isOpen.value = true
        return new Promise<boolean>((resolve) => (settle = resolve))
      })
      return () => null
    },
  })
  const history = createMemoryHistory()
  // Watched before the router exists, so that the listener it registers is caught; `type` calls it
  // later.
  const listen = vi.spyOn(history, 'listen')
  // "/jumpOut" refuses every navigation, so the address stays. The code of "/lost" fails to load
  // the first time and arrives the second time.
  const routes = [
    { path: '/form/:id?', component: form },
    ...['/', '/before', '/home', '/other'].map((path) => ({ path, component: page })),
    { path: '/jumpOut', name: 'jumpOut', component: page, beforeEnter: () => false },
    { path: '/lost', component: vi.fn(async () => page).mockRejectedValueOnce(new Error('lost')) },
  ]
  const router = createRouter({ history, routes })
  setRouter(router, () => Promise.resolve())
  // Stands in for the app's own guard: a step back is refused if it could close a cover, and "/"
  // leads on to "/home", which gives the tests a redirect.
  router.beforeEach(({ path }) => {
    if ((stepUnderWay() ?? 0) < 0 && closeTopmost()) return false
    return path === '/' ? '/home' : true
  })
  await router.push('/before')
  mount(RouterView, { global: { plugins: [router] } })
  await router.push('/form')
  layStep.mockClear()
  return {
    answer,
    asked,
    back: () => router.back(),
    /** The browser adds the address by itself and tells afterwards. */
    type(path: string) {
      // Pushing to the memory history tells no listener, so the router is told by hand, after the
      // address has changed.
      history.push(path)
      for (const [tell] of listen.mock.calls) tell(path, '/form', { delta: 0, type: 'pop', direction: '' } as never)
    },
    // Tried again until it holds, because the router puts a refused step back only after the guard
    // has answered.
    stands: (path: string, isAsked = false) =>
      vi.waitFor(() =>
        expect([router.currentRoute.value.path, history.location, isOpen.value]).toEqual([path, path, isAsked]),
      ),
  }
}

test('while Back is asked about, the page has its own address; one more Back closes the question', async () => {
  const { answer, asked, back, stands } = await openForm()
  back()
  await stands('/form', true)
  back()
  await stands('/form')
  back()
  await stands('/form', true)
  answer(true)
  await stands('/before')
  // Three times Back, but two questions: the second one only closed the dialog. The step taken
  // after the yes doesn't ask again.
  expect([asked.mock.calls.length, layStep.mock.calls.length]).toEqual([2, 0])
})

test('so it is with a typed address', async () => {
  const { answer, back, type, stands } = await openForm()
  type('/other')
  await stands('/form', true)
  back()
  await stands('/form')
  type('/other')
  await stands('/form', true)
  answer(true)
  await stands('/other')
})

test('a page opened while the question stands waits for the same answer, and its redirects ask no more', async () => {
  const { answer, asked, back, stands } = await openForm()
  back()
  await stands('/form', true)
  const opened = openPage('/other')
  // `openPage` works out its target asynchronously; without this wait the answer could come before
  // the new navigation has joined the question.
  await flushPromises()
  answer(false)
  await opened
  await stands('/form')
  void openPage('/')
  await stands('/form', true)
  answer(true)
  await stands('/home')
  // One question served both Back and "/other", the second one "/". The redirect to "/home" passes
  // because its `redirectedFrom` is the target already agreed to.
  expect(asked).toHaveBeenCalledTimes(2)
})

test('the question isn’t hidden by the mask of what is being sent', async () => {
  const { back, stands } = await openForm()
  // The promise never settles, so the mask would stay up unless the guard drops it before asking.
  void masked(() => new Promise(() => {}))
  back()
  await stands('/form', true)
  expect(useSysStore().loading).toBe(false)
})

test('a further page of the same route asks too; the same page with another query doesn’t', async () => {
  const { answer, asked, stands } = await openForm()
  void openPage('/form?tab=2')
  await stands('/form')
  expect(asked).not.toHaveBeenCalled()
  void openPage('/form/7')
  await stands('/form', true)
  answer(true)
  await stands('/form/7')
})

test('an outside link leaves nothing', async () => {
  const { asked, stands } = await openForm()
  await openPage('/jumpOut')
  await stands('/form')
  expect(asked).not.toHaveBeenCalled()
})

test('a page that has to end goes, whatever covers it, and asks nobody', async () => {
  const { asked, stands } = await openForm()
  void openPage('/home')
  await stands('/form', true)
  // The question raised by "/home" is forgotten here, so that the last check counts only what
  // `leavePage` causes.
  asked.mockClear()
  await leavePage('/other')
  await stands('/other')
  expect(asked).not.toHaveBeenCalled()
})

test('a page that has to end has ended when the one before stands, however long its code is on its way', async () => {
  const { stands } = await openForm()
  // The memory history leaves the window's `history.state` alone, yet `goBack` reads `back` there;
  // without this it would open "/" instead of stepping back.
  history.replaceState({ back: '/before' }, '')
  let arrive = () => {}
  // Holds the navigation just before it is confirmed, as a page does whose code is still loading.
  useAppRouter().beforeResolve(() => new Promise<void>((done) => (arrive = done)))
  const over = vi.fn()
  const left = leavePage().then(over)
  await vi.waitFor(() => expect(stepUnderWay()).toBe(-1))
  await flushPromises()
  expect(over).not.toHaveBeenCalled()
  arrive()
  await left
  await stands('/before')
})

test('where the code of the next page gets lost, the page that has to end goes at the next try', async () => {
  const { stands } = await openForm()
  await expect(leavePage('/lost')).rejects.toThrow('lost')
  // The route in front hasn't changed, so the page still counts as ending; a new try is possible
  // because the failed one cleared `leaving`.
  await leavePage('/lost')
  await stands('/lost')
})
