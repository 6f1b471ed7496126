/*
 * Declares the profile route under home; its component is imported only when needed.
 */
import type { AreaRoute } from '@/contracts/route'

export const routes: AreaRoute[] = [
  { path: 'profile', name: 'profile', parent: 'home', meta: { title: 'mrl.profile.title', keepAlive: true, hasOwnHeader: true }, component: () => import('./ProfileMain.vue') },
]
