/*
 * Registers the two home pages, each opened for the `memberId` in its path and loaded when first
 * visited.
 */
import type { AreaRoute } from '@/contracts/route'

export const routes: AreaRoute[] = [
  {
    path: '/center/personal-home-page/:memberId',
    name: 'personal-home-page',
    meta: { keepAlive: true },
    component: () => import('./PersonHomePage.vue'),
  },
  {
    path: '/center/lecturer-home-page/:memberId',
    name: 'lecturer-home-page',
    meta: { keepAlive: true },
    component: () => import('./LecturerHomePage.vue'),
  },
]
