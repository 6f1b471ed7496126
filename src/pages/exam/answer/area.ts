/*
 * Declares the exam page's route and loads its component by dynamic import.
 */
import type { AreaRoute } from '@/contracts/route'

export const routes: AreaRoute[] = [
  {
    path: '/activity/exam/:type/:id',
    name: 'activity-exam',
    meta: { title: 'mrl.105054' },
    component: () => import('./ExamPage.vue'),
  },
]
