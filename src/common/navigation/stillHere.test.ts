/*
 * Runs `stillHere` against a real router with an in-memory history and timed page loads, so that
 * answers land before, during and after a navigation.
 */
import { expect, test } from 'vitest'
import { createMemoryHistory, createRouter } from 'vue-router'
import { setRouter } from './navigation'
import { stillHere } from './stillHere'

const after = (time: number) => new Promise((done) => setTimeout(done, time))

test('a late answer counts for whoever has gone nowhere since, also if the next page is only on its way', async () => {
  const slow = { template: '' }
  const router = createRouter({
    history: createMemoryHistory(),
    routes: [
      { path: '/', component: {} },
      { path: '/slow', component: () => after(40).then(() => slow) },
      { path: '/refused', component: {}, beforeEnter: () => false },
      { path: '/lost', component: () => after(10).then(() => Promise.reject(new Error('lost'))) },
    ],
  })
  setRouter(router, async () => undefined)
  await router.push('/')

  // The expectation is attached at once, because the rejection comes at 20 ms, while `/slow` needs
  // 40.
  const early = expect(stillHere(after(20))).rejects.toThrow()
  const opening = router.push('/slow')
  // Guards run asynchronously: one timer turn lets `/slow` become the chosen page before the next
  // call notes where the member is heading.
  await after(0)
  // What was tapped last.
  const late = stillHere(after(60))
  await early
  await expect(late).resolves.toBeUndefined()
  await opening

  const staying = stillHere(after(10))
  await router.push('/refused')
  await expect(staying).resolves.toBeUndefined()

  const losing = expect(router.push('/lost')).rejects.toThrow('lost')
  await after(0)
  // Begun while `/lost` is on its way; its failure at 10 ms leaves the member on `/slow`, so the
  // answer at 30 ms still counts.
  const next = stillHere(after(30))
  await losing
  await expect(next).resolves.toBeUndefined()
})
