/*
 * Maps four paths to the pages about lecturers, each imported only when its route is opened. Just
 * the teacher list sets auth to false; the list and the teacher page are kept alive, and the other
 * two carry title keys.
 */
import type { AreaRoute } from '@/contracts/route'

export const routes: AreaRoute[] = [
  {
    path: '/teacherList/:moduleConfigId',
    name: 'teacherList',
    meta: { auth: false, keepAlive: true },
    component: () => import('./HomeMore.vue'),
  },
  {
    path: '/teacherPage',
    name: 'teacherPage',
    meta: { keepAlive: true },
    component: () => import('./TeacherPage.vue'),
  },
  {
    path: '/teacherIntroduction',
    name: 'teacherIntroduction',
    meta: { title: 'mrl.lecturers.introduction' },
    component: () => import('./TeacherIntroduction.vue'),
  },
  {
    path: '/center/enterprise-teacher',
    name: 'enterprise-teacher',
    meta: { title: 'mrl.lecturers.mentor' },
    component: () => import('./EnterpriseTeacher.vue'),
  },
]
