/*
 * Routes to the list of boards and to a single board by its `id`, each page imported on demand.
 */
import type { AreaRoute } from '@/contracts/route'

export const routes: AreaRoute[] = [
  {
    path: '/dashList',
    name: 'dashList',
    meta: { title: '', keepAlive: true },
    component: () => import('./DashList.vue'),
  },
  { path: '/dashIndex/:id', name: 'dashIndex', meta: { title: '' }, component: () => import('./DashIndex.vue') },
]
