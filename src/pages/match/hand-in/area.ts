/*
 * Leads /match/hand-in/:id to its page, which is loaded on demand.
 */
import type { AreaRoute } from '@/contracts/route'

export const routes: AreaRoute[] = [
  {
    path: '/match/hand-in/:id',
    name: 'match-hand-in',
    meta: { title: 'mrl.102662' },
    component: () => import('./ProfileMyMatchEditWorks.vue'),
  },
]
