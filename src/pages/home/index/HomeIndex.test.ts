import { shallowMount } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'
import { createMemoryHistory, createRouter } from 'vue-router'
import { setRouter } from '@/common/navigation/navigation'
import { setTransport } from '@/common/request/http'
import { keepHome } from '@/common/stores/home/keptHome'
import '@/common/stores/pinia'
import HomeIndex from './HomeIndex.vue'

test('a branch’s home opens, though another tap on "home" breaks the way to it off', async () => {
  setTransport(async () => ({ status: 200, body: { id: '7', type: 1 } }))
  keepHome('own', { id: '7', type: 1 })
  const component = { template: '<p />' }
  const router = createRouter({
    history: createMemoryHistory(),
    routes: [
      { path: '/home', name: 'home-index', component },
      { path: '/business-home', name: 'business-home', component },
    ],
  })
  setRouter(router, () => Promise.resolve())
  await router.push('/home')
  let taps = 0
  router.beforeEach(({ name }) => {
    if (name === 'business-home' && !taps++) void router.push('/home')
  })
  shallowMount(HomeIndex, { global: { plugins: [router] } })
  await vi.waitFor(() => expect(router.currentRoute.value.name).toBe('business-home'), { timeout: 15_000 })
  setTransport()
})
