/*
 * Declares the routes for what a duty or a group asks a member to study, each loading its page on
 * demand. The detail route sets no title and takes an optional name in its path.
 */
import type { AreaRoute } from '@/contracts/route'

export const routes: AreaRoute[] = [
  {
    path: '/profile/talent/duty-study',
    name: 'talent-duty-study',
    meta: { title: 'mrl.440777394794663936', keepAlive: true },
    component: () => import('./DutyStudy.vue'),
  },
  {
    path: '/profile/talent/group-study',
    name: 'talent-group-study',
    meta: { title: 'mrl.record.groupStudy', keepAlive: true },
    component: () => import('./GroupStudy.vue'),
  },
  {
    path: '/profile/talent/group-study-detail/:id/:name?',
    name: 'talent-group-study-detail',
    meta: { keepAlive: true },
    component: () => import('./GroupStudyDetail.vue'),
  },
]
