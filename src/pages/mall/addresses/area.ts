/*
 * Declares the address list and the form that writes an address, whose `:type` comes from the
 * path; both load on demand.
 */
import type { AreaRoute } from '@/contracts/route'

export const routes: AreaRoute[] = [
  {
    path: '/profile/address',
    name: 'profile-address',
    meta: { title: 'mrl.102217' },
    component: () => import('./ProfileAddressManage.vue'),
  },
  {
    path: '/profile/setAddress/:type',
    name: 'profile-setAddress',
    meta: { title: 'mrl.102222' },
    component: () => import('./ProfileSetAddress.vue'),
  },
]
