/*
 * Declares the routes of an exam's own page and of its sign-up form, whose components are imported
 * when they are needed.
 */
import type { AreaRoute } from '@/contracts/route'

export const routes: AreaRoute[] = [
  {
    path: '/activity/basic/exam/:id',
    name: 'activity-basic-exam',
    meta: { title: 'mrl.105054' },
    component: () => import('./ExamBasic.vue'),
  },
  {
    path: '/activity/apply-info/:examId/:signId/:needAudit',
    name: 'activity-apply-info',
    meta: { title: 'mrl.exam.signUp' },
    component: () => import('./ActivitySigninfo.vue'),
  },
]
