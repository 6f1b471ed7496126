/*
 * Follows the loading mask through a page change and a late finish of work whose mask was already
 * dropped.
 */
import { expect, test, vi } from 'vitest'
import { createMemoryHistory, createRouter } from 'vue-router'
import { setRouter } from '../navigation/navigation'
import { useSysStore } from '../stores/sys/sys.store'
import { masked } from './masked'

test('whoever goes back from a page that waits isn’t held up by it, and what the next page waits for is', async () => {
  const sys = useSysStore()
  const page = { template: '<i />' }
  const router = createRouter({
    history: createMemoryHistory(),
    routes: [
      { path: '/list', component: page },
      { path: '/form', component: page },
    ],
  })
  setRouter(router, () => Promise.resolve())
  await router.push('/list')

  // Holds the resolver, so the test decides when the first work ends.
  let end = () => {}
  const sent = masked(() => new Promise<void>((resolve) => (end = resolve)))
  await router.push('/form')
  expect(sys.loading).toBe(true)
  router.back()
  await vi.waitFor(() => expect(sys.loading).toBe(false))

  const other = masked(() => new Promise<void>((resolve) => setTimeout(resolve, 10)))
  // The first work ends only now. Its entry has left the waiting set, so it must not lift the mask
  // that the second work holds.
  end()
  await sent
  expect(sys.loading).toBe(true)
  await other
  expect(sys.loading).toBe(false)
})
