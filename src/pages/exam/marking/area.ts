/*
 * Maps the marking of an exam to its page; `remark` and `item` may be left out.
 */
import type { AreaRoute } from '@/contracts/route'

export const routes: AreaRoute[] = [
  {
    path: '/activity/exam-markpaper/:id/:remark?/:item?',
    name: 'exam-markpaper',
    meta: { title: 'mrl.exam.marking' },
    component: () => import('./ExamMarkPaper.vue'),
  },
]
