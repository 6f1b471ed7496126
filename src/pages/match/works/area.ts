/*
 * Routes to a work, to the judges' comment and to the reply; each page is imported only once its
 * route is opened, and `:id` is part of the path.
 */
import type { AreaRoute } from '@/contracts/route'

export const routes: AreaRoute[] = [
  {
    path: '/match/worksDetail/:id',
    name: 'match-worksDetail',
    meta: { title: 'mrl.match.work', keepAlive: true },
    component: () => import('./MatchWorksDetail.vue'),
  },
  {
    path: '/match/judges-comment/:id',
    name: 'match-judges-comment',
    meta: { title: 'mrl.295768745123647488' },
    component: () => import('./MatchJudgesComment.vue'),
  },
  {
    path: '/match/reply/:id',
    name: 'match-reply',
    meta: { title: 'mrl.match.comment' },
    component: () => import('./MatchReply.vue'),
  },
]
