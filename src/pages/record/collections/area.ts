import type { AreaRoute } from '@/contracts/route'

export const routes: AreaRoute[] = [
  // The member's id at the end says nothing: everybody sees their own.
  {
    path: '/profile/myCollection/:id?',
    name: 'profile-myCollection',
    meta: { title: 'mrl.record.collections', keepAlive: true },
    component: () => import('./ProfileMyCollection.vue'),
  },
]
