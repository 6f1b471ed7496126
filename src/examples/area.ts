/*
 * Puts the examples page at `/examples` with `auth: false` and loads its code on demand.
 */
import type { AreaRoute } from '@/contracts/route'

export const routes: AreaRoute[] = [
  {
    path: '/examples',
    name: 'examples',
    meta: { title: '示例', auth: false },
    component: () => import('./index/ExamplesPage.vue'),
  },
]
