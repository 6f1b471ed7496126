import type { AreaRoute } from '@/contracts/route'

export const routes: AreaRoute[] = [
  { path: '/study/course/detail/:id', name: 'course-detail-index', meta: { title: 'mrl.105055', keepAlive: true }, component: () => import('./detail/StudyCourse.vue') },
]
