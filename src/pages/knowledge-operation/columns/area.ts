/*
 * Maps three special-column paths to their pages. Each component is a function that imports its
 * page when called, so the page's code stays in a chunk of its own, and each route asks for
 * keepAlive.
 */
import type { AreaRoute } from '@/contracts/route'

export const routes: AreaRoute[] = [
  {
    path: '/hots-special-columns',
    name: 'hots-special-columns',
    meta: { title: 'mrl.104545', keepAlive: true },
    component: () => import('./HotSpecialColumns.vue'),
  },
  {
    path: '/subscribed-special-columns',
    name: 'subscribed-special-columns',
    meta: { title: 'mrl.104549', keepAlive: true },
    component: () => import('./SubscribedSpecialColumns.vue'),
  },
  {
    path: '/special-columns-detail',
    name: 'special-columns-detail',
    meta: { title: 'mrl.104543', keepAlive: true },
    component: () => import('./SpecialColumnsDetail.vue'),
  },
]
