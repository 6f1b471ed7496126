import type { AreaRoute } from '@/contracts/route'

export const routes: AreaRoute[] = [
  // The footer names the site: /home/discovery?name=…&address=…
  {
    path: '/home/discovery',
    name: 'home-discovery',
    parent: 'home',
    meta: { keepAlive: true },
    component: () => import('./HomeDiscovery.vue'),
  },
]
