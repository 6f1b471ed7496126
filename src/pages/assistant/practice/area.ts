/*
 * Maps the addresses of the practice area to its pages: lists, a single task, the two ways to
 * practise, and the analysis and review of an attempt. Each page is imported when its route is
 * first opened, so the table itself loads none of them. Other code writes some of these paths out
 * by hand, so a changed path has to be changed there too.
 */
import type { AreaRoute } from '@/contracts/route'

export const routes: AreaRoute[] = [
  {
    path: '/ai/practice',
    name: 'aigc-practice',
    meta: { title: 'mrl.practice.title' },
    component: () => import('./lists/SparringPracticeIndex.vue'),
  },
  // `type`: of the tasks.
  {
    path: '/aigc/practice/list',
    name: 'aigc-practice-list',
    meta: { title: 'mrl.practice.title', keepAlive: true },
    // `keepAlive` marks the lists that a member comes back to from a detail page; the pages of a
    // single task or attempt don't carry it.
    component: () => import('./lists/SparringPracticeList.vue'),
  },
  {
    path: '/aigc/practice/record/:taskId?',
    name: 'aigc-task-record',
    meta: { title: 'mrl.527643820293230592', keepAlive: true },
    // The question mark makes `taskId` optional: the address without it opens the same page.
    component: () => import('./lists/TaskRecord.vue'),
  },
  // `type` of the task, and `iconIndex`, its place in the list that led here.
  {
    path: '/aigc/task/detail/:id',
    name: 'aigc-task-detail',
    meta: { title: 'mrl.527646278264426496' },
    // `leaveToTask` builds this path itself, and `leaveTo` compares it with the previous history
    // entry to choose between going back and replacing the page.
    component: () => import('./task/SparringTaskDetail.vue'),
  },
  {
    path: '/aigc/task/rank/:id',
    name: 'aigc-task-rank',
    meta: { title: 'mrl.practice.rank' },
    component: () => import('./task/RankCard.vue'),
  },
  {
    path: '/aigc/practice/voice/:taskId',
    name: 'aigc-voice-practice',
    meta: { title: 'mrl.practice.title' },
    component: () => import('./run/VoicePractice.vue'),
  },
  {
    path: '/aigc/practice/digital/:taskId',
    name: 'aigc-digital-practice',
    meta: { title: 'mrl.practice.title' },
    component: () => import('./run/DigitalPractice.vue'),
  },
  // `id` of the attempt.
  {
    path: '/aigc/analyze/:id',
    name: 'aigc-analyze',
    meta: { title: 'mrl.practice.result' },
    // `analysisOf` writes this path and adds `taskId` to the query when the caller knows it, so
    // the page can't count on finding it there.
    component: () => import('./analysis/SparringDialogueAnalysis.vue'),
  },
  // `answerIndex`: its place among the answers of the attempt.
  {
    path: '/aigc/question/analyze/:id',
    name: 'aigc-question-analyze',
    meta: { title: 'mrl.527639539741757440' },
    component: () => import('./analysis/SparringQuestionAnalyze.vue'),
  },
  // `id` of the attempt; `taskId` in the query.
  {
    path: '/aigc/review/voice/:id',
    name: 'aigc-voice-review',
    meta: { title: 'mrl.527640384101289984' },
    component: () => import('./review/SparringVoiceReview.vue'),
  },
  {
    path: '/aigc/review/digital/:id',
    name: 'aigc-digital-review',
    meta: { title: 'mrl.527640384101289984' },
    component: () => import('./review/SparringDigitalReview.vue'),
  },
]
