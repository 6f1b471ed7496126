/*
 * Mounts the page in a memory router and checks where it ends up when another push arrives while
 * the one to the branch's home is still being guarded. The kept home and the served one carry the
 * same id and type, so only the tap differs between the cases.
 */
import { shallowMount } from '@vue/test-utils'
import { promiseTimeout } from '@vueuse/core'
import { expect, test, vi } from 'vitest'
import { createMemoryHistory, createRouter } from 'vue-router'
import { setRouter } from '@/common/navigation/navigation'
import { setTransport } from '@/common/request/http'
import { keepHome } from '@/common/stores/home/keptHome'
import '@/common/stores/pinia'
import HomeIndex from './HomeIndex.vue'

test.each([
  ['"home" is tapped once more', '/home', 'business-home'],
  ['another tab, whose code takes its time', '/profile', 'profile'],
])('a branch’s home is about to open when %s', async (_, path, last) => {
  setTransport(async () => ({ status: 200, body: { id: '7', type: 1 } }))
  keepHome('own', { id: '7', type: 1 })
  const component = { template: '<p />' }
  const router = createRouter({
    history: createMemoryHistory(),
    routes: [
      { path: '/home', name: 'home-index', component },
      { path: '/business-home', name: 'business-home', component },
      { path: '/profile', name: 'profile', component: () => promiseTimeout(50).then(() => component) },
    ],
  })
  setRouter(router, () => Promise.resolve())
  await router.push('/home')
  let taps = 0
  router.beforeEach(({ name }) => {
    // The counter is 0 at the first entry to business-home, so the rival push happens once;
    // without it, the first case would interrupt each new attempt as well.
    if (name === 'business-home' && !taps++) void router.push(path)
  })
  const page = shallowMount(HomeIndex, { global: { plugins: [router] } })
  // Leaving home-index is what settles a case: the profile component alone takes 50 ms to arrive,
  // so the name can't be read right away.
  await vi.waitFor(() => expect(router.currentRoute.value.name).not.toBe('home-index'), { timeout: 15_000 })
  expect(router.currentRoute.value.name).toBe(last)
  page.unmount()
  setTransport()
})
