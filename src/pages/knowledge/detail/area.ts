/*
 * Routes to an item's detail page, addressed by its id, and to the page for web addresses; both
 * load lazily.
 */
import type { AreaRoute } from '@/contracts/route'

export const routes: AreaRoute[] = [
  {
    path: '/knowledge/detail/:id',
    name: 'knowledge-detail-index',
    meta: { content: 'pdf', keepAlive: false },
    component: () => import('./AppKnowledgeDetail.vue'),
  },
  { path: '/knowledgeUrl', name: 'knowledge-url', component: () => import('./KnowledgeUrlView.vue') },
]
