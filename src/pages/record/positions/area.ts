/*
 * Maps the addresses of the position pages to their components, which dynamic imports load when
 * they are first needed. The tabs page is the one entry with children, and these carry a
 * `titleKey` number where the other pages have a `title`.
 */
import type { AreaRoute } from '@/contracts/route'

export const routes: AreaRoute[] = [
  {
    path: '/profile/jobs',
    name: 'profileJobs',
    meta: { keepAlive: true },
    // The children's paths have no leading slash, so they extend this one, as in
    // `/profile/jobs/job`, and they show inside this component's own router view.
    component: () => import('./PositionTabs.vue'),
    children: [
      {
        path: 'job',
        name: 'profileJob',
        meta: { titleKey: 0, keepAlive: true },
        component: () => import('./StudentStudyList.vue'),
      },
      {
        path: 'progress',
        name: 'profileProgress',
        meta: { titleKey: 1, keepAlive: true },
        component: () => import('./PositionProgress.vue'),
      },
    ],
  },
  {
    path: '/profile/manual/:id',
    name: 'profileManual',
    meta: { title: 'mrl.102815', content: 'pdf' },
    component: () => import('./ProfileJobsManual.vue'),
  },
  {
    path: '/center/student-learning-path',
    name: 'StudentLearningPath',
    meta: { title: 'mrl.202493' },
    component: () => import('./StudentLearningPath.vue'),
  },
  {
    path: '/center/student-capability-model',
    name: 'StudentCapabilityModel',
    meta: { title: 'mrl.current.studentCapability' },
    component: () => import('./StudentCapabilityModel.vue'),
  },
  {
    path: '/center/director/rush-learn-detail/:memberId',
    name: 'rush-learn-detail',
    meta: { title: 'mrl.448361766875959296', keepAlive: true },
    // `memberId` is a required part of the address: without it this route does not match.
    component: () => import('./RushLearnDetail.vue'),
  },
  {
    path: '/center/student-job-study',
    name: 'StudentJobStudy',
    meta: { title: 'mrl.record.position', keepAlive: true },
    component: () => import('./StudentJobStudy.vue'),
  },
]
