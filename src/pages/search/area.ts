/*
 * Registers the search route, with its type in the path and its page imported on demand.
 */
import type { AreaRoute } from '@/contracts/route'

export const routes: AreaRoute[] = [
  {
    path: '/fullSearch/:type',
    name: 'fullSearch',
    meta: { title: 'mrl.316832315303137280', keepAlive: true },
    component: () => import('./FullSearch.vue'),
  },
]
