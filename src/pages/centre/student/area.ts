/*
 * Declares the addresses of the student pages: an old one that redirects to the task list, and
 * three that load their component on demand and ask to be kept alive. The figure in the course
 * address is optional.
 */
import type { AreaRoute } from '@/contracts/route'

export const routes: AreaRoute[] = [
  // The search by voice and older links know the member's tasks by this address.
  { path: '/profile/mytasks', name: 'profile-mytasks', redirect: '/task/study' },
  {
    path: '/center/student/course/:figure?',
    name: 'student-course',
    meta: { keepAlive: true },
    component: () => import('./StudentCourse.vue'),
  },
  {
    path: '/center/student/study',
    name: 'student-study',
    meta: { title: 'mrl.centre.study', keepAlive: true },
    component: () => import('./StudentStudy.vue'),
  },
  {
    path: '/center/student/activity',
    name: 'student-activity',
    meta: { title: 'mrl.centre.activity', keepAlive: true },
    component: () => import('./StudentActivity.vue'),
  },
]
