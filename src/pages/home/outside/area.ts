import type { AreaRoute } from '@/contracts/route'

export const routes: AreaRoute[] = [
  { path: '/jumpOut/:address', name: 'jumpOut', meta: { auth: false }, component: () => import('./HomeJumpOut.vue') },
  {
    path: '/home-article/:id',
    name: 'home-article',
    meta: { auth: false },
    component: () => import('./HomeArticleTemplate.vue'),
  },
  // Where links lead that only mean the home; it is never seen itself.
  { path: '/homeTransfer', name: 'home-transfer', redirect: '/home' },
  {
    path: '/recommend-list',
    name: 'recommend-list',
    meta: { title: 'mrl.105092', auth: false, keepAlive: true },
    component: () => import('./RecommendList.vue'),
  },
]
