/*
 * Registers three pages about learning for a position, each loaded when first opened. The points
 * and the position are marked `keepAlive`; the audit isn't, and finds its record by the path's
 * `id`.
 */
import type { AreaRoute } from '@/contracts/route'

export const routes: AreaRoute[] = [
  {
    path: '/study/post-learning/points',
    name: 'post-learning-points',
    meta: { title: 'mrl.1066071', keepAlive: true },
    component: () => import('./PointList.vue'),
  },
  {
    path: '/branch-post-learning-detail/:id/:parentId?',
    name: 'branch-post-learning-detail',
    meta: { title: 'mrl.1066071', keepAlive: true },
    component: () => import('./PositionDetail.vue'),
  },
  {
    path: '/study/post-learning/audit/:id',
    name: 'position-audit',
    meta: { title: 'mrl.catalogue.audit' },
    component: () => import('./PositionAudit.vue'),
  },
]
