/*
 * Declares the area's routes, with pages imported on demand. Two share one page: on its own path
 * it is marked `keepAlive`, under the parent `home` it is not.
 */
import type { AreaRoute } from '@/contracts/route'

const component = () => import('./KnowledgeOperation.vue')

export const routes: AreaRoute[] = [
  {
    path: '/knowledge-operation',
    name: 'knowledge-operation',
    meta: { title: 'mrl.article.area', keepAlive: true },
    component,
  },
  {
    path: '/home/knowledge-operation',
    name: 'home-knowledge-operation',
    parent: 'home',
    meta: { title: 'mrl.article.area' },
    component,
  },
  {
    path: '/knowledge-operation/closed',
    name: 'not-permission',
    meta: { title: 'mrl.article.area' },
    component: () => import('./NotPermission.vue'),
  },
]
