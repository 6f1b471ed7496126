/*
 * Maps the exam list, the record of one exam and its ranking to their pages. Two paths open the
 * same list and share one `meta` object, so a change to it reaches both. Each component sits
 * behind a function, and its import begins only when that is called.
 */
import type { AreaRoute } from '@/contracts/route'

const list = () => import('./ActivityExamList.vue')
const meta = { title: 'mrl.105054', keepAlive: true }

export const routes: AreaRoute[] = [
  { path: '/activity/exam-list', name: 'activity-exam-list', meta, component: list },
  // From the bottom navigation.
  { path: '/home/exam', name: 'home-exam', parent: 'home', meta, component: list },
  {
    path: '/activity/exam-record/:id',
    name: 'exam-record',
    meta: { title: 'mrl.exam.record' },
    component: () => import('./ExamRecord.vue'),
  },
  {
    path: '/activity/exam-rank/:id',
    name: 'exam-rank',
    meta: { title: 'mrl.exam.rank.title' },
    component: () => import('./ExamRankList.vue'),
  },
]
