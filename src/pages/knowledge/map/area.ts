/*
 * Registers the knowledge map page as a lazily imported route marked keepAlive.
 */
import type { AreaRoute } from '@/contracts/route'

export const routes: AreaRoute[] = [
  {
    path: '/knowledge-map',
    name: 'knowledge-map',
    meta: { title: 'mrl.103610', keepAlive: true },
    component: () => import('./KnowledgeMap.vue'),
  },
]
