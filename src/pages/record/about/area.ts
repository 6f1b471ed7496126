/*
 * Declares the routes to the profile summary and the subordinates, each with an import function
 * that loads its page on demand.
 */
import type { AreaRoute } from '@/contracts/route'

export const routes: AreaRoute[] = [
  {
    path: '/profile/summary',
    name: 'profile-summary',
    meta: { title: 'mrl.learning.declaration' },
    component: () => import('./ProfileSummary.vue'),
  },
  {
    path: '/profile/subordinate',
    name: 'profile-subordinate',
    meta: { title: 'mrl.102676' },
    component: () => import('./SubordinateIndex.vue'),
  },
]
