/*
 * Declares the route of the live home page, loaded on demand.
 */
import type { AreaRoute } from '@/contracts/route'

export const routes: AreaRoute[] = [
  {
    path: '/live/index',
    name: 'home-live',
    meta: { title: 'mrl.105059', keepAlive: true },
    component: () => import('./LiveIndex.vue'),
  },
]
