import type { AreaRoute } from '@/contracts/route'

export const routes: AreaRoute[] = [
  // The number at the end says nothing: every link has it.
  {
    path: '/profile/center/:id?',
    name: 'profile-personal-info',
    meta: { title: 'mrl.person.title' },
    component: () => import('./ProfilePersonalInfo.vue'),
  },
  {
    path: '/profile/phoneInput',
    name: 'profile-phone-input',
    meta: { title: 'mrl.102665' },
    component: () => import('./PhoneInput.vue'),
  },
]
