import type { AreaRoute } from '@/contracts/route'

export const routes: AreaRoute[] = [
  {
    path: '/profile/mycert',
    name: 'profile-mycert',
    meta: { title: 'mrl.record.certificates', keepAlive: true },
    component: () => import('./ProfileMyCert.vue'),
  },
  // "add" in the place of the id: a new one.
  {
    path: '/profile/mycert-form/:id',
    name: 'profile-mycert-form',
    meta: { title: 'mrl.record.outsideCertificate' },
    component: () => import('./outside/ProfileMyCertForm.vue'),
  },
]
