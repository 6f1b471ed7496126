/*
 * Registers the routes of the community square and of the form that creates a community; each
 * page's code is loaded on demand.
 */
import type { AreaRoute } from '@/contracts/route'

export const routes: AreaRoute[] = [
  {
    path: '/knowledge-community-square',
    name: 'knowledge-community-square',
    meta: { title: 'mrl.1065918', keepAlive: true },
    component: () => import('./KnowledgeCommunitySquarePage.vue'),
  },
  {
    path: '/create-community',
    name: 'create-community-page',
    meta: { title: 'mrl.1065896' },
    component: () => import('./CreateCommunity.vue'),
  },
]
