/*
 * Maps the practice pages to their paths: the index, the wrong questions, the page for answering
 * and the result. The first two ask to be kept alive. The page for answering has no title here and
 * takes its source, practice and mode from the path.
 */
import type { AreaRoute } from '@/contracts/route'

export const routes: AreaRoute[] = [
  {
    path: '/exam/practice/index',
    name: 'practice-index',
    meta: { title: 'mrl.397343307962912768', keepAlive: true },
    component: () => import('./PracticeIndex.vue'),
  },
  {
    path: '/exam/practice/wrong',
    name: 'practice-wrong',
    meta: { title: 'mrl.105160', keepAlive: true },
    component: () => import('./PracticeWrong.vue'),
  },
  {
    path: '/exam/practice/write/:from/:id/:type',
    name: 'practice-write',
    component: () => import('./PracticeWrite.vue'),
  },
  {
    path: '/exam/practice/result/:from/:qId/:uId',
    name: 'practice-result',
    meta: { title: 'mrl.103800' },
    component: () => import('./PracticeDashboard.vue'),
  },
]
