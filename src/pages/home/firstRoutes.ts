import type { AreaRoute } from '@/contracts/route'

/** The frame with the home itself: members start there. */
export const routes: AreaRoute[] = [
  {
    path: '/home',
    name: 'home',
    meta: { keepAlive: true },
    component: () => import('./frame/HomeView.vue'),
    children: [
      {
        path: '',
        name: 'home-index',
        meta: { title: 'mrl.101945', keepAlive: true, guests: 'home' },
        component: () => import('./index/HomeIndex.vue'),
      },
    ],
  },
]
