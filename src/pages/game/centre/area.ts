/*
 * Maps the paths of the game centre to route names, title keys and pages. Each page comes through
 * a dynamic import, so its code is loaded only when its route is visited. Pages get their ids and
 * types from the path.
 */
import type { AreaRoute } from '@/contracts/route'

export const routes: AreaRoute[] = [
  {
    path: '/game/index',
    name: 'game',
    meta: { title: 'mrl.game.centre' },
    component: () => import('./GameIndex.vue'),
  },
  {
    path: '/game/gameList/:type',
    name: 'gameList',
    meta: { title: 'mrl.game.centre' },
    component: () => import('./GameList.vue'),
  },
  {
    path: '/game/gameSectionList/:gameId',
    name: 'gameSectionList',
    meta: { title: 'mrl.272965502417113088' },
    component: () => import('./GameSectionList.vue'),
  },
  {
    path: '/game/gameQuestion/:gameId/:order/:type',
    name: 'gameQuestion',
    // The only route of this table without a title key.
    component: () => import('./GameQuestionPage.vue'),
  },
  {
    // The id of what was played, not of the game.
    path: '/game/gameFinish/:gameId/:type',
    name: 'gameFinish',
    meta: { title: 'mrl.game.result' },
    component: () => import('./GameFinish.vue'),
  },
  {
    path: '/game/gameReview/:gameId',
    name: 'gameReview',
    meta: { title: 'mrl.104146' },
    component: () => import('./GameReview.vue'),
  },
  {
    path: '/game/gameRank/:type/:gameId?',
    name: 'gameRank',
    meta: { title: 'mrl.105088' },
    // `gameId` is optional: both /game/gameRank/1 and /game/gameRank/1/7 lead here, so the page
    // has to cope without a game.
    component: () => import('./GameRank.vue'),
  },
  {
    path: '/game/singleGameRank/:gameId',
    name: 'singleGameRank',
    meta: { title: 'mrl.273298520176463872' },
    component: () => import('./SingleGameRank.vue'),
  },
]
