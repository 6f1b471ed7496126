/*
 * Declares the routes of the member's mall orders: list, details, evaluation and search. The list
 * and the search ask to be kept alive, while details and evaluation do not. The evaluation page
 * takes two ids from its path, the others at most one.
 */
import type { AreaRoute } from '@/contracts/route'

export const routes: AreaRoute[] = [
  {
    path: '/profile/mall-order',
    name: 'profile-mall-order',
    meta: { title: 'mrl.102675', keepAlive: true },
    component: () => import('./IntegralMallMyOrder.vue'),
  },
  {
    path: '/profile/mall-order/:id',
    name: 'profile-mall-order-details',
    meta: { title: 'mrl.mall.orderDetails' },
    component: () => import('./ProfileOrderDetails.vue'),
  },
  {
    path: '/profile/mall-order-evaluation/:id/:orderId',
    name: 'profile-mall-order-evaluation',
    meta: { title: 'mrl.102735' },
    component: () => import('./ProfileOrderEvaluation.vue'),
  },
  {
    path: '/order-search/:id',
    name: 'order-search',
    meta: { title: 'mrl.105130', keepAlive: true },
    component: () => import('./ProfileComponentsSearchOrder.vue'),
  },
]
