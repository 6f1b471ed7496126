/*
 * Registers the points page under its path; its component is imported on demand.
 */
import type { AreaRoute } from '@/contracts/route'

export const routes: AreaRoute[] = [
  {
    path: '/center/student/integral',
    name: 'student-integral',
    meta: { title: 'mrl.integral.110601' },
    component: () => import('./StudentIntegral.vue'),
  },
]
