/*
 * Leads /match/detail/:id to its page, which is loaded on demand.
 */
import type { AreaRoute } from '@/contracts/route'

export const routes: AreaRoute[] = [
  {
    path: '/match/detail/:id',
    name: 'match-detail',
    meta: { title: 'mrl.125011', keepAlive: true },
    component: () => import('./MatchDetailPage.vue'),
  },
]
