import type { AreaRoute } from '@/contracts/route'

export const routes: AreaRoute[] = [
  {
    path: '/add-article',
    name: 'add-article',
    meta: { title: 'mrl.203045', keepAlive: true },
    component: () => import('./AddArticle.vue'),
  },
]
