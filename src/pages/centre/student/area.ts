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
  {
    path: '/center/student/learning-package',
    name: 'student-learning-package',
    meta: { title: 'mrl.centre.packages', keepAlive: true },
    component: () => import('./packages/StudentLearningPackage.vue'),
  },
  {
    path: '/center/director/learning-package-detail',
    name: 'directorLearningPackageDetail',
    meta: { title: 'mrl.centre.package', keepAlive: true },
    component: () => import('./packages/LearningPackageDetail.vue'),
  },
  {
    path: '/center/director/learning-package-learners',
    name: 'learning-package-learners',
    meta: { title: 'mrl.ta.is.also.learning', keepAlive: true },
    component: () => import('./packages/LearningPackageLearners.vue'),
  },
]
