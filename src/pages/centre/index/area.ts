/*
 * Sends `center` on to `/home/profile` and puts the profile page under `home`, loaded when first
 * visited.
 */
import type { AreaRoute } from '@/contracts/route'

export const routes: AreaRoute[] = [
  { path: 'center', name: 'management', parent: 'home', redirect: '/home/profile' },
  {
    path: 'profile',
    name: 'profile',
    parent: 'home',
    meta: { title: 'mrl.profile.title', keepAlive: true, hasOwnHeader: true, guests: 'home' },
    component: () => import('./PersonalCenterPage.vue'),
  },
]
