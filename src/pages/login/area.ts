/*
 * Declares the login route, open without signing in and loaded on demand.
 */
import type { AreaRoute } from '@/contracts/route'

export const routes: AreaRoute[] = [
  { path: '/login', name: 'login', meta: { title: 'mrl.login.title', auth: false }, component: () => import('./index/LoginPage.vue') },
]
