/*
 * Routes the talent test's answer page, loaded when first opened.
 */
import type { AreaRoute } from '@/contracts/route'

export const routes: AreaRoute[] = [
  {
    path: '/activity/talent-test-answer',
    name: 'talent-test-answer',
    component: () => import('./TalentTestAnswer.vue'),
  },
]
