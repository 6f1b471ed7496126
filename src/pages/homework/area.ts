/*
 * Registers the page of one homework, with its component behind a dynamic import.
 */
import type { AreaRoute } from '@/contracts/route'

export const routes: AreaRoute[] = [
  {
    path: '/workDetails/:source/:id',
    name: 'workDetails',
    meta: { title: 'mrl.202417', keepAlive: true },
    component: () => import('./WorkDetails.vue'),
  },
]
