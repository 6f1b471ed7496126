/*
 * Maps the practice paths to lazily loaded pages; two of the routes carry no title key.
 */
import type { AreaRoute } from '@/contracts/route'

export const routes: AreaRoute[] = [
  {
    path: '/game/postList/:type',
    name: 'postList',
    component: () => import('./PostList.vue'),
  },
  {
    path: '/game/mistakesCollectionList',
    name: 'mistakesCollectionList',
    meta: { title: 'mrl.103792' },
    component: () => import('./MistakesCollectionList.vue'),
  },
  {
    path: '/game/postAnswerPage',
    name: 'postAnswerPage',
    component: () => import('./PostAnswerPage.vue'),
  },
  {
    path: '/game/answerReport/:type?',
    name: 'answerReport',
    meta: { title: 'mrl.103800' },
    // `type` may be left out, so /game/answerReport alone matches too.
    component: () => import('./AnswerReport.vue'),
  },
]
