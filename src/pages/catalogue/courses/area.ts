import type { AreaRoute } from '@/contracts/route'

export const routes: AreaRoute[] = [
  {
    path: '/study/course/index',
    name: 'course-list',
    meta: { title: 'mrl.105055', keepAlive: true },
    component: () => import('./CourseStudyList.vue'),
  },
]
