/*
 * Registers three knowledge list pages as lazily imported routes, all marked keepAlive; the one
 * below home also names its parent area and carries a title key.
 */
import type { AreaRoute } from '@/contracts/route'

export const routes: AreaRoute[] = [
  {
    path: '/knowledge',
    name: 'konwledge',
    meta: { keepAlive: true },
    component: () => import('./KnowledgeList.vue'),
  },
  {
    path: '/home/knowledge',
    name: 'home-knowledge',
    parent: 'home',
    meta: { title: 'mrl.114314', keepAlive: true },
    component: () => import('./KnowledgeIndexList.vue'),
  },
  {
    path: '/hot-knowledge',
    name: 'hotKnowledge',
    meta: { keepAlive: true },
    component: () => import('./HotKnowledgeList.vue'),
  },
]
