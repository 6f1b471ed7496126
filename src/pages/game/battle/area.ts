/*
 * Lists the pages of the battle game for the router, from the list of games to the result. Each
 * page is imported when its route is opened, and the ids in the path tell it which game and which
 * battle to show.
 */
import type { AreaRoute } from '@/contracts/route'

export const routes: AreaRoute[] = [
  {
    path: '/game/pkList',
    name: 'pkList',
    meta: { title: 'mrl.272965414043127808', keepAlive: true },
    component: () => import('./PkList.vue'),
  },
  {
    path: '/game/goPk/:gameId',
    name: 'goPk',
    meta: { title: 'mrl.272965192177029120' },
    component: () => import('./GoPk.vue'),
  },
  {
    // An invitation ends in "challenger/link" or "challenger/qrcode".
    path: '/game/waitingGame/:type/:gameId/:recordId/:challenger?/:entry?',
    name: 'waitingGame',
    meta: { title: 'mrl.272965192177029120' },
    // The last two parts are optional, so one page serves both the inviter and the invited.
    component: () => import('./WaitingGame.vue'),
  },
  {
    path: '/game/answerPage/:gameId/:recordId',
    name: 'answerPage',
    meta: { title: 'mrl.272965192177029120' },
    component: () => import('./AnswerPage.vue'),
  },
  {
    path: '/game/pkResult/:gameId/:recordId',
    name: 'pkResult',
    meta: { title: 'mrl.game.result' },
    component: () => import('./PkResult.vue'),
  },
]
