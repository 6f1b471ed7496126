import type { AreaRoute } from '@/contracts/route'

export const routes: AreaRoute[] = [
  {
    path: '/ai/coach',
    name: 'coach-home',
    meta: { title: 'mrl.coach.title', keepAlive: true },
    component: () => import('./home/CoachHome.vue'),
  },
  // `type` in the query: it belongs to a course (4) or a subject (6).
  {
    path: '/ai/coach/detail/:id',
    name: 'coach-detail',
    meta: { title: 'mrl.coach.project', keepAlive: true },
    component: () => import('./detail/CoachDetail.vue'),
  },
  // `type` 1: all that is open, 2: as many as `questionNumber` says, 3: those at `pointId` of the map.
  {
    path: '/ai/coach/practise/:id/:type',
    name: 'course-practise-question',
    meta: { title: 'mrl.coach.practice', keepAlive: true },
    component: () => import('./practise/CoursePractise.vue'),
  },
  {
    path: '/ai/coach/wrong/:id',
    name: 'coach-practise-wrong',
    meta: { title: 'mrl.527700923733118976' },
    component: () => import('./practise/CoachPractiseWrong.vue'),
  },
]
