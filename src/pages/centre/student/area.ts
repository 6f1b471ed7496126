import type { AreaRoute } from '@/contracts/route'

export const routes: AreaRoute[] = [
  { path: '/center/student/course/:figure?', name: 'student-course', meta: { keepAlive: true }, component: () => import('./StudentCourse.vue') },
  { path: '/center/student/study', name: 'student-study', meta: { title: 'mrl.centre.study', keepAlive: true }, component: () => import('./StudentStudy.vue') },
  { path: '/center/student/activity', name: 'student-activity', meta: { title: 'mrl.centre.activity', keepAlive: true }, component: () => import('./StudentActivity.vue') },
  { path: '/center/student/learning-package', name: 'student-learning-package', meta: { title: 'mrl.centre.packages', keepAlive: true }, component: () => import('./StudentLearningPackage.vue') },
]
