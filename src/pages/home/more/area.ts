/*
 * Registers one kept-alive route, imported on demand, whose path carries a type and an id.
 */
import type { AreaRoute } from '@/contracts/route'

export const routes: AreaRoute[] = [
  { path: '/home/more/:type/:id', name: 'home-more-type', meta: { guests: 'page', keepAlive: true }, component: () => import('./HomeMoreType.vue') },
]
