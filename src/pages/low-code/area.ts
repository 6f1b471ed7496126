import type { AreaRoute } from '@/contracts/route'

export const routes: AreaRoute[] = [
  {
    path: '/paasrend/:id',
    name: 'paasrend',
    // The page's services judge guests: some pages are made for them.
    meta: { auth: false, keepAlive: true },
    component: () => import('./LowCodePage.vue'),
  },
]
