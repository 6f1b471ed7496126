/*
 * Two pages, loaded when first opened: one lies inside the home, the other stands on its own.
 */
import type { AreaRoute } from '@/contracts/route'

export const routes: AreaRoute[] = [
  {
    path: '/home/recommend',
    name: 'home-recommend',
    parent: 'home',
    meta: { title: 'mrl.105092' },
    component: () => import('./RecommendIndex.vue'),
  },
  {
    path: '/recommend/expert',
    name: 'recommendExpert',
    meta: { title: '专家' },
    component: () => import('./experts/RecommendExpert.vue'),
  },
]
