/*
 * Leads the ranking address, with or without a homeConfigId, to its lazily loaded page.
 */
import type { AreaRoute } from '@/contracts/route'

export const routes: AreaRoute[] = [
  {
    path: '/rank/:homeConfigId?',
    meta: { title: '排行榜', keepAlive: true },
    component: () => import('./index/RankIndex.vue'),
  },
]
