import type { AreaRoute } from '@/contracts/route'

export const routes: AreaRoute[] = [
  { path: '/jumpOut/:address', name: 'jumpOut', meta: { auth: false }, component: () => import('./HomeJumpOut.vue') },
  { path: '/recommend-list', name: 'recommend-list', meta: { title: 'mrl.105092', auth: false, keepAlive: true }, component: () => import('./RecommendList.vue') },
]
