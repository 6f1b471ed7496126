/*
 * Registers three pages for judges, each loaded on demand: one without parameters, and two that
 * take a `businessId`, the last with a `type` in front of it.
 */
import type { AreaRoute } from '@/contracts/route'

export const routes: AreaRoute[] = [
  {
    path: '/profile/myjudges',
    name: 'profile-myjudges',
    meta: { title: 'mrl.104925', keepAlive: true },
    component: () => import('./ProfileJudgesMyJudges.vue'),
  },
  {
    path: '/match/score-table/:businessId',
    name: 'match-score-table',
    meta: { title: 'mrl.103044' },
    component: () => import('./ProfileMyMatchScoreTable.vue'),
  },
  {
    path: '/match/score-num/:type/:businessId',
    name: 'match-score-num',
    meta: { title: 'mrl.103043' },
    component: () => import('./ProfileMymatchScoreNum.vue'),
  },
]
