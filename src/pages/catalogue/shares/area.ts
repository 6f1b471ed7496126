/*
 * Registers the list of shared resources, loaded when first opened and marked `keepAlive`.
 */
import type { AreaRoute } from '@/contracts/route'

export const routes: AreaRoute[] = [
  {
    path: '/study/share-list',
    name: 'share-list',
    meta: { title: 'mrl.374400487736348672', keepAlive: true },
    component: () => import('./ShareList.vue'),
  },
]
