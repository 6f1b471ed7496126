/*
 * Registers the route of the study time page, whose component is imported on demand.
 */
import type { AreaRoute } from '@/contracts/route'

export const routes: AreaRoute[] = [
  {
    path: '/profile/mystudytime',
    name: 'profile-mystudytime',
    meta: { title: 'mrl.record.studyTime', keepAlive: true },
    component: () => import('./ProfileMyStudyTime.vue'),
  },
]
