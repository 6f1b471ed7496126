/*
 * Declares the study bill's route, whose page loads on demand.
 */
import type { AreaRoute } from '@/contracts/route'

export const routes: AreaRoute[] = [
  {
    path: '/profile/mystudybill',
    name: 'myStudyBill',
    meta: { title: 'mrl.199839' },
    component: () => import('./MyStudyBill.vue'),
  },
]
