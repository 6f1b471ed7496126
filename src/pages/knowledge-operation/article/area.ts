/*
 * Registers the pages for an article and for rewards, each behind a dynamic import; only the
 * article's asks to be kept alive.
 */
import type { AreaRoute } from '@/contracts/route'

export const routes: AreaRoute[] = [
  {
    path: '/artical-detail/:id',
    name: 'artical-detail',
    meta: { title: 'mrl.105081', keepAlive: true },
    component: () => import('./ArticalDetail.vue'),
  },
  {
    path: '/reward-detail',
    name: 'reward-detail',
    meta: { title: 'mrl.article.reward' },
    component: () => import('./RewardDetail.vue'),
  },
]
