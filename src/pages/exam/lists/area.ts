import type { AreaRoute } from '@/contracts/route'

export const routes: AreaRoute[] = [
  { path: '/activity/exam-list', name: 'activity-exam-list', meta: { title: 'mrl.105054', keepAlive: true }, component: () => import('./ActivityExamList.vue') },
  { path: '/activity/exam-record/:id', name: 'exam-record', meta: { title: 'mrl.exam.record' }, component: () => import('./ExamRecord.vue') },
  { path: '/activity/exam-rank/:id', name: 'exam-rank', meta: { title: 'mrl.exam.rank.title' }, component: () => import('./ExamRankList.vue') },
]
