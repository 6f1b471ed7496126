/*
 * Declares the lottery's pages: the draw, the record of prizes, the exchange of a prize, its
 * details and the notice. The record and the exchange are kept alive, so a member who comes back
 * finds them as they were; the other three do not ask for that.
 */
import type { AreaRoute } from '@/contracts/route'

export const routes: AreaRoute[] = [
  {
    path: '/lottery/:type/:id',
    name: 'lottery',
    meta: { title: 'mrl.mall.lottery' },
    component: () => import('./LotteryPage.vue'),
  },
  {
    path: '/lottery-record',
    name: 'lotteryRecode',
    meta: { title: 'mrl.105038', keepAlive: true },
    component: () => import('./LotteryRecord.vue'),
  },
  {
    path: '/exchange/:id',
    name: 'lotteryExchange',
    // Kept while the member chooses an address.
    meta: { title: 'mrl.104997', keepAlive: true },
    component: () => import('./LotteryExchange.vue'),
  },
  {
    path: '/exchange-detail/:id',
    name: 'exchangeDetail',
    meta: { title: 'mrl.105037' },
    component: () => import('./LotteryExchangeDetail.vue'),
  },
  {
    path: '/lottery-notice/:id',
    name: 'lotteryNotice',
    meta: { title: 'mrl.105017' },
    component: () => import('./LotteryNotice.vue'),
  },
]
